#pragma once

#include "engine/frame/Frame.h"
#include "engine/scene/Assets.h"

#include <boost/describe/enum_to_string.hpp>

// Whoever asks for assets; they stay loaded until it says that it ends.
struct IAssetRequestor
{
    virtual ~IAssetRequestor() { Disposed.Raise(*this); } // at the latest
    Signal<IAssetRequestor&> Disposed;
};

// The game's door to the asset catalogue: assets by key for an owner, groups by label, and a table of overrides that
// makes keys answer with a variant.
class AssetCatalogProvider : public Object
{
public:
    // Throws when there is none.
    template <class T>
    Task<std::shared_ptr<T>> Get(IAssetRequestor& requestor, std::string key)
    {
        return GetAs<T>(*this, requestor, std::move(key));
    }
    // By the enumeration's name and the value's: "TemplateResource-Level1QuestChains".
    template <class T, class Enumeration>
        requires std::is_enum_v<Enumeration>
    Task<std::shared_ptr<T>> Get(IAssetRequestor& requestor, Enumeration value)
    {
        std::string type(NameOf<Enumeration>());
        type.erase(0, type.rfind(':') + 1);
        return Get<T>(requestor, type + "-" + boost::describe::enum_to_string(value, ""));
    }
    template <class T>
    Task<bool> Contains(std::string key)
    {
        return Answer(*this, Assets::Has<T>(_overrides.count(key) > 0 ? _overrides[key] : key));
    }
    // The assets stay loaded for the rest of the run.
    template <class T>
    Task<std::vector<std::shared_ptr<T>>> LoadResources(std::vector<std::string> keysOrLabels)
    {
        return LoadAll<T>(*this, std::move(keysOrLabels));
    }
    // From now on the plain address of an asset that has a variant with this label answers with that variant.
    Task<> CacheResourcesOverrides(std::vector<std::string> labels);
    void ClearResourcesOverrides() { _overrides.clear(); }

private:
    template <class T>
    static Task<std::shared_ptr<T>> GetAs(AssetCatalogProvider& self, IAssetRequestor& requestor, std::string key)
    {
        const auto variant = self._overrides.find(key);
        const std::shared_ptr<T> asset = Assets::Load<T>(variant == self._overrides.end() ? key : variant->second);
        if (asset == nullptr)
            throw std::runtime_error("no asset for the key " + key);
        self.AddHandle(requestor, asset);
        co_return asset;
    }
    template <class T>
    static Task<std::vector<std::shared_ptr<T>>> LoadAll(AssetCatalogProvider& self, std::vector<std::string> keys)
    {
        std::vector<std::shared_ptr<T>> found;
        for (const std::string& address : Assets::Locate<T>(keys))
            if (auto asset = Assets::Load<T>(address))
            {
                self._kept.push_back(asset);
                found.push_back(std::move(asset));
            }
        co_return found;
    }
    static Task<bool> Answer(AssetCatalogProvider&, bool answer) { co_return answer; }

    void AddHandle(IAssetRequestor& requestor, std::shared_ptr<Asset> asset);
    void OnRequestorDisposed(IAssetRequestor& requestor) { _requested.erase(&requestor); }

    std::map<const IAssetRequestor*, std::vector<std::shared_ptr<Asset>>> _requested;
    std::vector<std::shared_ptr<Asset>> _kept;
    std::map<std::string, std::string> _overrides;
};
