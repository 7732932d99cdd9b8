#pragma once

#include "engine/base/Records.h"

// The town's quarters, what can be dressed in each, and the bundles of looks. Their names stand in the keys of
// templates, sprites, products and texts: see IdParser.
enum class QuarterId
{
    None = 0,
    Ridazizu = 100,
    BoyHome = 200,
    Zezov = 300,
    Viruv = 400,
    Shop = 500,
    PetShop = 600,
    Bank = 700,
    Zida = 800,
    ServiceStation = 900,
    Cafe = 1000,
    PoliceStation = 1100
};
BOOST_DESCRIBE_ENUM(
    QuarterId, None, Ridazizu, BoyHome, Zezov, Viruv, Shop, PetShop, Bank, Zida, ServiceStation, Cafe, PoliceStation)

enum class CategoryId
{
    None = 0,
    Building = 100,
    Territory = 200,
    Decor = 300
};
BOOST_DESCRIBE_ENUM(CategoryId, None, Building, Territory, Decor)

enum class BundleId
{
    None = 0, // shown as Default, until a house skin brings its own
    Default = 100,
    Gingerbread = 200,
    Rework = 300,
    Colors1 = 400,
    Circus = 500,
    Summer = 600,
    Winter = 700,
    Chinese = 800,
    Ester = 900,
    Spring = 1000,
    Indian = 1100
};
BOOST_DESCRIBE_ENUM(
    BundleId, None, Default, Gingerbread, Rework, Colors1, Circus, Summer, Winter, Chinese, Ester, Spring, Indian)

// One bundle in one place.
struct ElementData
{
    ::QuarterId QuarterId = ::QuarterId::None;
    ::CategoryId CategoryId = ::CategoryId::None;
    ::BundleId BundleId = ::BundleId::None;
    bool operator==(const ElementData&) const = default;
};

struct CategoryConfig
{
    CategoryId categoryId = CategoryId::None;
    BundleId bundleId = BundleId::None; // what it begins with
    std::vector<BundleId> bundleIds; // what there is, in the order of the window
    bool operator==(const CategoryConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(CategoryConfig, (), (categoryId, bundleId, bundleIds))

struct QuarterConfig
{
    QuarterId quarterId = QuarterId::None;
    std::vector<CategoryConfig> categories;
    bool operator==(const QuarterConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuarterConfig, (), (quarterId, categories))

struct CitySkinConfig
{
    bool correctParseMarker = false;
    std::vector<QuarterConfig> quarters;
    bool operator==(const CitySkinConfig&) const = default;

    const CategoryConfig* Find(QuarterId quarter, CategoryId category) const; // null: there is none
    std::vector<ElementData> GetPieces(BundleId bundle) const; // wherever the town can wear it
};
BOOST_DESCRIBE_STRUCT(CitySkinConfig, (), (correctParseMarker, quarters))
