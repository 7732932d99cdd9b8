/*
 * Builds the shop window from configuration and keeps it current while it is open. Shop::Open
 * subscribes to balance, store and connection events, then starts Build, which creates the page
 * views, fills them with pooled tiles and only then reveals the content. Tiles report purchases
 * and outdated data back to the view, which refreshes or rebuilds them. Since building is
 * asynchronous, the counter _build tells a suspended build that a newer one, or the end of the
 * opening, has replaced it. Button presses travel as events to Shop, which reports them to
 * analytics and closes the window on Back.
 */
#include "game/shop/Shop.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/core/constants/ShopViews.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/shop/tiles/ShopItem.h"
#include "game/shop/tiles/ShopItemFactory.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/feedback/UiCoinsUpdater.h"
#include "game/ui/shell/widgets/SimpleWidgets.h"

using namespace ShopEvents;

REGISTER_COMPONENT(ShopView)
REGISTER_COMPONENT(PromocodeButton)

Task<> ShopView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(backBtn, [this] { Event1(ShopBtn::Back); });
    OnClick(applesBtn,
        [this]
        {
            Event1(ShopBtn::ApplesBalance);
            ShowMainPanel();
        });
    scrollRect->changed.Add(this, &ShopView::OnScrollViewValueChanged);
}

void ShopView::Unblock()
{
    // Without the reset, OnItemPurchased would add these apples to the flight of the next tile
    // bought.
    _soldBack = 0; // those of the window above are no tile's
    UpdateInteractableOnButtons();
}

void ShopView::SetContentShown(bool isShown)
{
    _mainCanvasGroup->SetAlpha(isShown ? 1.0f : 0.0f);
    _mainCanvasGroup->SetInteractable(isShown);
}

void ShopView::SetAppleCount(int count) { applesCount->SetText(std::to_string(count)); }

Task<> ShopView::CreatePages()
{
    std::vector<ShopPageData> pages = _shopItemsConfigHolder->Pages();
    // The main page has its own panel and needs no view on the strip; pages without items get
    // neither a view nor a dot. The list left here is shared by pages and dots and is narrowed
    // once more below for the tabs.
    std::erase_if(pages,
        [this](const ShopPageData& each)
        { return each.id == ShopItemsConfigHolder::MainPage || _shopItemsConfigHolder->IsEmptyPage(each.id); });
    co_await _shopPages.Show(pagesPanel->GetTransform(), Const::SHOP_PAGE, pages,
        [](ShopPage& view, const ShopPageData& page) { view.Show(page); });
    co_await _dots.Show(
        pageDotsRoot->GetTransform(), Const::SHOP_PAGE_DOT, pages, [](ShopPageDot&, const ShopPageData&) {});
    std::erase_if(pages, [](const ShopPageData& each) { return !each.showBack; });
    co_await _tabs.Show(panelButtonsRoot->GetTransform(), Const::SHOP_PAGE_BUTTON, pages,
        [this](ShopPageButton& tab, const ShopPageData& page)
        {
            tab.Initialize(page.key);
            // Key and id are captured by value because the vector of pages is local and gone by
            // the time a tab is pressed.
            tab.Clicked.Add(this,
                [this, key = page.key, id = page.id]
                {
                    PlayButtonSound();
                    Event2(key);
                    ShowPage(id);
                });
        });
    const std::vector<ShopPage*> views = _shopPages.Cards();
    const std::vector<ShopPageDot*> dots = _dots.Cards();
    for (std::size_t i = 0; i < std::min(views.size(), dots.size()); ++i)
        views[i]->PageDot = *dots[i];
    std::size_t tab = 0;
    // Tabs exist only for pages with showBack, so they are dealt out in order by a counter of
    // their own. With pages A, B and C, of which B has no showBack, A gets tab 0 and C gets tab 1.
    // B's link is set to null, which also drops one left from an earlier filling.
    for (ShopPage* view : views)
        if (view->PageButton = nullptr; view->ShopPanel().showBack && tab < _tabs.Cards().size())
            view->PageButton = static_cast<IHighlightableButton&>(*_tabs.Cards()[tab++]);
}

void ShopView::ClearProductViews()
{
    // Marks every build that is still waiting as out of date, so that it hands back what it
    // receives and stops instead of adding to the lists emptied here.
    ++_build;
    if (_seeMoreButton)
        _seeMoreButton->Push.Raise();
    _seeMoreButton = nullptr;
    // The list is emptied before the tiles are handed back, so nothing that reacts to Push finds
    // them in it.
    for (const Ref<ShopItem>& tile : std::exchange(_shopItems, {}))
        if (tile)
        {
            // PlayTutorialLogic leaves an endless scaling on some tiles. It has to stop before the
            // scale is reset, or the tile would go on pulsing after it was handed back.
            Tween::Kill(tile->GetTransform());
            tile->GetTransform().SetLocalScale(Vector3::one);
            tile->Push.Raise();
        }
    for (const Ref<ShopItemsLayoutView>& container : std::exchange(_shopItemsLayoutViews, {}))
        if (container)
            container->Push.Raise();
    // Otherwise the next build could put its first tile into a container that has just been handed
    // back.
    _lastShopItemData = {};
}

Task<> ShopView::BuildProducts()
{
    ClearProductViews();
    // Taken after ClearProductViews, which raises the counter; a number read before it would make
    // this build look out of date at its first check.
    const unsigned build = _build;
    const std::vector<ShopItemConfig> main
        = _shopItemsConfigHolder->AvailableItemsOnPage(ShopItemsConfigHolder::MainPage);
    for (const ShopItemConfig& item : main)
        if (!co_await BuildProductView(item, mainPanel, build))
            co_return;
    // The button comes after the last main tile and shares its container if that one is small. An
    // empty main panel gets no button, as ShowStart then goes straight to the strip.
    if (!main.empty() && !co_await CreateSeeMoreButton(build))
        co_return;
    for (ShopPage* page : _shopPages.Cards())
    {
        const std::vector<ShopItemConfig> items = _shopItemsConfigHolder->AvailableItemsOnPage(page->ShopPanel().id);
        for (const ShopItemConfig& item : items)
            if (!co_await BuildProductView(item, page->Panel(), build))
                co_return;
    }
    // Measured once all tiles are in place, since the page offsets depend on the fitted
    // containers. A build that was overtaken returns earlier and leaves this to the newer one.
    CalculatePagesWidth();
    RestTiles();
}

// Makes sure _lastShopItemData names a container for this size and panel. Only the latest
// container is considered, which keeps the configured order: big, small, small, big on one panel
// gives three containers, the two small tiles sharing the middle one. False means the build is out
// of date and the caller must stop.
Task<bool> ShopView::OpenContainer(bool isBigIcon, Ref<RectTransform> panel, unsigned build)
{
    const LastShopItemData& last = _lastShopItemData;
    if (last.parent && last.isBigIcon == isBigIcon && last.panelTransform == panel)
        co_return true;
    auto* container = co_await Infrastructure().ViewPool.PopAsync<ShopItemsLayoutView>(
        isBigIcon ? Const::SHOP_ITEMS_LAYOUT_BIG : Const::SHOP_ITEMS_LAYOUT_SMALL, &panel->GetTransform());
    // A newer build may have started during the wait. This container is in no list yet, so
    // ClearProductViews could not reach it and it must be handed back here.
    if (build != _build)
    {
        container->Push.Raise();
        co_return false;
    }
    container->GetTransform().SetLocalScale(Vector3::one);
    _shopItemsLayoutViews.emplace_back(container);
    _lastShopItemData = {isBigIcon, panel, *container};
    co_return true;
}

Task<bool> ShopView::BuildProductView(ShopItemConfig item, Ref<RectTransform> panel, unsigned build)
{
    if (!co_await OpenContainer(item.IsBigIcon(), panel, build))
        co_return false;
    ShopItem* tile = co_await _shopItemFactory->Create(item, _lastShopItemData.parent->GetTransform());
    if (build != _build)
    {
        if (tile != nullptr)
            tile->Push.Raise();
        co_return false;
    }
    // A tile that could not be created is skipped, and true is still returned so that the rest of
    // the build goes on.
    if (tile != nullptr)
    {
        tile->ItemPurchased.Add(this, &ShopView::OnItemPurchased);
        tile->Outdated.Add(this, [this] { Rebuild(); });
        _shopItems.emplace_back(tile);
    }
    co_return true;
}

Task<bool> ShopView::CreateSeeMoreButton(unsigned build)
{
    if (!co_await OpenContainer(false, mainPanel, build))
        co_return false;
    auto* button = co_await Infrastructure().ViewPool.PopAsync<SeeMoreButton>(
        Const::SHOP_SEE_MORE_BUTTON, &_lastShopItemData.parent->GetTransform());
    if (build != _build)
    {
        button->Push.Raise();
        co_return false;
    }
    _seeMoreButton = button;
    button->GetTransform().SetLocalScale(Vector3::one);
    // A pooled button may still carry the handler of an earlier build; without clearing, one press
    // would be answered more than once.
    button->Button().clicked = {};
    OnClick(Ref(button->Button()),
        [this]
        {
            Event1(ShopBtn::SeeMore);
            ShowPage(0);
        });
    co_return true;
}

// Waits for a running purchase to end before tiles are replaced. Several tiles may report
// themselves outdated during one wait: the first to resume starts a build and so changes _build,
// and the others see a different number and do nothing.
Task<> ShopView::Rebuild()
{
    const unsigned build = _build;
    co_await Until([this] { return !_storeProvider->IsBuying(); });
    if (build == _build && Opening.IsOpen())
        co_await BuildProducts();
}

void ShopView::UpdateInteractableOnButtons()
{
    for (const Ref<ShopItem>& tile : _shopItems)
        if (tile)
            tile->Refresh();
}

void ShopView::OnItemPurchased(ShopItem& item, bool isBought)
{
    if (!isBought)
        return;
    RestTiles();
    UpdateInteractableOnButtons();
    // Takes the collected apples and zeroes them in one step, so they are counted with one
    // purchase only. With 20 sold back and a payout of 100 golden apples, 120 fly.
    int gained = std::exchange(_soldBack, 0);
    for (const ProductPayout& payout : item.Config().ProductConcrete->payouts)
        gained += payout.id == PayoutId::GoldenApple ? payout.count : 0;
    const Vector3& place = item.GetTransform().GetPosition();
    if (gained > 0)
        Opening.Run(FlyApples(gained, {place.x, place.y}));
}

// Those for skins that were sold back wait until he has read about them.
Task<> ShopView::FlyApples(int gained, Vector2 place)
{
    const int balance = _applesHolder->GetGoldenApplesCount();
    // The balance is taken to include the gain already. At a balance of 130 with 30 gained, the
    // label drops to 100 and the flight counts it up to 130 again.
    SetAppleCount(balance - gained);
    co_await Until([this] { return !_windowHandler->IsOpenOrOpening(WindowType::SellSimilarSkins); });
    _uiCoinsUpdater->Start(
        balance - gained, balance, [this](int count) { SetAppleCount(count); }, appleCoin->GetTransform(), place,
        &GetTransform());
}

void ShopView::CalculatePagesWidth()
{
    for (const Ref<ShopItemsLayoutView>& container : _shopItemsLayoutViews)
        container->Fit();
    ShopPage::FitToChildren(*mainPanel);
    _pagesTotalWidth = 0;
    for (ShopPage* page : _shopPages.Cards())
    {
        page->Fit();
        // Each page starts where the previous one ended plus the spacing, so the offsets must be
        // worked out from first to last.
        page->CalculateWidth(_pagesTotalWidth);
        _pagesTotalWidth = page->ScrollOffsetMax + pagesPanel->GetObject().Find<ListLayout>()->spacing;
    }
    ShopPage::FitToChildren(*pagesPanel);
    const float x = pagesPanel->GetAnchoredPosition().x; // a tile that has gone leaves no gap at the end
    // With a most scroll of 2000, a position of -2500 is pulled back to -2000, while -1500 stays
    // as it is.
    pagesPanel->SetAnchoredPosition({std::max(x, -GetMostScroll()), 0});
}

float ShopView::GetMostScroll() const
{
    // A strip 3000 wide in a view of 1000 can move by 2000; one narrower than the view gives 0,
    // not a negative distance.
    return std::max(0.0f, pagesPanel->GetSizeDelta().x - scrollRect->GetRectTransform().GetSize().x);
}

// The second press of a double click doesn't buy what has just come under it.
Task<> ShopView::RestTiles()
{
    constexpr double seconds = 0.5;
    // Each call takes a new number, and only the latest may lift the cover. If a second call comes
    // 0.3 seconds after the first, the first wakes at 0.5 and leaves the cover on, and the second
    // lifts it at 0.8.
    const unsigned rest = ++_rest;
    tilesCover->SetActive(true);
    co_await RealSeconds(seconds);
    if (rest == _rest)
        tilesCover->SetActive(false);
}

void ShopView::ShowRefusal()
{
    ShowMainPanel();
    // Must follow the switch of panels, because ActivatePanel sets the title back to the usual
    // one.
    title->SetTerm("NOT_ENOUGH_APPLES");
}

void ShopView::ActivatePanel(bool isMain)
{
    RestTiles();
    title->SetTerm("BUTTON_SHOP");
    _mainPanelActive = isMain;
    mainPanel->GetObject().SetActive(isMain);
    pagesPanel->GetObject().SetActive(!isMain);
    pageDotsRoot->GetObject().SetActive(!isMain);
    const Ref<RectTransform>& panel = isMain ? mainPanel : pagesPanel;
    // Puts the panel at its beginning; ShowPage moves the strip on to the wanted page afterwards.
    panel->SetAnchoredPosition({});
    scrollRect->SetContent(panel);
    // Stops a glide left from the other panel. OnScrollViewValueChanged ignores changes at zero
    // velocity, so the page chosen by the caller stays highlighted.
    scrollRect->SetVelocity({});
}

void ShopView::ShowStart()
{
    if (_shopItemsConfigHolder->IsEmptyPage(ShopItemsConfigHolder::MainPage))
        return ShowPage(0);
    ActivatePanel(true);
    HighlightPage(nullptr);
    if (!_seeMoreButton)
        return;
    Transform& button = _seeMoreButton->GetTransform();
    // ShowStart may run again for the same button, and the endless sequences would otherwise pile
    // up. They use the real clock because the game's time is paused while the shop is open.
    Tween::Kill(button);
    Sequence(button)
        .AppendInterval(1.2f)
        .Append(Tween::PunchScale(button, {0.06f, 0.06f, 0}, 0.6f, 1))
        .SetLoops(-1)
        .SetClock(TweenClock::Real);
}

void ShopView::ShowPage(int id)
{
    ActivatePanel(false);
    const std::vector<ShopPage*> pages = _shopPages.Cards();
    const auto found
        = std::find_if(pages.begin(), pages.end(), [id](const ShopPage* each) { return each->ShopPanel().id == id; });
    // An unknown id leaves this null: the strip then stands at offset 0 and its first page is lit.
    // A page near the end is limited by GetMostScroll, so it may not reach the left edge.
    const ShopPage* page = found == pages.end() ? nullptr : *found;
    pagesPanel->SetAnchoredPosition({-std::min(GetMostScroll(), page == nullptr ? 0 : page->ScrollOffsetMin), 0});
    HighlightPage(page == nullptr && !pages.empty() ? pages.front() : page);
}

void ShopView::OnScrollViewValueChanged(Vector2 position)
{
    if (_mainPanelActive || scrollRect->GetVelocity() == Vector2())
        return; // nobody has pulled it: what was asked for stays lit
    // Overshooting gives positions outside 0 to 1, hence the clamp. The last page that starts at
    // or before x wins: with starts at 0, 900 and 1500 and a total of 2000, a position of 0.5
    // gives 1000 and lights the second page.
    const float x = std::clamp(position.x, 0.0f, 1.0f) * _pagesTotalWidth;
    const ShopPage* current = nullptr;
    for (const ShopPage* page : _shopPages.Cards())
        if (page->ScrollOffsetMin <= x)
            current = page;
    HighlightPage(current);
}

// Null dims every page, which ShowStart uses for the main panel.
void ShopView::HighlightPage(const ShopPage* current)
{
    for (ShopPage* page : _shopPages.Cards())
        if (page == current)
            page->Highlight(_highlightColor);
        else
            page->UnHighlight({});
}

void ShopView::PlayTutorialLogic()
{
    for (const Ref<ShopItem>& tile : _shopItems)
        if (tile && tile->Config().HasAttribute(ProductAttribute::TutorialItem))
            Tween::Scale(tile->GetTransform(), {1.2f, 1.2f, 1}, 0.5f)
                .SetLoops(-1, LoopType::Yoyo)
                .SetClock(TweenClock::Real);
}

Shop::Shop(ShopView& view, ::IWindowHandler& windowHandler, IStoreProvider& storeProvider,
    InternetCheckerController& internetCheckerController, IApplesHolder& applesHolder,
    ShopItemsConfigHolder& shopItemsConfigHolder, AnalyticProvider& analyticProvider, TimeManager& timeManager,
    GlobalDataHolder& globalDataHolder)
    : Extends(view, windowHandler)
    , _storeProvider(storeProvider)
    , _internetCheckerController(internetCheckerController)
    , _applesHolder(applesHolder)
    , _shopItemsConfigHolder(shopItemsConfigHolder)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _globalDataHolder(globalDataHolder)
{
}

void Shop::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    Opening.AtEnd([this] { ConcreteView.ClearProductViews(); });
    Opening.Listen(_applesHolder.OnApplesChange, this, &Shop::UpdateApplesCount);
    Opening.Listen(_internetCheckerController.OnNoInternetTimeOutEvent, [this] { Close(); });
    Opening.Listen(_storeProvider.NotEnoughApples, [this] { ConcreteView.ShowRefusal(); });
    Opening.Listen(_storeProvider.SoldBack, [this](int apples) { ConcreteView.AddSoldBack(apples); });
    // Later changes arrive through the listener above; this fills in the balance as it stands at
    // opening.
    UpdateApplesCount();
    Opening.Run(Build());
}

Task<> Shop::Build()
{
    // Pages and tiles arrive one after another, so the content stays hidden until the start panel
    // is chosen. Pages must exist before BuildProducts, which goes through their views, and the
    // tutorial comes after ShowStart because it may switch to another page.
    ConcreteView.SetContentShown(false);
    co_await ConcreteView.CreatePages();
    co_await ConcreteView.BuildProducts();
    ConcreteView.ShowStart();
    ConcreteView.SetContentShown(true);
    ShowTutorial();
}

void Shop::ShowTutorial()
{
    if (!_globalDataHolder.Data().isTutorialActive || _isTutorialShown)
        return;
    const auto items = _shopItemsConfigHolder.GetShopItems(ProductAttribute::TutorialItem);
    const ShopPageData* page = items.empty() ? nullptr : _shopItemsConfigHolder.GetPage(items.front());
    if (page == nullptr)
        return;
    // Set only once a page has been found, so an opening without a tutorial tile doesn't use up
    // the one showing this object allows.
    _isTutorialShown = true;
    // The main page needs no switch, as ShowStart has just shown it. The first tutorial item alone
    // decides the page, while PlayTutorialLogic animates all tiles with that attribute.
    if (page->id != ShopItemsConfigHolder::MainPage)
        ConcreteView.ShowPage(page->id);
    ConcreteView.PlayTutorialLogic();
}

void Shop::UpdateApplesCount() { ConcreteView.SetAppleCount(_applesHolder.GetGoldenApplesCount()); }

void Shop::OnEvent(EventTag<IShopBtnClick>, ShopBtn button)
{
    _analyticProvider.GetEvent<IShopWindowButtonDesignAe>().Publish(Type(), Records::EnumToText(button));
    // The other buttons are only reported here, since the view's own handlers have already taken
    // care of moving between panels.
    if (button == ShopBtn::Back)
        Close();
}

void Shop::OnEvent(EventTag<IShopPageBtnClick>, std::string key)
{
    _analyticProvider.GetEvent<IShopWindowButtonDesignAe>().Publish(Type(), key);
}

void PromocodeButton::OnStart()
{
    _button->clicked.Add(this, [this] { _windowHandler->OpenWindow(WindowType::PromocodeEnter); });
}
