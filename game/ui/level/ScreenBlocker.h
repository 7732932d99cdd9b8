#pragma once

#include "game/ui/framework/Controller.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

class ScreenBlocker;

class ScreenBlockerView : public ViewUi<ScreenBlocker>
{
public:
    void FadeIn(std::function<void()> onComplete);
    void SetTransparent();

private:
    Ref<Graphic> _tintPanel;
    BOOST_DESCRIBE_CLASS(ScreenBlockerView, (ScenarioView), (), (), (_tintPanel))
};

// Covers the level, clear or fading to opaque. Whoever opened it closes it.
class ScreenBlocker : public Extends<Controller<ScreenBlockerView>>
{
public:
    using OpenData = ScreenBlockerOpenData;
    using Extends::Extends;
    void Open(const std::any& openData) override;
};
