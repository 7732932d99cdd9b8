#pragma once

#include "game/level/doors/DoorBase.h"
#include "game/level/locks/LockKey.h"

// Its lamps tell how its door stands: green open, red closed.
class LockElectronic : public LockKey
{
public:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowOpen() { ShowLamps(true); }
    void ShowClosed() { ShowLamps(false); }
    void ShowLamps(bool isOpen) const;

    Ref<::SceneObject> _lampGreenLight, _lampRedLight;
    Ref<DoorBase> _door;
    BOOST_DESCRIBE_CLASS(LockElectronic, (LockKey), (), (), (_lampGreenLight, _lampRedLight))
};
