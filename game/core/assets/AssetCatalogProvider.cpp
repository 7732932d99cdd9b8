#include "game/core/assets/AssetCatalogProvider.h"

#include "engine/scene/Template.h"

void AssetCatalogProvider::AddHandle(IAssetRequestor& requestor, std::shared_ptr<Asset> asset)
{
    auto& handles = _requested[&requestor];
    if (handles.empty())
        requestor.Disposed.Add(this, &AssetCatalogProvider::OnRequestorDisposed);
    handles.push_back(std::move(asset));
}

Task<> AssetCatalogProvider::CacheResourcesOverrides(std::vector<std::string> labels)
{
    // A variant is named after what it stands in for: "Crate@PixelModeTemplate".
    for (const std::string& address : Assets::Locate<Template>(labels))
        if (const auto at = address.find('@'); at != address.npos)
            _overrides[address.substr(0, at)] = address;
    co_return;
}
