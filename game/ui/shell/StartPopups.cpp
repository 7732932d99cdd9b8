/*
 * Implements three windows: consent to the policy, a memory warning and an offer to update. In
 * each, the view turns clicks into events and the controller answers them by closing, reporting or
 * opening a link. The two notices fill in their text at opening and then play a scale and fade.
 * The consent window has no text to fill in and writes its result to GlobalDataHolder.
 */
#include "game/ui/shell/StartPopups.h"

#include "engine/platform/Desktop.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/BuildSettings.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/WindowEvents.h"

using PrivacyPolicyEvents::PolicyBtnType;

REGISTER_COMPONENT(PrivacyPolicyView)
REGISTER_COMPONENT(RequirementsView)
REGISTER_COMPONENT(UpdateGameView)

Task<> PrivacyPolicyView::Initialize()
{
    OnClick(_accept, [this] { Event1(PolicyBtnType::Accept); });
    OnClick(_termsOfUse, [this] { Event1(PolicyBtnType::TermsOfUse); });
    OnClick(_privacyPolicy, [this] { Event1(PolicyBtnType::PrivacyPolicy); });
    // A button whose address is empty is hidden, so a click can't ask for an empty link.
    _termsOfUse->GetObject().SetActive(!Const::Urls(SocialNetworks::TermsOfUse).empty());
    _privacyPolicy->GetObject().SetActive(!Const::Urls(SocialNetworks::PrivacyPolicy).empty());
    co_return;
}

PrivacyPolicy::PrivacyPolicy(
    PrivacyPolicyView& view, ::IWindowHandler& windowHandler, GlobalDataHolder& globalDataHolder)
    : Extends(view, windowHandler)
    , _globalDataHolder(globalDataHolder)
{
}

void PrivacyPolicy::OnEvent(EventTag<PrivacyPolicyEvents::IPolicyBtnClick>, PolicyBtnType button)
{
    // The two document links leave the window open, so the player can read both and still has to
    // accept.
    if (button != PolicyBtnType::Accept)
    {
        Links::Open(Const::Urls(
            button == PolicyBtnType::TermsOfUse ? SocialNetworks::TermsOfUse : SocialNetworks::PrivacyPolicy));
        return;
    }
    // Set before Close, so code that runs on the closing already finds the consent recorded.
    _globalDataHolder.Data().privacyPolicyAccepted = true;
    Close();
}

Task<> RequirementsView::Initialize()
{
    OnClick(_closeBtn, [this] { Event1(); });
    OnClick(_gotItBtn, [this] { Event2(); });
    co_return;
}

// The text is in place before the animation starts, so the window doesn't appear with an old one.
void RequirementsView::Show(const std::string& description)
{
    _description->SetText(description);
    UiScenarioHelper::ScaleFadeIn(*_tint, *_windowRoot, Const::PopupFadeInOutTime);
}

Requirements::Requirements(RequirementsView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider,
    GameScripts::Configs::IConfigHolder& configHolder)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _configHolder(configHolder)
{
}

void Requirements::Open(const std::any&)
{
    // Nothing is compared here: whoever opens the window has decided that the warning is due. The
    // wanted and the present amount are just printed below each other.
    const DeviceRequirementsConfig wanted = _configHolder.DeviceRequirementsConfig();
    ConcreteView.Show(LocalizationTerms::POP_TEXT_OOPS() + "\nLimits : " + std::to_string(wanted.RequiredRam)
        + "\nHas : " + std::to_string(wanted.HasRAM()));
}

void Requirements::OnEvent(EventTag<RequirementsEvents::ICloseBtnClick>)
{
    Close();
    TellButton(_analyticProvider, Type(), ButtonId::Close);
}

void Requirements::OnEvent(EventTag<RequirementsEvents::IGotItBtnClick>)
{
    // Both ways out close the window alike; they differ in the button id that is reported.
    Close();
    TellButton(_analyticProvider, Type(), ButtonId::GotIt);
}

Task<> UpdateGameView::Initialize()
{
    // Closing and putting off are one and the same event; the update button has its own.
    OnClick(_closeBtn, [this] { Event1(); });
    OnClick(_laterBtn, [this] { Event1(); });
    OnClick(_updateBtn, [this] { Event2(); });
    // Without a store address there is nowhere to send the player, so just the ways to close
    // remain.
    _updateBtn->GetObject().SetActive(!Const::Urls(SocialNetworks::Store).empty());
    co_return;
}

void UpdateGameView::Show() { UiScenarioHelper::ScaleFadeIn(*_tint, *_windowRoot, Const::PopupFadeInOutTime); }

void UpdateGameView::SetDescription(const std::string& description) { _descriptionTxt->SetText(description); }

UpdateGame::UpdateGame(GameScripts::Configs::IConfigHolder& configHolder, UpdateGameView& view,
    ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _configHolder(configHolder)
    , _analyticProvider(analyticProvider)
{
}

void UpdateGame::Open(const std::any&)
{
    // The text is formatted once and doesn't follow the language by itself; Describe builds it
    // again after a change.
    Opening.Listen(Localisation::LanguageChanged(), this, &UpdateGame::Describe);
    Describe();
    ConcreteView.Show();
}

// The order of the arguments matters to the translated text: the running version comes first, the
// configured one second, such as 1.2 and then 1.3.
void UpdateGame::Describe()
{
    ConcreteView.SetDescription(Localisation::Format(
        LocalizationTerms::POP_TEXT_UPDATE(), {BuildSettings::Get().version, _configHolder.VersionConfig().version}));
}

// The window stays open behind the store page, as nothing here closes it.
void UpdateGame::OnEvent(EventTag<UpdateGameEvents::IUpdateBtnClick>)
{
    TellButton(_analyticProvider, Type(), ButtonId::Update);
    Links::Open(Const::Urls(SocialNetworks::Store));
}
