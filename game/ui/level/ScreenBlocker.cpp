/*
 * Puts a tint panel over the screen, either fading it in or clearing it, as the open data says.
 */
#include "game/ui/level/ScreenBlocker.h"

#include "engine/ui/Graphic.h"
#include "game/core/constants/Const.h"
#include "game/ui/framework/UiScenarioHelper.h"

REGISTER_COMPONENT(ScreenBlockerView)

void ScreenBlockerView::FadeIn(std::function<void()> onComplete)
{
    UiScenarioHelper::FadeIn(*_tintPanel, Const::RestartFadeInTime, 1, std::move(onComplete));
}

void ScreenBlockerView::SetTransparent() { UiScenarioHelper::FadeOut(*_tintPanel, 0); }

void ScreenBlocker::Open(const std::any& openData)
{
    // Without data of this type the tint stays as it is.
    const auto* data = std::any_cast<OpenData>(&openData);
    if (data == nullptr)
        return;
    // OnComplete belongs to the fade; a transparent opening doesn't call it.
    if (data->OpenType == OpenData::Type::FadeIn)
        ConcreteView.FadeIn(data->OnComplete);
    else if (data->OpenType == OpenData::Type::Transparent)
        ConcreteView.SetTransparent();
}
