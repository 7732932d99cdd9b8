#pragma once

#include "engine/scene/SceneObject.h"

class PlayerControllerNew;

// Decides where the player's arrow points: at the target added last of those with the highest priority.
class HelpArrowMediator : public Object
{
public:
    explicit HelpArrowMediator(PlayerControllerNew& playerController)
        : _playerController(playerController)
    {
    }
    void ShowArrowHint(Transform& target, int priority);
    void HideArrowHint(const Ref<Transform>& target); // one of its entries; a target that has died, too

private:
    void Select();
    PlayerControllerNew& _playerController;
    std::map<int, std::vector<Ref<Transform>>, std::greater<>> _arrowPriorityDict;
};
