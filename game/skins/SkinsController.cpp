#include "game/skins/SkinsController.h"

#include "engine/input/Input.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/ProcessController.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/skins/SceneControllerStoryModeWrapper.h"
#include "game/skins/SkinEvents.h"
#include "game/skins/SkinboxOpenController.h"
#include "game/skins/SkinsDataHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

SkinsController::SkinsController(IWindowHandler& windowHandler, SkinsControllerData& data,
    SkinsCollections& collections, SkinsDataHolder& skinsDataHolder, SkinboxOpenController& skinboxOpenController,
    ItemsHolder& itemsHolder, AnalyticProvider& analyticProvider, IApplesHolder& applesHolder,
    RegistryHolder& registryHolder, SceneController& sceneController)
    : _windowHandler(windowHandler)
    , _data(data)
    , _collections(collections)
    , _skinsDataHolder(skinsDataHolder)
    , _skinboxOpenController(skinboxOpenController)
    , _itemsHolder(itemsHolder)
    , _analyticProvider(analyticProvider)
    , _applesHolder(applesHolder)
    , _registryHolder(registryHolder)
    , _sceneController(sceneController)
{
    std::erase(_data.skins, nullptr);
    LoadStates();
    _skinboxOpenController.OnSkinboxOpened.Add(this, &SkinsController::OnSkinboxOpened);
    _skinboxOpenController.OnSkinboxKept.Add(this, &SkinsController::OnSkinboxKept);
}

void SkinsController::Dispose()
{
    _skinboxOpenController.OnSkinboxOpened.Remove(this, &SkinsController::OnSkinboxOpened);
    _skinboxOpenController.OnSkinboxKept.Remove(this, &SkinsController::OnSkinboxKept);
}

void SkinsController::LoadStates()
{
    for (const std::shared_ptr<Skin>& skin : _data.skins)
    {
        skin->ResetSkin();
        skin->SourceOfReceipt.clear();
    }
    for (const SkinContainer& saved : std::vector(_skinsDataHolder.Data().skinContainers))
        if (const std::shared_ptr<Skin> skin = GetSkin(saved.id))
        {
            skin->SetState(saved.state);
            skin->SourceOfReceipt = saved.sourceOfReceipt;
        }
        else
            Log::Error("Cannot load skin: " + saved.id);
    KeepStates();
}

void SkinsController::KeepStates()
{
    _skinsDataHolder.Data().SetSkinsContainers(_data.skins);
    _skinsDataHolder.Save();
}

std::shared_ptr<Skin> SkinsController::GetSkin(const std::string& id) const
{
    const auto found
        = std::find_if(_data.skins.begin(), _data.skins.end(), [&](const auto& each) { return each->Id() == id; });
    return found == _data.skins.end() ? nullptr : *found;
}

bool SkinsController::IsSkinLocked(const std::string& id) const
{
    const auto skin = GetSkin(id);
    return skin != nullptr && !skin->IsUnlocked();
}

std::shared_ptr<Skin> SkinsController::GetDefaultSkin() const
{
    for (const std::shared_ptr<Skin>& skin : _data.skins)
        if (skin->Rarity() == SkinRarity::DEFAULT)
            return skin;
    if (_data.defaultSkin == nullptr)
        return nullptr;
    _data.defaultSkin->SetRarity(SkinRarity::DEFAULT);
    return _data.defaultSkin;
}

std::shared_ptr<Skin> SkinsController::GetSelectedSkin()
{
    for (const std::shared_ptr<Skin>& skin : _data.skins)
        if (skin->IsSelected())
            return skin;
    const std::shared_ptr<Skin> skin = GetDefaultSkin();
    if (skin != nullptr)
        skin->SetState(SkinState::SELECTED);
    return skin;
}

std::vector<std::shared_ptr<Skin>> SkinsController::GetAllSkinsList(bool includeHidden) const
{
    std::vector<std::shared_ptr<Skin>> skins = _collections.GetAllSkins();
    if (!includeHidden)
        std::erase_if(
            skins, [](const auto& each) { return SkinsAttributesExtension::IsHiddenInCatalog(each->attributes); });
    return skins;
}

std::vector<std::shared_ptr<Skin>> SkinsController::GetUnlockedSkins() const
{
    std::vector<std::shared_ptr<Skin>> skins = _data.skins;
    std::erase_if(skins,
        [](const auto& each)
        { return !each->IsUnlocked() || SkinsAttributesExtension::IsHiddenInCatalog(each->attributes); });
    return skins;
}

void SkinsController::UnlockSkin(const std::string& id, const std::string& source)
{
    const std::shared_ptr<Skin> skin = GetSkin(id);
    if (skin == nullptr || skin->IsUnlocked())
        return;
    skin->SetState(SkinState::UNLOCKED);
    skin->TryAddSourceOfReceipt(source);
    KeepStates();
}

void SkinsController::EquipSkin(const Skin& skin)
{
    const std::string id = skin.Id();
    for (const std::shared_ptr<Skin>& each : std::vector(_data.skins))
        if (each->IsUnlocked())
            each->SetState(each->Id() == id ? SkinState::SELECTED : SkinState::UNLOCKED);
    if (const std::shared_ptr<Skin> free = GetDefaultSkin())
        free->SetState(free->Id() == id ? SkinState::SELECTED : SkinState::UNLOCKED);
    KeepStates();
    _analyticProvider.GetEvent<ISkinSelectDesignAe>().Publish(_collections.GetSkinCollection(skin), skin.Tier(), id);
    OnEquippedSkinUpdate.Raise();
}

void SkinsController::SetOpeningSkinBoxes(int count)
{
    _skinsDataHolder.Data().skinboxesNeedToOpen += std::max(0, count);
    _skinsDataHolder.Save();
    ShowDrawnSkins();
}

void SkinsController::LoadSkinBoxes()
{
    for (Item* box : _itemsHolder.GetItemsInInventory(ItemType::SkinBox))
    {
        ++_skinsDataHolder.Data().skinboxesNeedToOpen;
        box->RemoveUid({box->UId().back()});
    }
    ShowDrawnSkins();
}

void SkinsController::OpenAllSkinsOrderly()
{
    for (const std::shared_ptr<Skin>& skin : GetAllSkinsList(true))
        if (skin->Rarity() != SkinRarity::DEFAULT)
            _skinboxOpenController.OpenSkinbox(skin);
}

void SkinsController::AddDuplicate(const std::string& id)
{
    _skinsDataHolder.Data().drawnSkins.push_back({id, true});
    _skinsDataHolder.Save();
    ShowDrawnSkins();
}

void SkinsController::OnSkinboxOpened(Skin& skin)
{
    _skinsDataHolder.Data().drawnSkins.push_back({skin.Id(), false});
    _skinsDataHolder.Save();
    ShowDrawnSkins();
}

void SkinsController::OnSkinboxKept()
{
    ++_skinsDataHolder.Data().skinboxesNeedToOpen;
    _skinsDataHolder.Save();
    _hasDrawFailed = true;
}

bool SkinsController::CheckIsNewSkinFromBox(const Skin& skin)
{
    std::vector<DrawnSkin>& drawn = _skinsDataHolder.Data().drawnSkins;
    const auto found = std::find_if(
        drawn.begin(), drawn.end(), [&](const DrawnSkin& each) { return each.id == skin.Id() && !each.isShown; });
    const bool isNew = IsSkinLocked(skin.Id());
    if (found != drawn.end() && isNew)
        drawn.erase(found);
    else if (found != drawn.end())
        found->isShown = true;
    UnlockSkin(skin.Id(), "SkinBoxSource");
    _skinsDataHolder.Save();
    return isNew;
}

void SkinsController::EquipSkinFromSkinBox()
{
    if (_currentSkin == nullptr)
        return;
    EquipSkin(*_currentSkin);
    _windowHandler.OpenWindow(WindowType::EquippedSkinView);
}

void SkinsController::SellSkin(const Skin& skin)
{
    std::vector<DrawnSkin>& drawn = _skinsDataHolder.Data().drawnSkins;
    const auto found = std::find(drawn.begin(), drawn.end(), DrawnSkin{skin.Id(), true});
    if (found == drawn.end())
        return;
    drawn.erase(found);
    _applesHolder.AddGoldenApples(skin.SellPrice(), skin.Rarity());
    _registryHolder.SaveChanges(); // price and skin together
}

Task<> SkinsController::ShowDrawnSkins()
{
    if (std::exchange(_isShowing, true))
        co_return;
    _hasDrawFailed = false;
    co_await NextFrame(); // whoever gave them opens his own panel first
    try
    {
        co_await Until([this] { return IsScreenFree(); });
        while (HasDrawnSkin())
            co_await ShowFirst();
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
    }
    _isShowing = false;
}

// Draws the next box when no skin waits.
bool SkinsController::HasDrawnSkin()
{
    SkinsData& data = _skinsDataHolder.Data();
    if (data.drawnSkins.empty() && data.skinboxesNeedToOpen > 0 && !_hasDrawFailed)
    {
        --data.skinboxesNeedToOpen;
        _skinboxOpenController.OpenSkinbox();
    }
    return !data.drawnSkins.empty();
}

Task<> SkinsController::ShowFirst()
{
    const DrawnSkin drawn = _skinsDataHolder.Data().drawnSkins.front();
    const std::shared_ptr<Skin> skin = GetSkin(drawn.id);
    if (skin == nullptr) // it has left the content, but it is his
    {
        SkinsData& data = _skinsDataHolder.Data();
        data.drawnSkins.erase(data.drawnSkins.begin());
        if (!drawn.isShown)
            data.skinContainers.push_back({drawn.id, SkinState::UNLOCKED, {"SkinBoxSource"}});
        co_return;
    }
    _currentSkin = skin;
    const WindowType panel = drawn.isShown ? WindowType::SkinOhNoPanel : WindowType::OpeningSkinBoxPanel;
    const Ref<Scene> scene = SceneManager::Current().GetActive();
    const bool isOpen = co_await _windowHandler.OpenWindowAndWait(panel, skin);
    co_await Until([this, panel] { return !_windowHandler.IsOpenOrOpening(panel); });
    const bool isSeen = isOpen || scene; // else the scene went first, and the next one shows it
    const std::vector<DrawnSkin>& waiting = _skinsDataHolder.Data().drawnSkins;
    if (isSeen && !waiting.empty() && waiting.front() == drawn)
        drawn.isShown ? SellSkin(*skin) : static_cast<void>(CheckIsNewSkinFromBox(*skin));
    co_await Until([this] { return IsScreenFree(); });
}

bool SkinsController::IsScreenFree() const
{
    for (const WindowType type : {WindowType::Preloader, WindowType::LoadingWindow, WindowType::RewardPanel,
             WindowType::EquippedSkinView, WindowType::OpeningSkinBoxPanel, WindowType::SkinOhNoPanel})
        if (_windowHandler.IsOpenOrOpening(type))
            return false;
    if (_sceneController.IsMainMenu() && !_windowHandler.IsOpen(WindowType::MainMenuCenterBar))
        return false; // its bars come first, or they lie above the panel
    return !_sceneController.IsLoadScene() && Input::GetTouchCount() < 2; // two fingers open nothing
}

std::shared_ptr<Skin> SkinsControllerStoryModeWrapper::GetSelectedSkin()
{
    switch (_storySceneController->LoadedMode())
    {
        case HouseSkinMode::Default:
            return SkinsController::GetSelectedSkin();
        case HouseSkinMode::Minecraft:
            return GetSkin(Const::SKIN_NEIGHBOUR_3_PIXELMAN);
    }
    throw std::out_of_range("LoadedMode");
}

Task<> SkinBoxLoader::Load()
{
    co_await Until([this] { return _processController.IsProcessed(); });
    _skinsController.LoadSkinBoxes();
}
