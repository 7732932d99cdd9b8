#pragma once

#include "game/data/DataHolder.h"
#include "game/skins/Skin.h"
#include "game/skins/TiersDropCounter.h"

struct SkinContainer
{
    std::string id;
    SkinState state = SkinState::LOCKED;
    std::vector<std::string> sourceOfReceipt;
    bool operator==(const SkinContainer&) const = default;
};
BOOST_DESCRIBE_STRUCT(SkinContainer, (), (id, state, sourceOfReceipt))

// A skin that came out of a box or a reward and is neither unlocked nor sold yet.
struct DrawnSkin
{
    std::string id;
    bool isShown = false; // he has one already and knows it: this one is to be sold
    bool operator==(const DrawnSkin&) const = default;
};
BOOST_DESCRIBE_STRUCT(DrawnSkin, (), (id, isShown))

struct SkinsData
{
    std::vector<SkinContainer> skinContainers;
    int skinboxesNeedToOpen = 0; // boxes that wait
    std::vector<DrawnSkin> drawnSkins; // in the order in which they are shown
    std::optional<std::vector<std::string>> seenSkinIds, notificationSeenSkinIds;
    bool seenSkinsInitialized = false;

    // What is his stays his, also when the content has no such skin any more.
    void SetSkinsContainers(const std::vector<std::shared_ptr<Skin>>& skins);
    SkinContainer GetData(const Skin& skin) const;
    bool operator==(const SkinsData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SkinsData, (),
    (skinContainers, skinboxesNeedToOpen, drawnSkins, seenSkinIds, notificationSeenSkinIds, seenSkinsInitialized))

// Which skins he has, which he has looked at, and what still waits to be shown.
class SkinsDataHolder : public Extends<DataHolder<SkinsData>>
{
public:
    using Extends::Extends;
    void Inject(SkinsControllerData& skinsControllerData);

    bool GetSeenState(const std::string& id);
    bool GetNotificationSeenState(const std::string& id);
    void SetSeenState(const std::string& id);
    void SetSeenSkins(); // all that he has
    void SetSeenNotificationSkins();

private:
    using Ids = std::optional<std::vector<std::string>>;
    bool MarkOwned(Ids SkinsData::*seen);
    SkinsControllerData* _skinsControllerData = nullptr;
};

// Statistics and streaks of the drawing.
struct SkinboxesData
{
    bool wereBoughtPreviously = false;
    int skinboxesOpened = 0;
    int skinboxesFromDuplicate = -1; // new skins since the last duplicate; -1: there was none
    int skinboxDropNotEvent = -1; // drops from events since the last guaranteed one
    TiersDropCounter tiersDropCounterInARow, totalDrops;
    bool operator==(const SkinboxesData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SkinboxesData, (),
    (wereBoughtPreviously, skinboxesOpened, skinboxesFromDuplicate, skinboxDropNotEvent, tiersDropCounterInARow,
        totalDrops))

class SkinboxesDataHolder : public Extends<DataHolder<SkinboxesData>>
{
public:
    using Extends::Extends;
};
