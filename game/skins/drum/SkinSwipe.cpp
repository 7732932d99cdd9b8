/*
 * Shows the neighbour beside the difficulty window and lets the player leaf through unlocked
 * skins. Opening subscribes to difficulty and house skin changes, then fetches the figure from the
 * pool, and Dress puts a skin on it. Presses and swipes reach the controller as the same events.
 * Since figure and skins arrive asynchronously, handlers check that the figure exists and that the
 * skin is still the wanted one.
 */
#include "game/skins/drum/SkinSwipe.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/skins/DifficultyNeighbour.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/skins/selector/SelectSkinSwipeHelper.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"

using SkinSwipeEvents::BtnType;

REGISTER_COMPONENT(SkinSwipeView)

Task<> SkinSwipeView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(nextSkinBtn, [this] { Event1(BtnType::Next); });
    OnClick(previousSkinBtn, [this] { Event1(BtnType::Previous); });
    OnClick(selectSkinBtn, [this] { Event1(BtnType::Select); });
    _swipe->OnSwipeRightDiscrete.Add(this, [this] { Step(BtnType::Next); });
    _swipe->OnSwipeLeftDiscrete.Add(this, [this] { Step(BtnType::Previous); });
}

void SkinSwipeView::Step(BtnType way)
{
    // Disabling the arrow buttons does not stop swipes, so they are held back here.
    if (!_skinChangeAwailable)
        return;
    PlayButtonSound();
    Event1(way);
}

void SkinSwipeView::ChangeViewedSkin(const Skin& skin)
{
    skinName->SetTerm(skin.Id());
    selectedSkinBtn->SetActive(skin.IsSelected());
    // Depends on the flag from SetEnableSkinChange, which does not refresh this button itself;
    // that call therefore has to come before this one.
    selectSkinBtn->GetObject().SetActive(!skin.IsSelected() && _skinChangeAwailable);
}

void SkinSwipeView::SetEnableSkinChange(bool isEnabled)
{
    _skinChangeAwailable = isEnabled;
    nextSkinBtn->SetInteractable(isEnabled);
    previousSkinBtn->SetInteractable(isEnabled);
}

SkinSwipe::SkinSwipe(SkinSwipeView& view, ::IWindowHandler& windowHandler, SkinsController& skinsController,
    DifficultyDataHolder& difficultyDataHolder, HouseSkinSavesHolder& houseSkinSavesHolder)
    : Extends(view, windowHandler)
    , _skinsController(skinsController)
    , _difficultyDataHolder(difficultyDataHolder)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
{
}

void SkinSwipe::Open(const std::any&)
{
    Opening.Listen(_difficultyDataHolder.OnDifficultyChanged, this, &SkinSwipe::ChangeDifficultyMode);
    Opening.Listen(_houseSkinSavesHolder.OnEquippedSkinUpdate, this, &SkinSwipe::OnEquippedHouseSkinUpdate);
    // Both listeners are already active while the figure loads, which is why Dress and
    // ChangeDifficultyMode tolerate an empty reference.
    Opening.Run(SpawnDifficultyNeighbour());
}

Task<> SkinSwipe::SpawnDifficultyNeighbour()
{
    _difficultyNeighbour
        = co_await ConcreteView.Infrastructure().ViewPool.PopAsync<DifficultyNeighbour>("DifficultyNeighbour");
    // The callback holds its own reference to the figure and returns it to the pool when the
    // opening ends, unless it is gone by then.
    Opening.AtEnd(
        [neighbour = _difficultyNeighbour]
        {
            if (neighbour)
                neighbour->Push.Raise();
        });
    _difficultyNeighbour->ShowIn(ConcreteView.Picture());
    OnEquippedHouseSkinUpdate();
}

// In the block house he wears the block figure and nothing else.
void SkinSwipe::OnEquippedHouseSkinUpdate()
{
    ConcreteView.SetEnableSkinChange(_houseSkinSavesHolder.EquippedSkin() != Const::SKIN_DEFAULT_minecraft);
    Dress(_skinsController.GetSelectedSkin());
}

Task<> SkinSwipe::Dress(std::shared_ptr<Skin> skin)
{
    if (skin == nullptr || !_difficultyNeighbour)
        co_return;
    // Set before the wait, so it names the latest request. If skin A is still loading when B is
    // asked for, A finds B here and leaves the animation to B.
    _shown = skin;
    ConcreteView.ChangeViewedSkin(*skin);
    co_await _difficultyNeighbour->CreateSkin(skin);
    if (Opening.IsOpen() && skin == _shown)
        ChangeDifficultyMode(_difficultyDataHolder.GetCurrentDifficultyMode());
}

void SkinSwipe::ChangeDifficultyMode(DifficultyMode mode)
{
    static const std::map<DifficultyMode, std::string> animations = {{DifficultyMode::Ghost, "Idle"},
        {DifficultyMode::Normal, "Run"}, {DifficultyMode::Hard, "Catch"}, {DifficultyMode::Insane, "Insane"}};
    // The at call throws for a mode that has no entry, so a new difficulty needs its line in the
    // table.
    if (_difficultyNeighbour)
        _difficultyNeighbour->PlayAnim(animations.at(mode));
}

// From the last one to the first, and back.
void SkinSwipe::Swipe(int step)
{
    const std::vector<std::shared_ptr<Skin>> skins = _skinsController.GetUnlockedSkins();
    const int count = int(skins.size()), at = int(std::find(skins.begin(), skins.end(), _shown) - skins.begin());
    if (count == 0)
        return;
    // Adding count keeps the remainder from going negative: with three skins, a step back from 0
    // gives (0 - 1 + 3) % 3 = 2, and a step on from 2 gives 0. If the shown skin isn't among the
    // unlocked ones, going forward starts at the first and going back at the last.
    const int next = at == count ? (step > 0 ? 0 : count - 1) : (at + step + count) % count;
    Dress(skins[std::size_t(next)]);
}

void SkinSwipe::OnEvent(EventTag<SkinSwipeEvents::IBtnClick>, BtnType button)
{
    if (button != BtnType::Select)
        return Swipe(button == BtnType::Next ? 1 : -1);
    if (_shown == nullptr)
        return;
    _skinsController.EquipSkin(*_shown);
    ConcreteView.ChangeViewedSkin(*_shown);
}
