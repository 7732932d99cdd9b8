/*
 * Fills the window in which the looks for one part of a quarter are bought or chosen. Open settles
 * the place from its data, and SpawnElements turns the configured bundles into cards, leaving out
 * what is neither owned nor sold. A pressed card runs ElementBtnClick, which buys if needed,
 * applies the look and builds the cards again.
 */
#include "game/skins/city/CitySkinSelectElement.h"

#include "engine/texts/Localisation.h"
#include "game/shop/IStoreProvider.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/skins/city/CitySkinProductHolder.h"
#include "game/skins/city/IdParser.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CitySkinSelectElementView)

static std::string ProductOf(const ElementData& element)
{
    return IdParser::ProductName(element.QuarterId, element.CategoryId, element.BundleId);
}

Task<> CitySkinSelectElementView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(); });
}

CitySkinSelectElementController::CitySkinSelectElementController(CitySkinSelectElementView& view,
    ::IWindowHandler& windowHandler, CitySkinProductHolder& productHolder, CitySkinDataHolder& citySkinDataHolder,
    CitySkinFacade& citySkinFacade, IStoreProvider& storeProvider)
    : Extends(view, windowHandler)
    , _productHolder(productHolder)
    , _citySkinDataHolder(citySkinDataHolder)
    , _citySkinFacade(citySkinFacade)
    , _storeProvider(storeProvider)
{
}

void CitySkinSelectElementController::Open(const std::any& openData)
{
    // The pointer form of any_cast gives null for empty data or another type instead of throwing,
    // and the next line then falls back to Ridazizu and Building. The type must match exactly: a
    // lone QuarterId also ends in the fallback.
    const auto* place = std::any_cast<std::pair<QuarterId, CategoryId>>(&openData);
    std::tie(_quarter, _category) = place == nullptr ? std::pair(QuarterId::Ridazizu, CategoryId::Building) : *place;
    ConcreteView.SetHeaderText(Localisation::Get(IdParser::QuarterEquipTerm(_quarter)) + "/"
        + Localisation::Get(IdParser::CategoryTerm(_category)));
    SpawnElements();
}

void CitySkinSelectElementController::SpawnElements()
{
    std::vector<ElementData> elements;
    // A place without a config leaves the list empty, and Show still runs with it.
    if (const CategoryConfig* config = _citySkinDataHolder.Config1().Find(_quarter, _category))
        for (const BundleId bundle : config->bundleIds)
            elements.push_back({_quarter, _category, bundle});
    std::erase_if(elements,
        [this](const ElementData& each)
        { return !_productHolder.IsOwned(each) && _storeProvider.FindProduct(ProductOf(each)) == nullptr; });
    _spawnedElementViews.Show(ConcreteView.ProductRoot(), "CitySkinProduct", std::move(elements),
        [this](CitySkinCard& card, const ElementData& element)
        {
            card.SetSprite(IdParser::SpriteName(element.QuarterId, element.CategoryId, element.BundleId));
            card.SetHeaderText(Localisation::Get(IdParser::ElementTerm(element.BundleId)));
            // The selection button gets true while another look is worn and false for the one
            // shown now.
            if (_productHolder.IsOwned(element))
                card.ProductButton().ShowSelection(_citySkinFacade.GetShown(_quarter, _category) != element.BundleId);
            else
                card.ProductButton().ShowPrice(*_storeProvider.GetProduct(ProductOf(element)));
            card.Pressed.Add(this, [this, element] { ElementBtnClick(element); });
        });
}

Task<> CitySkinSelectElementController::ElementBtnClick(ElementData element)
{
    // Remembered before buying, because the purchase may change what IsOwned answers and the popup
    // below depends on the earlier state.
    const bool isNew = !_productHolder.IsOwned(element);
    if (isNew && !co_await _storeProvider.BuyProduct(ProductOf(element)))
        co_return;
    // Runs before the window is checked, so a look that was paid for is put on even if the window
    // closed during the purchase.
    _citySkinFacade.Set(element.QuarterId, element.CategoryId, element.BundleId);
    if (!Opening.IsOpen())
        co_return;
    if (isNew)
        WindowHandler.OpenWindow(WindowType::CongratsPopup);
    SpawnElements();
}
