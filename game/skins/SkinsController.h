#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/skins/SkinsCollections.h"

class AnalyticProvider;
class ItemsHolder;
class ProcessController;
class RegistryHolder;
class SceneController;
class SceneControllerStoryModeWrapper;
class SkinboxOpenController;
class SkinsDataHolder;
struct IApplesHolder;
struct IWindowHandler;

// The skins of the Ridazizu for the whole run: which ones the player has, which one the hunter wears, and the boxes
// that he has won.
//
// Each drawn skin stays in the save until it is unlocked or sold, and is shown when the screen is free: the box opens
// (OpeningSkinBoxPanel), and a second one of the same is sold (SkinOhNoPanel). However a panel ends, its skin is his,
// and the next one follows.
class SkinsController : public Implements<IDisposable>
{
public:
    SkinsController(IWindowHandler& windowHandler, SkinsControllerData& data, SkinsCollections& collections,
        SkinsDataHolder& skinsDataHolder, SkinboxOpenController& skinboxOpenController, ItemsHolder& itemsHolder,
        AnalyticProvider& analyticProvider, IApplesHolder& applesHolder, RegistryHolder& registryHolder,
        SceneController& sceneController);
    void Dispose() override;

    virtual std::shared_ptr<Skin> GetSelectedSkin();
    std::shared_ptr<Skin> GetSkin(const std::string& id) const; // null: there is none
    bool IsSkinLocked(const std::string& id) const; // false for a skin that there isn't
    std::vector<std::shared_ptr<Skin>> GetAllSkinsList(bool includeHidden) const; // the default one first
    std::vector<std::shared_ptr<Skin>> GetUnlockedSkins() const;
    void UnlockSkin(const std::string& id, const std::string& source);
    void EquipSkin(const Skin& skin);

    // Gives so many more. Whoever has a panel of his own for it opens that in the same frame: the boxes come after it.
    void SetOpeningSkinBoxes(int count);
    bool IsShowing() const { return _isShowing; } // or waits for a free screen
    void TryOpenRemainingSkinboxes() { ShowDrawnSkins(); }
    void LoadSkinBoxes(); // also those that lie in the inventory
    void OpenAllSkinsOrderly(); // each but the default one, as if drawn
    void AddDuplicate(const std::string& id); // a reward that he has already: he is shown it, and sells it

    // For the panels.
    bool CheckIsNewSkinFromBox(const Skin& skin); // true: it is his now; else it is still to be sold
    void EquipSkinFromSkinBox();
    void SellSkin(const Skin& skin); // once for each that is to be sold

    Signal<> OnEquippedSkinUpdate;

private:
    std::shared_ptr<Skin> GetDefaultSkin() const;
    void LoadStates();
    void KeepStates();
    void OnSkinboxOpened(Skin& skin);
    void OnSkinboxKept();
    Task<> ShowDrawnSkins();
    bool HasDrawnSkin();
    Task<> ShowFirst();
    bool IsScreenFree() const;

    IWindowHandler& _windowHandler;
    SkinsControllerData& _data;
    SkinsCollections& _collections;
    SkinsDataHolder& _skinsDataHolder;
    SkinboxOpenController& _skinboxOpenController;
    ItemsHolder& _itemsHolder;
    AnalyticProvider& _analyticProvider;
    IApplesHolder& _applesHolder;
    RegistryHolder& _registryHolder;
    SceneController& _sceneController;
    std::shared_ptr<Skin> _currentSkin; // of the box that was shown last
    bool _isShowing = false, _hasDrawFailed = false;
};

// In the block house he always wears the block figure.
class SkinsControllerStoryModeWrapper : public Extends<SkinsController>
{
public:
    using Extends::Extends;
    void Inject(SceneControllerStoryModeWrapper& sceneController) { _storySceneController = &sceneController; }
    std::shared_ptr<Skin> GetSelectedSkin() override;

private:
    SceneControllerStoryModeWrapper* _storySceneController = nullptr;
};

// Goes on with the boxes whenever the main menu is ready.
class SkinBoxLoader : public Implements<IInitializable>
{
public:
    SkinBoxLoader(SkinsController& skinsController, ProcessController& processController)
        : _skinsController(skinsController)
        , _processController(processController)
    {
    }
    void Initialize() override { Load(); }

private:
    Task<> Load();
    SkinsController& _skinsController;
    ProcessController& _processController;
};
