/*
 * Runs the window where the player looks through house skins, buys one or puts one on. The view
 * turns clicks and focus changes into events that the controller answers in OnEvent, while swipes
 * move the focus inside the selector directly. The list is rebuilt from the config, the saves and
 * the store on opening, on a change of internet status and after a purchase attempt, so what must
 * last has to go into the saves. Actions ask the selector for the focused entry, which may be
 * null.
 */
#include "game/skins/selector/HouseSkinCatalogWindowV2.h"

#include "game/core/constants/Const.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/WindowType.h"

using namespace SelectSkinDataInteractionHelper;
using namespace HouseSkinCatalogWindowV2Events;

REGISTER_COMPONENT(HouseSkinCatalogWindowViewV2)

Task<> HouseSkinCatalogWindowViewV2::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_selector->changeButton, [this] { Event1(ButtonType::Change); });
    OnClick(Ref(_selector->buyButton->Button()), [this] { Event1(ButtonType::Buy); });
    OnClick(_selector->filterButton, [this] { Event1(ButtonType::Filter); });
    OnClick(_selector->eventButton, [] {});
    _selector->OnFocusChange.Add(this,
        [this]
        {
            // A focus change plays the button sound here and goes out as SkinIcon, which makes the
            // controller mark the newly focused skin as seen.
            PlayButtonSound();
            Event1(ButtonType::SkinIcon);
        });
    _selector->OnPreviewHidden.Add(this, [this] { ShowPicture(); });
    SelectSkinSwipeHelper& swipe = *_selector->selectSkinSwipeHelper;
    for (Signal<>* back : {&swipe.OnSwipeLeftDiscrete, &swipe.OnSwipeUpDiscrete})
        back->Add(this, [this] { _selector->FocusNext(-1); });
    for (Signal<>* on : {&swipe.OnSwipeRightDiscrete, &swipe.OnSwipeDownDiscrete})
        on->Add(this, [this] { _selector->FocusNext(1); });
}

Task<> HouseSkinCatalogWindowViewV2::OnPop()
{
    co_await ScenarioView::OnPop();
    _selector->Begin(*this);
}

Task<> HouseSkinCatalogWindowViewV2::ShowPicture()
{
    const SelectSkinPointer shown = _selector->FocusedSelectSkinData();
    std::shared_ptr<Sprite> sprite;
    if (shown != nullptr)
        sprite = co_await _storeSpriteHolder->Find(shown->Icon);
    // The focus may have moved while the sprite was loading. A late result for the old entry is
    // dropped, so it can't cover the picture of the new one.
    if (shown != _selector->FocusedSelectSkinData())
        co_return;
    _previewSkinPreviewImage->SetEnabled(sprite != nullptr);
    _previewSkinPreviewImage->SetSprite(std::move(sprite));
}

void HouseSkinCatalogWindowViewV2::ShowNotice(const std::string& text) { _notice->SetText(text); }

HouseSkinCatalogWindowV2::HouseSkinCatalogWindowV2(GameScripts::Configs::IConfigHolder& configHolder,
    HouseSkinSettingsSO& houseSkinSettings, HouseSkinSavesHolder& houseSkinSavesHolder, IStoreProvider& storeProvider,
    HouseSkinCatalogWindowViewV2& view, SkinsController& neighbourSkinsController,
    SkinsCollections& neighbourSkinsCollections, ::IWindowHandler& windowHandler, IInternetStatus& internetStatus,
    PlayerDataHolder& playerDataHolder)
    : Extends(view, windowHandler)
    , _configHolder(configHolder)
    , _houseSkinSettings(houseSkinSettings)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _storeProvider(storeProvider)
    , _neighbourSkinsController(neighbourSkinsController)
    , _neighbourSkinsCollections(neighbourSkinsCollections)
    , _internetStatus(internetStatus)
    , _playerDataHolder(playerDataHolder)
{
}

void HouseSkinCatalogWindowV2::Open(const std::any&)
{
    _houseSkinSavesHolder.SetSeenNotificationSkins();
    Opening.Listen(_internetStatus.OnInternetStatusChange, [this](bool) { BuildList(); });
    // MarkSeen works on the focused entry, so the list has to be built before it.
    BuildList();
    MarkSeen();
    TellOfSavedGame();
}

void HouseSkinCatalogWindowV2::OnClose() { _houseSkinSavesHolder.SetSeenSkins(); }

void HouseSkinCatalogWindowV2::BuildList()
{
    // Each build makes new entries, so a pointer kept from an earlier build no longer belongs to
    // the selector's list.
    ConcreteView.Selector().SetSelectSkinDtaList(SelectSkinDataProvider::GetHouseSelectSkinData(
        _configHolder.HouseSkinCatalogConfig(), _houseSkinSettings, _houseSkinSavesHolder, _storeProvider));
}

void HouseSkinCatalogWindowV2::MarkSeen()
{
    // A locked skin is left alone: were it marked as seen now, it wouldn't show as new once it is
    // his.
    if (const SelectSkinPointer focused = ConcreteView.Selector().FocusedSelectSkinData())
        if (!SelectSkinDataHelper::HasAttribute(*focused, SelectSkinAttribute::Locked))
        {
            SetHouseSkinSeen(*focused, _houseSkinSavesHolder);
            ConcreteView.Selector().ShowMarks();
        }
}

void HouseSkinCatalogWindowV2::Change()
{
    SkinSelector& selector = ConcreteView.Selector();
    const SelectSkinPointer focused = selector.FocusedSelectSkinData();
    if (focused == nullptr || !_houseSkinSavesHolder.IsSkinBought(focused->Id))
        return;
    ChangeHouseSkin(*focused, selector.SelectSkinDataList(), _houseSkinSavesHolder);
    selector.ShowMarks();
    TellOfSavedGame();
    // Putting on the block house also puts the block figure on the hunter if that is unlocked.
    // Other houses leave the hunter's skin as it is.
    const auto figure = _neighbourSkinsCollections.Find(Const::SKIN_NEIGHBOUR_3_PIXELMAN);
    if (focused->Id == Const::SKIN_DEFAULT_minecraft && figure != nullptr && figure->IsUnlocked())
        _neighbourSkinsController.EquipSkin(*figure);
}

void HouseSkinCatalogWindowV2::TellOfSavedGame()
{
    // The text depends on the equipped house, so it is worked out again after each change. With no
    // last level on record, an empty name is passed.
    ConcreteView.ShowNotice(HouseSkinIds::NoticeOfSavedGame(
        _houseSkinSavesHolder.EquippedSkin(), _playerDataHolder.Data().lastLevel1.value_or("")));
}

Task<> HouseSkinCatalogWindowV2::Buy()
{
    const SelectSkinPointer focused = ConcreteView.Selector().FocusedSelectSkinData();
    // Prepare has to succeed before BuyProduct, as it writes the skin's id into the payout of the
    // product.
    if (focused == nullptr || !Prepare(_storeProvider, focused->Id, PayoutId::HouseSkin, focused->Id))
        co_return;
    // Saved before the rebuild, or the house just bought would come back with the IsNew attribute.
    if (co_await _storeProvider.BuyProduct(focused->Id))
        _houseSkinSavesHolder.SetSeenState(focused->Id);
    // The window may have closed while the store was at work. A failed purchase rebuilds the list
    // too.
    if (Opening.IsOpen())
        BuildList();
}

void HouseSkinCatalogWindowV2::OnEvent(EventTag<IBtnClick>, ButtonType button)
{
    switch (button)
    {
        case ButtonType::Back:
            return Close();
        case ButtonType::Buy:
            Buy();
            return;
        case ButtonType::Change:
            return Change();
        case ButtonType::Filter:
            return ConcreteView.Selector().OpenFilter(WindowHandler);
        case ButtonType::NeighbourSkin:
            WindowHandler.OpenWindow(WindowType::SkinsCatalog);
            return Close();
        case ButtonType::SkinIcon:
            return MarkSeen();
    }
}
