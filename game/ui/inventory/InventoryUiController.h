/*
 * Keeps a list of cells in step with the inventory. The first Open starts Init, which waits for
 * the inventory, subscribes to its changes and then lets the derived class make its cells in
 * BuildSlots. Each cell reports moves, drops and clicks to this controller, which passes them to
 * the services; the resulting inventory events come back and redraw the slots through ShowSlot.
 * Much of this runs in coroutines, so cells and items are held as Refs and tested again after a
 * wait.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/InventoryDependencyHolder.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/SpritesHolder.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/inventory/InventoryUiServices.h"
#include "game/ui/inventory/InventoryView.h"
#include "game/ui/inventory/InventoryViewCell.h"

// Base of the windows that show slots. Their cells are made with the first opening, live as long as the view, and
// follow every change of the inventory, whoever makes it, also while the window is closed.
template <class TView>
class InventoryUiController : public Controller<TView>
{
public:
    InventoryUiController(TView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services)
        : Controller<TView>(view, windowHandler)
        , _services(services)
    {
    }
    void Open(const std::any&) override
    {
        // The fade of the last closing has left it at 0.
        this->ConcreteView.Content().SetAlpha(1);
        // The flag is set before Init begins to wait, so a second opening in the meantime doesn't
        // build everything again.
        if (!std::exchange(_isInit, true))
            Init();
    }
    void OnClose() override
    {
        // A drag may still be going on when the window closes.
        for (const Ref<InventoryViewCell>& each : _cells)
            if (each)
                each->ResetDrag();
    }

protected:
    virtual Task<> BuildSlots() = 0;
    virtual void DropItem(Item& item) { _services.DropItem(item); }
    virtual void ItemClicked(Item& item) { _services.ShowDescription(item); }
    virtual void HandleItemMove() {} // whoever has moved something

    Task<InventoryViewCell*> CreateInventoryCell(Coord coord, Ref<Transform> place)
    {
        auto* cell = co_await _services.ViewPool.template PopAsync<InventoryViewCell>("InventoryViewCell", place.Get());
        cell->Name(); // remembered: the pool knows it by that
        const auto type = InventoryExtension::ToInventoryType(coord);
        // Columns count from 0 but names from 1: column 0 of the belt becomes "Slot 1". Other
        // types use their own name in front. BeltController takes its key names from this.
        cell->GetObject().name = (type == InventoryType::Belt ? "Slot" : boost::describe::enum_to_string(type, ""))
            + (" " + std::to_string(coord.x + 1));
        cell->GetTransform().SetLocalPosition({});
        cell->GetTransform().SetLocalScale(Vector3::one);
        cell->Init(coord, this->ConcreteView.GetCanvas(), this->ConcreteView.Droppers());
        cell->OnItemMove.Add(this, [this](Item& item, Coord to) { _services.MoveItem(item, to); });
        cell->OnItemDropped.Add(this, [this](Item& item) { DropItem(item); });
        cell->OnItemClickEvent.Add(this, [this](Item& item) { ItemClicked(item); });
        // Has to come before ShowSlot, which looks the cell up in this list.
        _cells.emplace_back(cell);
        ShowSlot(coord);
        co_return cell;
    }
    Task<> BuildInventory(InventoryType type) // all its slots
    {
        // Loops over a copy, because the mapper's list could change during the waits.
        for (const Coord& coord : std::vector(_services.Inventory.InventoryMapper.GetInventorySlots(type)))
            co_await CreateInventoryCell(coord, Ref<Transform>(this->ConcreteView.SlotPlace(type)));
    }
    InventoryViewCell* FindCell(const Coord& coord) const
    {
        for (const Ref<InventoryViewCell>& each : _cells)
            if (each && each->Coord() == coord)
                return each.Get();
        return nullptr;
    }
    void AnimateOpenClose() // closes the window when it has faded
    {
        CanvasGroup& content = this->ConcreteView.Content();
        // Starts from the present alpha, so a window that is partly faded doesn't flash up.
        const Tween fade = Tween::To(
            content, [&content] { return content.GetAlpha(); }, [&content](float alpha) { content.SetAlpha(alpha); },
            0.0f, fadeSeconds);
        // Real time, since some of these windows pause the game and the fade must still come to
        // its end.
        fade.SetClock(TweenClock::Real).OnComplete([this] { this->Close(); });
        // If the window is closed in another way first, a fade left running would go on to close
        // it again, perhaps in its next opening.
        this->Opening.AtEnd([fade] { fade.Kill(); });
    }

    InventoryUiServices& _services;

private:
    static constexpr float fadeSeconds = 0.15f;

    Task<> Init()
    {
        // The subscriptions and slots below need an inventory that is ready.
        co_await Until([this] { return _services.Inventory.InventoryProvider.IsInit(); });
        // All subscriptions come before BuildSlots, so changes made while it waits still reach the
        // cells that exist.
        _services.Inventory.InventoryDataHolder.MoveEvent.Add(this,
            [this](Item&, Coord from, Coord to)
            {
                // Both ends are read anew, so a swap of two items needs no case of its own.
                ShowSlot(from);
                ShowSlot(to);
                HandleItemMove();
            });
        _services.Inventory.ItemsHolder.OnRemoveItemEvent.Add(this,
            [this](Item& item)
            {
                for (const Ref<InventoryViewCell>& each : _cells)
                    if (each && each->CurrentItem() == &item)
                        each->ResetCell();
            });
        _services.Inventory.InventoryMapper.OnCellRemove.Add(this,
            [this](Coord coord, InventoryType)
            {
                InventoryViewCell* cell = FindCell(coord);
                // Taken out of the list first, so that nothing set off by Push can find the cell
                // here. If no cell was found, this clears out Refs whose cells are gone.
                std::erase_if(_cells, [cell](const auto& each) { return each.Get() == cell; });
                if (cell != nullptr)
                    cell->Push.Raise();
            });
        co_await BuildSlots();
    }

    // From the inventory as it is, so that the order of the changes doesn't matter. The icon may come later, or never.
    Task<> ShowSlot(Coord coord)
    {
        const Ref<InventoryViewCell> cell = FindCell(coord);
        const Ref<Item> item(_services.Inventory.ItemsHolder.GetItem(coord));
        // Nothing to do without a cell, or if it shows this very item already. An empty slot goes
        // on and is reset.
        if (!cell || (item && cell->CurrentItem() == item.Get()))
            co_return;
        cell->ResetCell();
        if (!item)
            co_return;
        // Shown at once without an icon, so that the slot is right while the sprite loads.
        cell->UpdateView(*item, nullptr);
        const std::shared_ptr<Sprite> icon = co_await _services.SpritesHolder.GetSpriteByItemType(item->Type());
        // During the wait the item may have been moved or removed, or the cell may have gone. A
        // late icon must not land on whatever the cell shows by then.
        if (cell && item && cell->CurrentItem() == item.Get())
            cell->UpdateView(*item, icon);
    }

    // In the order of making. Entries can outlive their cells, so each use tests them.
    std::vector<Ref<InventoryViewCell>> _cells;
    bool _isInit = false;
};
