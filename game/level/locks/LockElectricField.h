#pragma once

#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockKey.h"

class MinigamesMediator;
struct MinigameData;

// A field that its key switches off for good, and so does whoever joins its wires. A wall button or a shock does it for
// a while.
class LockElectricField : public LockKey
{
public:
    LockElectricField();
    ~LockElectricField() override;
    void Interact() override;
    void OpenTemporarily(); // nothing while it is open

    void OnWake() override;

protected:
    void HideOpenedLock() override {}
    void HandleBulletInteraction() override { OpenTemporarily(); }

private:
    Task<> StayOpen();
    void StartMiniGame();
    void Win();

    float openWithShockerTime = 15;
    Ref<InteractableFlow> button;
    bool _isOpenForAWhile = false;
    std::unique_ptr<MinigameData> _minigame; // the last one
    OptionalService<MinigamesMediator> _minigamesMediator{this};
    BOOST_DESCRIBE_CLASS(LockElectricField, (LockKey), (), (), (openWithShockerTime, button))
};
