/*
 * Runs the notice about the missing connection: Open sets a description that depends on whether
 * the player is in the main menu, then pauses the game through the opening.
 */
#include "game/ui/shell/NoInternetInfo.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/flow/SceneController.h"

REGISTER_COMPONENT(NoInternetInfoView)

Task<> NoInternetInfoView::Initialize()
{
    // Both buttons raise the same event without an argument, as the controller closes the window
    // for either.
    OnClick(_closeBtn, [this] { Event1(); });
    OnClick(_okBtn, [this] { Event1(); });
    co_return;
}

void NoInternetInfoView::SetDescriptionTerm(const std::string& term) { _description->SetTerm(term); }

NoInternetInfo::NoInternetInfo(
    NoInternetInfoView& view, IWindowHandler& windowHandler, TimeManager& timeManager, SceneController& sceneController)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
    , _sceneController(sceneController)
{
}

void NoInternetInfo::Open(const std::any&)
{
    ConcreteView.SetDescriptionTerm(
        _sceneController.IsMainMenu() ? "POP_TEXT_NO_INTERNET_GAME" : "POP_TEXT_NO_INTERNET_MENU");
    Opening.Pause(_timeManager);
}
