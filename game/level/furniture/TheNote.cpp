/*
 * Hides the note while its text is on the tablet. Interact switches the renderer off and starts
 * Read; once the tablet is put away NoteClosed is raised, and OnClosed, which listens to it since
 * OnStart, shows the note again.
 */
#include "game/level/furniture/TheNote.h"

#include "engine/scene/RegisterComponent.h"
#include "game/player/AlienTabletController.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/services/analytics/DesignEvents.h"

REGISTER_COMPONENT(TheNote)

void TheNote::OnStart() { NoteClosed.Add(this, &TheNote::OnClosed); }

void TheNote::Interact()
{
    OnInteracted.Raise();
    const auto used = _analyticProvider->GetEvent<IActiveItemDesignAe>();
    used.Publish(false, SubEventId::GameWindow, "News");
    _renderer->SetEnabled(false);
    Read();
    used.Publish(true, SubEventId::GameWindow, "News");
}

Task<> TheNote::Read()
{
    // The note may be destroyed before the tablet is hidden, so the callback checks its reference
    // first.
    const auto onHidden = [self = Ref(this)]
    {
        if (self)
            self->NoteClosed.Raise();
    };
    if (!co_await _alienTabletController->ShowTablet(key, onHidden))
        OnClosed(); // the hands weren't free
}

void TheNote::OnClosed() { _renderer->SetEnabled(true); }

void TheNote::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(SpecialButtonStates::TakeItem);
    _playerAction->PushPullHint.Raise();
}
