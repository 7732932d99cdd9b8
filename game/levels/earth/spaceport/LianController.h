#pragma once

#include "game/level/platforms/LavitatePlatform.h"
#include "game/level/zones/TargetTriggersInteractor.h"
#include "game/levels/earth/spaceport/SmallProps.h"

class HintModel;
class ItemsHolder;
class Level3ProgressDataHolder;
class PlayerInteractSystem;
class Rigidbody;
class Sprite;
struct IWindowHandler;

struct LianData
{
    Ref<SceneObject> _lianGO_001, LianGO_002, LianGO_003;
    Ref<InteractableObject> LianaInteractObject_001, LianaInteractObject_002, LianaInteractableObject_003;
    std::vector<Ref<Rigidbody>> freezedRbs001, freezedRbs002, freezedRbs003; // held until the cut
    Ref<Transform> _targetHint002;
    std::shared_ptr<Sprite> HintSprite;
    Ref<LavitatePlatform> LevitatePlatform;
};
BOOST_DESCRIBE_STRUCT(LianData, (),
    (_lianGO_001, LianGO_002, LianGO_003, LianaInteractObject_001, LianaInteractObject_002, LianaInteractableObject_003,
        freezedRbs001, freezedRbs002, freezedRbs003, _targetHint002, HintSprite, LevitatePlatform))

// Three vines that the nippers cut. The first holds an energy cell, the others together a floating platform.
class LianController : public Object
{
public:
    LianController(LianData& data, HintModel& hintModel, Level3ProgressDataHolder& progressDataHolder,
        InputSystem& inputSystem, PlayerInteractSystem& playerInteractSystem, ItemsHolder& itemsHolder,
        IAudioSystem& audioSystem, IWindowHandler& windowHandler, PlayerControllerNew& playerController);

private:
    struct Vine
    {
        Ref<SceneObject> object;
        Ref<InteractableObject> handle;
        std::vector<Ref<Rigidbody>>* pieces;
        bool isCut = false; // or about to be
    };
    void OnUpdateHud();
    Task<> Cut(int number);
    void DropCell(SceneObject& vine);
    Task<> DisableVine(Vine vine);
    void ReleasePlatform();
    void ShowHint(Locations location);

    LianData& _data;
    std::vector<Vine> _vines;
    HintModel& _hintModel;
    Level3ProgressDataHolder& _progressDataHolder;
    InputSystem& _inputSystem;
    PlayerInteractSystem& _playerInteractSystem;
    ItemsHolder& _itemsHolder;
    IAudioSystem& _audioSystem;
    IWindowHandler& _windowHandler;
};
