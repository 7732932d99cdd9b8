#pragma once

#include "game/shop/IStoreProvider.h"
#include "game/skins/pages/HouseSkinCatalogCells.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class HouseSkinCatalogWindow;
class HouseSkinSavesHolder;
class HouseSkinSettingsSO;
class ScrollView;
class SkinsCollections;
class SkinsController;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// What a dialog opens the catalogue with that starts a game from there.
struct HouseSkinCatalogOpenData
{
    std::function<void()> OnPlayPressed; // the chosen house is on by then
};

namespace HouseSkinCatalogEvents
{
    enum class ButtonType
    {
        Back = 0
    };
    struct IBtnClick : IEvent<IBtnClick, ButtonType>
    {
    };
}

class HouseSkinCatalogWindowView : public ViewUi<HouseSkinCatalogWindow, HouseSkinCatalogEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> CreatePages(std::vector<HouseSkinCatalogPages> pages); // those of them that it shows, in its order
    std::vector<HouseSkinCatalogPage*> Pages() const { return _pages.Cards(); }
    void CalculatePagesWidth();
    void GoToPage(HouseSkinCatalogPages page);
    void GoToFirstPage();

private:
    void OnScroll(Vector2 position);
    void Highlight(HouseSkinCatalogPages page);

    Ref<Button> backBtn;
    Ref<RectTransform> scrollContent, scrollPageTitlesContent;
    Ref<ScrollView> scrollView;
    std::vector<HouseSkinCatalogPages> houseSkinCatalogPages{
        HouseSkinCatalogPages::Offers, HouseSkinCatalogPages::Modes, HouseSkinCatalogPages::Skins};
    CardList<HouseSkinCatalogPage> _pages{*this};
    CardList<HouseSkinCatalogPageButtonView> _titles{*this};
    float _pagesTotalWidth = 0;
    BOOST_DESCRIBE_CLASS(HouseSkinCatalogWindowView, (ScenarioView), (), (),
        (backBtn, scrollContent, scrollPageTitlesContent, scrollView, houseSkinCatalogPages))
};

// The looks of the neighbour's house on pages, one beside the other. Choosing one only tries it: "Play" and the way
// back put it on. Belongs to the tabbed difficulty window, whose games begin here.
class HouseSkinCatalogWindow : public Extends<Controller<HouseSkinCatalogWindowView>, HouseSkinCatalogEvents::IBtnClick>
{
public:
    HouseSkinCatalogWindow(HouseSkinCatalogWindowView& view, IWindowHandler& windowHandler,
        IStoreProvider& storeProvider, HouseSkinSavesHolder& houseSkinSavesHolder,
        HouseSkinSettingsSO& houseSkinSettings, GameScripts::Configs::IConfigHolder& configHolder,
        AnalyticProvider& analyticProvider, SkinsController& skinsController, SkinsCollections& skinsCollections);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<HouseSkinCatalogEvents::IBtnClick>, HouseSkinCatalogEvents::ButtonType button) override;

private:
    using Cell = HouseSkinCatalogItemSkinView;
    using Items = std::map<HouseSkinCatalogPages, std::vector<HouseSkinCatalogConfigItem>>;
    Items FindItems() const;
    Task<> Build();
    void Fill(Cell& cell, const HouseSkinCatalogConfigItem& item);
    Task<> PrepareBuyButton(Ref<Cell> cell);
    void OpenNotReady();
    Task<> Buy(std::string skinId);
    void ShowOwned(Cell& cell);
    void Select(const std::string& skinId);
    Cell* FindCell(const std::string& skinId, bool isOffer) const;
    Cell* FindFirstOwned() const;
    void Play();

    IStoreProvider& _storeProvider;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    HouseSkinSettingsSO& _houseSkinSettings;
    GameScripts::Configs::IConfigHolder& _configHolder;
    AnalyticProvider& _analyticProvider;
    SkinsController& _skinsController;
    SkinsCollections& _skinsCollections;
    std::vector<std::unique_ptr<CardList<Cell>>> _cells; // of each page
    std::string _currentVisualizedSkinId;
    Ref<Cell> _selected; // has "Play"
    std::function<void()> _onPlay;
};
