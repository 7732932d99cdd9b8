/*
 * Shows a panel and pauses the game through the window's opening; on closing it hides the panel
 * and plays the button sound.
 */
#include "game/ui/shell/LoadingAds.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/ui/framework/WindowBuilder.h"

REGISTER_COMPONENT(LoadingAdsView)

LoadingAds::LoadingAds(LoadingAdsView& view, ::IWindowHandler& windowHandler, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
{
}

void LoadingAds::Open(const std::any&)
{
    ConcreteView.ShowPanel(true);
    Opening.Pause(_timeManager);
}

void LoadingAds::OnClose()
{
    ConcreteView.ShowPanel(false);
    ConcreteView.Infrastructure().AudioSystem.PlaySound("event:/UI/Button");
}
