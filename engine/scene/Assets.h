#pragma once

#include "engine/base/Records.h"
#include "engine/container/Container.h"

#include <filesystem>

// Base of what is loaded from content/ by its address: templates, clips, materials, settings.
class Asset : public Object
{
public:
    std::string name; // its address
};

// Finds assets by kind and address: content/<folder of the kind>/<any folders>/<address>.json
class Assets
{
public:
    // Loaded once and shared while anyone holds it. Null, and an error in the log, when there is none.
    template <class T>
    static std::shared_ptr<T> Load(const std::string& address)
    {
        return std::static_pointer_cast<T>(LoadAsset(typeId<T>, address));
    }
    template <class T>
    static bool Has(const std::string& address)
    {
        const auto addresses = ListAddresses(typeId<T>);
        return std::binary_search(addresses.begin(), addresses.end(), address);
    }
    // Addresses under any of the keys: an address itself, or a label from content/labels.json, which stands for a list
    // of addresses and folders ("items/").
    template <class T>
    static std::vector<std::string> Locate(const std::vector<std::string>& keys)
    {
        return LocateAddresses(typeId<T>, keys);
    }
    // All addresses of one kind.
    template <class T>
    static std::vector<std::string> List()
    {
        return ListAddresses(typeId<T>);
    }

    static const std::filesystem::path& GetRoot(); // the content folder
    static void SetRoot(std::filesystem::path root); // forgets what was found in the old one

    struct Kind
    {
        const TypeId* type;
        std::string folder;
        std::shared_ptr<Asset> (*load)(const JsonIn&);
    };
    static bool Register(Kind kind);
    static const std::vector<Kind>& Kinds();
    // Reads a single record from content/<path>; what is wrong with it is logged.
    template <class T>
    static void ReadRecord(const std::string& path, T& record)
    {
        ReadFile(path, [&](const JsonIn& in) { Records::Read(in, record); });
    }
    // A plain text by path, content/resources/<path>.json or .txt; empty when there is none.
    static std::string LoadText(const std::string& path);

    // Reads one file strictly, without keeping it; what is wrong with it comes back.
    static std::vector<std::string> Check(const Kind& kind, const std::string& address);

private:
    static void ReadFile(const std::string& path, const std::function<void(const JsonIn&)>& read);
    static std::shared_ptr<Asset> LoadAsset(const TypeId& type, const std::string& address);
    static std::vector<std::string> ListAddresses(const TypeId& type);
    static std::vector<std::string> LocateAddresses(const TypeId& type, const std::vector<std::string>& keys);
};

// In the asset class's .cpp: REGISTER_ASSET(AnimationClip, "clips"). The class either has `void Read(const JsonIn&)` or
// is described by BOOST_DESCRIBE_CLASS.
#define REGISTER_ASSET(Class, folder)                                                                                  \
    [[maybe_unused]] static const bool isRegistered##Class = AssetRegistration::Add<Class>(folder);

namespace AssetRegistration
{
    template <class Class>
    bool Add(const char* folder)
    {
        return Assets::Register({&typeId<Class>, folder,
            [](const JsonIn& in) -> std::shared_ptr<Asset>
            {
                auto asset = std::make_shared<Class>();
                if constexpr (requires { asset->Read(in); })
                    asset->Read(in);
                else
                    Records::ReadMembers<boost::describe::mod_any_access | boost::describe::mod_inherited>(in, *asset);
                return asset;
            }});
    }
}

template <class T>
    requires std::is_base_of_v<Asset, T>
struct Records::Custom<std::shared_ptr<T>>
{
    static bool Read(const JsonIn& in, std::shared_ptr<T>& value)
    {
        std::string address;
        if (!in.Get(address) && !in.IsNull())
            return in.Report("wants the address of an asset"), false;
        value = address.empty() ? nullptr : Assets::Load<T>(address);
        if (value == nullptr && !address.empty())
            return in.Report("finds no \"" + address + "\""), false;
        return true;
    }
    static void Write(const JsonOut& out, const std::shared_ptr<T>& value)
    {
        value == nullptr ? out.Set(nullptr) : out.Set(value->name);
    }
};
