#include "game/levels/StoryLevelLoader.h"

#include "engine/scene/Template.h"
#include "game/core/constants/Const.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

StoryLevelLoader::StoryLevelLoader(StoryLevelServices& services, const Level& level)
    : Extends(services.PlayerDataHolder, services.SceneController, services.SessionDataHolder, services.AudioSystem)
    , _services(services)
{
    if (!IsTrial())
    {
        PlayerData& player = services.PlayerDataHolder.Data();
        if (!level.lastLevel1.empty())
            player.lastLevel1 = level.lastLevel1;
        player.availableLevelsCount = std::max(int(player.availableLevelsCount), level.availableLevelsCount);
    }
}

Task<> StoryLevelLoader::Load()
{
    EnablePlayer(_services.Player, false);
    const bool isCovered = !SceneController.ActiveLevelName().empty(); // else the game has started right here
    if (isCovered)
        co_await Cover(_services.WindowHandler);
    co_await Until(
        [this]
        {
            return (_services.LevelSpawner == nullptr || _services.LevelSpawner->IsInit()) && IsDressed()
                && (_services.NpcLevelSpawner == nullptr || _services.NpcLevelSpawner->IsInit());
        });
    if (_services.StaticObjectsBaker != nullptr)
        co_await Batch();
    Prepare();
    const std::shared_ptr<Template> chains = co_await LoadQuestChains();
    _isLoaded = true;
    if (isCovered)
        co_await UntilUncovered(_services.WindowHandler);
    else
        HandleCloseLoadingPopup();
    BaseLevelLoader::Initialize();
    if (chains != nullptr)
        chains->Instantiate(*SceneManager::Current().GetActive());
}

// Without its quests a level can still be played.
Task<std::shared_ptr<Template>> StoryLevelLoader::LoadQuestChains()
{
    const auto resource = QuestChains();
    if (!resource)
        co_return nullptr;
    try
    {
        co_return co_await _services.AssetCatalogProvider.Get<Template>(*this, *resource);
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
        co_return nullptr;
    }
}

Task<> StoryLevelLoader::Batch()
{
    const auto start = std::chrono::steady_clock::now();
    _services.StaticObjectsBaker->Batch();
    co_await Until([this] { return _services.StaticObjectsBaker->IsBaked(); });
    if (std::chrono::duration<float>(std::chrono::steady_clock::now() - start).count() >= GlobalConst::MaxDeltaTime)
        co_await NextFrame(); // the loading window goes on moving
}

void StoryLevelLoader::HandleCloseLoadingPopup()
{
    EnablePlayer(_services.Player, true);
    BaseLevelLoader::HandleCloseLoadingPopup();
}
