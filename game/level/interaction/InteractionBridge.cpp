/*
 * Forwards use, HUD and highlight calls to components found on another object, _target. OnWake
 * looks them up, and the other methods test the stored references before passing a call on, so a
 * bridge without a target does nothing.
 */
#include "game/level/interaction/InteractionBridge.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(InteractionBridge)

void InteractionBridge::OnWake()
{
    if (!_target)
        return;
    _interactable = _target->Find<IInteractable>();
    if (isHighlightEnabled)
        _highlightable = _target->Find<IHighlightableObject>();
}

void InteractionBridge::Interact()
{
    if (!_interactable)
        return;
    _interactable->Interact();
    // Raised after the forwarded use; with no interactable the return above skips it.
    OnInteracted.Raise();
}

void InteractionBridge::UpdateHud()
{
    if (_interactable)
        _interactable->UpdateHud();
}

bool InteractionBridge::IsHighlightEnabled() const
{
    return isHighlightEnabled && _highlightable && _highlightable->IsHighlightEnabled();
}

void InteractionBridge::HighLightObject(const Color& color)
{
    if (IsHighlightEnabled())
        _highlightable->HighLightObject(color);
}

void InteractionBridge::DisableHighLightObject()
{
    if (IsHighlightEnabled())
        _highlightable->DisableHighLightObject();
}
