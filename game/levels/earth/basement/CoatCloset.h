#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/core/helpers/EntityExtensions.h"

class DifficultyDataHolder;
class LockDataHolder;
class NpcLevelSpawner;
class RebornHandler;

// On the refuge behind the coats of a closet, in a thicket, or in a room with a lamp over its door. Where they don't
// hold, they fall once they have hidden somebody from the gardener, and lie there until he has caught him and tidied
// up.
class CoatCloset : public Component
{
public:
    void OnStart() override;
    void OnFrame() override;
    bool IsFallen() const { return !GetObject().IsActiveSelf(); }

private:
    bool Holds() const;
    void Leave(SceneObject& guest);
    void Fall();
    void TidyUp();

    std::string _uid;
    bool _holdsOnNormal = false, _isBareOnInsane = false;
    Ref<SceneObject> _hung, _heap;
    bool _hasHidden = false;

    Occupants _guests{this, &EntityExtensions::IsPlayer};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<LockDataHolder> _lockDataHolder{this};
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<RebornHandler> _rebornHandler{this};
    BOOST_DESCRIBE_CLASS(CoatCloset, (), (), (), (_uid, _holdsOnNormal, _isBareOnInsane, _hung, _heap))
};
