/*
 * Holds one door driven by an Animator, one that vanishes by switching its object off, and one
 * that just shows a message. The first raises DoorOpen when its clip calls back. The second keeps
 * in _isWanted whether it should be there, and Return waits on that.
 */
#include "game/level/doors/ScriptedDoors.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/BaseBehaviour.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(DoorWithAnimation)
REGISTER_COMPONENT(DoorVanishing)
REGISTER_COMPONENT(DoorDummyLocked)

void DoorWithAnimation::OnWake()
{
    if (_doorAnimator)
        _doorAnimator->SetEnabled(false);
}

void DoorWithAnimation::Open()
{
    if (_doorAnimator)
    {
        _doorAnimator->SetEnabled(true);
        _doorAnimator->SetTrigger("Open");
    }
    Play("event:/Level2/BasementDoor/BasementDoorEntrance");
}

void DoorWithAnimation::OnDoorAnimationEnd()
{
    if (_doorAnimator)
        _doorAnimator->SetEnabled(false);
    DoorOpen.Raise();
}

void DoorVanishing::SetUnlocked()
{
    DoorBase::SetUnlocked();
    Open();
}

void DoorVanishing::Open()
{
    _isWanted = false;
    GetObject().SetActive(false);
}

void DoorVanishing::Close()
{
    // A second Close in a row finds true and starts no further wait.
    if (!std::exchange(_isWanted, true))
        Return();
}

Task<> DoorVanishing::Return()
{
    // The wait also ends when Open withdraws the wish meanwhile, hence the second look at
    // _isWanted before the object comes back.
    co_await Until([this] { return !_isWanted || IsFree(); });
    if (_isWanted)
        GetObject().SetActive(true);
}

bool DoorVanishing::IsFree() const
{
    const auto* box = GetObject().Find<BoxCollider>();
    if (box == nullptr)
        return true;
    // The space is tested as a sphere around the box's centre, with half the longer horizontal
    // side as its radius: a box of 2 by 3 by 0.5 at scale 1 gives 1. The height doesn't count.
    const Vector3 size = box->GetSize() * GetTransform().GetScale();
    const std::vector<Collider*> inside
        = Physics::OverlapSphere(GetTransform().TransformPoint(box->GetCenter()), std::max(size.x, size.z) / 2);
    return std::none_of(inside.begin(), inside.end(),
        [](const Collider* each) { return each->GetObject().FindInParents<BaseBehaviour>() != nullptr; });
}

void DoorDummyLocked::Interact() { _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::USE_LOCKED()); }

void DoorDummyLocked::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Locked); }
