/*
 * Keeps what each place of the town wears and fits it to the configuration. The configuration says
 * which places there are and which bundles suit them, and the data says what is worn now. Merge
 * adds places that the data lacks, and Set changes one place and raises SkinChangedEvent. The
 * facade builds on both: it spreads a bundle over its pieces and turns None into the bundle that
 * is really shown.
 */
#include "game/skins/city/CitySkinDataHolder.h"

#include "engine/scene/ContentCheck.h"
#include "game/skins/HouseSkins.h"

REGISTER_RECORD("resources/RemoteConfigs/CitySkinConfig.json", CitySkinConfig)

const CategoryConfig* CitySkinConfig::Find(QuarterId quarter, CategoryId category) const
{
    // The result points into this configuration's own vectors, so it mustn't be kept past a change
    // such as SetConfig1.
    for (const QuarterConfig& each : quarters)
        if (each.quarterId == quarter)
            for (const CategoryConfig& part : each.categories)
                if (part.categoryId == category)
                    return &part;
    return nullptr;
}

std::vector<ElementData> CitySkinConfig::GetPieces(BundleId bundle) const
{
    std::vector<ElementData> pieces;
    // If Winter is listed for the Building of Shop and the Decor of Bank, the result is those two
    // pieces, in the order of the configuration. A bundle listed nowhere gives an empty vector.
    for (const QuarterConfig& quarter : quarters)
        for (const CategoryConfig& category : quarter.categories)
            if (std::find(category.bundleIds.begin(), category.bundleIds.end(), bundle) != category.bundleIds.end())
                pieces.push_back({quarter.quarterId, category.categoryId, bundle});
    return pieces;
}

BundleId Quarter::GetBundle(CategoryId category) const
{
    for (const Category& each : categories)
        if (each.categoryId == category)
            return each.bundleId;
    return BundleId::None;
}

const Quarter& CitySkinMap::Get(QuarterId quarter) const
{
    for (const Quarter& each : quarters)
        if (each.quarterId == quarter)
            return each;
    throw std::out_of_range("the town has no quarter " + Records::EnumToText(quarter));
}

void CitySkinDataHolder::Inject(ZelkGroup::Configs::IConfigHolder& configHolder)
{
    configHolder.Get(_config);
    // Later configurations arrive through SetConfig1, which merges again.
    configHolder.Attach(*this);
    Merge();
}

void CitySkinDataHolder::SetConfig1(const CitySkinConfig& config)
{
    _config = config;
    Merge();
}

void CitySkinDataHolder::Merge()
{
    std::vector<Quarter>& quarters = Data().quarters;
    // Only adds. If Shop wears Winter on its Building and the configuration lists Building and
    // Decor, both beginning with Default, Building keeps Winter and Decor comes in with Default.
    // Places that the configuration has dropped stay in the data.
    for (const QuarterConfig& config : _config.quarters)
    {
        auto quarter = std::find_if(
            quarters.begin(), quarters.end(), [&](const Quarter& each) { return each.quarterId == config.quarterId; });
        if (quarter == quarters.end())
            quarter = quarters.insert(quarters.end(), Quarter{config.quarterId, {}});
        // The iterator has to be the one from insert, as a growing vector makes the old ones
        // invalid.
        for (const CategoryConfig& category : config.categories)
            if (std::none_of(quarter->categories.begin(), quarter->categories.end(),
                    [&](const Category& each) { return each.categoryId == category.categoryId; }))
                quarter->categories.push_back({category.categoryId, category.bundleId});
    }
}

void CitySkinDataHolder::Set(QuarterId quarter, CategoryId category, BundleId bundle)
{
    // Data() itself can be changed, as Merge does, so it is allowed to cast away the const that
    // Get adds. Get throws for an unknown quarter.
    auto& categories = const_cast<Quarter&>(Data().Get(quarter)).categories;
    const auto found = std::find_if(
        categories.begin(), categories.end(), [=](const Category& each) { return each.categoryId == category; });
    if (found == categories.end())
        throw std::out_of_range(Records::EnumToText(quarter) + " has no " + Records::EnumToText(category));
    // The new bundle is stored before the event goes out, so listeners can read it from the data.
    // Setting the same bundle again raises nothing.
    if (std::exchange(found->bundleId, bundle) != bundle)
        SkinChangedEvent.Raise(bundle, quarter, category);
}

void CitySkinFacade::PutOn(BundleId bundle)
{
    for (const ElementData& piece : _citySkinDataHolder.Config1().GetPieces(bundle))
        Set(piece.QuarterId, piece.CategoryId, piece.BundleId);
}

BundleId CitySkinFacade::GetShown(QuarterId quarter, CategoryId category)
{
    const BundleId bundle = _citySkinDataHolder.Data().Get(quarter).GetBundle(category);
    if (bundle != BundleId::None)
        return bundle;
    // A None in Ridazizu shows the bundle of the equipped house skin, if it has one; a None in
    // Bank shows Default whatever the house wears.
    const auto ofHouse = HouseSkinIds::BundleOf(_houseSkinSavesHolder.EquippedSkin());
    return quarter == QuarterId::Ridazizu ? ofHouse.value_or(BundleId::Default) : BundleId::Default;
}

bool CitySkinFacade::IsPutOn(BundleId bundle)
{
    const std::vector<ElementData> pieces = _citySkinDataHolder.Config1().GetPieces(bundle);
    // Compares what is shown, not what is stored, so a None that stands for Default counts as
    // Default. An empty list of pieces gives true.
    return std::all_of(pieces.begin(), pieces.end(),
        [this](const ElementData& each) { return GetShown(each.QuarterId, each.CategoryId) == each.BundleId; });
}
