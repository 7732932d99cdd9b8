#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class AnalyticProvider;
class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
class LockDataHolder;
class PlayerInteractSystem;
struct IAudioSystem;
struct IInventoryProvider;
struct IWindowHandler;

// A bookcase that slides aside as soon as its missing part is fitted, and pushes the player out of its way. Once the
// part is fitted, the way is open for good.
class SecretQuest : public Component, public IInteractable
{
public:
    void Inject();
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void OnWake() override;
    void OnStart() override;
    bool isPartsConnected() const { return _isPartsConnected; }

private:
    void CheckParts();
    Task<> FitPart();
    Task<> ShowPart(); // that was fitted in an earlier visit
    Task<> MoveBookcase(float delay);
    void PushPlayer();

    std::string _uid; // among the locks; empty: neither saved nor restored
    Ref<Transform> _objectToMove; // the bookcase
    float _offsetDistance = 0; // along the world's x
    float _moveTimeDuration = 0; // seconds
    Ref<Transform> _playerPusher; // active only while it pushes
    Ref<Transform> _holdPlace; // of the part
    bool _isPartsConnected = false, _isMoving = false, _isClosed = true;
    bool _isFitting = false; // the part is on its way
    Vector3 _startPusherLocalPos;

    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<IInventoryProvider> _inventoryProvider{this};
    Service<LockDataHolder> _lockDataHolder{this};
    OptionalService<LevelSpawner> _levelSpawner{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerInteractSystem> _playerInteractSystem{this};
    Service<AnalyticProvider> _analyticProvider{this};
    BOOST_DESCRIBE_CLASS(
        SecretQuest, (), (), (), (_uid, _objectToMove, _offsetDistance, _moveTimeDuration, _playerPusher, _holdPlace))
};
