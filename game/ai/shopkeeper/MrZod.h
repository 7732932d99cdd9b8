#pragma once

#include "game/ai/INpcName.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/player/IInteractable.h"
#include "game/ui/framework/View.h"

class Animator;
class DifficultyDataHolder;
class InputSystem;
class NpcLevelSpawner;
class PlayerControllerNew;
class PlayerRaycaster;
class ZoneTrigger;
struct IAudioSystem;
struct ICharacterSkin;
struct IWindowHandler;

// The shopkeeper. He greets who comes near, opens the shop to who uses him, and doesn't like being shot at: then he may
// send the policeman.
class MrZod : public View, public IInteractable, public INpcName, public IBulletDamageable, public IWorldItemDamageable
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    void Inject();

    void Interact() override;
    void UpdateHud() override;
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;

    void GreedPlayer();
    void AngryOnPlayer();
    void DisbeliefOnPlayer();
    void TryAlertPoliceman();

    void SetBillboardText(BillboardTextView* view) override;
    ::Transform& Transform() const override { return GetTransform(); }
    const std::string& NpcNameKey() const override { return _nameKey; }
    Vector3 SpawnPosition() const override { return {0, 4, 0}; }
    bool ShowName() const override { return _showName; }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void AnswerShopButton();
    Routine Freeze();
    Routine Shock();
    bool IsOutOfAction() const { return isFreezed || isShocked; }

    int _freezedDuration = 5, _shockedDuration = 5; // seconds
    Ref<Animator> animator;
    bool isFreezed = false, isShocked = false;
    Ref<ICharacterSkin> _skin;
    Ref<ZoneTrigger> _greedingsZone;
    std::string _nameKey;
    bool isFirstIteration = false; // the shop has been opened through him
    bool _showName = false;
    Ref<BillboardTextView> _billboardText;

    Service<IWindowHandler> _windowHandler{this};
    Service<::InputSystem> _inputSystem{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<PlayerRaycaster> _playerRaycaster{this};

    BOOST_DESCRIBE_CLASS(MrZod, (View), (), (),
        (_freezedDuration, _shockedDuration, animator, _skin, _greedingsZone, _nameKey, _showName))
};
