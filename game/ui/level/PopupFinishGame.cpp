/*
 * Shows the final banner with a way to the main menu and buttons for outside links. The view turns
 * a click into one event carrying a BtnType, and OnEvent either loads the menu or hands the
 * matching SocialNetworks value to OnLinkClick. Initialize and OnEvent each pair buttons with
 * networks, so the two sets of pairs must agree.
 */
#include "game/ui/level/PopupFinishGame.h"

#include "engine/platform/Desktop.h"
#include "game/core/flow/SceneController.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/WindowEvents.h"

using PopupFinishGameEvents::BtnType;

REGISTER_COMPONENT(PopupFinishGameView)

Task<> PopupFinishGameView::Initialize()
{
    OnClick(_toMenu, [this] { Event1(BtnType::ToMenu); });
    const auto link = [this](const Ref<Button>& button, BtnType kind, SocialNetworks network)
    {
        // Captured by value, since the handler outlives this call of link.
        OnClick(button, [this, kind] { Event1(kind); });
        // A network with an empty address gets no visible button. This is settled once, here, not
        // at each opening.
        button->GetObject().SetActive(!Const::Urls(network).empty());
    };
    link(_youTube, BtnType::YouTube, SocialNetworks::YouTube);
    link(_insta, BtnType::Insta, SocialNetworks::Instagram);
    link(_faceBook, BtnType::Facebook, SocialNetworks::FaceBook);
    link(_rateUs, BtnType::RateUs, SocialNetworks::Store);
    co_return;
}

PopupFinishGame::PopupFinishGame(PopupFinishGameView& view, ::IWindowHandler& windowHandler,
    SceneController& sceneController, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _sceneController(sceneController)
    , _analyticProvider(analyticProvider)
{
    constexpr int nextEpisode = 2;
    ConcreteView.SetBannerText(Localisation::Format(LocalizationTerms::FINAL_BANNER_TEXT(), {nextEpisode}));
}

void PopupFinishGame::OnEvent(EventTag<PopupFinishGameEvents::IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::ToMenu:
            return _sceneController.LoadMainMenu();
        case BtnType::YouTube:
            return OnLinkClick(SocialNetworks::YouTube);
        case BtnType::Insta:
            return OnLinkClick(SocialNetworks::Instagram);
        case BtnType::Facebook:
            return OnLinkClick(SocialNetworks::FaceBook);
        case BtnType::RateUs:
            return OnLinkClick(SocialNetworks::Store);
    }
}

void PopupFinishGame::OnLinkClick(SocialNetworks network)
{
    // enum_to_string gives the enumerator's name, so BtnType::RateUs is reported as Store; a value
    // without a described name would give the empty default.
    _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
        Type(), ButtonId::Sosial, std::vector<std::string>{boost::describe::enum_to_string(network, "")});
    Links::Open(Const::Urls(network));
}
