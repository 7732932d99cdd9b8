/*
 * Runs the skin catalogue: a scrolling list, three panels for the middle skin and its neighbours,
 * and a drum that renders them. Build fills the list and then listens to its Passed signal, so
 * each move refreshes panels and drum together. The list's current row is the one source of
 * position, and SkinAt counts from it in a circle. Button events equip, buy or lead to the shop,
 * after which the panels are read afresh from the skins.
 */
#include "game/skins/drum/SkinsCatalog.h"

#include "engine/ui/Text.h"
#include "game/data/records/ApplesHolder.h"
#include "game/shop/tiles/ShopButtons.h"
#include "game/skins/SkinsController.h"
#include "game/skins/drum/SkinsCatalogVisualizer.h"
#include "game/skins/selector/SelectSkinData.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/widgets/SimpleWidgets.h"

using namespace SkinsCatalogEvents;

REGISTER_COMPONENT(SkinUiElements)
REGISTER_COMPONENT(SkinsCatalogView)

void SkinUiElements::Show(const Skin& skin, const IStoreProvider::Product& product)
{
    // A locked skin shows either the buy button with its price or the locked button, never both:
    // the store's having a product for it decides.
    const bool isForSale = !skin.IsUnlocked() && product != nullptr;
    skinName->SetTerm(skin.Id());
    buyButton->GetObject().SetActive(isForSale);
    if (isForSale)
        buyButton->SetText(ProductCocreteUtils::GetPriceText(*product));
    lockedButton->GetObject().SetActive(!skin.IsUnlocked() && !isForSale);
    selectButton->GetObject().SetActive(skin.State() == SkinState::UNLOCKED);
    selectedButton->SetActive(skin.IsSelected());
}

Task<> SkinsCatalogView::Initialize()
{
    co_await ScenarioView::Initialize();
    Wire(*leftSkinUi, BtnType::SelectLeftSkin, BtnType::BuyLeftSkin);
    Wire(*middleSkinUi, BtnType::SelectMiddleSkin, BtnType::BuyMiddleSkin);
    Wire(*rightSkinUi, BtnType::SelectRightSkin, BtnType::BuyRightSkin);
    OnClick(backBtn, [this] { Event1(BtnType::Close); });
    OnClick(applesBtn, [this] { Event1(BtnType::Apple); });
    OnClick(shiftUpBtn, [this] { Event1(BtnType::ShiftUp); });
    OnClick(shiftDownBtn, [this] { Event1(BtnType::ShiftDown); });
    swipePanelPlace->OnSwipeLeft.Add(this, [this] { scrollRect->Shift(-1); });
    swipePanelPlace->OnSwipeRight.Add(this, [this] { scrollRect->Shift(1); });
    // The visualizer is fetched later, in OnPop, so these callbacks read the field when pressed
    // instead of capturing its value now.
    rotateLeftBtn->OnPress.Add(this, [this] { _visualizer->SetLeftRotate(true); });
    rotateLeftBtn->OnRelease.Add(this, [this] { _visualizer->SetLeftRotate(false); });
    rotateRightBtn->OnPress.Add(this, [this] { _visualizer->SetRightRotate(true); });
    rotateRightBtn->OnRelease.Add(this, [this] { _visualizer->SetRightRotate(false); });
}

// Gives a panel its own select and buy events, while the locked button raises the same event on
// all three, since the answer does not depend on the skin.
void SkinsCatalogView::Wire(SkinUiElements& elements, BtnType select, BtnType buy)
{
    OnClick(elements.selectButton, [this, select] { Event1(select); });
    OnClick(elements.lockedButton, [this] { Event1(BtnType::LockedSkin); });
    elements.buyButton->Button().clicked.Add(this, [this, buy] { Event1(buy); });
}

Task<> SkinsCatalogView::OnPop()
{
    co_await ScenarioView::OnPop();
    _visualizer = co_await Infrastructure().ViewPool.PopAsync<SkinsCatalogVisualizer>("SkinsCatalogVisualizer");
    _visualizer->ShowIn(*visualizerPlace);
    // Captures a copy of the reference, so the callback returns the visualizer of this opening
    // even if the field has changed since.
    Opening.AtEnd(
        [visualizer = _visualizer]
        {
            if (visualizer)
                visualizer->Push.Raise();
        });
}

Task<> SkinsCatalogView::SetToScroll(std::vector<std::shared_ptr<Skin>> skins)
{
    co_await _rows.Show(scrollRect->GetTransform(), "SkinScrollItem", std::move(skins),
        [this](SkinScrollItem& row, const std::shared_ptr<Skin>& skin)
        {
            row.Init(skin);
            row.OnItemClick.Add(this,
                [this](SkinScrollItem& pressed)
                {
                    const std::vector<SkinScrollItem*> rows = Rows();
                    PlayButtonSound();
                    // The row's position is searched for at the moment of the press, by address,
                    // so no index is stored that could become outdated.
                    scrollRect->GoTo(std::size_t(std::find(rows.begin(), rows.end(), &pressed) - rows.begin()));
                });
        });
    std::vector<Ref<RectTransform>> places;
    for (SkinScrollItem* row : Rows())
        places.emplace_back(RectTransform::Of(row->GetObject()));
    // Comes after the awaited Show, because the places are taken from the rows it has created.
    scrollRect->SetRows(std::move(places));
}

void SkinsCatalogView::UpdateSkinsUi(const std::array<std::shared_ptr<Skin>, 3>& skins, const IStoreProvider& store)
{
    const std::array<Ref<SkinUiElements>, 3> elements{leftSkinUi, middleSkinUi, rightSkinUi};
    // Dereferences all three skins, so the caller must not pass null. The store may lack a
    // product, which Show takes into account.
    for (std::size_t i = 0; i < skins.size(); ++i)
        elements[i]->Show(*skins[i], store.FindProduct(skins[i]->Id()));
    const Skin& middle = *skins[1];
    const bool isOnlyInBoxes = !middle.IsUnlocked() && store.FindProduct(middle.Id()) == nullptr;
    skinDescription->SetTerm(isOnlyInBoxes ? "SKIN_OPEN_TO_GET_TEXT" : middle.Description());
    for (SkinScrollItem* row : Rows())
        row->HighlightName(row->GetSkin() == skins[1]);
}

void SkinsCatalogView::SetAppleCount(int count) { _applesCount->SetText(std::to_string(count)); }

SkinsCatalog::SkinsCatalog(SkinsCatalogView& view, ::IWindowHandler& windowHandler, SkinsController& skinsController,
    IStoreProvider& storeProvider, IApplesHolder& applesHolder)
    : Extends(view, windowHandler)
    , _skinsController(skinsController)
    , _storeProvider(storeProvider)
    , _applesHolder(applesHolder)
{
}

void SkinsCatalog::Open(const std::any&)
{
    Opening.Listen(_applesHolder.OnApplesChange, this, &SkinsCatalog::ShowBalance);
    ShowBalance();
    Opening.Run(Build());
}

void SkinsCatalog::ShowBalance() { ConcreteView.SetAppleCount(_applesHolder.GetGoldenApplesCount()); }

Task<> SkinsCatalog::Build()
{
    std::vector<std::shared_ptr<Skin>> skins = _skinsController.GetAllSkinsList(false);
    // Event skins appear only once they are unlocked.
    std::erase_if(skins,
        [](const auto& each) { return SkinsAttributesExtension::IsEvent(each->attributes) && !each->IsUnlocked(); });
    if (skins.empty())
        co_return;
    const auto selected = std::find(skins.begin(), skins.end(), _skinsController.GetSelectedSkin());
    // Moves the selected skin to the front and keeps the circular order: with C selected, A B C D
    // becomes C D A B. The search compares pointers, so it needs the very object that the list
    // holds.
    if (selected != skins.end())
        std::rotate(skins.begin(), selected, skins.end()); // it begins in the middle
    co_await ConcreteView.SetToScroll(std::move(skins));
    // Subscribed only after the rows exist, and the first refresh is made by hand below, without
    // animation.
    Opening.Listen(ConcreteView.List().Passed,
        [this](int direction)
        {
            UpdateSkinsView();
            UpdateSkinsRenderers(direction, false);
        });
    UpdateSkinsView();
    UpdateSkinsRenderers(1, true);
}

std::shared_ptr<Skin> SkinsCatalog::SkinAt(int offset) const
{
    const std::vector<SkinScrollItem*> rows = ConcreteView.Rows();
    const int count = int(rows.size());
    if (count == 0)
        return nullptr;
    // The double remainder wraps negative offsets: with five rows and the first one current, -1
    // gives (-1 % 5 + 5) % 5 = 4. In a list shorter than three rows, the same skin appears at
    // several offsets.
    return rows[std::size_t(((int(ConcreteView.List().Current()) + offset) % count + count) % count)]->GetSkin();
}

void SkinsCatalog::UpdateSkinsView()
{
    // SkinAt gives null for an empty list whatever the offset, so testing the middle covers its
    // neighbours too.
    if (SkinAt(0) != nullptr)
        ConcreteView.UpdateSkinsUi({SkinAt(-1), SkinAt(0), SkinAt(1)}, _storeProvider);
}

void SkinsCatalog::UpdateSkinsRenderers(int direction, bool noAnim)
{
    // The order is middle, left, right, then the skin two steps away in the direction of movement:
    // 2 for a direction of 1, -2 for -1.
    if (SkinAt(0) != nullptr)
        ConcreteView.Visualizer().ScrollSkinsDrum(
            {SkinAt(0), SkinAt(-1), SkinAt(1), SkinAt(2 * direction)}, direction < 0, noAnim);
}

void SkinsCatalog::Equip(int offset)
{
    const std::shared_ptr<Skin> skin = SkinAt(offset);
    // A locked skin is passed over silently, yet the panels are still refreshed.
    if (skin != nullptr && skin->IsUnlocked())
        _skinsController.EquipSkin(*skin);
    UpdateSkinsView();
}

Task<> SkinsCatalog::BuySkin(std::shared_ptr<Skin> skin)
{
    using SelectSkinDataInteractionHelper::Prepare;
    // The order of the tests matters: a failed Prepare means no purchase is started, and the
    // window is checked last because it may have closed while the purchase was awaited.
    if (skin == nullptr || !Prepare(_storeProvider, skin->Id(), PayoutId::Skin, skin->Id())
        || !co_await _storeProvider.BuyProduct(skin->Id()) || !Opening.IsOpen())
        co_return;
    UpdateSkinsView();
    UpdateSkinsRenderers(1, true); // in its colours now
}

void SkinsCatalog::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::SelectLeftSkin:
        case BtnType::SelectMiddleSkin:
        case BtnType::SelectRightSkin:
            // Turns the button into an offset of -1, 0 or 1, which requires the left, middle and
            // right values to be consecutive in the enum; the buy buttons below rely on the same.
            return Equip(int(button) - int(BtnType::SelectMiddleSkin));
        case BtnType::BuyLeftSkin:
        case BtnType::BuyMiddleSkin:
        case BtnType::BuyRightSkin:
            BuySkin(SkinAt(int(button) - int(BtnType::BuyMiddleSkin)));
            return;
        case BtnType::LockedSkin:
            // Unlike the apple button, this also closes the catalogue once the shop has been asked
            // for.
            WindowHandler.OpenWindow(WindowType::Shop);
            return Close();
        case BtnType::Apple:
            return WindowHandler.OpenWindow(WindowType::Shop);
        case BtnType::ShiftUp:
            return ConcreteView.List().Shift(-1);
        case BtnType::ShiftDown:
            return ConcreteView.List().Shift(1);
        case BtnType::Close:
            return Close();
    }
    // Reached only by a value without a case, as each case above returns.
    throw std::out_of_range("btnType");
}
