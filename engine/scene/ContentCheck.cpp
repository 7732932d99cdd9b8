#include "engine/scene/ContentCheck.h"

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

    std::vector<std::function<void(Scene&, JsonReading&)>>& SceneCheckers()
    {
        static std::vector<std::function<void(Scene&, JsonReading&)>> checkers;
        return checkers;
    }

    bool Covers(const std::string& path, const std::string& file)
    {
        return path.ends_with('/') ? file.starts_with(path) : file == path;
    }

    // Builds what the file describes, without waking it: only so are its components and references read.
    void Build(const JsonIn& in, bool isScene)
    {
        Scene scene(nullptr);
        SceneReader reader(scene, *in.reading);
        if (!isScene)
            reader.ReadObject(in, nullptr);
        else if (const auto objects = in.Member("objects"))
            reader.ReadObjects(*objects);
        reader.ReadFields();
        if (isScene)
            for (const auto& check : SceneCheckers())
                check(scene, *in.reading);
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

bool ContentCheck::AddForScenes(std::function<void(Scene&, JsonReading&)> checker)
{
    SceneCheckers().push_back(std::move(checker));
    return true;
}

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

std::vector<std::string> ContentCheck::Run()
{
    std::vector<std::string> problems;
    const auto add = [&](const std::vector<std::string>& more)
    {
        for (const std::string& each : more)
            if (std::find(problems.begin(), problems.end(), each) == problems.end())
                problems.push_back(each);
    };
    FrameLoop loop;
    Log::TakeProblems();
    for (const std::string& file : ListFiles())
    {
        add(Check(file, Files::Read(Assets::GetRoot() / file).text));
        add(Log::TakeProblems());
    }
    return problems;
}
