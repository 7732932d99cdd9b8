/*
 * Declares the item search and its two helpers. The messages processor keeps a timer for each kind
 * of hint, and the regions processor condenses trigger volumes into regions in PlayerRegionHolder,
 * which the facade listens to. Prepare fills the items, the right thing and the view that Begin
 * relies on; Unsubscribe and Clear let them go. The HUD follows the game through the two public
 * signals.
 */
#pragma once

#include "game/core/constants/NoiseSource.h"
#include "game/minigames/MinigameFacade.h"
#include "game/minigames/MinigameTask.h"
#include "game/minigames/finditem/MinigameFindItemViews.h"
#include "game/player/effects/ScreenHintsHandler.h"

class Container;
class CrossSceneObjectsHolder;
class ItemsHolder;
class ItemsReferencesMediator;
class NpcLevelSpawner;
class PlayerControllerNew;
class PlayerInteractSystem;
class SpawnProvider;
class ViewPool;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

// Messages of the game on the HUD's hint panels, one of each kind, for two seconds.
class MinigameFindItemMessagesProcessor : public Object
{
public:
    explicit MinigameFindItemMessagesProcessor(ScreenHintsHandler& hintsHandler)
        : _hintsHandler(hintsHandler)
    {
    }
    // A new message replaces the one of the same type and starts its own time; other types stay
    // up.
    void ShowMessage(ScreenHintType type, const std::string& text, double seconds = 2);
    void HideMessages(ScreenHintType type);
    void Dispose();

private:
    Task<> HideLater(ScreenHintType type, double seconds);
    ScreenHintsHandler& _hintsHandler;
    // The task that will hide each type's message. While it runs, the message counts as shown.
    std::map<ScreenHintType, MinigameTask> _hints;
};

// Which regions the player stands in: in any of their volumes.
class MinigameFindItemRegionsProcessor : public Object
{
public:
    explicit MinigameFindItemRegionsProcessor(PlayerRegionHolder& playerRegionHolder)
        : _playerRegionHolder(playerRegionHolder)
    {
    }
    // Calls for a matching Dispose, which unsubscribes from the triggers and leaves both regions.
    void Init(const std::vector<Ref<MinigameFindItemRegionView>>& triggers);
    void Dispose();

private:
    void Update();
    PlayerRegionHolder& _playerRegionHolder;
    // Kept from Init to Dispose; a trigger may be destroyed before that.
    std::vector<Ref<MinigameFindItemRegionView>> _triggers;
};

// The player looks for the right thing beside a sleeper, and carries it out without waking him.
class MinigameFindItemFacade : public Extends<MinigameFacade>
{
public:
    static constexpr int LoudestNoise = 5; // one more wakes him
    MinigameFindItemFacade(MinigameHelper& minigameHelper, MinigameFindItemMessagesProcessor& messagesProcessor,
        MinigameFindItemRegionsProcessor& regionsProcessor, SpawnProvider& spawnProvider, ViewPool& viewPool,
        PlayerRegionHolder& playerRegionHolder, NpcLevelSpawner* npcLevelSpawner, PlayerStateHolder& playerStateHolder,
        PlayerControllerNew& playerController, PlayerInteractSystem& interactSystem,
        CrossSceneObjectsHolder& crossSceneObjectsHolder, IWindowHandler& windowHandler,
        ItemsReferencesMediator& itemsReferencesMediator, ItemsHolder& itemsHolder, IAudioSystem& audioSystem,
        HudHandler& hudHandler);
    int NoiseLevel() const { return _currentNoiseLevel; }

    // Also raised with the level that loses, before the game ends.
    Signal<int> NoiseMaked; // the level after each change
    // Raised only after a loss, ResultSeconds later.
    Signal<> ShowingEndPanel; // he has woken up

protected:
    Task<bool> Prepare() override;
    void Begin() override;
    void ShowResult(EndGameReason reason) override;
    void Clear() override;
    bool RestartsLevel(EndGameReason reason) const override { return reason == EndGameReason::Lose; }
    double ResultTime(EndGameReason reason) const override
    {
        return reason == EndGameReason::Lose ? 2 * ResultSeconds : 0; // he wakes up, then it shows
    }

private:
    Task<> FindCorrectItem();
    bool CollectItems(); // is the right one among them?
    // Means something only after FindCorrectItem has set the type and uid it asks for.
    bool HasCorrectItem() const;
    Task<> ShowEndPanel();
    // The position plays no part; the facade's own calls pass an empty one.
    void OnMakingNoise(const Vector3& position, NoiseSource source);
    int NoiseOf(NoiseSource source) const;
    Task<> CountDown();
    void OnRegionChanged();
    void OnTookItemToHands(FindItemType type);
    void OnThrownItem(SceneObject& item);
    void OnStateChanged();
    void Unsubscribe();

    MinigameFindItemMessagesProcessor& _messagesProcessor;
    MinigameFindItemRegionsProcessor& _regionsProcessor;
    SpawnProvider& _spawnProvider;
    ViewPool& _viewPool;
    PlayerRegionHolder& _playerRegionHolder;
    // May be null, in which case no hunter is moved after a win.
    NpcLevelSpawner* _npcLevelSpawner;
    PlayerStateHolder& _playerStateHolder;
    PlayerControllerNew& _playerController;
    PlayerInteractSystem& _interactSystem;
    CrossSceneObjectsHolder& _crossSceneObjectsHolder;
    IWindowHandler& _windowHandler;
    ItemsReferencesMediator& _itemsReferencesMediator;
    ItemsHolder& _itemsHolder;
    IAudioSystem& _audioSystem;
    HudHandler& _hudHandler;

    // The things that were spawned when the game was prepared. They can be destroyed while it
    // runs, so an entry has to be checked before it is used.
    std::vector<Ref<MinigameFindItemView>> _items;
    // None until the layout has been searched, and still None afterwards if it holds no right
    // thing.
    ItemType _correctItem{};
    // Tells the right thing from others of the same type.
    std::string _correctUid;
    Ref<MinigameFindItemViews> _view;
    // Whether he has been in one of the regions since the game began, not whether he is there now.
    bool _wasInside = false;
    // Never falls below 0. It can exceed LoudestNoise by more than one, as a single noise may add
    // several units.
    int _currentNoiseLevel = 0;
    MinigameTask _countDown;
    // Held so that the snoring can be stopped; null when there is none.
    std::shared_ptr<IClipHolder> _snoreSound;
};

struct MinigameFindItemInstaller
{
    static void Install(Container& container);
};
