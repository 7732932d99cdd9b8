#pragma once

#include "engine/scene/Assets.h"

class Scene;

// Reads every file under content/ as strictly as can be and tells what is unknown, misspelt, unconnected or missing. A
// file counts as known when an asset kind, a record or a checker stands for it.
namespace ContentCheck
{
    // Looks at one file, or at all of a folder ("graphs/"), and reports to the JsonIn what is wrong.
    using Checker = std::function<void(const JsonIn&)>;
    bool Add(std::string path, Checker checker);
    template <class Record>
    bool AddRecord(std::string path)
    {
        return Add(std::move(path),
            [](const JsonIn& in)
            {
                Record record{};
                Records::Read(in, record);
            });
    }

    // For what only all files together tell: sees each scene and template, built but not awake; and reports at the end.
    bool AddOverview(std::function<void(const Scene&)> look, std::function<void(JsonReading&)> conclude);

    bool IsRunning();
    std::filesystem::path GetFile(); // that is being checked: "scenes/Yard.json"

    std::vector<std::string> ListFiles(); // "scenes/Yard.json"
    // "scenes/Yard.json:12: .objects[3](door1).layer knows no layer "Wter""
    std::vector<std::string> Run(const std::vector<std::string>& files = ListFiles());
    std::vector<std::string> Check(const std::string& file, const std::string& text); // as if the file held this text
}

// Beside the code that reads a single record: REGISTER_RECORD("layers.json", LayerTable)
#define REGISTER_RECORD(path, ...)                                                                                     \
    [[maybe_unused]] static const bool isRecordChecked = ContentCheck::AddRecord<__VA_ARGS__>(path);
