#pragma once

#include "engine/scene/Template.h"

// One reward that can be drawn: golden apples, or an inventory item by its template; neither is a further spin.
class BundleData
{
public:
    const std::shared_ptr<Template>& Reward() const { return _rewardItem; }
    bool IsApples() const { return _isApples; }
    int Count() const { return _count; }

private:
    std::shared_ptr<Template> _rewardItem;
    bool _isApples = false;
    int _count = 0;
    BOOST_DESCRIBE_CLASS(BundleData, (), (), (), (_rewardItem, _isApples, _count))
};

class BundlesData
{
public:
    const std::vector<BundleData>& Bundles() const { return _bundles; }

private:
    std::vector<BundleData> _bundles;
    BOOST_DESCRIBE_CLASS(BundlesData, (), (), (), (_bundles))
};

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
