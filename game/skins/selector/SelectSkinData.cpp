/*
 * Builds the lists that the skin catalogues show and changes the state of their entries. A
 * provider function turns config or skin data, saves and store products into shared entries,
 * sorted by rarity, whose flags sit together in one integer. The interaction functions then move
 * the focus and equipped flags within a list and pass lasting changes on to the saves or the skins
 * controller. Entries are snapshots: a later change in the saves or the store shows only after a
 * new build.
 */
#include "game/skins/selector/SelectSkinData.h"

#include "game/core/constants/Const.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinConfigs.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsDataHolder.h"

using namespace SelectSkinDataHelper;
using Attribute = SelectSkinAttribute;

namespace
{
    // One value for the whole program, false until a check finds the block house equipped.
    bool isNeighbourSkinBlocked = false;

    int ClassOf(const SelectSkinPointer& data)
    {
        return data->Rarity == SkinRarity::EPIC ? 0 : data->Rarity == SkinRarity::RARE ? 1 : 2;
    }
    void Sort(SelectSkinList& list)
    {
        // The sort is stable, so skins of one class keep the order of their source: common A, epic
        // B, common C, epic D becomes B, D, A, C.
        std::stable_sort(
            list.begin(), list.end(), [](const auto& a, const auto& b) { return ClassOf(a) < ClassOf(b); });
    }
}

bool SelectSkinDataHelper::HasAttribute(const SelectSkinData& data, Attribute attribute)
{
    // All bits of the attribute must be set: 5 holds Locked (1) and IsEquipped (4), so asking for
    // IsNew (2) gives 0 and false. Default is 0 and so is true for any entry.
    return (data.SelectSkinAttribute & int(attribute)) == int(attribute);
}

void SelectSkinDataHelper::SetAttribute(SelectSkinData& data, Attribute attribute, bool state)
{
    // Only the bits of this attribute change: clearing IsFocused (8) in 12 leaves 4, which is
    // IsEquipped.
    data.SelectSkinAttribute
        = state ? data.SelectSkinAttribute | int(attribute) : data.SelectSkinAttribute & ~int(attribute);
}

SelectSkinList SelectSkinDataProvider::GetHouseSelectSkinData(const HouseSkinCatalogConfig& config,
    const HouseSkinSettingsSO& settings, HouseSkinSavesHolder& savesHolder, const IStoreProvider& store)
{
    SelectSkinList list;
    for (const HouseSkinCatalogConfigItem& item : config.HouseSkinCatalogItems)
    {
        const HouseSkinData skin = settings.GetSkinById(item.id);
        const bool isBought = savesHolder.IsSkinBought(item.id);
        const auto product = store.FindProduct(item.id);
        const auto isSame = [&](const SelectSkinPointer& each) { return each->Id == item.id; };
        // A bought house stays listed even when the store no longer has it. Of items with the same
        // id, the first one in the config that gets listed wins.
        if (SkinsAttributesExtension::IsHiddenInCatalog(skin.attributes) || (product == nullptr && !isBought)
            || !settings.IsSkinIdExist(item.id) || std::any_of(list.begin(), list.end(), isSame))
            continue;
        const auto data
            = std::make_shared<SelectSkinData>(SelectSkinData{item.id, item.id, skin.skinRarity, 0, product});
        SetAttribute(*data, Attribute::Locked, !isBought);
        // Bought but not yet looked at; a house that isn't bought is never new, whatever its seen
        // state.
        SetAttribute(*data, Attribute::IsNew, isBought && !savesHolder.GetSeenState(item.id));
        SetAttribute(*data, Attribute::IsEquipped, savesHolder.EquippedSkin() == item.id);
        SetAttribute(*data, Attribute::IsEvent, SkinsAttributesExtension::IsEvent(skin.attributes));
        list.push_back(data);
    }
    Sort(list);
    return list;
}

SelectSkinList SelectSkinDataProvider::GetNeighbourSelectSkinData(
    const SkinsControllerData& skins, SkinsDataHolder& dataHolder, const IStoreProvider& store)
{
    SelectSkinList list;
    for (const std::shared_ptr<Skin>& skin : skins.skins)
    {
        const SkinState state = dataHolder.Data().GetData(*skin).state;
        const bool isEvent = SkinsAttributesExtension::IsEvent(skin->attributes);
        const auto product = store.FindProduct(skin->Id());
        // Only an event skin is left out for being locked and without a product. An ordinary
        // locked skin stays listed, with a null Product.
        if (SkinsAttributesExtension::IsHiddenInCatalog(skin->attributes)
            || (isEvent && state == SkinState::LOCKED && product == nullptr))
            continue;
        // The default skin has an icon under another name, while its Id stays the one that saves
        // and collections know.
        const std::string icon = skin->Id() == SkinDefault ? RidazizuSkinDefault : skin->Id();
        const auto data
            = std::make_shared<SelectSkinData>(SelectSkinData{skin->Id(), icon, skin->Rarity(), 0, product});
        SetAttribute(*data, Attribute::Locked, state == SkinState::LOCKED);
        SetAttribute(*data, Attribute::IsNew, state != SkinState::LOCKED && !dataHolder.GetSeenState(skin->Id()));
        SetAttribute(*data, Attribute::IsEquipped, state == SkinState::SELECTED);
        SetAttribute(*data, Attribute::IsEvent, isEvent);
        list.push_back(data);
    }
    Sort(list);
    return list;
}

SelectSkinList SelectSkinDataProvider::FilterSelectSkinData(const SelectSkinList& list, SkinRarityFilter filter)
{
    const auto passes = [filter](const SelectSkinPointer& data)
    {
        switch (filter)
        {
            case SkinRarityFilter::All:
                return true;
            case SkinRarityFilter::Common:
                // The default rarity counts as common here, just as ClassOf puts both into its
                // last class.
                return data->Rarity == SkinRarity::UNCOMMON || data->Rarity == SkinRarity::DEFAULT;
            case SkinRarityFilter::Rare:
                return data->Rarity == SkinRarity::RARE;
            case SkinRarityFilter::Epic:
                return data->Rarity == SkinRarity::EPIC;
        }
        return false;
    };
    SelectSkinList passing;
    // Copies the pointers, not the entries: a flag set through the filtered list shows in the full
    // list too.
    std::copy_if(list.begin(), list.end(), std::back_inserter(passing), passes);
    return passing;
}

bool SelectSkinDataProvider::HasNewHouseSkins(HouseSkinSavesHolder& savesHolder)
{
    const std::vector<std::string> bought = savesHolder.Data().boughSkinId;
    // The equipped house is no news, even if its notification was never seen.
    return std::any_of(bought.begin(), bought.end(),
        [&](const auto& id) { return !savesHolder.GetNotificationSeenState(id) && id != savesHolder.EquippedSkin(); });
}

bool SelectSkinDataProvider::HasNewNeighbourSkins(const SkinsControllerData& skins, SkinsDataHolder& dataHolder)
{
    return std::any_of(skins.skins.begin(), skins.skins.end(),
        [&](const auto& skin)
        {
            // A worn skin is in state SELECTED, not UNLOCKED, so it raises no dot either.
            return dataHolder.Data().GetData(*skin).state == SkinState::UNLOCKED
                && !dataHolder.GetNotificationSeenState(skin->Id());
        });
}

bool SelectSkinDataInteractionHelper::IsGameModeBlocksNeighbourSkinChange() { return isNeighbourSkinBlocked; }

void SelectSkinDataInteractionHelper::CheckGameModeBlocksNeighbourSkinChange(const std::string& equippedHouseSkin)
{
    isNeighbourSkinBlocked = equippedHouseSkin == Const::SKIN_DEFAULT_minecraft;
}

void SelectSkinDataInteractionHelper::InitializeFocus(SelectSkinList& list)
{
    if (list.empty())
        return;
    const auto equipped = std::find_if(
        list.begin(), list.end(), [](const auto& each) { return HasAttribute(*each, Attribute::IsEquipped); });
    // Sets the flag without clearing it elsewhere, so it suits a fresh list in which nothing has
    // the focus yet.
    SetAttribute(equipped == list.end() ? *list.front() : **equipped, Attribute::IsFocused, true);
}

void SelectSkinDataInteractionHelper::FocusSelectSkinData(const SelectSkinData& data, SelectSkinList& list)
{
    // Entries are told apart by address, not by Id, so data has to be an element of this list; a
    // copy would leave nothing focused. Entries outside the list keep their flag.
    for (const SelectSkinPointer& each : list)
        SetAttribute(*each, Attribute::IsFocused, each.get() == &data);
}

void SelectSkinDataInteractionHelper::FocusId(const std::string& id, SelectSkinList& list)
{
    // Stops at the first match. When no entry has the id, the old focus stays.
    for (const SelectSkinPointer& each : list)
        if (each->Id == id)
            return FocusSelectSkinData(*each, list);
}

SelectSkinPointer SelectSkinDataInteractionHelper::GetFocusedSelectSkinData(const SelectSkinList& list)
{
    const auto found = std::find_if(
        list.begin(), list.end(), [](const auto& each) { return HasAttribute(*each, Attribute::IsFocused); });
    return found == list.end() ? nullptr : *found;
}

void SelectSkinDataInteractionHelper::SetHouseSkinSeen(SelectSkinData& data, HouseSkinSavesHolder& savesHolder)
{
    SetAttribute(data, Attribute::IsNew, false);
    savesHolder.SetSeenState(data.Id);
}

void SelectSkinDataInteractionHelper::SetNeighbourSkinSeen(SelectSkinData& data, SkinsDataHolder& dataHolder)
{
    SetAttribute(data, Attribute::IsNew, false);
    dataHolder.SetSeenState(data.Id);
}

static void MarkEquipped(const SelectSkinData& data, SelectSkinList& list)
{
    // Clears the flag on the others in the same pass, so the list has to include the entry that
    // was equipped before.
    for (const SelectSkinPointer& each : list)
        SetAttribute(*each, Attribute::IsEquipped, each.get() == &data);
}

void SelectSkinDataInteractionHelper::ChangeHouseSkin(
    SelectSkinData& data, SelectSkinList& list, HouseSkinSavesHolder& savesHolder)
{
    MarkEquipped(data, list);
    savesHolder.SetEquippedSkin(data.Id);
    // Worked out from the house just put on, so changing to any other house lifts the block again.
    CheckGameModeBlocksNeighbourSkinChange(data.Id);
}

void SelectSkinDataInteractionHelper::ChangeNeighbourSkin(
    SelectSkinData& data, SelectSkinList& list, const SkinsCollections& collections, SkinsController& controller)
{
    MarkEquipped(data, list);
    if (const std::shared_ptr<Skin> skin = collections.Find(data.Id))
        controller.EquipSkin(*skin);
}

bool SelectSkinDataInteractionHelper::Prepare(
    IStoreProvider& store, const std::string& productId, PayoutId kind, const std::string& skinId)
{
    // Asked before GetProduct, so that an unknown id ends here. The comma writes the log first and
    // then gives false as the result.
    if (!store.HasProduct(productId))
        return Log::Error("No such product in store " + productId), false;
    const IStoreProvider::Product product = store.GetProduct(productId);
    ProductPayout* payout = product->TryGetFirstPayout(kind);
    if (payout == nullptr)
        return Log::Error(
                   "Product " + productId + " must have at least one payout of type " + Records::EnumToText(kind)),
               false;
    // The payout carries the skin's id as its name, so this has to be done before the purchase
    // starts.
    payout->name = skinId;
    return true;
}
