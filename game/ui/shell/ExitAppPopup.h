/*
 * Declares the window that confirms leaving the game. Its three buttons share one event, with a
 * BtnType that tells the controller whether to quit or to close. The list of IUnsavedPlay objects
 * decides which message the view shows.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/shell/IUnsavedPlay.h"

class ExitAppPopup;
struct IAdvertisementHandler;

namespace ExitAppPopupEvents
{
    enum class BtnType
    {
        Close = 0,
        Exit = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class ExitAppPopupView : public ViewUi<ExitAppPopup, ExitAppPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // These are localization terms, not the texts themselves, so both need an entry in the
    // translations.
    void TellWhatIsSaved(bool isAllSaved) { message->SetTerm(isAllSaved ? "EXIT_TEXT" : "EXIT_TEXT_UNSAVED"); }

private:
    Ref<Button> closeBtn, noBtn, okBtn;
    Ref<Text> message;
    BOOST_DESCRIBE_CLASS(ExitAppPopupView, (ScenarioView), (), (), (closeBtn, noBtn, okBtn, message))
};

// Asks whether the player wants to leave the game.
class ExitAppPopup : public Extends<Controller<ExitAppPopupView>, ExitAppPopupEvents::IBtnClick>
{
public:
    ExitAppPopup(ExitAppPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        IAdvertisementHandler& advertisementHandler, std::vector<IUnsavedPlay*> unsaved);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<ExitAppPopupEvents::IBtnClick>, ExitAppPopupEvents::BtnType button) override;

private:
    TimeManager& _timeManager;
    IAdvertisementHandler& _advertisementHandler;
    // Not owned: the objects have to live as long as this popup, which asks them anew at every
    // opening.
    std::vector<IUnsavedPlay*> _unsaved;
};
