/*
 * Declares a window in three parts: an event without payload, a view that raises it from its
 * buttons, and a controller that handles it.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
// Declared ahead, because the view names its controller as a template argument before that class
// is defined.
class EquippedSkinPanel;

namespace EquippedSkinPanelEvents
{
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class EquippedSkinPanelView : public ViewUi<EquippedSkinPanel, EquippedSkinPanelEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> closeBtn, okBtn;
    // Makes the private refs visible to reflection by name.
    BOOST_DESCRIBE_CLASS(EquippedSkinPanelView, (ScenarioView), (), (), (closeBtn, okBtn))
};

// Says that the hunter wears the new skin now. The next box opens when it closes.
class EquippedSkinPanel : public Extends<Controller<EquippedSkinPanelView>, EquippedSkinPanelEvents::ICloseBtnClick>
{
public:
    EquippedSkinPanel(EquippedSkinPanelView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<EquippedSkinPanelEvents::ICloseBtnClick>) override;

private:
    AnalyticProvider& _analyticProvider;
};
