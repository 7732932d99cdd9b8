/*
 * Runs the panel shown at the end of the game, which pauses the game and asks for an interstitial.
 * Its buttons arrive as one event with a BtnType: they lead to the menu, to the ZuzeRuze level, to
 * the rating window or to a social network's page. NetworkOf joins the two halves, as the view
 * hides buttons by it and the controller opens links by it.
 */
#include "game/ui/shell/FinishGamePanel.h"

#include "engine/platform/Desktop.h"
#include "engine/ui/Controls.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/services/SocialNetworks.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

using FinishGamePanelEvents::BtnType;

REGISTER_COMPONENT(FinishGamePanelView)

namespace
{
    // Empty for a button that stands for no network, such as Menu or ZuzeRuze.
    std::optional<SocialNetworks> NetworkOf(BtnType button)
    {
        switch (button)
        {
            case BtnType::Rate:
                return SocialNetworks::Store;
            case BtnType::Fb:
                return SocialNetworks::FaceBook;
            case BtnType::Insta:
                return SocialNetworks::Instagram;
            case BtnType::YouTube:
                return SocialNetworks::YouTube;
            case BtnType::TicTok:
                return SocialNetworks::TikTok;
            case BtnType::Discord:
                return SocialNetworks::Discord;
            default:
                return {};
        }
    }
}

Task<> FinishGamePanelView::Initialize()
{
    // A copy, so that the two buttons with fields of their own can join without changing the
    // view's described list.
    std::vector<Way> ways = _otherButtons;
    ways.push_back({_rateBtn, BtnType::Rate});
    ways.push_back({_zuzeRuzeButton, BtnType::ZuzeRuze});
    for (const Way& way : ways)
    {
        // The kind is captured by value, since `way` refers to a local list that is gone when the
        // click comes.
        OnClick(way.Button, [this, kind = way.Kind] { Event1(kind); });
        // A network without an address would give a button that leads nowhere, so it is hidden.
        if (const auto network = NetworkOf(way.Kind); network && Const::Urls(*network).empty())
            way.Button->GetObject().SetActive(false);
    }
    co_return;
}

FinishGamePanel::FinishGamePanel(FinishGamePanelView& view, ::IWindowHandler& windowHandler,
    SceneController& sceneController, AnalyticProvider& analyticProvider, TimeManager& timeManager,
    IAdvertisementHandler& ads, GameProgressCtrl& gameProgressCtrl)
    : Extends(view, windowHandler)
    , _sceneController(sceneController)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _ads(ads)
    , _gameProgressCtrl(gameProgressCtrl)
{
}

void FinishGamePanel::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    Opening.Run(ShowAdvert());
}

Task<> FinishGamePanel::ShowAdvert()
{
    co_await NextFrame();
    // The outcome isn't awaited, as nothing on the panel depends on it.
    _ads.ShowInterstitialAsync(AdPlacement::game_over);
}

void FinishGamePanel::OnEvent(EventTag<FinishGamePanelEvents::IBtnClick>, BtnType button)
{
    if (button == BtnType::Menu)
    {
        TellButton(_analyticProvider, Type(), ButtonId::ToMenu);
        _sceneController.LoadMainMenu();
        return Close();
    }
    if (button == BtnType::ZuzeRuze)
        return _gameProgressCtrl.ContinueLevel(Scenes::ZuzeRuze);
    // Menu and ZuzeRuze have returned above, and the rest must have a network. A new BtnType needs
    // either a case in NetworkOf or its own return before this line, because reading an empty
    // optional is undefined behaviour.
    const SocialNetworks network = *NetworkOf(button);
    _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
        Type(), ButtonId::Sosial, std::vector<std::string>{Records::EnumToText(network)});
    // The store also counts as a network, so a click on it is reported like the others, but it
    // opens a window instead of a link.
    if (button == BtnType::Rate)
        WindowHandler.OpenWindow(WindowType::RateUs);
    else
        Links::Open(Const::Urls(network));
}
