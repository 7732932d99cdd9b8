/*
 * Shows the house skins on pages in one horizontal strip, with a title for each page. Open starts
 * Build, which sorts the configured items by page, creates pages and cells, marks the equipped
 * skin and only then measures the strip. A cell offers to buy, equip or play; buying turns it into
 * one to equip, and equipping moves the selection through Select. The selection is held in
 * _currentVisualizedSkinId and written to the saves by Play or on leaving.
 */
#include "game/skins/pages/HouseSkinCatalogWindow.h"

#include "engine/ui/ScrollView.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/shop/ShopPages.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinEvents.h"
#include "game/skins/SkinsController.h"
#include "game/skins/selector/SelectSkinData.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/ErrorPopupData.h"

using namespace HouseSkinCatalogEvents;
using Page = HouseSkinCatalogPages;

REGISTER_COMPONENT(HouseSkinCatalogWindowView)

Task<> HouseSkinCatalogWindowView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(backBtn, [this] { Event1(ButtonType::Back); });
    scrollView->changed.Add(this, &HouseSkinCatalogWindowView::OnScroll);
}

Task<> HouseSkinCatalogWindowView::CreatePages(std::vector<Page> pages)
{
    // The order comes from the view's own list and the argument only filters it. A page without
    // items is thus left out, and so is one that the view does not list.
    std::vector<Page> shown = houseSkinCatalogPages;
    std::erase_if(shown, [&](Page page) { return std::find(pages.begin(), pages.end(), page) == pages.end(); });
    co_await _pages.Show(scrollContent->GetTransform(), Const::HouseSkinCatalogPage, shown,
        [](HouseSkinCatalogPage& view, const Page& page) { view.ShopPanel = page; });
    // Built from the same list as the pages, so a title and its page share an index, on which
    // Highlight relies.
    co_await _titles.Show(scrollPageTitlesContent->GetTransform(), Const::HouseSkinCatalogPageButtonView, shown,
        [this](HouseSkinCatalogPageButtonView& title, const Page& page)
        {
            title.SetPage(page);
            title.OnClick.Add(this, &HouseSkinCatalogWindowView::GoToPage);
        });
}

void HouseSkinCatalogWindowView::CalculatePagesWidth()
{
    _pagesTotalWidth = 0;
    for (HouseSkinCatalogPage* page : Pages())
    {
        ShopPage::FitToChildren(*RectTransform::Of(page->GetObject()));
        // Each page starts where the one before it ended, so the pages have to be visited in their
        // order on the strip.
        page->CalculateWidth(_pagesTotalWidth);
        _pagesTotalWidth = page->ScrollOffsetMax;
    }
    ShopPage::FitToChildren(*scrollContent);
}

void HouseSkinCatalogWindowView::GoToPage(Page page)
{
    // A page that starts at 800 puts the content at -800.
    for (const HouseSkinCatalogPage* each : Pages())
        if (each->ShopPanel == page)
            scrollContent->SetAnchoredPosition({-each->ScrollOffsetMin, 0});
    // Stops any swing left over; with no velocity OnScroll also leaves the highlight to the page
    // asked for.
    scrollView->SetVelocity({});
    Highlight(page);
}

void HouseSkinCatalogWindowView::GoToFirstPage()
{
    if (const auto pages = Pages(); !pages.empty())
        GoToPage(pages.front()->ShopPanel);
}

void HouseSkinCatalogWindowView::OnScroll(Vector2 position)
{
    if (scrollView->GetVelocity() == Vector2())
        return; // nobody has pulled it: what was asked for stays lit
    // Halfway along a strip 2400 wide x is 1200, which lights a page reaching from 800 to 1600. On
    // a shared border the earlier page wins, as the search ends at the first match.
    const float x = std::clamp(position.x, 0.0f, 1.0f) * _pagesTotalWidth;
    for (const HouseSkinCatalogPage* page : Pages())
        if (page->ScrollOffsetMin <= x && x <= page->ScrollOffsetMax)
            return Highlight(page->ShopPanel);
}

void HouseSkinCatalogWindowView::Highlight(Page page)
{
    const auto pages = Pages();
    const auto titles = _titles.Cards();
    // The two lists can differ in length while CreatePages has shown the pages but not yet all
    // titles.
    for (std::size_t i = 0; i < std::min(pages.size(), titles.size()); ++i)
        titles[i]->SetSelected(pages[i]->ShopPanel == page);
}

HouseSkinCatalogWindow::HouseSkinCatalogWindow(HouseSkinCatalogWindowView& view, ::IWindowHandler& windowHandler,
    IStoreProvider& storeProvider, HouseSkinSavesHolder& houseSkinSavesHolder, HouseSkinSettingsSO& houseSkinSettings,
    GameScripts::Configs::IConfigHolder& configHolder, AnalyticProvider& analyticProvider,
    SkinsController& skinsController, SkinsCollections& skinsCollections)
    : Extends(view, windowHandler)
    , _storeProvider(storeProvider)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _houseSkinSettings(houseSkinSettings)
    , _configHolder(configHolder)
    , _analyticProvider(analyticProvider)
    , _skinsController(skinsController)
    , _skinsCollections(skinsCollections)
{
}

void HouseSkinCatalogWindow::Open(const std::any& openData)
{
    // The pointer form of any_cast gives null for missing or different data, so the window then
    // opens without a play callback.
    const auto* data = std::any_cast<HouseSkinCatalogOpenData>(&openData);
    _onPlay = data == nullptr ? nullptr : data->OnPlayPressed;
    _currentVisualizedSkinId = _houseSkinSavesHolder.EquippedSkin(); // for who goes back at once
    _cells.clear();
    // Select turns the previously selected cell back into one to equip, which must not happen to a
    // cell from an earlier opening.
    _selected = nullptr;
    Opening.Run(Build());
}

HouseSkinCatalogWindow::Items HouseSkinCatalogWindow::FindItems() const
{
    Items items;
    std::set<std::pair<bool, std::string>> seen; // an offer may stand on another page, too
    for (const HouseSkinCatalogConfigItem& each : _configHolder.HouseSkinCatalogConfig().HouseSkinCatalogItems)
        if (!_houseSkinSettings.IsSkinIdExist(each.id))
            Log::Error("Cannot found passed HouseSkinId: " + each.id);
        else if (!seen.emplace(each.type == Page::Offers, each.id).second)
            Log::Error("the catalogue lists " + each.id + " twice");
        else
            items[each.type].push_back(each);
    items.erase(Page::None);
    return items;
}

Task<> HouseSkinCatalogWindow::Build()
{
    const Items items = FindItems();
    std::vector<Page> kinds;
    for (const auto& [page, each] : items)
        kinds.push_back(page);
    co_await ConcreteView.CreatePages(std::move(kinds));
    for (HouseSkinCatalogPage* page : ConcreteView.Pages())
    {
        auto& cells = *_cells.emplace_back(std::make_unique<CardList<Cell>>(ConcreteView));
        // The lookup finds its entry because CreatePages shows only pages taken from the keys of
        // items.
        co_await cells.Show(page->GetTransform(), Const::HouseSkinCatalogItemsByType.at(page->ShopPanel),
            items.at(page->ShopPanel),
            [this](Cell& cell, const HouseSkinCatalogConfigItem& item) { Fill(cell, item); });
    }
    // Select searches the cells, so all pages must be filled by now. The widths are measured after
    // that, since they depend on the cells, and going to the first page needs the offsets
    // measured.
    Select(_currentVisualizedSkinId);
    ConcreteView.CalculatePagesWidth();
    ConcreteView.GoToFirstPage();
}

void HouseSkinCatalogWindow::Fill(Cell& cell, const HouseSkinCatalogConfigItem& item)
{
    // Comes first, because it resets what the calls below set.
    cell.Initialize(item);
    // An offer keeps its buy button even for a skin already bought; PrepareBuyButton then makes it
    // unusable.
    if (_houseSkinSavesHolder.IsSkinBought(item.id) && item.type != Page::Offers)
        ShowOwned(cell);
    else
        PrepareBuyButton(cell);
}

Task<> HouseSkinCatalogWindow::PrepareBuyButton(Ref<Cell> cell)
{
    // Remembered so that the check after the wait can tell whether the cell has been given another
    // item.
    const std::string id = cell->ConfigItem().id;
    if (!_storeProvider.IsInit())
        cell->SetEmptyButton([this] { OpenNotReady(); });
    // The store may become ready long after the cell was filled. Meanwhile the window may have
    // closed or the cell may be gone, which the next line tests.
    co_await Until([this] { return _storeProvider.IsInit(); });
    if (!Opening.IsOpen() || !cell || cell->ConfigItem().id != id)
        co_return;
    if (_houseSkinSavesHolder.IsSkinBought(id) || !_storeProvider.HasProduct(id))
        cell->SetButtonInteractable(false);
    // Without a product there is no price to show, so the cell keeps the text it has and its
    // button stays disabled.
    if (!_storeProvider.HasProduct(id))
        co_return;
    const IStoreProvider::Product product = _storeProvider.GetProduct(id);
    cell->SetBuyButton(
        ProductCocreteUtils::GetPriceText(*product), product->GetOriginalPriceString(), [this, id] { Buy(id); });
}

void HouseSkinCatalogWindow::OpenNotReady()
{
    if (!WindowHandler.IsOpenOrOpening(WindowType::ErrorPopup))
        WindowHandler.OpenWindow(WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::SHOP_NOT_READY()});
}

Task<> HouseSkinCatalogWindow::Buy(std::string skinId)
{
    // The conditions run from left to right: the purchase starts only if Prepare succeeds, and
    // after it the cells are touched only if the window is still open.
    if (!SelectSkinDataInteractionHelper::Prepare(_storeProvider, skinId, PayoutId::HouseSkin, skinId)
        || !co_await _storeProvider.BuyProduct(skinId) || !Opening.IsOpen())
        co_return;
    // A skin may have two cells. The ordinary one can now be equipped, while the offer is merely
    // disabled.
    if (Cell* cell = FindCell(skinId, false))
        ShowOwned(*cell);
    if (Cell* offer = FindCell(skinId, true))
        offer->SetButtonInteractable(false);
}

void HouseSkinCatalogWindow::ShowOwned(Cell& cell)
{
    cell.SetSelection(false);
    // The id is captured by value, so the callback does not depend on what the cell holds later.
    cell.SetEquipButton([this, id = cell.ConfigItem().id] { Select(id); });
}

HouseSkinCatalogWindow::Cell* HouseSkinCatalogWindow::FindCell(const std::string& skinId, bool isOffer) const
{
    // The kind is part of the search because the same id may also stand among the offers.
    for (const auto& page : _cells)
        for (Cell* cell : page->Cards())
            if (cell->ConfigItem().id == skinId && (cell->ConfigItem().type == Page::Offers) == isOffer)
                return cell;
    return nullptr;
}

HouseSkinCatalogWindow::Cell* HouseSkinCatalogWindow::FindFirstOwned() const
{
    for (const auto& page : _cells)
        for (Cell* cell : page->Cards())
            if (cell->ConfigItem().type != Page::Offers && _houseSkinSavesHolder.IsSkinBought(cell->ConfigItem().id))
                return cell;
    return nullptr;
}

void HouseSkinCatalogWindow::Select(const std::string& skinId)
{
    const std::string id = skinId; // it may be the one that changes below
    // Offers are not searched, as they are never the selected cell.
    Cell* cell = FindCell(id, false);
    if (cell == nullptr)
    {
        Log::Warning("Cannot find selected skin " + id);
        cell = FindFirstOwned();
    }
    // The cell selected before goes back to Equip. Selecting the same cell again skips this and
    // only renews its Play button.
    if (_selected && _selected.Get() != cell)
        ShowOwned(*_selected);
    _selected = cell;
    if (cell != nullptr)
    {
        cell->SetPlayButton([this] { Play(); });
        cell->SetSelection(true);
    }
    _currentVisualizedSkinId = id;
    const std::shared_ptr<Skin> figure = _skinsCollections.Find(Const::SKIN_NEIGHBOUR_3_PIXELMAN);
    // Choosing this house skin also equips a figure, provided it is found and unlocked. As Build
    // calls Select, this can happen on opening, too.
    if (id == Const::SKIN_DEFAULT_minecraft && figure != nullptr && figure->IsUnlocked())
        _skinsController.EquipSkin(*figure);
}

void HouseSkinCatalogWindow::Play()
{
    _analyticProvider.GetEvent<ISkinPlayDesignAe>().Publish(SkinTier::none, _currentVisualizedSkinId);
    // Saved before the callback, so that whatever it starts already finds the chosen skin
    // equipped.
    _houseSkinSavesHolder.SetEquippedSkin(_currentVisualizedSkinId);
    // Copied because the callback may lead to a new Open, which replaces the member while it is
    // running.
    if (const auto onPlay = _onPlay)
        onPlay();
}

void HouseSkinCatalogWindow::OnEvent(EventTag<IBtnClick>, ButtonType)
{
    // Leaving keeps the choice: the skin selected last is equipped even if Play was not pressed.
    // Without any choice it is the one that was equipped on opening.
    _houseSkinSavesHolder.SetEquippedSkin(_currentVisualizedSkinId);
    Close();
}
