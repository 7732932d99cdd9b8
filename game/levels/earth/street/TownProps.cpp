/*
 * Small props of the town: a board that opens the detective window, a neighbour who answers his
 * bell, a sound for the mind reader, a sink that swallows items, and dripping water. They keep
 * little state and mostly pass an event on to a service. The sink has the one strict order: check
 * the item, take it out of the hands, remove it from the inventory, and only then fix it in place
 * if it still exists.
 */
#include "game/levels/earth/street/TownProps.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/levels/earth/house/HouseMechanisms.h"
#include "game/levels/zovu/Npc.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(InteractiveBoardView)
REGISTER_COMPONENT(NeighbourAtHome)
REGISTER_COMPONENT(MindReaderAudioPlayer)
REGISTER_COMPONENT(TunnelSinkInteractable)
REGISTER_COMPONENT(WaterDropAudioPlayer)

void InteractiveBoardView::Interact() { _windowHandler->OpenWindow(WindowType::DetectiveWindow); }

void InteractiveBoardView::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void InteractiveBoardView::OnPointerDown(const PointerEvent&)
{
    // A click counts only while the HUD is active, so that one meant for an open window doesn't
    // reach the board behind it.
    if (_hudHandler->IsHudActive())
        Interact();
}

void NeighbourAtHome::OnStart()
{
    _npc->OnInteracted.Add(this, &NeighbourAtHome::HandleGreeting);
    _bell->OnInteracted.Add(this, &NeighbourAtHome::HandleBell);
}

void NeighbourAtHome::HandleGreeting()
{
    // A greeting goes by way of the bell, so speaking to him and ringing end in the same reaction.
    // With the bell switched off, a greeting does nothing here.
    if (_bell->GetObject().IsActive())
        _bell->Interact();
}

void NeighbourAtHome::HandleBell()
{
    // Ringing while he is busy or not there is ignored, so his reaction isn't started over.
    if (_npc->IsIdle() && _npc->GetObject().IsActive())
        _npc->MakeHappy();
}

void MindReaderAudioPlayer::OnWake()
{
    _ridazizuBasementLightingController->Interactable().OnStateChange.Add(
        this, &MindReaderAudioPlayer::HandleStateChange);
}

void MindReaderAudioPlayer::HandleStateChange()
{
    // Only a change to "On" plays the sound; a light that is already on when this wakes stays
    // silent until it is switched again.
    if (_ridazizuBasementLightingController->Interactable().State() == "On")
        _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/Sewerage/MindReader", GetTransform());
}

void TunnelSinkInteractable::Interact()
{
    const Ref<::SceneObject> item = _playerInteractionSystem->ItemInHands();
    if (!item)
        return;
    auto* object = item->Find<BackpackItem>();
    // The list binds backpack items only: with an empty list each of them is refused, while an
    // object without that component always goes in.
    if (object != nullptr
        && std::find(_takenTypes.begin(), _takenTypes.end(), object->GetItemType()) == _takenTypes.end())
        return _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::SINK_REFUSED());
    // Out of the hands first, because the hands would otherwise still hold what is removed or
    // fixed in the sink below.
    _playerInteractionSystem->ThrowItemNoAnim();
    // The throw may already have ended the item, and object is a plain pointer into it, so item is
    // checked before object is used.
    if (object != nullptr && item)
        _referencesMediator->RemoveFromInventory(*object, true);
    if (!item) // a pool took it back
        return;
    item->SetParent(&_targetTransform->GetObject());
    item->SetPosition(_targetTransform->GetPosition());
    item->SetRotation({});
    if (auto* collider = item->Find<Collider>())
        collider->SetEnabled(false); // its pool may lend it again
    // Kinematic, so that gravity and pushes don't move it from the target.
    if (auto* body = item->Find<Rigidbody>())
        body->SetKinematic(true);
}

void TunnelSinkInteractable::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(_playerInteractionSystem->ItemInHands() != nullptr
            ? SpecialButtonStates::Interact
            : SpecialButtonStates::Inactive);
}

void WaterDropAudioPlayer::OnFrame()
{
    const double now = FrameLoop::Current().GetClock().time;
    // _currentTime is the moment of the last sound, not the present, so drops sound at least DELAY
    // apart. The check for an empty list also guards the random index below.
    if (_particle->GetLiveCount() == 0 || now - _currentTime < DELAY || _bubbleClips.empty())
        return;
    const auto& clip = _bubbleClips[std::size_t(Random::Range(0, int(_bubbleClips.size())))];
    _audioSystem->PlaySound3DAtTransform(AudioEventExtensions::GetPath(clip), _particle->GetTransform());
    _currentTime = now;
}
