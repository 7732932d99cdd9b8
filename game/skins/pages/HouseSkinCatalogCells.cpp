/*
 * Fills the cells of the house skin catalogue and the titles of its pages. A cell's picture and
 * button arrive asynchronously, so the setters store what they are given and ShowState applies it
 * once the button is there. Pushing a cell raises _use, which makes late arrivals recognisable,
 * and gives the borrowed button back. The offer cell adds a countdown to this, and the page title
 * reports its page when clicked.
 */
#include "game/skins/pages/HouseSkinCatalogCells.h"

#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/shop/tiles/BuyButtonWithSale.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/feedback/UiTimerController.h"

REGISTER_COMPONENT(HouseSkinCatalogItemSkinView)
REGISTER_COMPONENT(HouseSkinCatalogItemOfferView)
REGISTER_COMPONENT(HouseSkinCatalogPage)
REGISTER_COMPONENT(HouseSkinCatalogPageButtonView)

void HouseSkinCatalogItemSkinView::OnWake()
{
    View::OnWake();
    imageButton->clicked.Add(this,
        [this]
        {
            // A press on the picture is passed on as a press on the button, so both take the same
            // path to onPress. Before the button has arrived it does nothing.
            if (_buyButton)
                _buyButton->Button().clicked.Raise();
        });
}

void HouseSkinCatalogItemSkinView::OnPush()
{
    ++_use;
    _noInternetDisablerUI.reset();
    // The button comes from the pool and goes back there; the cell must not keep using it
    // afterwards.
    if (_buyButton)
        _buyButton->Push.Raise();
    _buyButton = nullptr;
    // Also lets go of the callback and whatever it has captured.
    _state = {};
    View::OnPush();
}

void HouseSkinCatalogItemSkinView::Initialize(const HouseSkinCatalogConfigItem& item)
{
    _configItem = item;
    _isSelected = false;
    _isInteractable = true;
    title->SetTerm(item.id);
    imageNew->SetActive(item.isNew);
    imageSale->SetActive(item.isSale);
    // Neither task is awaited. The caller may set a button state at once; it is kept until
    // AddButton has finished.
    ShowPicture();
    AddButton(Const::HouseSkinCatalogItemsButtonByType.at(item.type));
}

Task<> HouseSkinCatalogItemSkinView::ShowPicture()
{
    const unsigned use = _use;
    // Copied, because the cell may hold another item by the time the picture is found.
    const std::string id = _configItem.id;
    std::shared_ptr<Sprite> picture = co_await _storeSpriteHolder->Find(id);
    if (picture == nullptr)
        Log::Error("No skin house image " + id);
    else if (use == _use)
        imageHouse->SetSprite(std::move(picture));
}

Task<> HouseSkinCatalogItemSkinView::AddButton(std::string name)
{
    const unsigned use = _use;
    auto* button = co_await _viewPool->PopAsync<BuyButtonWithSale>(std::move(name), &buttonPlaceholder->GetTransform());
    // The cell was pushed while the button was loading, so the button goes straight back instead
    // of ending up in a cell that shows something else.
    if (use != _use)
        co_return button->Push.Raise();
    _buyButton = *button;
    button->GetTransform().SetLocalScale(Vector3::one);
    RectTransform::Of(button->GetObject())->SetAnchoredPosition({});
    button->Clicked.Add(this,
        [this]
        {
            // The state is read at the time of the press, so SetState need not subscribe again.
            // The callback is copied because it may itself call SetState and replace the function
            // that is running.
            if (const auto onPress = _state.onPress)
                onPress();
        });
    ShowState();
}

void HouseSkinCatalogItemSkinView::SetState(ButtonState state)
{
    _state = std::move(state);
    ShowState();
}

void HouseSkinCatalogItemSkinView::ShowState()
{
    if (!_buyButton)
        return;
    _buyButton->SetText(_state.text);
    _buyButton->SetSale(!_state.sale.empty(), _state.sale);
    // The disabler is made once and kept while successive states need it; the first state that
    // does not need it drops it.
    if (!_state.needsInternet)
        _noInternetDisablerUI.reset();
    else if (_noInternetDisablerUI == nullptr)
        _noInternetDisablerUI = _noInternetDisablerFactory->Create(GetObject(), *imageButton, 2.5f, true);
    // Both may have been set while there was no button, when only the fields took them.
    SetSelection(_isSelected);
    SetButtonInteractable(_isInteractable);
}

void HouseSkinCatalogItemSkinView::SetEmptyButton(std::function<void()> onPress)
{
    SetState({LocalizationTerms::USE_LOCKED(), {}, std::move(onPress), true});
}

void HouseSkinCatalogItemSkinView::SetBuyButton(
    const std::string& price, const std::string& priceBefore, std::function<void()> onPress)
{
    // The earlier price is passed on only for an item marked as a sale; an empty one makes
    // ShowState switch the sale display off.
    SetState({price, _configItem.isSale ? priceBefore : std::string(), std::move(onPress), true});
}

void HouseSkinCatalogItemSkinView::SetEquipButton(std::function<void()> onPress)
{
    // Once the skin can be equipped, its sale mark has no more meaning.
    imageSale->SetActive(false);
    SetState({LocalizationTerms::EQUIP(), {}, std::move(onPress)});
}

void HouseSkinCatalogItemSkinView::SetPlayButton(std::function<void()> onPress)
{
    SetState({LocalizationTerms::BUTTON_PLAY(), {}, std::move(onPress)});
}

void HouseSkinCatalogItemSkinView::SetSelection(bool isSelected)
{
    _isSelected = isSelected;
    if (_buyButton)
        _buyButton->SetColor(isSelected ? selectedColor : unSelectedColor);
}

void HouseSkinCatalogItemSkinView::SetButtonInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
    if (_buyButton)
        _buyButton->SetInteractable(isInteractable);
    // The picture follows the button, or a press on it would still reach the callback.
    imageButton->SetInteractable(isInteractable);
}

void HouseSkinCatalogItemOfferView::Initialize(const HouseSkinCatalogConfigItem& item)
{
    HouseSkinCatalogItemSkinView::Initialize(item);
    _uiTimerController = std::make_unique<UiTimerController>(*timer);
    // Without a usable end date the cell stays on the page, and only the log tells of it.
    if (!_uiTimerController->StartTimer(item.offerEnd, 1))
        Log::Error("No finish date of Skin house Offer: " + item.id);
}

void HouseSkinCatalogItemOfferView::OnPush()
{
    // The countdown ends before the base class gives up the rest of the cell.
    _uiTimerController.reset();
    HouseSkinCatalogItemSkinView::OnPush();
}

void HouseSkinCatalogPageButtonView::OnWake()
{
    View::OnWake();
    // The page is read at the click, as SetPage sets it only after this subscription is made.
    _button->clicked.Add(this, [this] { OnClick.Raise(_page); });
}

void HouseSkinCatalogPageButtonView::SetPage(HouseSkinCatalogPages page)
{
    _page = page;
    _title->SetTerm(Const::HouseSkinCatalogPagesKeys.at(page));
}

void HouseSkinCatalogPageButtonView::Highlight(const Color& color) { _title->SetColor(color); }
