#pragma once

#include "engine/scene/ObjectLayers.h"
#include "game/ui/framework/View.h"

class NavigationAgent;
class PlayerControllerNew;

// Answers whether anything stands between its character and the player, while the player is inside its trigger. Once
// seen he stays seen until he leaves.
class CheckingObstacleCatching : public View
{
public:
    void Inject();
    bool IsSeesCheckingObject() const { return _isSeesCheckinObject; }

    void OnDisable() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Routine Check();
    void StopCheck();

    bool _isSeesCheckinObject = false;
    Ref<NavigationAgent> _navMeshAgent;
    LayerMask _detectionLayer;
    Service<PlayerControllerNew> _playerController{this};
    std::shared_ptr<Work> _check;

    BOOST_DESCRIBE_CLASS(CheckingObstacleCatching, (View), (), (), (_navMeshAgent, _detectionLayer))
};
