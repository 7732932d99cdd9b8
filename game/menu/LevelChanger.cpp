/*
 * Lets the player pick the level in which the saved game goes on. On opening, the controller has
 * the view set up its cards from the player data, then picks a first card by the lock states and
 * scene names this leaves behind, so the order of the two steps matters. Presses on cards, Play
 * and Back arrive as one event that carries a type. Choosing a card marks it and keeps its scene,
 * which Play hands to the progress controller.
 */
#include "game/menu/LevelChanger.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(LevelCard)
REGISTER_COMPONENT(LevelChangerPanelView)

void LevelCard::Init(std::function<void()> onClick)
{
    // Subscribes once, while _onClick is still empty, and calls whatever _onClick holds at the
    // time of the press. A repeated Init thus swaps the action without making one press fire
    // twice.
    if (!_onClick)
        _cardButton->clicked.Add(this, [this] { _onClick(); });
    _onClick = std::move(onClick);
    GetTransform().SetLocalScale(Vector3::one);
    _selectGO->SetActive(false);
    _comingSoon->SetActive(false);
}

void LevelCard::SelectCard()
{
    _selectGO->SetActive(true);
    ScaleTo(_selectedScale);
}

void LevelCard::UnselectCard()
{
    _selectGO->SetActive(false);
    ScaleTo(1);
}

void LevelCard::ScaleTo(float scale)
{
    constexpr float seconds = 0.2f;
    // A tween still running toward another size would compete with the new one for the scale.
    Tween::Kill(GetTransform());
    Tween::Scale(GetTransform(), Vector3::one * scale, seconds).SetClock(TweenClock::Real);
}

void LevelCard::LockCard()
{
    _isLock = true;
    _cardButton->SetInteractable(false);
    _blocker->SetActive(true);
}

void LevelCard::UnlockCard()
{
    _isLock = false;
    _cardButton->SetInteractable(true);
    _blocker->SetActive(false);
}

void LevelCard::ComingSoon()
{
    // Does not set _isLock itself: InitButtons calls LockCard first, and this then switches off
    // the blocker that LockCard has put up.
    _comingSoon->SetActive(true);
    _blocker->SetActive(false);
    _cardButton->SetInteractable(false);
}

void LevelCard::Show(const std::string& nameTerm, std::shared_ptr<Sprite> picture)
{
    _levelName->SetTerm(nameTerm);
    _cardImage->SetSprite(std::move(picture));
}

Task<> LevelChangerPanelView::Initialize()
{
    OnClick(_playButton, [this] { Event1(LevelChangerButtonType::Play); });
    OnClick(_backButton, [this] { Event1(LevelChangerButtonType::Back); });
    co_return;
}

void LevelChangerPanelView::InitButtons(const PlayerData& player)
{
    // A count of 0 gives max(0, 1) = 1, so position 0 still passes i < unlocked; a count of 2 lets
    // positions 0 and 1 pass. The test goes by place in _buttons.
    const auto unlocked = std::size_t(std::max(player.availableLevelsCount, 1));
    // Without this, choosing the same index again would return early in SelectButton and leave the
    // card without the mark that Init clears.
    _selectedButtonIndex.reset();
    for (std::size_t i = 0; i < _buttons.size(); ++i)
    {
        LevelChangerButton& button = _buttons[i];
        button.LevelCard->Init(
            [this, type = button.Type]
            {
                PlayButtonSound();
                Event1(type);
            });
        if (button.Type == LevelChangerButtonType::LastLevel)
            ShowEarthLevel(button, player);
        else if (button.Type != LevelChangerButtonType::ComingSoon && i < unlocked)
            button.LevelCard->UnlockCard();
        else
            button.LevelCard->LockCard();
        if (button.Type == LevelChangerButtonType::ComingSoon)
            button.LevelCard->ComingSoon();
    }
}

// The first name with a look in _otherLevels wins; an empty optional equals no string. The result
// points into that vector, so it holds only while the vector is unchanged.
const LevelChangerPanelView::LevelLook* LevelChangerPanelView::FindEarthLevel(const PlayerData& player) const
{
    // Older saves know only where he was last, and the street that he came to.
    for (const auto& level : {player.lastLevelName, player.lastEarthLevel, player.lastLevel1})
        for (const LevelLook& look : _otherLevels)
            if (look.SceneName == level)
                return &look;
    return nullptr;
}

void LevelChangerPanelView::ShowEarthLevel(LevelChangerButton& button, const PlayerData& player)
{
    const LevelLook* look = FindEarthLevel(player);
    // Rewritten at each opening; with no look the name is cleared, so no scene from an earlier
    // opening stays behind.
    button.SceneName = look == nullptr ? std::string() : look->SceneName;
    button.LevelCard->GetObject().SetActive(look != nullptr);
    if (look == nullptr)
        return;
    button.LevelCard->Show(look->NameTerm, look->Picture);
    button.LevelCard->UnlockCard();
}

void LevelChangerPanelView::SelectButton(std::size_t index)
{
    // Stores the new index and compares the old one. An empty optional differs from every index,
    // so the first choice after InitButtons goes through.
    if (std::exchange(_selectedButtonIndex, index) == index)
        return;
    for (const LevelChangerButton& button : _buttons)
        if (!button.LevelCard->IsLock())
            button.LevelCard->UnselectCard();
    _buttons.at(index).LevelCard->SelectCard();
}

LevelChangerPanelController::LevelChangerPanelController(LevelChangerPanelView& view, ::IWindowHandler& windowHandler,
    AnalyticProvider& analyticProvider, PlayerDataHolder& playerDataHolder, GameProgressCtrl& gameProgressCtrl,
    IAudioSystem& audioSystem)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _playerDataHolder(playerDataHolder)
    , _gameProgressCtrl(gameProgressCtrl)
    , _audioSystem(audioSystem)
{
}

void LevelChangerPanelController::Open(const std::any&)
{
    ConcreteView.InitButtons(_playerDataHolder.Data());
    Choose(FindFirstChoice());
}

// Where he was last; at the first time the last level that he has opened, unless he was somewhere off the map.
std::size_t LevelChangerPanelController::FindFirstChoice()
{
    PlayerData& player = _playerDataHolder.Data();
    const auto& buttons = ConcreteView.Buttons();
    // Reads the old flag and sets it in one step, so the first-time rules below apply to this call
    // and not to the next.
    const bool wasOpenBefore = std::exchange(player.changeLevel, true);
    const std::string last = player.lastLevelName.value_or("");
    // The empty check keeps a missing name from matching a card without a scene.
    for (std::size_t i = 0; i < buttons.size(); ++i)
        if (!last.empty() && buttons[i].SceneName == last && !buttons[i].LevelCard->IsLock()
            && (wasOpenBefore || buttons[i].Type == LevelChangerButtonType::LastLevel))
            return i;
    std::size_t newest = 0;
    // With cards ZuzeRuzeMap and RoviZavMap in that order, a count of 2 gives index 1 and a count
    // of 1 leaves index 0. On later visits the loop does not run, and 0 is the fallback.
    for (std::size_t i = 0; i < buttons.size() && !wasOpenBefore; ++i)
        if (buttons[i].Type == LevelChangerButtonType::RoviZavMap && !buttons[i].LevelCard->IsLock())
            newest = i;
    return newest;
}

void LevelChangerPanelController::Choose(std::size_t index)
{
    ConcreteView.SelectButton(index);
    _chosenScene = ConcreteView.Buttons().at(index).SceneName;
}

void LevelChangerPanelController::OnEvent(EventTag<LevelChangerEvents::IBtnClick>, LevelChangerButtonType button)
{
    const auto& buttons = ConcreteView.Buttons();
    switch (button)
    {
        case LevelChangerButtonType::Play:
            TellButton(_analyticProvider, Type(), ButtonId::Play);
            return Play();
        case LevelChangerButtonType::Back:
            TellButton(_analyticProvider, Type(), ButtonId::Close);
            return Close();
        case LevelChangerButtonType::ComingSoon:
            return;
        default:
            TellButton(_analyticProvider, Type(), ButtonId::ChangeLevel);
            // Takes the first card of the type, so two cards that share a type cannot be told
            // apart here.
            const auto chosen = std::find_if(buttons.begin(), buttons.end(),
                [button](const LevelChangerButton& each) { return each.Type == button; });
            return Choose(std::size_t(chosen - buttons.begin()));
    }
}

void LevelChangerPanelController::Play()
{
    _audioSystem.StopMusic();
    _gameProgressCtrl.ContinueLevel(_chosenScene);
}
