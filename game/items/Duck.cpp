#include "game/items/Duck.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/ItemType.h"
#include "game/items/KingToyDuckSpawnHolder.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(Duck)
REGISTER_COMPONENT(KingDuck)

static constexpr const char *takeSound = "event:/GeneralCity/Sewerage/Duck/TakeToyDuck",
                            *hitSound = "event:/GeneralCity/Sewerage/Duck/HitToyDuck";
static const std::string available = "IsAvailable", complete = "IsComplete";

void Duck::TellTaken()
{
    _audioSystem->PlaySound3DAtTransform(takeSound, GetTransform());
    OnTookItem.Raise(*this);
}

void Duck::OnTookInHands()
{
    BackpackItem::OnTookInHands();
    TellTaken();
}

void Duck::OnRemoveFromHands() { _audioSystem->PlaySound3DAtTransform(hitSound, GetTransform()); }

void Duck::OnPush()
{
    BackpackItem::OnPush();
    TellTaken();
}

void KingDuck::OnWake()
{
    Duck::OnWake();
    _interactable->OnStateChange.Add(this, &KingDuck::StateChanged);
}

void KingDuck::OnStart()
{
    Duck::OnStart();
    if (!_spawnHolder->Contains(Uid))
        return;
    SetKinematic(true); // its place has a body of its own
    GetTransform().SetPose(_spawnHolder->GetPosition(Uid), _spawnHolder->GetRotation(Uid));
    _interactable->SetState(complete);
}

void KingDuck::StateChanged()
{
    const bool isAvailable = _interactable->State() == available;
    GetWorldItem()->IsTakeAllowed = isAvailable;
    if (isAvailable)
        return;
    _spawnHolder->Add(Uid, GetTransform().GetPosition(), GetTransform().GetRotation());
    _interactable->OnStateChange.Remove(this, &KingDuck::StateChanged);
}

void KingDuck::CheckAuthored(const JsonIn& in) const
{
    for (const auto& each : GetObject().GetComponents())
        if (each.get() == _interactable.Get())
            return;
        else if (each.get() == this)
            return in.Report("stands before its InteractableFlow, whose first state would undo the saved one");
}
