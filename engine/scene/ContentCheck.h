#pragma once

#include "engine/scene/Assets.h"

// Reads every file under content/ as strictly as can be and tells what is unknown, misspelt, unconnected or missing. A
// file counts as known when an asset kind, a record or a checker stands for it.
class Scene;

namespace ContentCheck
{
    // Looks at one file, or at all of a folder ("graphs/"), and reports to the JsonIn what is wrong.
    using Checker = std::function<void(const JsonIn&)>;
    bool Add(std::string path, Checker checker);
    // Looks at each scene as a whole, built but not awake.
    bool AddForScenes(std::function<void(Scene&, JsonReading&)> checker);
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

    std::vector<std::string> Run(); // "scenes/Yard.json: .objects[3].layer knows no layer "Wter""
    std::vector<std::string> ListFiles(); // "scenes/Yard.json"
    std::vector<std::string> Check(const std::string& file, const std::string& text); // as if the file held this text
}

// Beside the code that reads a single record: REGISTER_RECORD("layers.json", LayerTable)
#define REGISTER_RECORD(path, ...)                                                                                     \
    [[maybe_unused]] static const bool isRecordChecked = ContentCheck::AddRecord<__VA_ARGS__>(path);
