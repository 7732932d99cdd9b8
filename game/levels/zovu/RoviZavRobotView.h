/*
 * Declares the robot's view, which is a scene component and an observer of the quest config at
 * once. SetConfig1 stores the config that HandleInteract and HandleCloseWindow later search for
 * this quest's reward. The robot's stage is kept in interactableFlow rather than in a field of its
 * own, so the methods here ask the flow whenever they need it.
 */
#pragma once

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/configuration/QuestsConfigs.h"
#include "game/ui/framework/View.h"

class Animator;
class InteractableFlow;
class ItemsReferencesMediator;
class LevelSpawner;
class PlayerInteractSystem;
class QuestStatusHolder;
class ScreenHintsHandler;
enum class ItemType;
enum class WindowType;
struct IAudioSystem;
struct IClipHolder;
struct IInventoryProvider;
struct IWindowHandler;

// A robot that pays a quest's reward for one thing, and is charged by it for good.
class RoviZavRobotView : public View, public ZelkGroup::Configs::IConfigObserver<QuestsConfigs>
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    // Keeps a copy, so later reads do not depend on the lifetime of the object passed in.
    void SetConfig1(const QuestsConfigs& config) override { _config = config; }
    void OnStart() override;
    void OnDestroy() override;

private:
    bool IsQuestCompleted() const;
    bool CanTakeReward() const;
    void HandleStateChange();
    void HandleInteract();
    void HandleCloseWindow(WindowType type);
    void Charge();
    void ShowFull();
    Routine Charging();
    // The text is taken by value, so the coroutine owns it, whatever becomes of the caller's
    // string.
    Task<> ShowMessage(std::string text);
    // An unassigned screen is skipped, so a robot may be authored without some of them.
    static void Show(const Ref<SceneObject>& face, bool isShown);

    ItemType needItemType{};
    // This class sets only "Charging" and "Full" itself; to "Disabled" and "Empty" it merely
    // responds.
    Ref<InteractableFlow> interactableFlow; // "Disabled", "Empty", "Charging", "Full"
    Ref<Animator> _animator;
    Ref<SceneObject> _disabledScreen, _emptyScreen, _chargingScreen, _fullScreen;
    // The key for the quest's status, and the value that reward entries are matched against.
    int _questId = 4;
    QuestsConfigs _config;
    int _messages = 0; // only the last one hides its panel
    // Null until Charging has played its sound; ShowFull stops it.
    std::shared_ptr<IClipHolder> _chargingClip;
    Service<IInventoryProvider> _inventoryProvider{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<ScreenHintsHandler> _screenHintsHandler{this};
    Service<QuestStatusHolder> _questStatusHolder{this};
    Service<PlayerInteractSystem> _playerInteractSystem{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<ZelkGroup::Configs::IConfigHolder> _configHolder{this};
    Service<LevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(RoviZavRobotView, (View), (), (),
        (needItemType, interactableFlow, _animator, _disabledScreen, _emptyScreen, _chargingScreen, _fullScreen,
            _questId))
};
