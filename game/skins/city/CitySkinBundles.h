/*
 * Pairs a view with a controller for each window in which whole bundles are listed, bought or
 * looked at. A view passes its clicks on as an event struct, with a BtnType where it has more than
 * one button to report, and the controller answers in OnEvent. The bill's action button goes
 * another way: the controller listens to it directly, because a press may mean buying or putting
 * on. The controllers hold plain references to the shared holders and the store, which therefore
 * have to outlive them.
 */
#pragma once

#include "game/shop/IStoreProvider.h"
#include "game/skins/city/CitySkinCards.h"
#include "game/skins/city/CitySkinConfig.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

// The views name their controllers as template arguments before those classes are defined, so
// these declarations have to come first.
class CitySkinBundleBillController;
class CitySkinBundlePreviewController;
class CitySkinBundleShopController;
class CitySkinDataHolder;
class CitySkinFacade;
class CitySkinProductHolder;

// Three windows about whole bundles: one look for all of the town.

namespace CitySkinBundleShopEvents
{
    // Carries no value, because closing is the one click this view reports; presses on the cards
    // reach the controller through their own signal.
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class CitySkinBundleShopView : public ViewUi<CitySkinBundleShopController, CitySkinBundleShopEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    // The parent under which the controller's card list puts its cards.
    Transform& Content() const { return content->GetTransform(); }

private:
    Ref<Button> closeBtn;
    Ref<RectTransform> content;
    // A field that isn't named in this list can't be seen by code that reads the description, so a
    // new reference has to be added here too.
    BOOST_DESCRIBE_CLASS(CitySkinBundleShopView, (ScenarioView), (), (), (closeBtn, content))
};

// All bundles for sale.
class CitySkinBundleShopController
    : public Extends<Controller<CitySkinBundleShopView>, CitySkinBundleShopEvents::ICloseBtnClick>
{
public:
    CitySkinBundleShopController(
        CitySkinBundleShopView& view, IWindowHandler& windowHandler, IStoreProvider& storeProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<CitySkinBundleShopEvents::ICloseBtnClick>) override { Close(); }

private:
    IStoreProvider& _storeProvider;
    // Its initializer uses ConcreteView, which belongs to the base and is therefore ready before
    // this member is built.
    CardList<CitySkinCard> _bundleShopItemViews{ConcreteView};
};

namespace CitySkinBundleBillEvents
{
    // Names the clicks that go out as events; the action button isn't among them.
    enum class BtnType
    {
        Close = 0,
        Preview = 1
    };
    struct IBtnClickEvent : IEvent<IBtnClickEvent, BtnType>
    {
    };
}

class CitySkinBundleBillView : public ViewUi<CitySkinBundleBillController, CitySkinBundleBillEvents::IBtnClickEvent>
{
public:
    Task<> Initialize() override;
    Transform& Content() const { return content->GetTransform(); }
    // Gives out the whole button, as the controller both listens to its clicks and switches it
    // between price and selection.
    CitySkinButton& ActionButton() const { return *_actionButton; }

private:
    Ref<RectTransform> content;
    Ref<Button> closeBtn, previewBtn;
    Ref<CitySkinButton> _actionButton;
    BOOST_DESCRIBE_CLASS(CitySkinBundleBillView, (ScenarioView), (), (), (content, closeBtn, previewBtn, _actionButton))
};

using CitySkinBundleBillData = std::pair<IStoreProvider::Product, BundleId>; // what the bill opens with

// One bundle: its pieces, and the button that buys them all or puts them on.
class CitySkinBundleBillController
    : public Extends<Controller<CitySkinBundleBillView>, CitySkinBundleBillEvents::IBtnClickEvent>
{
public:
    CitySkinBundleBillController(CitySkinBundleBillView& view, IWindowHandler& windowHandler,
        CitySkinProductHolder& productHolder, CitySkinDataHolder& citySkinDataHolder, CitySkinFacade& citySkinFacade,
        IStoreProvider& storeProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<CitySkinBundleBillEvents::IBtnClickEvent>, CitySkinBundleBillEvents::BtnType button) override;

private:
    bool IsBought() const;
    // Has to run again after whatever changes ownership or the worn look, because the button keeps
    // no link to either.
    void ShowButton();
    // Buys first when the bundle isn't owned, then puts it on. It is a Task because the store's
    // answer has to be awaited, and the window may close meanwhile.
    Task<> Act();

    CitySkinProductHolder& _productHolder;
    CitySkinDataHolder& _citySkinDataHolder;
    CitySkinFacade& _citySkinFacade;
    IStoreProvider& _storeProvider;
    // Filled by Open and read by the button, the purchase and the preview. Its product is
    // dereferenced for the price, so Open closes the window when the data doesn't fit.
    CitySkinBundleBillData _bill;
    CardList<CitySkinCard> _elementViews{ConcreteView};
};

namespace CitySkinBundlePreviewEvents
{
    // Both values close the window; Use puts the bundle on before that.
    enum class BtnType
    {
        Close = 0,
        Use = 1
    };
    struct IBtnClickEvent : IEvent<IBtnClickEvent, BtnType>
    {
    };
}

class CitySkinBundlePreviewView
    : public ViewUi<CitySkinBundlePreviewController, CitySkinBundlePreviewEvents::IBtnClickEvent>
{
public:
    Task<> Initialize() override;
    // The view doesn't work out isUsable itself: the controller passes true when the bundle is
    // owned and not yet worn in full.
    void SetBundle(BundleId bundle, bool isUsable);

private:
    Ref<Text> bundleNameText;
    Ref<Image> _picture;
    Ref<Button> closeButton, useButton;
    BOOST_DESCRIBE_CLASS(
        CitySkinBundlePreviewView, (ScenarioView), (), (), (bundleNameText, _picture, closeButton, useButton))
};

// A bundle large. Opened with its BundleId; one that is his can be put on here.
class CitySkinBundlePreviewController
    : public Extends<Controller<CitySkinBundlePreviewView>, CitySkinBundlePreviewEvents::IBtnClickEvent>
{
public:
    CitySkinBundlePreviewController(CitySkinBundlePreviewView& view, IWindowHandler& windowHandler,
        CitySkinProductHolder& productHolder, CitySkinDataHolder& citySkinDataHolder, CitySkinFacade& citySkinFacade);
    void Open(const std::any& openData) override;
    void OnEvent(
        EventTag<CitySkinBundlePreviewEvents::IBtnClickEvent>, CitySkinBundlePreviewEvents::BtnType button) override;

private:
    CitySkinProductHolder& _productHolder;
    CitySkinDataHolder& _citySkinDataHolder;
    CitySkinFacade& _citySkinFacade;
    // None lasts until Open, which sets the given bundle or Default.
    BundleId _bundleId = BundleId::None;
};
