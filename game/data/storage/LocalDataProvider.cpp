#include "game/data/storage/LocalDataProvider.h"

namespace
{
    const std::string PathFolder = "/AppData";

    std::string GetPathFolder(const std::string& prefix)
    {
        if (prefix.empty())
            return PathFolder;
        if (!Files::IsSafeName(prefix))
            throw std::invalid_argument("no folder name: " + prefix);
        return PathFolder + "/" + prefix;
    }
}

std::string FormattedName(std::string_view typeName)
{
    std::string result, word;
    const auto flush = [&] { result += std::exchange(word, {}); };
    for (std::size_t i = 0; i < typeName.size(); ++i)
    {
        const char letter = typeName[i];
        if (letter == ':')
            word.clear();
        else if (letter == '<' || letter == '>' || letter == ',')
        {
            flush();
            result += letter == '<' ? '[' : letter == '>' ? ']' : ',';
        }
        else if (letter != ' ')
            word += letter;
    }
    flush();
    return result;
}

std::string ILocalDataProvider::PathOf(
    const std::string& typeName, const std::string& postfix, const std::string& prefix)
{
    if (!postfix.empty() && !Files::IsSafeName(postfix))
        throw std::invalid_argument("no part of a file name: " + postfix);
    return GetPathFolder(prefix) + "/" + typeName + postfix + ".data";
}

void ILocalDataProvider::ReportProblems(const std::string& typeName, const std::vector<std::string>& problems)
{
    for (const std::string& problem : problems)
        Log::Warning(typeName + ": " + problem);
    if (!problems.empty() && problems.front().starts_with("no JSON"))
        throw std::runtime_error(typeName + " can't be parsed");
}

bool LocalDataProvider::SaveText(const std::string& typeName, const std::string& text, PathType pathType,
    const std::string& postfix, const std::string& prefix)
{
    const std::string folder = GetPathFolder(prefix);
    if (!_localDataWriter.DirectoryExists(folder, pathType) && !_localDataWriter.CreateDirectory(folder, pathType))
        return false;
    return _localDataWriter.WriteAllBytes(PathOf(typeName, postfix, prefix), _dataParser.Serialize(text), pathType);
}

std::string LocalDataProvider::LoadText(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
{
    const std::string path = PathOf(typeName, postfix, prefix);
    const Files::Content content = _localDataWriter.ReadAllBytes(path, pathType);
    if (content.outcome == Files::Outcome::Missing)
    {
        Log::Error("The specified path does not exist: " + path);
        return {};
    }
    if (content.outcome == Files::Outcome::Failed)
        throw std::runtime_error("can't read " + path);
    try
    {
        std::string text = _dataParser.Deserialize(path, content.text);
        JsonReading reading;
        if (JsonDocument::Parse(text, reading).IsEmpty())
            throw std::runtime_error("no JSON in " + path);
        return text;
    }
    catch (const std::exception&)
    {
        _localDataWriter.Rename(path, path + ".broken", pathType);
        throw;
    }
}

bool LocalDataProvider::ExistFile(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
{
    return _localDataWriter.FileExists(PathOf(typeName, postfix, prefix), pathType);
}

bool LocalDataProvider::DeleteFile(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
{
    return _localDataWriter.Delete(PathOf(typeName, postfix, prefix), pathType);
}

std::int64_t LocalDataProvider::GetTime(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
{
    return _localDataWriter.GetTime(PathOf(typeName, postfix, prefix), pathType);
}

bool LocalDataProvider::KeepPrevious(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& previousPostfix)
{
    const std::string path = PathOf(typeName, postfix, {});
    return !_localDataWriter.FileExists(path, pathType)
        || _localDataWriter.Link(path, PathOf(typeName, previousPostfix, {}), pathType);
}
