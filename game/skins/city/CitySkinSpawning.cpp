/*
 * Puts the chosen looks into the level as scene objects. HouseSkinLoader first fills unchosen
 * parts from the house skin, then CitySkinSpawnHandler walks through the quarters and asks
 * CitySkinSpawner for each piece. Later changes arrive through SkinChangedEvent and take the same
 * path through Fill. Loading is asynchronous, so a counter for each place decides which result may
 * stay.
 */
#include "game/skins/city/CitySkinSpawning.h"

#include "engine/scene/SceneManager.h"
#include "engine/scene/Template.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/skins/city/IdParser.h"

CitySkinSpawner::CitySkinSpawner(AssetCatalogProvider& assets)
    : _assets(assets)
    , _scene(*SceneManager::Current().GetActive())
{
}

Task<SceneObject*> CitySkinSpawner::Get(QuarterId quarter, CategoryId category, BundleId bundle)
{
    // Tries the wanted bundle, then the default. None is never looked up, so an unchosen part goes
    // straight to the default piece.
    for (const BundleId each : {bundle, BundleId::Default})
    {
        const std::string key = IdParser::SpriteName(quarter, category, each);
        if (each == BundleId::None || !co_await _assets.Contains<Template>(key))
            continue;
        const std::shared_ptr<Template> stored = co_await _assets.Get<Template>(*this, key);
        co_return &stored->Instantiate(_scene);
    }
    co_return nullptr;
}

CitySkinSpawnHandler::CitySkinSpawnHandler(CitySkinDataHolder& skinDataHolder, CitySkinSpawner& citySkinSpawner)
    : _skinDataHolder(skinDataHolder)
    , _citySkinSpawner(citySkinSpawner)
{
    // Lowered here and raised at the end of SpawnAll, so it stays false while the first pieces are
    // loading.
    _skinDataHolder.IsLoaded = false;
    _skinDataHolder.SkinChangedEvent.Add(this, &CitySkinSpawnHandler::OnSkinChanged);
}

void CitySkinSpawnHandler::Dispose()
{
    _skinDataHolder.SkinChangedEvent.Remove(this, &CitySkinSpawnHandler::OnSkinChanged);
}

Task<> CitySkinSpawnHandler::SpawnAll()
{
    // Walks over a copy, since the holder may change while Fill is awaited. The bundle is read
    // afresh from the holder for each part, so a choice made during loading is respected.
    for (const Quarter& quarter : std::vector(_skinDataHolder.Data().quarters))
        for (const Category& category : quarter.categories)
            co_await Fill(quarter.quarterId, category.categoryId,
                _skinDataHolder.Data().Get(quarter.quarterId).GetBundle(category.categoryId));
    _skinDataHolder.IsLoaded = true;
}

void CitySkinSpawnHandler::OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category)
{
    Fill(quarter, category, bundle);
}

// A piece that can't be built is left out; what stood there stays until the new one has come.
Task<> CitySkinSpawnHandler::Fill(QuarterId quarter, CategoryId category, BundleId bundle)
{
    // Numbers this request. If two choices follow quickly they get 1 and 2; when the first
    // finishes it finds 2 in the slot and destroys its own piece, whichever of them loads faster.
    const int change = ++_spawnedView[{quarter, category}].changes;
    SceneObject* piece = nullptr;
    try
    {
        piece = co_await _citySkinSpawner.Get(quarter, category, bundle);
    }
    catch (const std::exception&)
    {
        // Logged and swallowed, so one broken piece does not stop SpawnAll from dressing the
        // remaining parts.
        Log::Exception(std::current_exception());
    }
    Slot& slot = _spawnedView[{quarter, category}];
    if (slot.changes != change)
    {
        if (piece != nullptr)
            piece->Destroy();
        co_return;
    }
    if (slot.shown)
        slot.shown->Destroy();
    slot.shown = piece;
}

HouseSkinLoader::HouseSkinLoader(HouseSkinSavesHolder& houseSkinSavesHolder, CitySkinDataHolder& citySkinDataHolder)
{
    const auto bundle = HouseSkinIds::BundleOf(houseSkinSavesHolder.EquippedSkin());
    if (!bundle.has_value()) // the block house stands in a scene of its own
        return;
    // A copy again, because Set is called on the holder inside the loop.
    for (const Quarter& quarter : std::vector(citySkinDataHolder.Data().quarters))
        if (quarter.quarterId == QuarterId::Ridazizu)
            for (const Category& category : quarter.categories)
                if (category.bundleId == BundleId::None)
                    citySkinDataHolder.Set(quarter.quarterId, category.categoryId, *bundle);
}

void CitySkinInstaller::Install(Container& container)
{
    container.Bind<HouseSkinLoader>().To<HouseSkinLoader>().Eager(); // first: it says what the town wears
    container.BindWithInterfaces<CitySkinSpawnHandler>().Eager();
    container.Bind<CitySkinSpawner, IDisposable>().To<CitySkinSpawner>();
}
