#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/ObjectLayers.h"
#include "game/ui/framework/View.h"

class NavigationAgent;
class PlayerControllerNew;

// Answers whether anything stands between its character and the player, while the player is inside its trigger. Once
// seen he stays seen until he leaves.
class CheckingObstacleCatching : public View
{
public:
    CheckingObstacleCatching();
    void Inject();
    bool IsSeesCheckingObject() const { return _isSeesCheckinObject; }

private:
    void StartCheck(SceneObject& player);
    void StopCheck(SceneObject& player);
    Routine Check();

    bool _isSeesCheckinObject = false;
    Ref<NavigationAgent> _navMeshAgent;
    LayerMask _detectionLayer;
    Service<PlayerControllerNew> _playerController{this};
    std::shared_ptr<Work> _check;
    Occupants _player;

    BOOST_DESCRIBE_CLASS(CheckingObstacleCatching, (View), (), (), (_navMeshAgent, _detectionLayer))
};
