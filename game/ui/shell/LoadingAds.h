/*
 * Declares a window with a single panel and no events of its own: its view names no event type, so
 * the controller acts on opening and closing alone.
 */
#pragma once

#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/Controller.h"

class LoadingAds;
class LoadingAdsView : public ViewUi<LoadingAds>
{
public:
    void ShowPanel(bool isShown) { panel->SetActive(isShown); }

private:
    Ref<SceneObject> panel;
    BOOST_DESCRIBE_CLASS(LoadingAdsView, (ScenarioView), (), (), (panel))
};

// Blocks and pauses the game while an advert loads.
class LoadingAds : public Extends<Controller<LoadingAdsView>>
{
public:
    LoadingAds(LoadingAdsView& view, IWindowHandler& windowHandler, TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnClose() override;

private:
    TimeManager& _timeManager;
};
