/*
 * Declares the difficulty window: a view that owns the controls and a controller that decides what
 * they do. One event with a DifficultyBtn value carries every wired press from view to controller,
 * and the controller answers through the view's public setters. The view also keeps the state that
 * its coroutines check after a wait, such as the last house asked for and the neighbour's model.
 * The first values of the enum double as modes, which ties it to DifficultyMode.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/inventory/InventoryHandler.h"
#include "game/skins/HouseSkins.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class DifficultyNeighbour;
class Image;
class NoInternetDisablerFactory;
class RawImage;
class Skin;
class SkinsController;
class SkinsControllerData;
class SkinsDataHolder;
class StoreSpriteHolder;
class Text;
class Toggle;
enum class SelectSkinTab;

// The first four values are cast to DifficultyMode and used as indices into a table, so they must
// keep their numbers. A new button belongs after them and needs a case in DifficultyV2::OnEvent,
// which throws on values it doesn't know.
enum class DifficultyBtn
{
    Ghost = 0, // the modes, in their order
    Normal = 1,
    Hard = 2,
    Insane = 3,
    Back = 4,
    Play = 5, // go on
    PlayNew = 6,
    PlayForAds = 7, // Ghost
    Apple = 8,
    ChangeRidazizuSkin = 9,
    ChangeHouseSkin = 10
};

class DifficultyV2;
namespace DifficultyEvents
{
    struct IBtnClick : IEvent<IBtnClick, DifficultyBtn>
    {
    };
}

class DifficultyViewV2 : public ViewUi<DifficultyV2, DifficultyEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    // Selects the tab and decides between going on and a new game. Going on needs the saved mode
    // to be this one, the saves' version to be right and isNewSkinMode to be false.
    void ChangeMode(
        DifficultyMode mode, const std::string& savedDifficulty, bool isNewSkinMode, bool correctSavesVersion);
    void SetTutorial(bool isOn);
    bool IsTutorial() const;
    // Lets the controller hand the button to the NoInternetDisablerFactory.
    Button& PlayForAdsBtn() const { return *_playForAdsBtn; }

    // Sets the text at once and the picture when it has been found. Of several calls under way,
    // only the one for the last id changes the picture.
    Task<> SetEquippedHouseSkin(std::string id);
    void SetEquippedNeighbourSkin(std::shared_ptr<Skin> skin); // null: nobody
    void SetPreviewState(bool isDisplayed); // of the live model: the skin windows show their own
    void SetNewSkinsState(bool hasNewHouseSkins, bool hasNewNeighbourSkins);
    void ShowNotice(const std::string& text); // why the saved game can't go on; empty: it can

private:
    void Wire(const Ref<Button>& button, DifficultyBtn type);
    Task<> SelectDifficultyBtn(std::size_t index);
    void GhostModeElementsVisibility(bool isGhost);
    Task<> ShowNeighbourSkinPreview();

    Ref<Button> _ghostBtn, _normalBtn, _hardBtn, _insaneBtn;
    Ref<Button> _backToMenuBtn, _playBtn, _playNewGameBtn, _playForAdsBtn;
    Ref<Toggle> _tutorialToggle; // where a new game begins
    Color _selectedColor;
    Ref<RectTransform> _triangleDecor; // slides to the selected mode
    // One per mode, in the order of DifficultyMode, as is _descriptions: both are read with the
    // mode's number.
    std::vector<Ref<Text>> _buttonsTexts;
    Ref<Text> _description;
    std::vector<std::string> _descriptions; // terms, per mode
    // The growth of the selected name, kept so that the next selection can stop it.
    Tween _selectTextTween;

    Ref<Button> _changeHouseSkinBtn, _changeRidazizuSkinBtn, _housePreviewButton, _neighbourPreviewButton;
    Ref<Image> _housePreviewImage;
    Ref<RawImage> _neighbourPreviewImage;
    Ref<Text> _housePreviewText, _neighbourPreviewText, _notice;
    Ref<SceneObject> _newHouseSkinIcon, _newNeighbourSkinIcon;
    // The house asked for last. SetEquippedHouseSkin compares with it after its wait, to drop a
    // picture that is out of date.
    std::string _houseSkinId;
    std::shared_ptr<Skin> _neighbourSkin;
    // Comes from the view pool in OnPop and is empty before, so its users test it or rely on the
    // flag below.
    Ref<DifficultyNeighbour> _difficultyNeighbour;
    bool _isNeighbourSkinPreviewDisplayed = false;
    Service<StoreSpriteHolder> _storeSpriteHolder{this};
    // Lists the fields for reflection. Those set while the game runs, such as _houseSkinId and
    // _neighbourSkin, are left out.
    BOOST_DESCRIBE_CLASS(DifficultyViewV2, (ScenarioView), (), (),
        (_ghostBtn, _normalBtn, _hardBtn, _insaneBtn, _backToMenuBtn, _playBtn, _playNewGameBtn, _playForAdsBtn,
            _tutorialToggle, _selectedColor, _triangleDecor, _buttonsTexts, _description, _descriptions,
            _changeHouseSkinBtn, _changeRidazizuSkinBtn, _housePreviewButton, _neighbourPreviewButton,
            _housePreviewImage, _neighbourPreviewImage, _housePreviewText, _neighbourPreviewText, _notice,
            _newHouseSkinIcon, _newNeighbourSkinIcon))
};

// `Difficulty`: between the menu and a level. The saved game goes on only in its own mode and house. A new one begins
// on Earth, with the tutorial, or in the city. Beside it stand the chosen house and hunter, who lead to their skins.
class DifficultyV2 : public Extends<Controller<DifficultyViewV2>, DifficultyEvents::IBtnClick>
{
public:
    DifficultyV2(DifficultyDataHolder& difficultyDataHolder, DifficultyViewV2& view, IWindowHandler& windowHandler,
        InventoryHandler& inventoryHandler, GameProgressCtrl& gameProgressCtrl, AnalyticProvider& analyticProvider,
        HouseSkinSavesHolder& houseSkinSavesHolder, PlayerDataHolder& playerDataHolder,
        GlobalDataHolder& globalDataHolder, SkinsController& skinsController, SkinsControllerData& skinsControllerData,
        SkinsDataHolder& skinsDataHolder, NoInternetDisablerFactory& noInternetDisablerFactory);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<DifficultyEvents::IBtnClick>, DifficultyBtn button) override;

private:
    // Stores the mode, then refreshes the tab, the buttons and the notice. It also runs when the
    // house changes, with the mode as it was.
    void DifficultyChanger(DifficultyMode mode);
    void OnEquippedNeighbourSkinChanged();
    void OnEquippedHouseSkinChanged();
    void UpdateNewSkinsLabels();
    Task<> ChangeSkin(SelectSkinTab tab);
    void OnSkinSelectorsClosed();
    void Continue();
    void NewGameCLick();
    void StartNewGame();
    // May ask first; StartPlayForAds does the work. NewGameCLick and StartNewGame are split in the
    // same way.
    void PlayForAds();
    void StartPlayForAds();
    void ReportSkin();

    DifficultyDataHolder& _difficultyDataHolder;
    InventoryHandler& _inventoryHandler;
    GameProgressCtrl& _gameProgressCtrl;
    AnalyticProvider& _analyticProvider;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    PlayerDataHolder& _playerDataHolder;
    GlobalDataHolder& _globalDataHolder;
    SkinsController& _skinsController;
    SkinsControllerData& _skinsControllerData;
    SkinsDataHolder& _skinsDataHolder;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
};
