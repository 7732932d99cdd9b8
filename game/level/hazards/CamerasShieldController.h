#pragma once

#include "game/inventory/Damageable.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"

enum class ItemType;

class InputSystem;
class MinigamesMediator;
class SecurityCameraController;
struct IInventoryProvider;
struct IWindowHandler;
struct MinigameData;

// The control box of some cameras. The right thing, or joined wires, switches them off for good; wrongly joined ones
// set off all their alarms.
class CamerasShieldController : public HighlightableObject, public IInteractable, public IBulletDamageable
{
public:
    CamerasShieldController();
    ~CamerasShieldController() override;
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void HandleBulletHit(BulletAttribute attributes) override;
    void DisableCameras();
    void ActivateCameras();
    void StartMinigame();
    bool AreCamerasDisabled() const { return _camerasDisabled; }

private:
    Task<> StunCameras();
    void EndMinigame(bool isWon);
    bool HasRightItem() const;
    template <class Call>
    void ForCameras(Call call) const;

    std::vector<Ref<SecurityCameraController>> _cameraControllers;
    std::vector<ItemType> _itemTypes; // any of them switches the cameras off
    bool _camerasDisabled = false; // or stunned
    std::unique_ptr<MinigameData> _minigame; // the last one

    Service<IInventoryProvider> _inventoryProvider{this};
    Service<InputSystem> _inputSystem{this};
    OptionalService<MinigamesMediator> _minigamesMediator{this};
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(CamerasShieldController, (HighlightableObject), (), (), (_cameraControllers, _itemTypes))
};
