#include "game/menu/DifficultyV2.h"

#include "engine/input/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/menu/StartNewGame.h"
#include "game/services/analytics/SkinEvents.h"
#include "game/services/analytics/WindowEvents.h"
#include "game/skins/SkinsController.h"

REGISTER_COMPONENT(DifficultyViewV2)

namespace
{
    constexpr float plainSize = 46, selectedSize = 64; // of the modes' names
    constexpr float sizeSeconds = 0.3f, markSeconds = 0.2f;

    Tween TweenSize(Text& text, float size)
    {
        return Tween::To(
            text, [&text] { return text.GetSize(); }, [&text](float now) { text.SetSize(now); }, size, sizeSeconds);
    }
}

Task<> DifficultyViewV2::Initialize()
{
    Wire(_ghostBtn, DifficultyBtn::Ghost);
    Wire(_normalBtn, DifficultyBtn::Normal);
    Wire(_hardBtn, DifficultyBtn::Hard);
    Wire(_insaneBtn, DifficultyBtn::Insane);
    Wire(_backToMenuBtn, DifficultyBtn::Back);
    Wire(_playBtn, DifficultyBtn::Play);
    Wire(_playNewGameBtn, DifficultyBtn::PlayNew);
    Wire(_playForAdsBtn, DifficultyBtn::PlayForAds);
    _tutorialToggle->changed.Add(this, [this](bool) { PlayButtonSound(); });
    co_return;
}

void DifficultyViewV2::Wire(const Ref<Button>& button, DifficultyBtn type)
{
    button->clicked.Add(this,
        [this, type]
        {
            if (Input::GetTouchCount() > 1)
                return;
            PlayButtonSound();
            Event1(type);
        });
}

void DifficultyViewV2::ChangeMode(
    DifficultyMode mode, const std::string& savedDifficulty, bool isNewSkinMode, bool correctSavesVersion)
{
    SelectDifficultyBtn(std::size_t(mode));
    GhostModeElementsVisibility(mode == DifficultyMode::Ghost);
    _playBtn->SetInteractable(
        savedDifficulty == DifficultyDataHolder::NameOf(mode) && correctSavesVersion && !isNewSkinMode);
}

void DifficultyViewV2::GhostModeElementsVisibility(bool isGhost)
{
    _playForAdsBtn->GetObject().SetActive(isGhost);
    _tutorialToggle->GetObject().SetActive(!isGhost);
    _playBtn->GetObject().SetActive(!isGhost);
    _playNewGameBtn->GetObject().SetActive(!isGhost);
}

void DifficultyViewV2::SetTutorial(bool isOn) { _tutorialToggle->SetOn(isOn, false); }

bool DifficultyViewV2::IsTutorial() const { return _tutorialToggle->IsOn(); }

Task<> DifficultyViewV2::SelectDifficultyBtn(std::size_t index)
{
    _description->SetTerm(_descriptions.at(index));
    _selectTextTween.Kill();
    Tween::Kill(*_triangleDecor);
    for (const Ref<Text>& text : _buttonsTexts)
    {
        TweenSize(*text, plainSize);
        text->SetColor({});
    }
    Text& selected = *_buttonsTexts.at(index);
    selected.SetColor(_selectedColor);
    Tween::Kill(selected);
    _selectTextTween = TweenSize(selected, selectedSize);
    co_await NextFrame(); // its place is known by then
    Tween::MoveAxis(_triangleDecor->GetTransform(), 1, selected.GetTransform().GetPosition().y, markSeconds)
        .SetClock(TweenClock::Real);
}

DifficultyV2::DifficultyV2(DifficultyDataHolder& difficultyDataHolder, DifficultyViewV2& view,
    ::IWindowHandler& windowHandler, InventoryHandler& inventoryHandler, GameProgressCtrl& gameProgressCtrl,
    AnalyticProvider& analyticProvider, HouseSkinSavesHolder& houseSkinSavesHolder, PlayerDataHolder& playerDataHolder,
    GlobalDataHolder& globalDataHolder, SkinsController& skinsController)
    : Extends(view, windowHandler)
    , _difficultyDataHolder(difficultyDataHolder)
    , _inventoryHandler(inventoryHandler)
    , _gameProgressCtrl(gameProgressCtrl)
    , _analyticProvider(analyticProvider)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _playerDataHolder(playerDataHolder)
    , _globalDataHolder(globalDataHolder)
    , _skinsController(skinsController)
{
}

void DifficultyV2::Open(const std::any&)
{
    const PlayerData& player = _playerDataHolder.Data();
    const auto& saved = player.currentDifficulty == "Ghost" ? player.previousDifficulty : player.currentDifficulty;
    const DifficultyMode mode = DifficultyDataHolder::ModeOf(saved.value_or("")).value_or(DifficultyMode::Normal);
    _analyticProvider.GetEvent<IOpenWindowWithValueDesignAe>().Publish(Type(), DifficultyDataHolder::NameOf(mode));
    ConcreteView.SetTutorial(_globalDataHolder.Data().isFirstLaunch);
    DifficultyChanger(mode);
}

void DifficultyV2::DifficultyChanger(DifficultyMode mode)
{
    _difficultyDataHolder.SetDifficultyLevel(mode);
    ConcreteView.ChangeMode(mode, _playerDataHolder.Data().currentDifficulty.value_or(""), IsNewMinecraftMode(),
        _globalDataHolder.Data().savesVersion == GlobalDataHolder::CURRENT_SAVES_VERSION);
}

bool DifficultyV2::IsNewMinecraftMode()
{
    const std::string last = _playerDataHolder.Data().lastLevel1.value_or("");
    const bool isMinecraft = _houseSkinSavesHolder.EquippedSkin() == Const::SKIN_DEFAULT_minecraft;
    return last == (isMinecraft ? Scenes::Level1 : Scenes::Level1Minecraft);
}

void DifficultyV2::OnEvent(EventTag<DifficultyEvents::IBtnClick>, DifficultyBtn button)
{
    static constexpr ButtonId modes[] = {ButtonId::Ghost, ButtonId::Normal, ButtonId::Hard, ButtonId::Insane};
    const auto tell = [this](ButtonId id) { _analyticProvider.GetEvent<IWindowButtonDesignAe>().Publish(Type(), id); };
    switch (button)
    {
        case DifficultyBtn::Ghost:
        case DifficultyBtn::Normal:
        case DifficultyBtn::Hard:
        case DifficultyBtn::Insane:
            tell(modes[int(button)]);
            return DifficultyChanger(DifficultyMode(button));
        case DifficultyBtn::Back:
            tell(ButtonId::Back);
            return Close();
        case DifficultyBtn::Play:
            return Continue();
        case DifficultyBtn::PlayNew:
            tell(ButtonId::NewGame);
            return NewGameCLick();
        case DifficultyBtn::PlayForAds:
            return PlayForAds();
        default:
            throw std::out_of_range("btnType");
    }
}

void DifficultyV2::Continue()
{
    _globalDataHolder.Data().isFirstLaunch = false;
    ReportSkin();
    WindowHandler.OpenWindow(WindowType::ChangeLevel);
}

void DifficultyV2::NewGameCLick()
{
    const std::string saved = _playerDataHolder.Data().currentDifficulty.value_or("");
    if (saved.empty() || saved == "Ghost")
        return StartNewGame();
    WindowHandler.OpenWindow(WindowType::StartNewGame, StartNewGamePopupData{[this] { StartNewGame(); }});
}

// Only a new game turns the tutorial on or off: one that goes on would change half-way.
void DifficultyV2::StartNewGame()
{
    GlobalData& global = _globalDataHolder.Data();
    global.isFirstLaunch = false;
    global.isTutorialActive = ConcreteView.IsTutorial();
    _gameProgressCtrl.StartNewGame(global.isTutorialActive ? Scenes::Level1 : Scenes::ZuzeRuze);
    ReportSkin();
}

void DifficultyV2::ReportSkin()
{
    if (const std::shared_ptr<Skin> skin = _skinsController.GetSelectedSkin())
        _analyticProvider.GetEvent<ISkinPlayDesignAe>().Publish(skin->Tier(), skin->Id());
}

void DifficultyV2::PlayForAds()
{
    if (!_difficultyDataHolder.HasPlayedDifficultyChanged())
        return StartPlayForAds();
    WindowHandler.OpenWindow(WindowType::StartNewGame, StartNewGamePopupData{[this] { StartPlayForAds(); }});
}

void DifficultyV2::StartPlayForAds()
{
    _inventoryHandler.GhostModePrepare();
    _analyticProvider.GetEvent<IWindowButtonDesignAe>().Publish(Type(), ButtonId::ADS);
    _globalDataHolder.Data().isTutorialActive = false;
    _gameProgressCtrl.StartGhostMode();
}
