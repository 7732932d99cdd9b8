/*
 * Runs a game of stealth in which noise and the player's position decide the end. Prepare works
 * out which thing is the right one, makes sure it can be found and opens the HUD; Begin then
 * subscribes to noise, regions, throws and posture. Noises add up in one level that sinks with
 * time, and passing the limit loses. Region changes, which the regions processor writes to the
 * shared PlayerRegionHolder, decide between winning and walking out empty-handed. ShowResult and
 * Clear both undo the subscriptions through Unsubscribe.
 */
#include "game/minigames/finditem/MinigameFindItemFacade.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/level/spawning/SpawnProvider.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

void MinigameFindItemMessagesProcessor::ShowMessage(ScreenHintType type, const std::string& text, double seconds)
{
    // An earlier message of this type goes first, together with its timer, so that the old timer
    // can't hide the new text.
    HideMessages(type);
    if (ScreenHint* hint = _hintsHandler.Find(type))
    {
        hint->ShowHint(text);
        _hints[type].Run(HideLater(type, seconds));
    }
}

Task<> MinigameFindItemMessagesProcessor::HideLater(ScreenHintType type, double seconds)
{
    // The hint is looked up again after the wait, because the pointer from before it may no longer
    // hold.
    co_await Seconds(seconds);
    if (ScreenHint* hint = _hintsHandler.Find(type))
        hint->HideHint();
}

void MinigameFindItemMessagesProcessor::HideMessages(ScreenHintType type)
{
    // Only a running timer means that a message of ours is up. A type that was never shown, or
    // whose time has run out, is left alone, so a panel isn't hidden that this class no longer
    // uses.
    const auto shown = _hints.find(type);
    if (shown == _hints.end() || !shown->second.IsRunning())
        return;
    shown->second.Stop();
    if (ScreenHint* hint = _hintsHandler.Find(type))
        hint->HideHint();
}

void MinigameFindItemMessagesProcessor::Dispose()
{
    // HideMessages only looks entries up and stops their tasks. It must not erase from the map
    // while this loop walks it.
    for (const auto& [type, shown] : _hints)
        HideMessages(type);
}

void MinigameFindItemRegionsProcessor::Init(const std::vector<Ref<MinigameFindItemRegionView>>& triggers)
{
    _triggers = triggers;
    for (const auto& each : _triggers)
        each->Changed.Add(this, &MinigameFindItemRegionsProcessor::Update);
    Update(); // he may stand there already
}

void MinigameFindItemRegionsProcessor::Dispose()
{
    // The list is emptied before the loop, so a second Dispose finds no triggers to unsubscribe. A
    // trigger may have been destroyed in the meantime, hence the check.
    for (const auto& each : std::exchange(_triggers, {}))
        if (each)
            each->Changed.Remove(this, &MinigameFindItemRegionsProcessor::Update);
    _playerRegionHolder.SetRegion(PlayerRegion::Default, false);
    _playerRegionHolder.SetRegion(PlayerRegion::HighNoise, false);
}

void MinigameFindItemRegionsProcessor::Update()
{
    for (const PlayerRegion region : {PlayerRegion::Default, PlayerRegion::HighNoise})
    {
        // One region can consist of several volumes, so leaving one of them doesn't leave the
        // region while he still stands in another.
        const bool isInside = std::any_of(_triggers.begin(), _triggers.end(),
            [&](const auto& each) { return each && each->Region() == region && each->IsPlayerInside(); });
        // Only differences are written: a step from one volume into an overlapping one of the same
        // region changes nothing.
        if (isInside != _playerRegionHolder.HasRegion(region))
            _playerRegionHolder.SetRegion(region, isInside);
    }
}

MinigameFindItemFacade::MinigameFindItemFacade(MinigameHelper& minigameHelper,
    MinigameFindItemMessagesProcessor& messagesProcessor, MinigameFindItemRegionsProcessor& regionsProcessor,
    SpawnProvider& spawnProvider, ViewPool& viewPool, PlayerRegionHolder& playerRegionHolder,
    NpcLevelSpawner* npcLevelSpawner, PlayerStateHolder& playerStateHolder, PlayerControllerNew& playerController,
    PlayerInteractSystem& interactSystem, CrossSceneObjectsHolder& crossSceneObjectsHolder,
    IWindowHandler& windowHandler, ItemsReferencesMediator& itemsReferencesMediator, ItemsHolder& itemsHolder,
    IAudioSystem& audioSystem, HudHandler& hudHandler)
    : Extends(FacadeMinigame::FindItem, minigameHelper)
    , _messagesProcessor(messagesProcessor)
    , _regionsProcessor(regionsProcessor)
    , _spawnProvider(spawnProvider)
    , _viewPool(viewPool)
    , _playerRegionHolder(playerRegionHolder)
    , _npcLevelSpawner(npcLevelSpawner)
    , _playerStateHolder(playerStateHolder)
    , _playerController(playerController)
    , _interactSystem(interactSystem)
    , _crossSceneObjectsHolder(crossSceneObjectsHolder)
    , _windowHandler(windowHandler)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _itemsHolder(itemsHolder)
    , _audioSystem(audioSystem)
    , _hudHandler(hudHandler)
{
}

// As the layout has it: it may be in the player's pocket already.
Task<> MinigameFindItemFacade::FindCorrectItem()
{
    // None stands for "not found" and is what Prepare tests for. The layout is read instead of the
    // spawned things, since the right one may already have been picked up. If several entries are
    // marked correct, the last one counts.
    _correctItem = ItemType::None;
    const std::vector<SpawnItemData> layout = _spawnProvider.GetSpawnData(SpawnType::FindItemMinigame);
    for (const SpawnItemData& each : layout)
    {
        const auto* stored = co_await _viewPool.GetFromTemplate<MinigameFindItemView>(each.name);
        // Entries whose template has no such component are passed over like wrong ones.
        if (stored == nullptr || stored->MinigameItemType() != FindItemType::Correct)
            continue;
        // The uid comes from the layout entry's own data, not from the template, which can serve
        // several entries.
        BackpackItemAdditionalData data;
        Records::FromText(each.additionalData, data);
        _correctItem = stored->ItemType();
        _correctUid = data.uid;
    }
}

bool MinigameFindItemFacade::HasCorrectItem() const { return _itemsHolder.IsInInventory(_correctItem, _correctUid); }

bool MinigameFindItemFacade::CollectItems()
{
    // Rebuilds the list from what is spawned now. The result tells only whether the right thing is
    // there, so false can mean an empty list as well as one with nothing but wrong things.
    _items.clear();
    for (const Ref<View>& each : _spawnProvider.GetViews(SpawnType::FindItemMinigame))
        if (auto* item = each->GetObject().Find<MinigameFindItemView>())
            _items.emplace_back(*item);
    return std::any_of(_items.begin(), _items.end(),
        [](const auto& each) { return each->MinigameItemType() == FindItemType::Correct; });
}

Task<bool> MinigameFindItemFacade::Prepare()
{
    _wasInside = false;
    _currentNoiseLevel = 0;
    co_await FindCorrectItem();
    // Such a game could not be won, so it is given up before anything is spawned or opened.
    if (_correctItem == ItemType::None)
    {
        Log::Error("the level has no right thing to find");
        co_return false;
    }
    // CollectItems has to run before _items is tested, as it fills the list. Three wrong things
    // with the right one neither among them nor in his inventory lead to a fresh spawn of the
    // whole layout. With the right one in his inventory and the wrong ones in place, everything
    // stays, and no second right one appears.
    if (const bool isThere = CollectItems(); _items.empty() || !(isThere || HasCorrectItem())) // thrown, perhaps
    {
        _spawnProvider.Despawn({SpawnType::FindItemMinigame});
        co_await _spawnProvider.SpawnAsync({SpawnType::FindItemMinigame});
        CollectItems();
    }
    _view = co_await _viewPool.PopAsync<MinigameFindItemViews>("MinigameFindItemRegions");
    Helper.DisableHunters();
    Helper.PlayTheme("event:/VevoDozoVavar/MiniGameFindItem/FindItemTheme");
    co_return co_await _windowHandler.OpenWindowAndWait(WindowType::MinigameFindItemHud);
}

void MinigameFindItemFacade::Begin()
{
    for (const auto& each : _items)
    {
        // Subscribed before Init, which makes the thing report that it was taken.
        each->TookItemToHands.Add(this, &MinigameFindItemFacade::OnTookItemToHands);
        each->Init();
    }
    PlayerControllerNew::OnMakingNoise().Add(this, &MinigameFindItemFacade::OnMakingNoise);
    _interactSystem.ThrownConcreteItem.Add(this, &MinigameFindItemFacade::OnThrownItem);
    _playerRegionHolder.RegionChanged.Add(this, &MinigameFindItemFacade::OnRegionChanged);
    _playerStateHolder.OnStateChange.Add(this, &MinigameFindItemFacade::OnStateChanged);
    _snoreSound = _audioSystem.PlaySound3DAtPosition(
        "event:/VevoDozoVavar/MiniGameFindItem/RidazizuSnore", _view->RootSnoreSound().GetPosition());
    // Init reports the regions he already stands in, so OnRegionChanged has to be subscribed by
    // now for _wasInside to be set.
    _regionsProcessor.Init(_view->RegionsTriggers());
    _messagesProcessor.ShowMessage(ScreenHintType::Main,
        HasCorrectItem() ? LocalizationTerms::TAKE_TO_ZIDA() : Localisation::Get("SEARCH_TEXT"), 5);
    // Someone who already sits needs no lesson. Otherwise the hint and the animation stay until
    // OnStateChanged sees him sit, though the hint goes after six seconds at the latest.
    if (!_playerStateHolder.HasState(PlayerState::IsSitting))
    {
        _messagesProcessor.ShowMessage(ScreenHintType::SitJump, LocalizationTerms::SIT_TUTORIAL(), 6);
        _hudHandler.SitAnimate(true);
    }
    // Takes the same path as a real noise, so the limit, the HUD and the countdown treat it alike.
    OnMakingNoise({}, NoiseSource::Crouch);
}

void MinigameFindItemFacade::OnStateChanged()
{
    // Other changes of state come through here too. Standing up again doesn't bring the hint back.
    if (!_playerStateHolder.HasState(PlayerState::IsSitting))
        return;
    _messagesProcessor.HideMessages(ScreenHintType::SitJump);
    _hudHandler.SitAnimate(false);
}

int MinigameFindItemFacade::NoiseOf(NoiseSource source) const
{
    // The base level holds outside the HighNoise region. Inside it some sources get a surcharge
    // and others are doubled: with a base of 1, a footstep would count 4 and a crouch 2. A base of
    // 0 stays silent when doubled, but not with a surcharge.
    const int level = Const::MinigameFindItemNoiseSourceLevels(source);
    if (!_playerRegionHolder.HasRegion(PlayerRegion::HighNoise))
        return level;
    switch (source)
    {
        case NoiseSource::Footstep:
            return level + 3;
        case NoiseSource::Landing:
            return level + 1;
        case NoiseSource::WeakThrow:
        case NoiseSource::MediumThrow:
        case NoiseSource::StrongThrow:
            return level + 2;
        case NoiseSource::Crouch:
        case NoiseSource::BreakGlass:
        case NoiseSource::Trap:
            return level * 2;
        default:
            return 0;
    }
}

void MinigameFindItemFacade::OnMakingNoise(const Vector3&, NoiseSource source)
{
    if (!IsInProgress())
        return;
    // The new level is told before it is judged, so the HUD also shows the one that loses. From
    // level 3, a noise of 2 gives 5, which is still allowed, and the countdown is run anew; from
    // level 4 it gives 6 and the game is lost.
    NoiseMaked.Raise(_currentNoiseLevel += NoiseOf(source));
    if (_currentNoiseLevel > LoudestNoise)
        EndGame(EndGameReason::Lose);
    else
        _countDown.Run(CountDown());
}

Task<> MinigameFindItemFacade::CountDown()
{
    // It waits before each step, so a fresh noise keeps its full level for a quarter of a second.
    // Level 5 takes 1.25 seconds to fade.
    while (_currentNoiseLevel > 0)
    {
        co_await Seconds(0.25);
        NoiseMaked.Raise(--_currentNoiseLevel);
    }
}

void MinigameFindItemFacade::OnRegionChanged()
{
    const bool isHighNoise = _playerRegionHolder.HasRegion(PlayerRegion::HighNoise);
    const bool isInside = isHighNoise || _playerRegionHolder.HasRegion(PlayerRegion::Default);
    // With the right thing it is enough to be out of HighNoise, even if he still stands in
    // Default. Without it he loses only when he has left both. Taking the thing doesn't end the
    // game by itself; the next change of region does.
    if (HasCorrectItem())
    {
        if (_wasInside && !isHighNoise)
            EndGame(EndGameReason::Win);
    }
    else if (_wasInside && !isInside)
        EndGame(EndGameReason::Lose);
    // Set last and never taken back during a game: his first entry can't end it, and walking about
    // outside before that has no effect.
    _wasInside = _wasInside || isInside;
}

void MinigameFindItemFacade::OnTookItemToHands(FindItemType type)
{
    _messagesProcessor.ShowMessage(ScreenHintType::Main,
        type == FindItemType::Correct ? LocalizationTerms::TAKE_TO_ZIDA() : LocalizationTerms::INCORRECT_ITEM());
}

void MinigameFindItemFacade::OnThrownItem(SceneObject& item)
{
    const auto* thrown = item.Find<BackpackItem>();
    // Only the type is compared, not the uid. The throw doesn't lose by itself, but its noise may
    // pass the limit.
    if (thrown != nullptr && thrown->GetItemType() == _correctItem) // it breaks
        OnMakingNoise({}, NoiseSource::BreakGlass);
}

void MinigameFindItemFacade::Unsubscribe()
{
    // ShowResult and Clear both come here, so the list is emptied at once and the second call
    // finds nothing in it. Things destroyed during the game are skipped.
    for (const auto& each : std::exchange(_items, {}))
        if (each)
        {
            each->TookItemToHands.Remove(this, &MinigameFindItemFacade::OnTookItemToHands);
            each->Dispose();
        }
    PlayerControllerNew::OnMakingNoise().Remove(this, &MinigameFindItemFacade::OnMakingNoise);
    _interactSystem.ThrownConcreteItem.Remove(this, &MinigameFindItemFacade::OnThrownItem);
    _playerRegionHolder.RegionChanged.Remove(this, &MinigameFindItemFacade::OnRegionChanged);
    _playerStateHolder.OnStateChange.Remove(this, &MinigameFindItemFacade::OnStateChanged);
    _countDown.Stop();
    // This clears both regions, so OnRegionChanged must be unsubscribed before it; otherwise it
    // would look as if he had walked out.
    _regionsProcessor.Dispose();
    _hudHandler.SitAnimate(false);
    if (const auto snoring = std::exchange(_snoreSound, nullptr))
        snoring->Stop();
}

void MinigameFindItemFacade::ShowResult(EndGameReason reason)
{
    // Comes first, so that nothing done below can count as a move in the game.
    Unsubscribe();
    // Before the win message, which would otherwise be taken down with the game's hints.
    _messagesProcessor.Dispose();
    if (reason == EndGameReason::Win)
    {
        _messagesProcessor.ShowMessage(ScreenHintType::Main, Localisation::Get("MINIGAME_WIN"));
        SceneObject* upstairs = _crossSceneObjectsHolder.Get<SceneObject>("DuvuzadeZidudEvireZI");
        // The hunter is moved only if the level has a spawner, a hunter and the target object; a
        // win counts without them as well.
        if (BaseAI* hunter = _npcLevelSpawner == nullptr ? nullptr : _npcLevelSpawner->Ridazizu();
            hunter != nullptr && upstairs != nullptr)
            hunter->SetPositionAndRotation(upstairs->GetPosition(), upstairs->GetRotation());
        return;
    }
    // After a loss or a close he doesn't keep the right thing, if he had it at all.
    _itemsReferencesMediator.TryRemoveItemsFromInventory(_correctItem, 1);
    if (reason == EndGameReason::Close)
        return;
    _playerController.StopPlayer();
    _windowHandler.OpenWindow(
        WindowType::ScreenBlocker, ScreenBlockerOpenData{ScreenBlockerOpenData::Type::Transparent, nullptr});
    // Not awaited: ShowResult returns at once and the panel follows later.
    ShowEndPanel();
}

Task<> MinigameFindItemFacade::ShowEndPanel()
{
    // ResultTime allows twice this long after a loss, so the panel comes up halfway and has the
    // other half to be read.
    co_await Seconds(ResultSeconds);
    ShowingEndPanel.Raise();
}

void MinigameFindItemFacade::Clear()
{
    Unsubscribe();
    // Null if Prepare gave up before it fetched the view. Push sends the view back to its pool.
    if (const auto view = std::exchange(_view, nullptr))
        view->Push.Raise();
    _windowHandler.CloseWindow(WindowType::MinigameFindItemHud);
}

void MinigameFindItemInstaller::Install(Container& container)
{
    container.BindWithInterfaces<MinigameFindItemFacade>().Eager();
    container.Bind<MinigameFindItemMessagesProcessor>().To<MinigameFindItemMessagesProcessor>();
    container.Bind<MinigameFindItemRegionsProcessor>().To<MinigameFindItemRegionsProcessor>();
}
