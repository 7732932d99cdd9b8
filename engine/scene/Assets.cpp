/*
 * Turns an asset's type and address into a shared object read from a JSON file under the content
 * folder. Types are registered first; the first request for a kind walks its folder once and
 * indexes the files by name, and later requests use that index. Loaded assets are remembered only
 * weakly, so their holders decide how long they live. Reading an asset may load others through the
 * same path, which is why files being read are tracked. Changing the root drops every index, and
 * the labels follow at their next use.
 */
#include "engine/scene/Assets.h"

#include "engine/platform/Files.h"

#include <unordered_map>

namespace
{
    struct Shelf
    {
        std::unordered_map<std::string, std::filesystem::path> files;
        // Weak, so the shelf keeps nothing alive: once the last holder lets go, the next load
        // reads the file again.
        std::unordered_map<std::string, std::weak_ptr<Asset>> loaded;
        bool isIndexed = false;
    };

    std::vector<Assets::Kind>& KindList()
    {
        // Local to the function because registrations run while other source files set up their
        // statics, perhaps before the variables of this one exist.
        static std::vector<Assets::Kind> kinds;
        return kinds;
    }
    std::filesystem::path root;
    std::unordered_map<const TypeId*, Shelf> shelves;

    const Assets::Kind& KindOf(const TypeId& type)
    {
        // Compares the addresses of type ids, so each type must have exactly one.
        for (const Assets::Kind& kind : KindList())
            if (kind.type == &type)
                return kind;
        throw std::logic_error("no kind of asset: " + std::string(type.name));
    }

    Shelf& ShelfOf(const Assets::Kind& kind)
    {
        Shelf& shelf = shelves[kind.type];
        // Marked before the walk, and not walked again: files added later stay unknown until the
        // root is set anew. A folder that can't be opened leaves an empty shelf.
        if (std::exchange(shelf.isIndexed, true))
            return shelf;
        std::error_code error;
        for (std::filesystem::recursive_directory_iterator file(Assets::GetRoot() / kind.folder, error), end;
             !error && file != end; file.increment(error))
            if (file->path().extension() == ".json")
                if (const auto [first, isNew] = shelf.files.emplace(file->path().stem(), file->path()); !isNew)
                    Log::Error(file->path().lexically_relative(Assets::GetRoot()).string() + ": has the name of "
                        + first->second.lexically_relative(Assets::GetRoot()).string());
        return shelf;
    }

    std::shared_ptr<Asset> Read(
        const Assets::Kind& kind, const std::string& address, const std::filesystem::path& path, JsonReading& reading)
    {
        std::shared_ptr<Asset> asset;
        reading.source = path.lexically_relative(Assets::GetRoot()).string() + ": ";
        Records::ReadText(Files::Read(path).text, reading, [&](const JsonIn& in) { asset = kind.load(in); });
        // Set after loading, so a class's own `Read` can't use its name yet.
        if (asset != nullptr)
            asset->name = address;
        return asset;
    }

    // Beside the program's folder or above it: a build runs from inside the source tree.
    std::filesystem::path FindRoot()
    {
        std::error_code error;
        std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
        // From /src/build/bin/game this tries /src/build/bin, /src/build, then /src. If none has a
        // content folder, the path is relative to the working directory.
        for (; !folder.empty() && folder != folder.root_path(); folder = folder.parent_path())
            if (std::filesystem::is_directory(folder / "content", error))
                return folder / "content";
        return "content";
    }
}

const std::filesystem::path& Assets::GetRoot()
{
    if (root.empty())
        root = FindRoot();
    return root;
}

void Assets::SetRoot(std::filesystem::path path)
{
    root = std::move(path);
    // Destroys the shelves that `LoadAsset` holds references to, so this must not be called while
    // an asset is being read. Assets still held live on but are no longer shared with new loads.
    shelves.clear();
}

bool Assets::Register(Kind kind)
{
    KindList().push_back(std::move(kind));
    return true;
}

const std::vector<Assets::Kind>& Assets::Kinds() { return KindList(); }

std::vector<std::string> Assets::Check(const Kind& kind, const std::string& address)
{
    JsonReading reading;
    reading.isStrict = true;
    // `at` throws for an address that is not on the shelf.
    Read(kind, address, ShelfOf(kind).files.at(address), reading);
    return reading.problems;
}

void Assets::ReadFile(const std::string& path, const std::function<void(const JsonIn&)>& read)
{
    JsonReading reading;
    reading.source = path + ": ";
    reading.isStrict = true;
    const Files::Content content = Files::Read(GetRoot() / path);
    if (content.outcome != Files::Outcome::Done)
        return Log::Error(path + " is missing");
    Records::ReadText(content.text, reading, read);
    for (const std::string& problem : reading.problems)
        Log::Error(problem);
}

std::string Assets::LoadText(const std::string& path)
{
    for (const char* ending : {".json", ".txt"})
        if (const Files::Content content = Files::Read(GetRoot() / "resources" / (path + ending));
            content.outcome == Files::Outcome::Done)
            return content.text;
    return {};
}

std::shared_ptr<Asset> Assets::LoadAsset(const TypeId& type, const std::string& address)
{
    const Kind& kind = KindOf(type);
    Shelf& shelf = ShelfOf(kind);
    std::weak_ptr<Asset>& place = shelf.loaded[address];
    if (auto loaded = place.lock())
        return loaded;
    const auto file = shelf.files.find(address);
    if (file == shelf.files.end())
    {
        Log::Error("no " + kind.folder + "/" + address + Records::Suggest(address, ListAddresses(type)));
        return nullptr;
    }
    // An asset gets onto the shelf only after it is read, so a circle (A needs B, B needs A) would
    // recurse without end. Paths are compared, since two kinds may use the same address.
    static std::vector<std::filesystem::path> underway;
    if (std::find(underway.begin(), underway.end(), file->second) != underway.end())
    {
        Log::Error(kind.folder + "/" + address + " needs itself");
        return nullptr;
    }
    underway.push_back(file->second);
    JsonReading reading;
    auto asset = Read(kind, address, file->second, reading);
    underway.pop_back();
    for (const std::string& problem : reading.problems)
        Log::Error(problem);
    // A failed reading stores null, so the next request tries the file again.
    shelf.loaded[address] = asset; // the shelf may have grown meanwhile
    return asset;
}

std::vector<std::string> Assets::ListAddresses(const TypeId& type)
{
    std::vector<std::string> addresses;
    for (const auto& [address, path] : ShelfOf(KindOf(type)).files)
        addresses.push_back(address);
    // `Has` searches this list by halves and relies on the order.
    std::sort(addresses.begin(), addresses.end());
    return addresses;
}

std::vector<std::string> Assets::LocateAddresses(const TypeId& type, const std::vector<std::string>& keys)
{
    static Files::Path labelsOf;
    static std::map<std::string, std::vector<std::string>> labels;
    if (std::exchange(labelsOf, GetRoot()) != GetRoot())
    {
        // A missing labels.json leaves the map untouched, so the old root's labels must go first.
        labels.clear();
        ReadRecord("labels.json", labels);
    }
    const std::vector<std::string> addresses = ListAddresses(type);
    std::vector<std::string> found;
    const auto add = [&](const std::string& address)
    {
        // A label stands for its list, and for every variant that carries it behind an @.
        for (const std::string& each : addresses)
            if ((each == address || each.ends_with("@" + address))
                && std::find(found.begin(), found.end(), each) == found.end())
                found.push_back(each);
    };
    const Kind& kind = KindOf(type);
    const auto addFolder = [&](const std::string& folder)
    {
        // The slash that ends `folder` stays in the path, so "items/" does not match "items_old/".
        const std::string start = (GetRoot() / kind.folder / folder).string();
        for (const std::string& each : addresses)
            if (ShelfOf(kind).files.at(each).string().starts_with(start))
                add(each);
    };
    for (const std::string& key : keys)
    {
        // A key may be both an address and a label. "lamp" finds "lamp" and "red@lamp", then what
        // its label lists; labels inside that list are not followed. Results keep the order of the
        // keys, without duplicates.
        add(key);
        if (const auto label = labels.find(key); label != labels.end())
            for (const std::string& address : label->second)
                address.ends_with('/') ? addFolder(address) : add(address);
    }
    return found;
}
