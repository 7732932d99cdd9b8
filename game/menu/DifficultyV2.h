#pragma once

#include "engine/animation/Tween.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/inventory/InventoryHandler.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class SkinsController;
class Text;
class Toggle;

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
    void ChangeMode(
        DifficultyMode mode, const std::string& savedDifficulty, bool isNewSkinMode, bool correctSavesVersion);
    void SetTutorial(bool isOn);
    bool IsTutorial() const;

private:
    void Wire(const Ref<Button>& button, DifficultyBtn type);
    Task<> SelectDifficultyBtn(std::size_t index);
    void GhostModeElementsVisibility(bool isGhost);

    Ref<Button> _ghostBtn, _normalBtn, _hardBtn, _insaneBtn;
    Ref<Button> _backToMenuBtn, _playBtn, _playNewGameBtn, _playForAdsBtn;
    Ref<Toggle> _tutorialToggle; // where a new game begins
    Color _selectedColor;
    Ref<RectTransform> _triangleDecor; // slides to the selected mode
    std::vector<Ref<Text>> _buttonsTexts;
    Ref<Text> _description;
    std::vector<std::string> _descriptions; // terms, per mode
    Tween _selectTextTween;
    BOOST_DESCRIBE_CLASS(DifficultyViewV2, (ScenarioView), (), (),
        (_ghostBtn, _normalBtn, _hardBtn, _insaneBtn, _backToMenuBtn, _playBtn, _playNewGameBtn, _playForAdsBtn,
            _tutorialToggle, _selectedColor, _triangleDecor, _buttonsTexts, _description, _descriptions))
};

// `Difficulty`: between the menu and a level. The saved game goes on only in its own mode. A new one begins on Earth,
// with the tutorial, or in the city.
class DifficultyV2 : public Extends<Controller<DifficultyViewV2>, DifficultyEvents::IBtnClick>
{
public:
    DifficultyV2(DifficultyDataHolder& difficultyDataHolder, DifficultyViewV2& view, IWindowHandler& windowHandler,
        InventoryHandler& inventoryHandler, GameProgressCtrl& gameProgressCtrl, AnalyticProvider& analyticProvider,
        HouseSkinSavesHolder& houseSkinSavesHolder, PlayerDataHolder& playerDataHolder,
        GlobalDataHolder& globalDataHolder, SkinsController& skinsController);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<DifficultyEvents::IBtnClick>, DifficultyBtn button) override;

private:
    void DifficultyChanger(DifficultyMode mode);
    bool IsNewMinecraftMode(); // the saved game was played in the other house
    void Continue();
    void NewGameCLick();
    void StartNewGame();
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
};
