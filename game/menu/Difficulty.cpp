/*
 * Runs the window where a difficulty is chosen and a game is continued, begun anew or started in
 * ghost mode after an advert. DifficultyView turns clicks into events and draws the chosen mode;
 * Difficulty handles the events and calls the services. A tab goes through DifficultyChanger,
 * which stores the mode before the view shows it. Continuing and a new game pass through the skin
 * catalogue, which gets the start as a callback, while ghost mode waits for the advert.
 */
#include "game/menu/Difficulty.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/data/records/ApplesHolder.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/skins/SkinEvents.h"
#include "game/skins/SkinsController.h"
#include "game/skins/pages/HouseSkinCatalogWindow.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(DifficultyView)

namespace
{
    // Indexed by tab, so the order is that of the modes, from Ghost to Insane.
    constexpr Color modeColors[] = {{1, 1, 1, 1}, {0, 1, 0, 1}, {1, 235.0f / 255, 4.0f / 255, 1}, {1, 0, 0, 1}};
    constexpr float tabSeconds = 0.2f, barSeconds = 0.8f, selectedScale = 1.2f;
}

Task<> DifficultyView::Initialize()
{
    co_await ScenarioView::Initialize();
    // The index becomes the DifficultyBtn, so this order must stay that of the enum: ghostBtn is
    // 0, applesBtn is 8.
    const Ref<Button> buttons[]
        = {ghostBtn, normalBtn, hardBtn, insaneBtn, backToMenuBtn, playBtn, playNewGameBtn, playForAdsBtn, applesBtn};
    for (int i = 0; i < int(std::size(buttons)); ++i)
        OnClick(buttons[i], [this, i] { Event1(DifficultyBtn(i)); });
    tutorialToggle->changed.Add(this,
        [this](bool isOn)
        {
            PlayButtonSound();
            Event2(isOn);
        });
}

void DifficultyView::ChangeMode(DifficultyMode mode, const std::string& savedDifficulty)
{
    SelectTab(std::size_t(mode));
    const bool isGhost = mode == DifficultyMode::Ghost;
    // A saved game goes on only in its own difficulty: one saved as Hard can be continued on the
    // Hard tab but not on Normal.
    playBtn->SetInteractable(savedDifficulty == DifficultyDataHolder::NameOf(mode));
    playForAdsBtn->GetObject().SetActive(isGhost);
    for (const Ref<Button>& button : {playBtn, playNewGameBtn})
        button->GetObject().SetActive(!isGhost);
    tutorialToggle->GetObject().SetActive(!isGhost);
}

void DifficultyView::SelectTab(std::size_t index)
{
    for (std::size_t i = 0; i < _buttonsTexts.size(); ++i)
    {
        Transform& tab = _buttonsTexts[i]->GetTransform();
        // A quick change of tab may find the last tween still at work on this one.
        Tween::Kill(tab);
        Tween::Scale(tab, Vector3::one * (i == index ? selectedScale : 1), tabSeconds).SetClock(TweenClock::Real);
        _buttonsTexts[i]->SetColor(i == index ? modeColors[i] : Color());
    }
}

void DifficultyView::SlideProgress(const DifficultySettings& settings)
{
    // In the order of _progressBars; the shorter of the two lists sets how many bars are moved.
    const float values[] = {settings.questDifficultyCoefficient, settings.hintsCoefficient,
        settings.enemyAgressivenessCoefficient, settings.trapsDangerCoefficient};
    for (std::size_t i = 0; i < std::min(_progressBars.size(), std::size(values)); ++i)
    {
        Slider& bar = *_progressBars[i];
        Tween::Kill(bar);
        // It starts from the bar's present value, so a bar stopped half-way slides on from there.
        // The lambdas are used after this loop and refer to the Slider itself, not to the loop's
        // variable.
        Tween::To(
            bar, [&bar] { return bar.GetValue(); }, [&bar](float value) { bar.SetValue(value); }, values[i], barSeconds)
            .SetClock(TweenClock::Real);
    }
}

void DifficultyView::SetAppleCount(int count) { _applesCount->SetText(std::to_string(count)); }
void DifficultyView::SetTutorial(bool isOn) { tutorialToggle->SetOn(isOn, false); }
bool DifficultyView::IsTutorial() const { return tutorialToggle->IsOn(); }

Difficulty::Difficulty(DifficultyDataHolder& difficultyDataHolder, DifficultyView& view,
    ::IWindowHandler& windowHandler, RewardedAdvert& rewardedAdvert, IAudioSystem& audioSystem,
    SkinsController& skinsController, IApplesHolder& applesHolder, InventoryHandler& inventoryHandler,
    GameProgressCtrl& gameProgressCtrl, AnalyticProvider& analyticProvider, PlayerDataHolder& playerDataHolder,
    GlobalDataHolder& globalDataHolder)
    : Extends(view, windowHandler)
    , _difficultyDataHolder(difficultyDataHolder)
    , _rewardedAdvert(rewardedAdvert)
    , _audioSystem(audioSystem)
    , _skinsController(skinsController)
    , _applesHolder(applesHolder)
    , _inventoryHandler(inventoryHandler)
    , _gameProgressCtrl(gameProgressCtrl)
    , _analyticProvider(analyticProvider)
    , _playerDataHolder(playerDataHolder)
    , _globalDataHolder(globalDataHolder)
{
}

void Difficulty::Open(const std::any&)
{
    WindowHandler.OpenWindow(WindowType::SkinSwipe);
    Opening.Listen(_applesHolder.OnApplesChange, this, &Difficulty::UpdateApplesCount);
    // The signal tells only of changes, so the first count is fetched here.
    UpdateApplesCount();
    // Read and cleared at once: the toggle starts on at the first launch's opening, and off once
    // the flag is used up.
    ConcreteView.SetTutorial(std::exchange(_globalDataHolder.Data().isFirstLaunch, false));
    const DifficultyMode mode = DifficultyDataHolder::ModeToOffer(_playerDataHolder.Data());
    _analyticProvider.GetEvent<IOpenWindowWithValueDesignAe>().Publish(Type(), DifficultyDataHolder::NameOf(mode));
    DifficultyChanger(mode);
}

void Difficulty::OnClose()
{
    if (WindowHandler.IsOpen(WindowType::SkinSwipe))
        WindowHandler.CloseWindow(WindowType::SkinSwipe);
}

void Difficulty::UpdateApplesCount() { ConcreteView.SetAppleCount(_applesHolder.GetGoldenApplesCount()); }

void Difficulty::DifficultyChanger(DifficultyMode mode)
{
    // Stored first, because SlideProgress is given the settings of the current mode. The
    // difficulty of the saved game is not touched here; Play writes it.
    _difficultyDataHolder.SetDifficultyLevel(mode);
    ConcreteView.ChangeMode(mode, _playerDataHolder.Data().currentDifficulty.value_or(""));
    ConcreteView.SlideProgress(_difficultyDataHolder.GetCurrentDifficultySettings());
}

void Difficulty::OnEvent(EventTag<DifficultyTabsEvents::IDifficultyBtnClick>, DifficultyBtn button)
{
    // Indexed by the button; the cast below likewise counts on the four tabs having the numbers of
    // their modes.
    static constexpr ButtonId modes[] = {ButtonId::Ghost, ButtonId::Normal, ButtonId::Hard, ButtonId::Insane};
    switch (button)
    {
        case DifficultyBtn::Ghost:
        case DifficultyBtn::Normal:
        case DifficultyBtn::Hard:
        case DifficultyBtn::Insane:
            TellButton(_analyticProvider, Type(), modes[int(button)]);
            return DifficultyChanger(DifficultyMode(button));
        case DifficultyBtn::Back:
            TellButton(_analyticProvider, Type(), ButtonId::Back);
            return Close();
        case DifficultyBtn::Play:
            // Play tells its own button, once the catalogue calls back, whereas a new game is told
            // at the click.
            return OpenCatalogue([this] { Play(); });
        case DifficultyBtn::PlayNew:
            TellButton(_analyticProvider, Type(), ButtonId::NewGame);
            return OpenCatalogue([this] { NewGame(); });
        case DifficultyBtn::PlayForAds:
            TellButton(_analyticProvider, Type(), ButtonId::ADS);
            // Not awaited: the click is dealt with while the advert still runs.
            StartGhostMode();
            return;
        case DifficultyBtn::Apple:
            return WindowHandler.OpenWindow(WindowType::Shop);
        default:
            throw std::out_of_range("btnType");
    }
}

// The toggle tells only where a new game begins: one that goes on would change half-way.
void Difficulty::OnEvent(EventTag<DifficultyTabsEvents::ITutorialToggleClick>, bool)
{
    TellButton(_analyticProvider, Type(), ButtonId::TutorialTogle);
}

void Difficulty::OpenCatalogue(std::function<void()> onPlay)
{
    // No game starts here; the window is handed what is to follow.
    WindowHandler.OpenWindow(WindowType::HouseSkin, HouseSkinCatalogOpenData{std::move(onPlay)});
}

void Difficulty::Play()
{
    TellButton(_analyticProvider, Type(), ButtonId::Play);
    _playerDataHolder.Data().currentDifficulty
        = DifficultyDataHolder::NameOf(_difficultyDataHolder.GetCurrentDifficultyMode());
    if (const std::shared_ptr<Skin> skin = _skinsController.GetSelectedSkin())
        _analyticProvider.GetEvent<ISkinPlayDesignAe>().Publish(skin->Tier(), skin->Id());
    _audioSystem.StopMusic();
    // With the tutorial flag still set from NewGame, Level1 is continued instead of the last
    // level.
    if (_globalDataHolder.Data().isTutorialActive)
        _gameProgressCtrl.ContinueLevel(Scenes::Level1);
    else
        _gameProgressCtrl.ContinueLastLevel();
}

void Difficulty::NewGame()
{
    GlobalData& global = _globalDataHolder.Data();
    // The toggle is read only now and kept in the global data, where Play finds it later. On means
    // Level1, off means ZuzeRuze.
    global.isTutorialActive = ConcreteView.IsTutorial();
    _gameProgressCtrl.StartNewGame(global.isTutorialActive ? Scenes::Level1 : Scenes::ZuzeRuze);
}

// Outside of the opening: what was watched is paid. Who has left meanwhile may have it the next time.
Task<> Difficulty::StartGhostMode()
{
    if (!co_await _rewardedAdvert.Watch(*this, AdPlacement::ghost_mode, RewardedState::GhostMode))
        co_return;
    // The window may close during the advert; the reward is then kept and no game starts.
    if (!Opening.IsOpen())
        co_return _rewardedAdvert.Keep(AdPlacement::ghost_mode);
    _inventoryHandler.GhostModePrepare();
    // Else a later Play would go to Level1.
    _globalDataHolder.Data().isTutorialActive = false;
    _gameProgressCtrl.StartGhostMode();
}
