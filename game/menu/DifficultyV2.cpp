/*
 * Runs the window in which the player picks a mode, sees the chosen skins and goes on or begins
 * anew. The wired buttons raise one event with a DifficultyBtn value, and the controller's switch
 * turns it into a change of mode, another window or the start of a game. Results go back through
 * the view's setters. The current mode is kept in DifficultyDataHolder, so a change of house can
 * judge the same mode again; Open therefore has to store the mode before it refreshes the house.
 */
#include "game/menu/DifficultyV2.h"

#include "engine/input/Input.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Controls.h"
#include "engine/ui/KeyPress.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/menu/StartNewGame.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/skins/DifficultyNeighbour.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinEvents.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsDataHolder.h"
#include "game/skins/selector/SkinSelectorTopBarPopupData.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"

REGISTER_COMPONENT(DifficultyViewV2)

namespace
{
    constexpr float plainSize = 46, selectedSize = 64; // of the modes' names
    constexpr float sizeSeconds = 0.3f, markSeconds = 0.2f;

    // Both lambdas hold the text by reference, so it must live as long as the tween runs. The
    // getter supplies the size now, which lets a switch made halfway start from there.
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
    // The picture and the button beside it do the same thing, for the house here and for the
    // neighbour below.
    for (const Ref<Button>& button : {_changeHouseSkinBtn, _housePreviewButton})
        Wire(button, DifficultyBtn::ChangeHouseSkin);
    for (const Ref<Button>& button : {_changeRidazizuSkinBtn, _neighbourPreviewButton})
        Wire(button, DifficultyBtn::ChangeRidazizuSkin);
    // Only the sound is tied to the toggle. Its value isn't sent anywhere: StartNewGame reads it
    // through IsTutorial.
    _tutorialToggle->changed.Add(this, [this](bool) { PlayButtonSound(); });
    co_return;
}

Task<> DifficultyViewV2::OnPop()
{
    co_await ScenarioView::OnPop();
    _difficultyNeighbour = co_await Infrastructure().ViewPool.PopAsync<DifficultyNeighbour>("DifficultyNeighbour");
    _difficultyNeighbour->ShowIn(*_neighbourPreviewImage);
    // Pairs the PopAsync above with a Push at the end of this opening. The lambda keeps its own
    // copy of the Ref and tests it, so it doesn't depend on what the view's field holds by then.
    Opening.AtEnd(
        [neighbour = _difficultyNeighbour]
        {
            if (neighbour)
                neighbour->Push.Raise();
        });
    // Set only when the model is here. On the first pop the flag is false until now, so
    // SetEquippedNeighbourSkin keeps the picture hidden and doesn't reach for a model that hasn't
    // come.
    _isNeighbourSkinPreviewDisplayed = true;
}

void DifficultyViewV2::Wire(const Ref<Button>& button, DifficultyBtn type)
{
    button->clicked.Add(this,
        [this, type]
        {
            // With two or more fingers down a press is dropped, without sound or event, so two
            // buttons can't be pressed together. A count of 0 or 1 passes.
            if (Input::GetTouchCount() > 1)
                return;
            PlayButtonSound();
            Event1(type);
        });
}

void DifficultyViewV2::ChangeMode(
    DifficultyMode mode, const std::string& savedDifficulty, bool isNewSkinMode, bool correctSavesVersion)
{
    // The mode's number is the index into both _buttonsTexts and _descriptions, so each list needs
    // an entry per mode, in the order of the enum.
    SelectDifficultyBtn(std::size_t(mode));
    GhostModeElementsVisibility(mode == DifficultyMode::Ghost);
    // All three must hold. With "Hard" saved, the Hard tab can go on if the saves' version is
    // current and the house raises no notice; the Normal tab can't in any case.
    const bool canContinue
        = savedDifficulty == DifficultyDataHolder::NameOf(mode) && correctSavesVersion && !isNewSkinMode;
    _playBtn->SetInteractable(canContinue);
    // The Enter key belongs to the new game only while going on is impossible.
    _playNewGameBtn->GetObject().Find<KeyPress>()->SetButton(canContinue ? "" : "Enter");
}

// Ghost offers the advert button alone. The other modes offer going on, a new game and the
// tutorial toggle instead.
void DifficultyViewV2::GhostModeElementsVisibility(bool isGhost)
{
    _playForAdsBtn->GetObject().SetActive(isGhost);
    _tutorialToggle->GetObject().SetActive(!isGhost);
    _playBtn->GetObject().SetActive(!isGhost);
    _playNewGameBtn->GetObject().SetActive(!isGhost);
}

void DifficultyViewV2::SetTutorial(bool isOn) { _tutorialToggle->SetOn(isOn, false); }

bool DifficultyViewV2::IsTutorial() const { return _tutorialToggle->IsOn(); }

// The id is taken by value because the coroutine still needs it after the wait, when the caller's
// string may be gone.
Task<> DifficultyViewV2::SetEquippedHouseSkin(std::string id)
{
    _houseSkinId = id;
    _housePreviewText->SetTerm(id);
    std::shared_ptr<Sprite> picture = co_await _storeSpriteHolder->Find(id);
    // Another house may have been chosen during the wait. If A is asked for and then B, a late
    // picture of A finds B in _houseSkinId and is dropped.
    if (id != _houseSkinId)
        co_return;
    // Tested before the move below, which may leave the pointer empty. A house without a picture
    // hides the image and keeps its text.
    _housePreviewImage->SetEnabled(picture != nullptr);
    _housePreviewImage->SetSprite(std::move(picture));
}

void DifficultyViewV2::SetEquippedNeighbourSkin(std::shared_ptr<Skin> skin)
{
    _neighbourSkin = std::move(skin);
    _neighbourPreviewText->SetTerm(_neighbourSkin == nullptr ? std::string() : _neighbourSkin->Id());
    // Applies the present flag again, so a new skin is drawn at once when the preview is on and
    // stays hidden while a skin window is open.
    SetPreviewState(_isNeighbourSkinPreviewDisplayed);
}

void DifficultyViewV2::SetPreviewState(bool isDisplayed)
{
    _isNeighbourSkinPreviewDisplayed = isDisplayed;
    // The flag keeps the wish and isShown the outcome. With nobody selected the wish may stay
    // true, and a skin chosen later then appears without a further call.
    const bool isShown = isDisplayed && _neighbourSkin != nullptr;
    _neighbourPreviewImage->GetObject().SetActive(isShown);
    if (isShown)
        ShowNeighbourSkinPreview();
    else if (_difficultyNeighbour)
        _difficultyNeighbour->PushSkin();
}

Task<> DifficultyViewV2::ShowNeighbourSkinPreview()
{
    co_await _difficultyNeighbour->CreateSkin(_neighbourSkin);
    // Tested again, since the model may have gone while its skin was being made.
    if (_difficultyNeighbour)
        _difficultyNeighbour->PlayAnim(Const::NeighbourDifficultyAnimationIdle);
}

void DifficultyViewV2::SetNewSkinsState(bool hasNewHouseSkins, bool hasNewNeighbourSkins)
{
    _newHouseSkinIcon->SetActive(hasNewHouseSkins);
    _newNeighbourSkinIcon->SetActive(hasNewNeighbourSkins);
}

void DifficultyViewV2::ShowNotice(const std::string& text) { _notice->SetText(text); }

Task<> DifficultyViewV2::SelectDifficultyBtn(std::size_t index)
{
    _description->SetTerm(_descriptions.at(index));
    // Stops the growth of the mode selected before; otherwise it would work against the shrinking
    // started in the loop.
    _selectTextTween.Kill();
    Tween::Kill(*_triangleDecor);
    for (const Ref<Text>& text : _buttonsTexts)
    {
        TweenSize(*text, plainSize);
        text->SetColor({});
    }
    Text& selected = *_buttonsTexts.at(index);
    selected.SetColor(_selectedColor);
    // The loop has just begun to shrink this text too. That tween must end before the growing one
    // starts, or both would set the size.
    Tween::Kill(selected);
    _selectTextTween = TweenSize(selected, selectedSize);
    co_await NextFrame(); // its place is known by then
    // Axis 1 is y: the mark moves only up or down, to the height of the selected name. It runs on
    // the real clock rather than on the game's.
    Tween::MoveAxis(_triangleDecor->GetTransform(), 1, selected.GetTransform().GetPosition().y, markSeconds)
        .SetClock(TweenClock::Real);
}

DifficultyV2::DifficultyV2(DifficultyDataHolder& difficultyDataHolder, DifficultyViewV2& view,
    ::IWindowHandler& windowHandler, InventoryHandler& inventoryHandler, GameProgressCtrl& gameProgressCtrl,
    AnalyticProvider& analyticProvider, HouseSkinSavesHolder& houseSkinSavesHolder, PlayerDataHolder& playerDataHolder,
    GlobalDataHolder& globalDataHolder, SkinsController& skinsController, SkinsControllerData& skinsControllerData,
    SkinsDataHolder& skinsDataHolder, NoInternetDisablerFactory& noInternetDisablerFactory)
    : Extends(view, windowHandler)
    , _difficultyDataHolder(difficultyDataHolder)
    , _inventoryHandler(inventoryHandler)
    , _gameProgressCtrl(gameProgressCtrl)
    , _analyticProvider(analyticProvider)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _playerDataHolder(playerDataHolder)
    , _globalDataHolder(globalDataHolder)
    , _skinsController(skinsController)
    , _skinsControllerData(skinsControllerData)
    , _skinsDataHolder(skinsDataHolder)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
{
}

void DifficultyV2::Open(const std::any&)
{
    const DifficultyMode mode = DifficultyDataHolder::ModeToOffer(_playerDataHolder.Data());
    _analyticProvider.GetEvent<IOpenWindowWithValueDesignAe>().Publish(Type(), DifficultyDataHolder::NameOf(mode));
    // The toggle starts on at the first launch and off later, until the player changes it.
    ConcreteView.SetTutorial(_globalDataHolder.Data().isFirstLaunch);
    Button& ghostButton = ConcreteView.PlayForAdsBtn();
    _noInternetDisablerFactory.CreateFor(Opening, ghostButton.GetObject(), ghostButton, 4);
    // Both subscriptions go through Opening, which ties them to this opening. They bring a choice
    // made in the skin window back to this view.
    Opening.Listen(_skinsController.OnEquippedSkinUpdate, this, &DifficultyV2::OnEquippedNeighbourSkinChanged);
    Opening.Listen(_houseSkinSavesHolder.OnEquippedSkinUpdate, this, &DifficultyV2::OnEquippedHouseSkinChanged);
    SelectSkinDataInteractionHelper::CheckGameModeBlocksNeighbourSkinChange(_houseSkinSavesHolder.EquippedSkin());
    // Must come before OnEquippedHouseSkinChanged, which reads the mode back and selects its tab.
    // The other way round, the tab left from before would be shown.
    _difficultyDataHolder.SetDifficultyLevel(mode);
    OnEquippedNeighbourSkinChanged();
    OnEquippedHouseSkinChanged();
    UpdateNewSkinsLabels();
}

void DifficultyV2::DifficultyChanger(DifficultyMode mode)
{
    _difficultyDataHolder.SetDifficultyLevel(mode);
    const PlayerData& player = _playerDataHolder.Data();
    const std::string saved = player.currentDifficulty.value_or(""), house = _houseSkinSavesHolder.EquippedSkin();
    // A text here means that the saved game doesn't fit the chosen house. It serves twice: as the
    // flag that bars going on and as the notice itself.
    const std::string notice = HouseSkinIds::NoticeOfSavedGame(house, player.lastLevel1.value_or(""));
    ConcreteView.ChangeMode(
        mode, saved, !notice.empty(), _globalDataHolder.Data().savesVersion == GlobalDataHolder::CURRENT_SAVES_VERSION);

    // Indexed by the number of the saved mode, so the order must follow DifficultyMode.
    static constexpr const char* names[]
        = {"DIFFICULTY_GHOST", "DIFFICULTY_NORMAL", "DIFFICULTY_HARD", "DIFFICULTY_INSANE"};
    // Also the value for no saved game: if EnumFromText leaves it as it is, the first branch below
    // shows no notice.
    DifficultyMode savedMode = DifficultyMode::Ghost; // which isn't saved
    Records::EnumFromText(saved, savedMode);
    // With "Hard" saved, the Ghost tab shows nothing, the Hard tab shows what the house has to
    // say, if anything, and the Normal tab says that the saved game is a Hard one.
    if (mode == DifficultyMode::Ghost || savedMode == DifficultyMode::Ghost)
        ConcreteView.ShowNotice({});
    else if (mode == savedMode)
        ConcreteView.ShowNotice(notice);
    else
        ConcreteView.ShowNotice(Localisation::Format(
            Localisation::Get("DIFFICULTY_SAVED_GAME"), {Localisation::Get(names[int(savedMode)])}));
}

void DifficultyV2::OnEquippedNeighbourSkinChanged()
{
    ConcreteView.SetEquippedNeighbourSkin(_skinsController.GetSelectedSkin());
}

void DifficultyV2::OnEquippedHouseSkinChanged()
{
    ConcreteView.SetEquippedHouseSkin(_houseSkinSavesHolder.EquippedSkin());
    // The house decides whether the saved game can go on, so the current mode is judged anew.
    DifficultyChanger(_difficultyDataHolder.GetCurrentDifficultyMode());
}

void DifficultyV2::UpdateNewSkinsLabels()
{
    ConcreteView.SetNewSkinsState(SelectSkinDataProvider::HasNewHouseSkins(_houseSkinSavesHolder),
        SelectSkinDataProvider::HasNewNeighbourSkins(_skinsControllerData, _skinsDataHolder));
}

Task<> DifficultyV2::ChangeSkin(SelectSkinTab tab)
{
    ConcreteView.SetPreviewState(false);
    // The popup keeps this callback and may call it late, so it holds a Ref and tests it instead
    // of using a bare this.
    const auto onClose = [self = Ref(*this)]
    {
        if (self)
            self->OnSkinSelectorsClosed();
    };
    // If the call reports failure, the preview hidden above is brought back here, without relying
    // on the callback.
    if (!co_await WindowHandler.OpenWindowAndWait(
            WindowType::SkinSelectorTopBar, SkinSelectorTopBarPopupData{tab, onClose}))
        OnSkinSelectorsClosed();
}

void DifficultyV2::OnSkinSelectorsClosed()
{
    // The skin window can close after this one has. Then there is no preview to restore.
    if (!Opening.IsOpen())
        return;
    UpdateNewSkinsLabels();
    ConcreteView.SetPreviewState(true);
}

void DifficultyV2::OnEvent(EventTag<DifficultyEvents::IBtnClick>, DifficultyBtn button)
{
    static constexpr ButtonId modes[] = {ButtonId::Ghost, ButtonId::Normal, ButtonId::Hard, ButtonId::Insane};
    switch (button)
    {
        case DifficultyBtn::Ghost:
        case DifficultyBtn::Normal:
        case DifficultyBtn::Hard:
        case DifficultyBtn::Insane:
            // The first four buttons have the numbers of the modes, which allows both the index
            // and the cast: Hard is 2 in each.
            TellButton(_analyticProvider, Type(), modes[int(button)]);
            return DifficultyChanger(DifficultyMode(button));
        case DifficultyBtn::Back:
            TellButton(_analyticProvider, Type(), ButtonId::Back);
            return Close();
        case DifficultyBtn::Play:
            return Continue();
        case DifficultyBtn::PlayNew:
            TellButton(_analyticProvider, Type(), ButtonId::NewGame);
            return NewGameCLick();
        case DifficultyBtn::PlayForAds:
            return PlayForAds();
        case DifficultyBtn::ChangeHouseSkin:
            ChangeSkin(SelectSkinTab::HouseSkin);
            return;
        case DifficultyBtn::ChangeRidazizuSkin:
            ChangeSkin(SelectSkinTab::NeighbourSkin);
            return;
        // Apple ends up here, since no button of this view is wired to it.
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
    // Only a saved game in another mode than Ghost is worth a question. With "Hard" saved the
    // popup asks first; with nothing or "Ghost" the new game starts at once.
    if (saved.empty() || saved == "Ghost")
        return StartNewGame();
    WindowHandler.OpenWindow(WindowType::StartNewGame, StartNewGamePopupData{[this] { StartNewGame(); }});
}

// Only a new game turns the tutorial on or off: one that goes on would change half-way.
void DifficultyV2::StartNewGame()
{
    GlobalData& global = _globalDataHolder.Data();
    global.isFirstLaunch = false;
    // Stored before the game starts, and it picks the scene as well: Level1 with the tutorial,
    // ZuzeRuze without.
    global.isTutorialActive = ConcreteView.IsTutorial();
    _gameProgressCtrl.StartNewGame(global.isTutorialActive ? Scenes::Level1 : Scenes::ZuzeRuze);
    ReportSkin();
}

void DifficultyV2::ReportSkin()
{
    // With nobody selected there is nothing to report.
    if (const std::shared_ptr<Skin> skin = _skinsController.GetSelectedSkin())
        _analyticProvider.GetEvent<ISkinPlayDesignAe>().Publish(skin->Tier(), skin->Id());
}

void DifficultyV2::PlayForAds()
{
    // Asks through the same popup as a new game, but only when the played difficulty has changed.
    if (!_difficultyDataHolder.HasPlayedDifficultyChanged())
        return StartPlayForAds();
    WindowHandler.OpenWindow(WindowType::StartNewGame, StartNewGamePopupData{[this] { StartPlayForAds(); }});
}

void DifficultyV2::StartPlayForAds()
{
    _inventoryHandler.GhostModePrepare();
    TellButton(_analyticProvider, Type(), ButtonId::ADS);
    // The toggle is hidden in Ghost mode, so its value isn't asked: the tutorial is off here
    // whatever it shows.
    _globalDataHolder.Data().isTutorialActive = false;
    _gameProgressCtrl.StartGhostMode();
}
