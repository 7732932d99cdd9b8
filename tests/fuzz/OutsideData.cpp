// Everything that comes from outside the game's own code, fed with anything: save files, the registry, preferences,
// configuration texts, content. The fuzz program calls it with what it makes up (tools/fuzz.sh), the tests with damaged
// samples.

#include "tests/fuzz/OutsideData.h"
#include "engine/platform/Preferences.h"
#include "engine/scene/ContentCheck.h"
#include "game/DataMigrations.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/data/records/ProtectedDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/inventory/ItemType.h"
#include "tests/game/data/SaveFolder.h"

#include <cstdlib>
#include <fstream>

namespace
{
    void Require(bool holds, const char* what)
    {
        if (holds)
            return;
        std::fprintf(stderr, "wrong: %s\n", what);
        std::abort();
    }

    // What was read can be written, and reads back as the same.
    template <class Record>
    void ReadAndWrite(const std::string& text, Record record = {})
    {
        Records::FromText(text, record);
        const std::string written = Records::ToText(record, true);
        Record again{};
        Require(Records::FromText(written, again).empty(), "our own text can't be read");
        Require(Records::ToText(again, true) == written, "a record changes when it is read back");
    }

    using Reader = void (*)(const std::string&);
    const std::vector<Reader> readers = {[](const std::string& text) { ReadAndWrite<GlobalData>(text); },
        [](const std::string& text) { ReadAndWrite<PlayerData>(text); },
        [](const std::string& text) { ReadAndWrite<CommonData>(text); },
        [](const std::string& text) { ReadAndWrite<SettingsData>(text); },
        [](const std::string& text) { ReadAndWrite<ProtectedData>(text); },
        [](const std::string& text) { ReadAndWrite<LockSavedData>(text); },
        [](const std::string& text) { ReadAndWrite<MigrationStatuses>(text); },
        [](const std::string& text) { ReadAndWrite<Registries>(text); },
        [](const std::string& text) { ReadAndWrite<DataContainer<ConditionHubStatus>>(text); },
#define KEY(key, getter, Record, event) [](const std::string& text) { ReadAndWrite<::Record>(text); },
        GAME_CONFIGURATION(KEY)
#undef KEY
            [](const std::string& text){VersionConfig{true, text}.IsUpToDate();
}
,
}
;

SaveFolder& Folder()
{
    static SaveFolder folder;
    return folder;
}

void ReadFile(const std::string& bytes)
{
    DataProtectionProvider protection;
    try
    {
        CipherDataParser(protection).Deserialize("/AppData/file.data", bytes);
    }
    catch (const std::exception&)
    {
    }
}

void ReadPreferences(const std::string& text)
{
    Files::Write(Folder().path / "preferences.json", text);
    Preferences::Reload();
    Preferences::GetInt("a");
    Preferences::SetText("b", "c");
    Preferences::Reload();
    Require(Preferences::GetText("b") == "c", "preferences are lost");
}

void ReadContent(const std::string& data)
{
    if (data.empty())
        return;
    static const std::vector<std::string> files = ListContentKinds();
    FrameLoop loop;
    ContentCheck::Check(files[static_cast<unsigned char>(data[0]) % files.size()], data.substr(1));
}

// A whole start with one text as the registry, as a slot and as a damaged file, and a second one after it.
void Start(const std::string& text)
{
    const auto install = [](Container& container)
    {
        container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();
        BindDataHolder<ProtectedDataHolder, ProtectedData>(container);
        BindDataHolder<SettingsHolder, SettingsData, IAudioSettingsHolder>(container);
        BindDataHolder<LockDataHolder, LockSavedData>(container);
    };
    const std::size_t half = text.size() / 2;
    Files::DeleteDirectory(Folder().path / "AppData");
    {
        SaveRun run([](Container&) {});
        auto& storage = run.container.Resolve<ILocalDataProvider>();
        storage.SaveText("Registries", text.substr(0, half), PathType::Persistent, {}, {});
        storage.SaveText("ProtectedData", text.substr(half), PathType::Persistent, "0", {});
        storage.SaveText("SettingsData", text.substr(half), PathType::Persistent, "1", {});
        for (const char* postfix : {"1", "2", "3", "4"}) // or most are a stranger's
            storage.SaveText("KeyProof", R"({"isOurs": true})", PathType::Persistent, postfix, {});
        std::ofstream(Folder().Slot("LockSavedData2")) << text;
    }
    int apples = 0;
    {
        SaveRun run(install);
        apples = run.container.Resolve<ProtectedDataHolder>().GetApples();
        run.container.Resolve<LockDataHolder>().SaveLock("door", true);
        run.Step(2);
    }
    SaveRun run(install);
    Require(run.container.Resolve<ProtectedDataHolder>().GetApples() == apples, "the balance is lost");
    Require(!run.container.Resolve<LockDataHolder>().Data().elements.empty(), "a lock is lost");
}
}

std::vector<std::string> ListContentKinds()
{
    const auto kindOf = [](const std::string& file) { return file.substr(0, file.find('/')); };
    std::vector<std::string> files;
    for (const std::string& file : ContentCheck::ListFiles())
        if (files.empty() || kindOf(file) != kindOf(files.back()))
            files.push_back(file);
    return files;
}

void ReadOutsideData(const std::string& data)
{
    if (data.empty())
        return;
    static const bool isPrepared = (Folder(), Device::GetSecret(), true);
    static_cast<void>(isPrepared);
    const std::string text = data.substr(1);
    const std::size_t kind = static_cast<unsigned char>(data[0]);
    if (kind >= 4)
        readers[kind % readers.size()](text);
    else if (kind == 0)
        Start(text);
    else if (kind == 1)
        ReadPreferences(text);
    else if (kind == 2)
        ReadFile(text);
    else
        ReadContent(text);
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    ReadOutsideData({reinterpret_cast<const char*>(data), size});
    return 0;
}
