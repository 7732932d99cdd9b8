/*
 * Runs the catalogue of the neighbour's skins, with a figure that turns as the player drags. The
 * controller builds the entries and gives them to the selector; the selector reports a new focus
 * and the moment its preview is out of sight, when the figure is dressed in the focused skin.
 * Presses come back through Event1 to OnEvent. Wearing, buying and marking as seen all act on the
 * selector's focused entry, then refresh it.
 */
#include "game/skins/selector/SkinsCatalogV2.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/services/InternetCheckerController.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsDataHolder.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowType.h"

using namespace SelectSkinDataInteractionHelper;
using namespace SkinsCatalogV2Events;

REGISTER_COMPONENT(SkinsCatalogViewV2)

static constexpr float halfTurn = 180; // degrees for one base distance of dragging

Task<> SkinsCatalogViewV2::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_selector->changeButton, [this] { Event1(BtnType::Change); });
    OnClick(Ref(_selector->buyButton->Button()), [this] { Event1(BtnType::Buy); });
    OnClick(_selector->filterButton, [this] { Event1(BtnType::Filter); });
    OnClick(_selector->eventButton, [] {});
    // A new focus becomes a SkinIcon event, which leads to MarkSeen.
    _selector->OnFocusChange.Add(this,
        [this]
        {
            PlayButtonSound();
            Event1(BtnType::SkinIcon);
        });
    SelectSkinSwipeHelper& swipe = *_selector->selectSkinSwipeHelper;
    // Adds the last drag's angle to the base before a new drag begins, and zeroes it so that it is
    // not added twice. After a turn of 90 degrees, the next drag goes on from 90.
    swipe.OnSwipeStart.Add(this, [this] { _previewRotation += std::exchange(_currentPreviewRotation, 0.0f); });
    swipe.OnSwipeLeftContinuous.Add(this, [this](float part) { Turn(part); });
    swipe.OnSwipeRightContinuous.Add(this, [this](float part) { Turn(-part); });
}

Task<> SkinsCatalogViewV2::OnPop()
{
    co_await ScenarioView::OnPop();
    _difficultyNeighbour = co_await Infrastructure().ViewPool.PopAsync<DifficultyNeighbour>("DifficultyNeighbour");
    _difficultyNeighbour->ShowIn(*_previewPicture);
    // Captures its own reference, so the figure taken for this opening is the one given back,
    // whatever the member holds by then.
    Opening.AtEnd(
        [neighbour = _difficultyNeighbour]
        {
            if (neighbour)
                neighbour->Push.Raise();
        });
    _selector->Begin(*this);
}

// The part counts from the start of the drag, so each call replaces the drag's angle instead of
// adding to it: 0.5 gives 90 degrees and then 1 gives 180, on top of the base.
void SkinsCatalogViewV2::Turn(float part)
{
    _currentPreviewRotation = halfTurn * part;
    _difficultyNeighbour->NeighbourRoot().SetLocalRotation(
        Quaternion::Euler({0, _previewRotation + _currentPreviewRotation, 0}));
}

void SkinsCatalogViewV2::ShowSkin(std::shared_ptr<Skin> skin)
{
    // With the base at zero, Turn(0) clears the drag's angle as well, so each skin is first seen
    // from the front of the figure's own rotation.
    _previewRotation = 0;
    Turn(0);
    _difficultyNeighbour->CreateSkin(std::move(skin));
    _difficultyNeighbour->PlayAnim(Const::NeighbourDifficultyAnimationIdle);
}

void SkinsCatalogViewV2::ShowNotice(const std::string& text) { _notice->SetText(text); }

SkinsCatalogV2::SkinsCatalogV2(SkinsControllerData& skinsControllerData, SkinsDataHolder& skinsDataHolder,
    SkinsCollections& skinsCollections, SkinsController& skinsController, IStoreProvider& storeProvider,
    SkinsCatalogViewV2& view, HouseSkinSavesHolder& houseSkinSavesHolder, ::IWindowHandler& windowHandler,
    IInternetStatus& internetStatus)
    : Extends(view, windowHandler)
    , _skinsControllerData(skinsControllerData)
    , _skinsDataHolder(skinsDataHolder)
    , _skinsCollections(skinsCollections)
    , _skinsController(skinsController)
    , _storeProvider(storeProvider)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _internetStatus(internetStatus)
{
}

void SkinsCatalogV2::Open(const std::any&)
{
    // Has to listen before SetSkins, which can start the first preview change; otherwise the
    // figure could miss its first skin.
    Opening.Listen(ConcreteView.OnPreviewHidden(),
        [this]
        {
            const SelectSkinPointer focused = ConcreteView.Selector().FocusedSelectSkinData();
            ConcreteView.ShowSkin(focused == nullptr ? nullptr : _skinsCollections.Find(focused->Id));
        });
    // The buy button depends on the connection, so the entries are built again whenever it
    // changes.
    Opening.Listen(_internetStatus.OnInternetStatusChange, [this](bool) { SetSkins(); });
    CheckGameModeBlocksNeighbourSkinChange(_houseSkinSavesHolder.EquippedSkin());
    _skinsDataHolder.SetSeenNotificationSkins();
    SetSkins();
    // Comes after SetSkins because it searches the list set there. MarkSeen follows, so that it
    // concerns the skin that ends up in focus.
    CheckPixelMode();
    MarkSeen();
}

void SkinsCatalogV2::OnClose() { _skinsDataHolder.SetSeenSkins(); }

// Also runs when the connection changes and after a purchase; the selector carries the focus over
// to the new list by id.
void SkinsCatalogV2::SetSkins()
{
    SkinSelector& selector = ConcreteView.Selector();
    selector.SetSelectSkinDtaList(
        SelectSkinDataProvider::GetNeighbourSelectSkinData(_skinsControllerData, _skinsDataHolder, _storeProvider));
    // While the game mode blocks a change, both buttons are disabled and a notice names the two
    // skins concerned.
    const bool isFree = !IsGameModeBlocksNeighbourSkinChange();
    selector.changeButton->SetInteractable(isFree);
    selector.eventButton->SetInteractable(isFree);
    ConcreteView.ShowNotice(isFree ? std::string()
                                   : Localisation::Format(Localisation::Get("SKIN_BLOCK_HOUSE"),
                                       {Localisation::Get(Const::SKIN_DEFAULT_minecraft),
                                           Localisation::Get(Const::SKIN_NEIGHBOUR_3_PIXELMAN)}));
}

// In the block house he wears the block figure, if it is his.
void SkinsCatalogV2::CheckPixelMode()
{
    SkinSelector& selector = ConcreteView.Selector();
    if (!IsGameModeBlocksNeighbourSkinChange() || _skinsController.IsSkinLocked(Const::SKIN_NEIGHBOUR_3_PIXELMAN))
        return;
    for (const SelectSkinPointer& each : selector.SelectSkinDataList())
        if (each->Id == Const::SKIN_NEIGHBOUR_3_PIXELMAN)
        {
            // Focused as well as worn, so that ShowMarks brings it into the preview.
            FocusSelectSkinData(*each, selector.SelectSkinDataList());
            ChangeNeighbourSkin(*each, selector.SelectSkinDataList(), _skinsCollections, _skinsController);
            return selector.ShowMarks();
        }
}

void SkinsCatalogV2::MarkSeen()
{
    if (const SelectSkinPointer focused = ConcreteView.Selector().FocusedSelectSkinData())
        if (!SelectSkinDataHelper::HasAttribute(*focused, SelectSkinAttribute::Locked))
        {
            SetNeighbourSkinSeen(*focused, _skinsDataHolder);
            ConcreteView.Selector().ShowMarks();
        }
}

void SkinsCatalogV2::Change()
{
    SkinSelector& selector = ConcreteView.Selector();
    const SelectSkinPointer focused = selector.FocusedSelectSkinData();
    // Asks the controller, since the entry's own mark is only as fresh as the last SetSkins.
    if (focused == nullptr || _skinsController.IsSkinLocked(focused->Id))
        return;
    ChangeNeighbourSkin(*focused, selector.SelectSkinDataList(), _skinsCollections, _skinsController);
    selector.ShowMarks();
}

Task<> SkinsCatalogV2::Buy()
{
    // Held across the purchase, so the skin marked as seen is the one bought, even if the focus
    // has moved on.
    const SelectSkinPointer focused = ConcreteView.Selector().FocusedSelectSkinData();
    if (focused == nullptr || !Prepare(_storeProvider, focused->Id, PayoutId::Skin, focused->Id))
        co_return;
    if (co_await _storeProvider.BuyProduct(focused->Id))
        _skinsDataHolder.SetSeenState(focused->Id);
    // The window may have closed during the purchase; the bought skin is still recorded as seen,
    // but there is nothing to redraw.
    if (Opening.IsOpen())
        SetSkins();
}

void SkinsCatalogV2::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::Back:
            return Close();
        case BtnType::Change:
            return Change();
        case BtnType::Buy:
            // Not awaited: the handler returns while the purchase goes on.
            Buy();
            return;
        case BtnType::Filter:
            return ConcreteView.Selector().OpenFilter(WindowHandler);
        case BtnType::HouseSkin:
            // Opened before this window closes, so that the top bar finds a catalogue open or
            // opening and stays.
            WindowHandler.OpenWindow(WindowType::HouseSkin);
            return Close();
        case BtnType::SkinIcon:
            return MarkSeen();
    }
}
