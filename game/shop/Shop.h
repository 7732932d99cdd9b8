#pragma once

#include "engine/ui/Controls.h"
#include "game/shop/ShopPages.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/ShopPageDot.h"

class AnalyticProvider;
class GlobalDataHolder;
class InternetCheckerController;
class ScrollView;
class SeeMoreButton;
class Shop;
class ShopItem;
class ShopItemFactory;
class ShopItemsConfigHolder;
class TimeManager;
class UiCoinsUpdater;
struct IApplesHolder;
struct IStoreProvider;

namespace ShopEvents
{
    enum class ShopBtn
    {
        Back = 0,
        ApplesBalance = 1,
        SeeMore = 6
    };
    BOOST_DESCRIBE_ENUM(ShopBtn, Back, ApplesBalance, SeeMore)
    struct IShopBtnClick : IEvent<IShopBtnClick, ShopBtn>
    {
    };
    struct IShopPageBtnClick : IEvent<IShopPageBtnClick, std::string> // the page's term
    {
    };
}

// The tiles stand on the main panel, or on the strip: one page beside the other, with a tab and a dot for each.
class ShopView : public ViewUi<Shop, ShopEvents::IShopBtnClick, ShopEvents::IShopPageBtnClick>
{
public:
    Task<> Initialize() override;
    void Unblock() override;

    Task<> CreatePages();
    Task<> BuildProducts(); // a newer build ends an older one
    void ClearProductViews();
    void SetContentShown(bool isShown);
    void SetAppleCount(int count);
    void ShowStart(); // the main panel, when it has anything
    void ShowPage(int id); // of the strip; an unknown one: its beginning
    void ShowMainPanel() { ShowPage(0); }
    void ShowRefusal(); // he lacks apples: where some are to be had
    void AddSoldBack(int apples) { _soldBack += apples; } // they fly with the purchase
    void PlayTutorialLogic();

private:
    struct LastShopItemData // where the next tile goes, if it is of this size and for this panel
    {
        bool isBigIcon = false;
        Ref<RectTransform> panelTransform;
        Ref<ShopItemsLayoutView> parent;
    };
    Task<bool> BuildProductView(ShopItemConfig item, Ref<RectTransform> panel, unsigned build); // false: out of date
    Task<bool> OpenContainer(bool isBigIcon, Ref<RectTransform> panel, unsigned build);
    Task<bool> CreateSeeMoreButton(unsigned build);
    void OnItemPurchased(ShopItem& item, bool isBought);
    Task<> FlyApples(int gained, Vector2 place);
    Task<> Rebuild();
    void UpdateInteractableOnButtons();
    void CalculatePagesWidth();
    float GetMostScroll() const; // of the strip
    void ActivatePanel(bool isMain);
    Task<> RestTiles();
    void OnScrollViewValueChanged(Vector2 position);
    void HighlightPage(const ShopPage* current);

    Ref<CanvasGroup> _mainCanvasGroup;
    Ref<SceneObject> tilesCover; // catches what is meant for nothing below it
    Ref<Text> applesCount, title;
    Ref<RectTransform> appleCoin;
    Ref<Button> backBtn, applesBtn;
    Ref<ScrollView> scrollRect;
    Ref<RectTransform> mainPanel, pagesPanel, panelButtonsRoot, pageDotsRoot;
    Color _highlightColor{1, 0.83f, 0.48f, 1};

    CardList<ShopPage> _shopPages{*this};
    CardList<ShopPageDot> _dots{*this};
    CardList<ShopPageButton> _tabs{*this};
    std::vector<Ref<ShopItem>> _shopItems;
    std::vector<Ref<ShopItemsLayoutView>> _shopItemsLayoutViews;
    LastShopItemData _lastShopItemData;
    Ref<SeeMoreButton> _seeMoreButton;
    float _pagesTotalWidth = 0;
    bool _mainPanelActive = false;
    unsigned _build = 0, _rest = 0;
    int _soldBack = 0;
    Service<ShopItemFactory> _shopItemFactory{this};
    Service<ShopItemsConfigHolder> _shopItemsConfigHolder{this};
    Service<IStoreProvider> _storeProvider{this};
    Service<IApplesHolder> _applesHolder{this};
    Service<UiCoinsUpdater> _uiCoinsUpdater{this};
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(ShopView, (ScenarioView), (), (),
        (_mainCanvasGroup, tilesCover, applesCount, title, appleCoin, backBtn, applesBtn, scrollRect, mainPanel,
            pagesPanel, panelButtonsRoot, pageDotsRoot, _highlightColor))
};

// Where apples become things. Time stands still meanwhile.
class Shop : public Extends<Controller<ShopView>, ShopEvents::IShopBtnClick, ShopEvents::IShopPageBtnClick>
{
public:
    Shop(ShopView& view, IWindowHandler& windowHandler, IStoreProvider& storeProvider,
        InternetCheckerController& internetCheckerController, IApplesHolder& applesHolder,
        ShopItemsConfigHolder& shopItemsConfigHolder, AnalyticProvider& analyticProvider, TimeManager& timeManager,
        GlobalDataHolder& globalDataHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<ShopEvents::IShopBtnClick>, ShopEvents::ShopBtn button) override;
    void OnEvent(EventTag<ShopEvents::IShopPageBtnClick>, std::string key) override;

private:
    Task<> Build();
    void ShowTutorial();
    void UpdateApplesCount();

    IStoreProvider& _storeProvider;
    InternetCheckerController& _internetCheckerController;
    IApplesHolder& _applesHolder;
    ShopItemsConfigHolder& _shopItemsConfigHolder;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    GlobalDataHolder& _globalDataHolder;
    bool _isTutorialShown = false;
};

// Leads to the window where codes are typed.
class PromocodeButton : public Component
{
public:
    void OnStart() override;

private:
    Ref<Button> _button;
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(PromocodeButton, (), (), (), (_button))
};
