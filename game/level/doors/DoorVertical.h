#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class AnalyticProvider;
class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
class PlayerInteractSystem;
class SaveComponentBase;
class SaveComponentModel;
class ValveInteract;
struct IAudioSystem;
struct IWindowHandler;

// The panel of a gate that a valve's handle raises or lowers, once. When the level begins again, the gate does it again
// by itself.
class DoorVertical : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void UninstallValve(); // the player takes its handle back

    bool CheckCanUse() const;
    void UseValve();
    void OpenDoor();
    void CloseDoor();

    bool opened = false; // raised to the top
    Signal<> OnChangeState; // it has come to rest

    void OnStart() override;

private:
    Task<> InsertValve();
    Task<> RestoreValve();
    Routine Replay();
    Routine MoveGate(bool isUp);
    void Say(const std::string& text) const;

    Ref<::SceneObject> insertedValve, instaledValve; // the handle that is in; the mount: what is in becomes its child
    bool water = false; // it lets water through; else it's a gate
    bool valveInstaled = true; // the mount can turn
    float verticaleValue = 2; // metres
    Ref<SaveComponentBase> _SaveComponentBase; // on the gate; locked: not used yet
    bool _process = false, _isInserting = false;
    Ref<ValveInteract> _valve;

    OptionalService<ItemsReferencesMediator> _referencesMediator{this};
    OptionalService<IWindowHandler> _windowHandler{this};
    OptionalService<InputSystem> _inputSystem{this};
    OptionalService<IAudioSystem> _audioSystem{this};
    OptionalService<ItemsHolder> _itemsHolder{this};
    OptionalService<PlayerInteractSystem> _playerInteractSystem{this};
    OptionalService<AnalyticProvider> _analyticProvider{this};
    OptionalService<SaveComponentModel> _saveComponentModel{this};
    OptionalService<LevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(DoorVertical, (), (opened), (),
        (insertedValve, instaledValve, water, valveInstaled, verticaleValue, _SaveComponentBase))
};
