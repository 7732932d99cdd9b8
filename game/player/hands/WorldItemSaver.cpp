#include "game/player/hands/WorldItemSaver.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/IdFactory.h"
#include "game/player/ItemDataSaverHolder.h"

REGISTER_COMPONENT(WorldItemSaver)

void WorldItemSaver::Inject() { _resets = _itemDataSaverHolder->GetResets(); }

void WorldItemSaver::RandomUid() { _uid = IdFactory().NewGuid(); }

void WorldItemSaver::OnStart()
{
    _isStarted = true;
    if (const ItemDataDto* saved = _itemDataSaverHolder->Find(_uid))
        GetTransform().SetPose(saved->Position, saved->Rotation);
}

// One that has not started stands where its scene put it, not where the player left it.
void WorldItemSaver::OnDestroy()
{
    if (_isStarted && _resets == _itemDataSaverHolder->GetResets())
        _itemDataSaverHolder->Add(_uid, GetTransform().GetPosition(), GetTransform().GetRotation());
}
