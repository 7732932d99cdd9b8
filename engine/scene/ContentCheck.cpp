#include "engine/scene/ContentCheck.h"

#include "engine/base/JsonLines.h"
#include "engine/platform/Files.h"
#include "engine/scene/SceneReader.h"

namespace
{
    struct Entry
    {
        std::string path;
        ContentCheck::Checker check;
    };
    std::vector<Entry>& Entries()
    {
        static std::vector<Entry> entries;
        return entries;
    }

    struct Overview
    {
        std::function<void(const Scene&)> look;
        std::function<void(JsonReading&)> conclude;
    };
    std::vector<Overview>& Overviews()
    {
        static std::vector<Overview> overviews;
        return overviews;
    }

    std::string underway; // the file that is being checked
    std::vector<std::string> included; // templates that were checked inside the scenes that include them

    bool Covers(const std::string& path, const std::string& file)
    {
        return path.ends_with('/') ? file.starts_with(path) : file == path;
    }

    // Builds what the file describes, without waking it: only so are its components and references read.
    void Build(const JsonIn& in, bool isScene)
    {
        Scene scene(nullptr, std::filesystem::path(underway).stem());
        SceneReader reader(scene, *in.reading);
        reader.isWholeScene = isScene;
        for (const char* name : {"repeat", "include"})
            if (const auto member = in.Member(name); member && !isScene)
                member->Report("has no meaning at the top of a template");
        if (!isScene)
            reader.ReadObject(in, nullptr);
        else if (const auto objects = in.Member("objects"))
            reader.ReadObjects(*objects);
        reader.ReadFields();
        for (const Overview& each : Overviews())
            each.look(scene);
        included.insert(included.end(), reader.GetIncluded().begin(), reader.GetIncluded().end());
    }
    const bool isAdded = ContentCheck::Add("scenes/", [](const JsonIn& in) { Build(in, true); })
        && ContentCheck::Add("templates/", [](const JsonIn& in) { Build(in, false); })
        && ContentCheck::AddRecord<std::map<std::string, std::vector<std::string>>>("labels.json");
}

bool ContentCheck::Add(std::string path, Checker checker)
{
    Entries().push_back({std::move(path), std::move(checker)});
    return true;
}

bool ContentCheck::AddOverview(std::function<void(const Scene&)> look, std::function<void(JsonReading&)> conclude)
{
    Overviews().push_back({std::move(look), std::move(conclude)});
    return true;
}

bool ContentCheck::IsRunning() { return JsonLines::isWanted; }
std::filesystem::path ContentCheck::GetFile() { return underway; }

std::vector<std::string> ContentCheck::ListFiles()
{
    std::vector<std::string> files;
    for (const auto& file : std::filesystem::recursive_directory_iterator(Assets::GetRoot()))
        if (file.path().extension() == ".json")
            files.push_back(file.path().lexically_relative(Assets::GetRoot()));
    std::sort(files.begin(), files.end());
    return files;
}

std::vector<std::string> ContentCheck::Check(const std::string& file, const std::string& text)
{
    underway = file;
    JsonReading reading;
    reading.source = file + ": ";
    reading.isStrict = true;
    bool isKnown = false;
    Records::ReadText(text, reading,
        [&](const JsonIn& in)
        {
            for (const Assets::Kind& kind : Assets::Kinds())
                if (file.starts_with(kind.folder + "/"))
                {
                    isKnown = true;
                    kind.load(in);
                }
            for (const Entry& entry : Entries())
                if (Covers(entry.path, file))
                {
                    isKnown = true;
                    entry.check(in);
                }
            if (!isKnown)
                in.Report("is read by nobody");
        });
    return reading.problems;
}

std::vector<std::string> ContentCheck::Run(const std::vector<std::string>& files)
{
    FrameLoop loop;
    Log::TakeProblems();
    included.clear();
    JsonLines::isWanted = true;
    std::vector<std::pair<std::string, std::vector<std::string>>> found; // by the file that was read
    for (const std::string& file : files)
    {
        found.emplace_back(file, Check(file, Files::Read(Assets::GetRoot() / file).text));
        const auto logged = Log::TakeProblems();
        found.back().second.insert(found.back().second.end(), logged.begin(), logged.end());
    }
    JsonReading conclusions;
    for (const Overview& each : Overviews())
        each.conclude(conclusions);
    found.emplace_back("", conclusions.problems);
    JsonLines::isWanted = false;
    std::vector<std::string> problems;
    for (const auto& [file, some] : found)
    {
        const std::string name = std::filesystem::path(file).stem();
        if (file.starts_with("templates/") && std::find(included.begin(), included.end(), name) != included.end())
            continue; // it may refer to what only the files around it have
        for (const std::string& each : some)
            if (std::find(problems.begin(), problems.end(), each) == problems.end())
                problems.push_back(each);
    }
    return problems;
}
