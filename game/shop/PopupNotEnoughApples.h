/*
 * Declares a popup that offers products to somebody short of apples: the view holds the scene
 * parts and raises one click event, and the controller closes on that event and looks after the
 * tiles.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

class PopupNotEnoughApples;
class ShopItem;
class ShopItemFactory;
class ShopItemsConfigHolder;
class TimeManager;

namespace PopupNotEnoughApplesEvents
{
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class PopupNotEnoughApplesView : public ViewUi<PopupNotEnoughApples, PopupNotEnoughApplesEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    Transform& ProductsRoot() const { return _productsRoot->GetTransform(); }

private:
    Ref<Image> _tint;
    Ref<RectTransform> _windowRoot, _productsRoot;
    Ref<Button> _closeButton;
    BOOST_DESCRIBE_CLASS(
        PopupNotEnoughApplesView, (ScenarioView), (), (), (_tint, _windowRoot, _productsRoot, _closeButton))
};

// He wants to pay with apples that he hasn't: where some are to be had. It closes after a purchase.
class PopupNotEnoughApples : public Extends<Controller<PopupNotEnoughApplesView>, PopupNotEnoughApplesEvents::IBtnClick>
{
public:
    PopupNotEnoughApples(PopupNotEnoughApplesView& view, IWindowHandler& windowHandler,
        ShopItemFactory& shopItemFactory, ShopItemsConfigHolder& shopItemsConfigHolder, TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<PopupNotEnoughApplesEvents::IBtnClick>) override { Close(); }

private:
    Task<> BuildProducts();
    void ClearProducts();

    ShopItemFactory& _shopItemFactory;
    ShopItemsConfigHolder& _shopItemsConfigHolder;
    TimeManager& _timeManager;
    // Tiles of the current build; ClearProducts pushes them back and empties the list.
    std::vector<Ref<ShopItem>> _shopItems;
    // Goes up with each ClearProducts, so a BuildProducts that remembers an older number stops
    // after its wait. It is compared for equality only.
    unsigned _build = 0;
};
