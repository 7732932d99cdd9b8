/*
 * Runs the belt of slots, which can be folded to half its size, and the button that opens the
 * backpack. Clicks come from the view as one event that carries the kind of button. Opacity and
 * HUD visibility reach the view in two ways: by subscriptions made in the constructor, and by
 * Open, which applies the present values.
 */
#include "game/ui/inventory/BeltController.h"

#include "game/data/records/SettingsHolder.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(BeltView)

Task<> BeltView::Initialize()
{
    interactBeltBtn->clicked.Add(this, [this] { Event1(InventoryButtonType::InteractBelt); });
    openBackpackBtn->clicked.Add(this, [this] { Event1(InventoryButtonType::OpenBackPack); });
    co_return;
}

Tween BeltView::Scale(bool isFolded)
{
    Transform& slots = *SlotPlace(InventoryType::Belt);
    // Two tweens on the same transform would both write its scale.
    Tween::Kill(slots);
    const auto size = [](bool isHalf) { return Vector3::one * (isHalf ? 0.5f : 1); };
    // Starts from the full opposite size, even if the killed tween had stopped halfway. Folding
    // thus runs from 1 to 0.5.
    slots.SetLocalScale(size(!isFolded));
    // Real time, because the backpack pauses the game just after Nod has begun.
    return Tween::Scale(slots, size(isFolded), 0.2f).SetClock(TweenClock::Real);
}

void BeltView::Fold() { Scale(_isFolded = !_isFolded); }

// Two loops there and back end at the starting size: 1, 0.5, 1 when unfolded, or 0.5, 1, 0.5 when
// folded. _isFolded stays as it is.
void BeltView::Nod() { Scale(!_isFolded).SetLoops(2, LoopType::Yoyo); }

BeltController::BeltController(BeltView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services,
    SettingsHolder& settingsHolder, HudHandler& hudHandler, PlayerControllerNew& playerController,
    PlayerInteractSystem& playerInteractSystem)
    : Extends(view, windowHandler, services)
    , _settingsHolder(settingsHolder)
    , _hudHandler(hudHandler)
    , _playerController(playerController)
    , _playerInteractSystem(playerInteractSystem)
{
    _settingsHolder.OnControlsOpacityChanged.Add(this, &BeltController::HandleOpacityChanged);
    _hudHandler.OnHudActiveSet.Add(this, &BeltController::OnHudActiveSet);
}

void BeltController::Open(const std::any& openData)
{
    Extends::Open(openData);
    ConcreteView.SetUiControlActive(_hudHandler.IsHudActive());
    ConcreteView.SetUiControlAlpha(_settingsHolder.ControlsUIOpacity());
}

Task<> BeltController::BuildSlots()
{
    co_await BuildInventory(InventoryType::Belt);
    // The names are given while the cells are made, so this has to follow BuildInventory.
    for (const Coord& coord : _services.Inventory.InventoryMapper.GetInventorySlots(InventoryType::Belt))
        if (InventoryViewCell* cell = FindCell(coord))
            cell->SetKeys(cell->GetObject().name); // as content/axes.json calls them, too
}

void BeltController::OnEvent(EventTag<IBeltBtnClick>, InventoryButtonType button)
{
    if (button == InventoryButtonType::OpenBackPack)
    {
        ConcreteView.Nod();
        return WindowHandler.OpenWindow(WindowType::BackpackView);
    }
    // Any button other than the backpack's folds or unfolds the belt.
    ConcreteView.Fold();
    _services.AudioSystem.PlaySound("event:/UI/ButtonSlider");
}

void BeltController::ItemClicked(Item& item)
{
    // A tap during a running interaction is dropped, not kept for later.
    if (!_playerController.IsInteractionBusy())
        _playerInteractSystem.SwapToItem(item, true);
}
