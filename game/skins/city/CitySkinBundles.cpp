/*
 * Runs three windows in a chain: the shop lists the bundles for sale, a press on a card opens the
 * bill, and the bill can open the preview. The data for the next window travels in a std::any, so
 * the type put in has to be exactly the type that the next Open casts to. Buying happens in the
 * bill, while both the bill and the preview can put a bundle on through CitySkinFacade. The views
 * only turn clicks into events and show what their controllers tell them.
 */
#include "game/skins/city/CitySkinBundles.h"

#include "engine/texts/Localisation.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/skins/city/CitySkinProductHolder.h"
#include "game/skins/city/IdParser.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CitySkinBundleShopView)
REGISTER_COMPONENT(CitySkinBundleBillView)
REGISTER_COMPONENT(CitySkinBundlePreviewView)

Task<> CitySkinBundleShopView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(); });
}

CitySkinBundleShopController::CitySkinBundleShopController(
    CitySkinBundleShopView& view, ::IWindowHandler& windowHandler, IStoreProvider& storeProvider)
    : Extends(view, windowHandler)
    , _storeProvider(storeProvider)
{
}

void CitySkinBundleShopController::Open(const std::any&)
{
    // Products whose id names no bundle are left out here, which is why the card callback below
    // can dereference BundleOf without a check.
    const auto isBundle = [](const ProductConcrete& product) { return IdParser::BundleOf(product.id).has_value(); };
    _bundleShopItemViews.Show(ConcreteView.Content(), "CitySkinBundleShopItem", _storeProvider.GetProducts(isBundle),
        [this](CitySkinCard& card, const IStoreProvider::Product& product)
        {
            const BundleId bundle = *IdParser::BundleOf(product->id);
            card.SetSprite(IdParser::SpriteName(bundle));
            card.SetHeaderText(Localisation::Get(IdParser::ElementTerm(bundle)));
            // Product and bundle are captured by value, because the press comes after this
            // callback has returned.
            card.Pressed.Add(this,
                [this, product, bundle]
                { WindowHandler.OpenWindow(WindowType::CitySkinBundleBill, CitySkinBundleBillData(product, bundle)); });
        });
}

Task<> CitySkinBundleBillView::Initialize()
{
    using CitySkinBundleBillEvents::BtnType;
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(BtnType::Close); });
    OnClick(previewBtn, [this] { Event1(BtnType::Preview); });
}

CitySkinBundleBillController::CitySkinBundleBillController(CitySkinBundleBillView& view,
    ::IWindowHandler& windowHandler, CitySkinProductHolder& productHolder, CitySkinDataHolder& citySkinDataHolder,
    CitySkinFacade& citySkinFacade, IStoreProvider& storeProvider)
    : Extends(view, windowHandler)
    , _productHolder(productHolder)
    , _citySkinDataHolder(citySkinDataHolder)
    , _citySkinFacade(citySkinFacade)
    , _storeProvider(storeProvider)
{
}

void CitySkinBundleBillController::Open(const std::any& openData)
{
    // The pointer form of any_cast gives null for an empty any or another type instead of
    // throwing. The window then closes before anything reads the product of the bill.
    const auto* bill = std::any_cast<CitySkinBundleBillData>(&openData);
    if (bill == nullptr)
        return Close();
    _bill = *bill;
    Opening.Listen(ConcreteView.ActionButton().Button().clicked, [this] { Act(); });
    // Listens to changes of the whole town, not just of this bundle: one place that gets another
    // look is enough to make a worn bundle selectable again. A PutOn that changes three places
    // runs ShowButton three times, and the last run sees them all.
    Opening.Listen(_citySkinDataHolder.SkinChangedEvent, [this](BundleId, QuarterId, CategoryId) { ShowButton(); });
    ShowButton();
    _elementViews.Show(ConcreteView.Content(), "BundleBillElement",
        _citySkinDataHolder.Config1().GetPieces(_bill.second),
        [](CitySkinCard& card, const ElementData& piece)
        { card.SetSprite(IdParser::SpriteName(piece.QuarterId, piece.CategoryId, piece.BundleId)); });
}

bool CitySkinBundleBillController::IsBought() const
{
    // True also when the pieces are owned one by one, so the price is hidden even if the bundle
    // itself was never bought.
    return _productHolder.IsOwned(_bill.second, _citySkinDataHolder.Config1());
}

void CitySkinBundleBillController::ShowButton()
{
    // Three cases: not owned shows the price, owned but not fully worn can be pressed, and fully
    // worn can't.
    if (IsBought())
        ConcreteView.ActionButton().ShowSelection(!_citySkinFacade.IsPutOn(_bill.second));
    else
        ConcreteView.ActionButton().ShowPrice(*_bill.first);
}

Task<> CitySkinBundleBillController::Act()
{
    // Copied before the wait, since another Open would replace _bill while the store is still
    // busy.
    const BundleId bundle = _bill.second;
    // Has to be read before the purchase, which can change the answer; the popup at the end
    // depends on how things stood at the press.
    const bool isNew = !IsBought();
    // An owned bundle skips the store altogether. A purchase that returns false ends here, with
    // nothing put on.
    if (isNew && !co_await _storeProvider.BuyProduct(_bill.first->id))
        co_return;
    _citySkinFacade.PutOn(bundle);
    // The window may have closed during the purchase. The bundle is put on anyway, but the button
    // and the popup are left alone.
    if (!Opening.IsOpen())
        co_return;
    ShowButton();
    if (isNew)
        WindowHandler.OpenWindow(WindowType::CongratsPopup);
}

void CitySkinBundleBillController::OnEvent(
    EventTag<CitySkinBundleBillEvents::IBtnClickEvent>, CitySkinBundleBillEvents::BtnType button)
{
    if (button == CitySkinBundleBillEvents::BtnType::Close)
        return Close();
    WindowHandler.OpenWindow(WindowType::CitySkinBundlePreview, _bill.second);
}

Task<> CitySkinBundlePreviewView::Initialize()
{
    using CitySkinBundlePreviewEvents::BtnType;
    co_await ScenarioView::Initialize();
    OnClick(closeButton, [this] { Event1(BtnType::Close); });
    OnClick(useButton, [this] { Event1(BtnType::Use); });
}

void CitySkinBundlePreviewView::SetBundle(BundleId bundle, bool isUsable)
{
    bundleNameText->SetTerm(IdParser::ElementTerm(bundle));
    const std::string picture = IdParser::SpriteName(bundle);
    // A bundle without a picture gets a null sprite, so the one shown before doesn't stay.
    _picture->SetSprite(Assets::Has<Sprite>(picture) ? Assets::Load<Sprite>(picture) : nullptr);
    useButton->SetInteractable(isUsable);
}

CitySkinBundlePreviewController::CitySkinBundlePreviewController(CitySkinBundlePreviewView& view,
    ::IWindowHandler& windowHandler, CitySkinProductHolder& productHolder, CitySkinDataHolder& citySkinDataHolder,
    CitySkinFacade& citySkinFacade)
    : Extends(view, windowHandler)
    , _productHolder(productHolder)
    , _citySkinDataHolder(citySkinDataHolder)
    , _citySkinFacade(citySkinFacade)
{
}

void CitySkinBundlePreviewController::Open(const std::any& openData)
{
    const auto* bundle = std::any_cast<BundleId>(&openData);
    // Without a BundleId in the data the window shows Default.
    _bundleId = bundle == nullptr ? BundleId::Default : *bundle;
    // Default can be used as soon as one of its places wears something else, since its pieces need
    // no purchase.
    ConcreteView.SetBundle(_bundleId,
        _productHolder.IsOwned(_bundleId, _citySkinDataHolder.Config1()) && !_citySkinFacade.IsPutOn(_bundleId));
}

void CitySkinBundlePreviewController::OnEvent(
    EventTag<CitySkinBundlePreviewEvents::IBtnClickEvent>, CitySkinBundlePreviewEvents::BtnType button)
{
    // Ownership isn't asked again: SetBundle made the button pressable for an owned bundle that
    // isn't fully worn.
    if (button == CitySkinBundlePreviewEvents::BtnType::Use)
        _citySkinFacade.PutOn(_bundleId);
    Close();
}
