#pragma once

#include "game/data/DataHolder.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/skins/city/CitySkinConfig.h"

class HouseSkinSavesHolder;

struct Category
{
    CategoryId categoryId = CategoryId::None;
    BundleId bundleId = BundleId::None; // what it wears
    bool operator==(const Category&) const = default;
};
BOOST_DESCRIBE_STRUCT(Category, (), (categoryId, bundleId))

struct Quarter
{
    QuarterId quarterId = QuarterId::None;
    std::vector<Category> categories;
    BundleId GetBundle(CategoryId category) const; // None when it has no such category
    bool operator==(const Quarter&) const = default;
};
BOOST_DESCRIBE_STRUCT(Quarter, (), (quarterId, categories))

struct CitySkinMap
{
    std::vector<Quarter> quarters;
    const Quarter& Get(QuarterId quarter) const; // throws when the town has none
    bool operator==(const CitySkinMap&) const = default;
};
BOOST_DESCRIBE_STRUCT(CitySkinMap, (), (quarters))

// What each part of the town wears, for the whole run. Places that the configuration adds come in by themselves.
class CitySkinDataHolder : public Extends<DataHolder<CitySkinMap>, ZelkGroup::Configs::IConfigObserver<CitySkinConfig>>
{
public:
    using Extends::Extends;
    void Inject(ZelkGroup::Configs::IConfigHolder& configHolder);
    void SetConfig1(const CitySkinConfig& config) override;

    const CitySkinConfig& Config1() const { return _config; }
    void Set(QuarterId quarter, CategoryId category, BundleId bundle); // throws when there is no such place

    Signal<BundleId, QuarterId, CategoryId> SkinChangedEvent;
    bool IsLoaded = false; // all of it stands in the level

private:
    void Merge();
    CitySkinConfig _config;
};

// Dresses the town: everything is saved by itself.
class CitySkinFacade : public Object
{
public:
    CitySkinFacade(CitySkinDataHolder& citySkinDataHolder, HouseSkinSavesHolder& houseSkinSavesHolder)
        : _citySkinDataHolder(citySkinDataHolder)
        , _houseSkinSavesHolder(houseSkinSavesHolder)
    {
    }
    void Set(QuarterId quarter, CategoryId category, BundleId bundle)
    {
        _citySkinDataHolder.Set(quarter, category, bundle);
    }
    void PutOn(BundleId bundle); // wherever there is a piece of it
    BundleId GetShown(QuarterId quarter, CategoryId category); // what the next level shows there
    bool IsPutOn(BundleId bundle); // with all its pieces

private:
    CitySkinDataHolder& _citySkinDataHolder;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
};
