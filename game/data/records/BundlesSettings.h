#pragma once

#include "engine/scene/Template.h"

// One reward that can be drawn: golden apples, or an inventory item by its template; neither is a further spin.
struct BundleData
{
    std::shared_ptr<Template> rewardItem;
    bool isApples = false;
    int count = 0;
};
BOOST_DESCRIBE_STRUCT(BundleData, (), (rewardItem, isApples, count))

struct BundlesData
{
    std::vector<BundleData> bundles;
};
BOOST_DESCRIBE_STRUCT(BundlesData, (), (bundles))

// Reward bundles to draw from: content/settings/bundles/.
class BundlesSettings : public Asset
{
public:
    const std::string& BundleNameKey() const { return _bundleNameKey; }
    const std::vector<BundlesData>& Bundles() const { return _bundles; }

private:
    std::string _bundleNameKey;
    std::vector<BundlesData> _bundles;
    BOOST_DESCRIBE_CLASS(BundlesSettings, (), (), (), (_bundleNameKey, _bundles))
};
