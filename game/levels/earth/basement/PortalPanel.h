#pragma once

#include "game/level/IViewWorker.h"
#include "game/levels/earth/basement/KeyCinematic.h"
#include "game/player/IInteractable.h"
#include "game/ui/framework/View.h"

class BackpackItem;
class HintModel;
class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
class LockDataHolder;
class NpcLevelSpawner;
class Renderer;
enum class ItemType;
struct IAudioSystem;
struct IClipHolder;

// What a button of the portal's panel wants.
enum class PortalKey
{
    CardRed = 0,
    AlienKeyActivated = 1,
    Hand = 2
};
BOOST_DESCRIBE_ENUM(PortalKey, CardRed, AlienKeyActivated, Hand)

// Can be used once, by whoever has what it wants.
class PortalBtn : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

    ::PortalKey PortalKey() const { return _portalKey; }
    bool IsActivated() const { return _isActivated; }
    void SetBtnToActivated() { _isActivated = true; }
    bool Restore(); // whether it was used in an earlier visit
    bool IsDisabled = false; // nobody hears of its use
    Signal<PortalBtn&> OnActivated;

private:
    bool CheckAvailabilityKey() const;

    std::string _uid; // among the locks; empty: neither saved nor restored
    ::PortalKey _portalKey = ::PortalKey::Hand;
    bool _isActivated = false;
    Service<ItemsHolder> _itemsHolder{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<LockDataHolder> _lockDataHolder{this};
    BOOST_DESCRIBE_CLASS(PortalBtn, (), (), (), (_uid, _portalKey, _isActivated))
};

// Switches the basement's portal on: the activated alien key and the red card go into their slots, in either order, a
// glass opens, and the button beneath it does the rest. The Ridazizu hears of it.
class PortalPanelController : public View, public IViewWorker
{
public:
    void Init(bool isActivated); // as it was left
    bool IsPortalActivated() const { return _isPortalActivated; }
    bool IsInteracting() const { return _isInteracting; } // from the start of a cinematic until its key is in place
    PortalBtn& RedButton() const { return *_portalBtns[2]; }
    Signal<> OnPortalActivated;

    void StartWork() override { UpdateHelpMarkers(); } // signs over what is still to be used
    void StopWork() override;

    // The cinematics' clips call these.
    void StartCinematicAudio();
    void CinematicAlienKeyActivateInPanel() { ActivateLightAlienKeyLamps(); }
    void CinematicCardRedActivateInPanel() { ActivateLightCardRedElectricalLamps(); }
    void CinematicAnimationEnd();

    void OnEnable() override;
    void OnDisable() override;
    void CheckAuthored(const JsonIn& in) const override;

protected:
    bool _isPortalActivated = false;

private:
    void RestoreKeys();
    Task<> PlaceUsedKeys();
    void HandleUsedButton(PortalBtn& button);
    bool CheckDistanceBetweenPanelAndPlayer() const;
    Task<> StartCinematicById(std::string id, ItemType key);
    void CalmRidazizu();
    Task<> EndCinematic(bool isAlienKey);
    Task<> PlaceAlienKey();
    Task<> PlaceRedCard();
    Task<> UseAlienKey();
    Task<> UseRedCardKey();
    Task<Ref<BackpackItem>> TakeKey(ItemType type);
    void ActivateLightAlienKeyLamps();
    void ActivateLightCardRedElectricalLamps();
    void ActivateAllKey();
    Routine GlassOpening();
    void ClickPortalButton(bool isInstant);
    void StartTheAlarm();
    Task<> CallRidazizu();
    Task<> UpdateHelpMarkers();

    Ref<SceneObject> _portalEffect, _portalEngGameTrigger, _redButtonGlass;
    Ref<Animator> _portalBodyAnimatorController, _portalLadderAnimatorController;
    Ref<Renderer> _alienKeyElectrityLamps, _redCardElectrityLamps, _allarmLamps, _activatePortalRedButton, _leftMonitor,
        _rightMonitor;
    Ref<Transform> ridazizuDestination;
    std::vector<Ref<PortalBtn>> _portalBtns; // the alien key's slot, the red card's, the button beneath the glass
    KeyCinematic::Cast _cinematic;
    Ref<Transform> _cinematicEndAlienKeyPlayerPosition, _cinematicEndCardRedPlayerPosition;
    Ref<Transform> _pivotForActivatedAlienKey, _pivotForActivatedCardRed;

    bool _isActivateButtonOpen = false, _isInteracting = false;
    std::string _currentCinematicId;
    std::shared_ptr<IClipHolder> _alarmSound;
    KeyCinematic _keyCinematic{this};

    Service<IWindowHandler> _windowHandler{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<LevelSpawner> _levelSpawner{this};
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<HintModel> _hintModel{this};
    BOOST_DESCRIBE_CLASS(PortalPanelController, (View),
        (StartCinematicAudio, CinematicAlienKeyActivateInPanel, CinematicCardRedActivateInPanel, CinematicAnimationEnd),
        (),
        (_portalEffect, _portalEngGameTrigger, _redButtonGlass, _portalBodyAnimatorController,
            _portalLadderAnimatorController, _alienKeyElectrityLamps, _redCardElectrityLamps, _allarmLamps,
            _activatePortalRedButton, _leftMonitor, _rightMonitor, ridazizuDestination, _portalBtns, _cinematic,
            _cinematicEndAlienKeyPlayerPosition, _cinematicEndCardRedPlayerPosition, _pivotForActivatedAlienKey,
            _pivotForActivatedCardRed))
};
