/*
 * Keeps a list of skins, the filtered part of it shown as cells, and a preview that follows the
 * focused skin. New lists and filters go through Refresh, while changed marks take the lighter
 * ShowMarks; both end in UpdateButtons, which starts a preview change when the focused id is not
 * the previewed one. Begin has to run before these, as it creates the cells.
 */
#include "game/skins/selector/SkinSelector.h"

#include "engine/input/Input.h"
#include "engine/texts/Localisation.h"
#include "game/services/InternetCheckerController.h"
#include "game/skins/selector/SkinRarityFilterWindow.h"
#include "game/ui/framework/ViewUi.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"

using namespace SelectSkinDataHelper;
using namespace SelectSkinDataInteractionHelper;

REGISTER_COMPONENT(SkinSelector)

namespace
{
    constexpr float slideSeconds = 0.2f, coverScale = 2;
}

void SkinSelector::Begin(ScenarioView& window)
{
    // Made at the first opening and used again by later ones.
    if (_cells == nullptr)
        _cells = std::make_unique<CardList<SkinCatalogItemSkinViewV2>>(window);
    _noInternetDisablerFactory->CreateFor(window.Opening, buyButton->GetObject(), buyButton->Button(), coverScale);
    _noInternetDisablerFactory->CreateFor(window.Opening, eventButton->GetObject(), *eventButton, coverScale, false);
    previewImage->SetAnchoredPosition({});
    window.Opening.AtEnd(
        [this]
        {
            // A ChangePreview still waiting finds its number outdated and stops. Clearing the id
            // below makes the next opening slide its first skin in without sliding an old one out.
            ++_previewChanges;
            Tween::Kill(*previewImage);
            _isAnimating = false;
            _previewed.clear();
        });
}

SelectSkinPointer SkinSelector::FocusedSelectSkinData() const { return GetFocusedSelectSkinData(_selectSkinDataList); }

void SkinSelector::SetSelectSkinDtaList(SelectSkinList list)
{
    // The new list gets a focus of its own first, then the skin focused until now takes it over by
    // id. This has to happen before the move, because FocusedSelectSkinData reads the old list.
    InitializeFocus(list);
    if (const SelectSkinPointer before = FocusedSelectSkinData())
        FocusId(before->Id, list);
    _selectSkinDataList = std::move(list);
    Refresh();
}

void SkinSelector::SetSkinRarityFilter(SkinRarityFilter filter)
{
    _skinRarityFilter = filter;
    Refresh();
}

void SkinSelector::Refresh()
{
    static const std::map<SkinRarityFilter, std::string> names
        = {{SkinRarityFilter::All, "SKIN_FILTER"}, {SkinRarityFilter::Common, "SKIN_RARITY_COMMON"},
            {SkinRarityFilter::Rare, "SKIN_RARITY_RARE"}, {SkinRarityFilter::Epic, "SKIN_RARITY_EPIC"}};
    // at() throws for a filter that is not in the map, so a new rarity needs an entry there.
    filterText->SetTerm(names.at(_skinRarityFilter));
    _selectSkinDataListToDisplay = SelectSkinDataProvider::FilterSelectSkinData(_selectSkinDataList, _skinRarityFilter);
    _cells->Show(itemContainer->GetTransform(), "SkinCatalogItemSkinViewV2", _selectSkinDataListToDisplay,
        [this](SkinCatalogItemSkinViewV2& cell, const SelectSkinPointer& data)
        {
            cell.SetSelectSkin(data);
            cell.OnSkinDataClick.Add(this, &SkinSelector::Press);
        });
    UpdateButtons();
}

void SkinSelector::ShowMarks()
{
    for (SkinCatalogItemSkinViewV2* cell : _cells->Cards())
        cell->ShowMarks();
    UpdateButtons();
}

void SkinSelector::OpenFilter(IWindowHandler& windowHandler)
{
    windowHandler.OpenWindow(WindowType::SkinRarityFilter,
        SkinRarityFilterPopupData{_skinRarityFilter,
            [selector = Ref(*this)](auto filter)
            {
                // The callback may come after the selector is gone.
                if (selector)
                    selector->SetSkinRarityFilter(filter);
            }});
}

void SkinSelector::Press(SelectSkinPointer data)
{
    // Ignores presses while the preview slides, with more than one finger down, or on the skin
    // already previewed.
    if (_isAnimating || Input::GetTouchCount() > 1 || data->Id == _previewed)
        return;
    FocusSelectSkinData(*data, _selectSkinDataList);
    ShowMarks();
    OnFocusChange.Raise();
}

// Stops at the ends: with five skins shown and the last focused, an offset of 1 gives index 5 and
// nothing happens. Nor does anything happen when the filter hides the focused skin.
void SkinSelector::FocusNext(int offset)
{
    const auto& shown = _selectSkinDataListToDisplay;
    const auto at = std::find(shown.begin(), shown.end(), FocusedSelectSkinData());
    const auto next = at - shown.begin() + offset;
    if (at != shown.end() && next >= 0 && next < std::ptrdiff_t(shown.size()))
        Press(shown[std::size_t(next)]);
}

void SkinSelector::UpdateButtons()
{
    const SelectSkinPointer focused = FocusedSelectSkinData();
    const auto is = [&](SelectSkinAttribute attribute) { return focused && HasAttribute(*focused, attribute); };
    const bool isLocked = is(SelectSkinAttribute::Locked);
    const bool isOffline = !_internetStatus->HasInternet();
    const bool hasProduct = focused != nullptr && focused->Product != nullptr;
    previewSkinNameText->SetText(focused == nullptr ? "" : Localisation::Get(focused->Id));
    changeButton->GetObject().SetActive(focused != nullptr && !isLocked && !is(SelectSkinAttribute::IsEquipped));
    previewNewLabel->SetActive(is(SelectSkinAttribute::IsNew));
    // Offline, a locked skin keeps its buy button even without a product, but with the price
    // elements hidden.
    buyButton->GetObject().SetActive(isLocked && (hasProduct || isOffline));
    // Locked implies that a skin is focused, as the lambda above gives false for null.
    if (isLocked)
        buyButton->SetProduct(focused->Product);
    buyButton->SetPriceElementsVisibleState(hasProduct);
    eventButton->GetObject().SetActive(isLocked && is(SelectSkinAttribute::IsEvent));
    if (focused != nullptr && focused->Id != _previewed)
        ChangePreview();
}

Tween SkinSelector::SlidePreview(float to)
{
    const Tween slide = Tween::To(
        *previewImage, [this] { return previewImage->GetAnchoredPosition().x; },
        [this](float x) {
            previewImage->SetAnchoredPosition({x, previewImage->GetAnchoredPosition().y});
        },
        to, slideSeconds);
    slide.SetClock(TweenClock::Real);
    return slide;
}

Task<> SkinSelector::ChangePreview()
{
    // Each change takes a number. If change 1 resumes after change 2 has begun, 1 no longer equals
    // 2 and it leaves the preview to the newer one.
    const int change = ++_previewChanges;
    const bool isFirst = std::exchange(_previewed, FocusedSelectSkinData()->Id).empty();
    // An image 400 wide and a mask 600 wide give 500, which sets two centred boxes edge to edge.
    const float aside = (previewImage->GetSize().x + maskPreview->GetSize().x) / 2;
    _isAnimating = true;
    Tween::Kill(*previewImage);
    if (!isFirst)
        co_await SlidePreview(aside).GetTask();
    if (change != _previewChanges)
        co_return;
    // Raised while the image is aside, so listeners can swap its content before it comes in from
    // the other side.
    OnPreviewHidden.Raise();
    previewImage->SetAnchoredPosition({-aside, previewImage->GetAnchoredPosition().y});
    co_await SlidePreview(0).GetTask();
    if (change == _previewChanges)
        _isAnimating = false;
}
