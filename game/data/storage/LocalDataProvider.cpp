/*
 * Stores the text of records through the parser and the writer, and keeps files that could not be
 * read from being overwritten. Their paths wait in _spared until SetAside renames the file to
 * .unread, which happens before a save, a deletion or KeepPrevious touches it. A file that was
 * read but holds no usable record is renamed to .broken at once. PathOf builds the paths for all
 * of this, so the entries in _spared match.
 */
#include "game/data/storage/LocalDataProvider.h"

#include "engine/platform/Device.h"

namespace
{
    const std::string PathFolder = "/AppData";
    // 16 * 1048576 = 16777216 bytes. SaveText and LoadText share the limit, so nothing is saved
    // that a load would refuse for its size.
    constexpr std::size_t largestRecord = std::size_t(16) << 20; // bytes of text

    std::string GetPathFolder(const std::string& prefix)
    {
        if (prefix.empty())
            return PathFolder;
        if (!Files::IsSafeName(prefix))
            throw std::invalid_argument("no folder name: " + prefix);
        return PathFolder + "/" + prefix;
    }
}

// A word is held back until a bracket, a comma or the end, because a colon after it shows that it
// was only a namespace. So "game::Box<game::Item, int>" becomes "Box[Item,int]": both "game" are
// dropped, and so is the space.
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

// For example, type SettingsData with postfix "1" and prefix "a" gives
// /AppData/a/SettingsData1.data. Throws on an unsuitable postfix or prefix before any file is
// touched.
std::string ILocalDataProvider::PathOf(
    const std::string& typeName, const std::string& postfix, const std::string& prefix)
{
    if (!postfix.empty() && !Files::IsSafeName(postfix))
        throw std::invalid_argument("no part of a file name: " + postfix);
    return GetPathFolder(prefix) + "/" + typeName + postfix + ".data";
}

bool ILocalDataProvider::ReportProblems(
    const std::string& typeName, const std::vector<std::string>& problems, bool isSuchRecord)
{
    // Logged before the throw below, so the log also explains a record that is refused altogether.
    for (const std::string& problem : problems)
        Log::Warning(typeName + ": " + problem);
    if (!isSuchRecord)
        throw std::runtime_error("no " + typeName);
    return problems.empty();
}

bool LocalDataProvider::SaveText(const std::string& typeName, const std::string& text, PathType pathType,
    const std::string& postfix, const std::string& prefix)
{
    const std::string folder = GetPathFolder(prefix), path = PathOf(typeName, postfix, prefix);
    if (text.size() > largestRecord)
        return Log::Error(typeName + " is too large to be saved"), false;
    // Both steps come before the write: a file whose secret isn't kept could not be decrypted
    // later, and a spared file would be replaced.
    if (!Device::KeepSecret() || !SetAside(path, pathType))
        return false;
    if (!_localDataWriter.DirectoryExists(folder, pathType) && !_localDataWriter.CreateDirectory(folder, pathType))
        return false;
    return _localDataWriter.WriteAllBytes(path, _dataParser.Serialize(text), pathType);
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
    {
        // The file keeps its name, since a later attempt may succeed; a successful read takes the
        // path off the list again.
        _spared.insert(path);
        throw std::runtime_error("can't read " + path);
    }
    _spared.erase(path);
    try
    {
        std::string text = _dataParser.Deserialize(path, content.text);
        JsonReading reading;
        const JsonDocument document = JsonDocument::Parse(text, reading);
        // Checked here so that a caller gets either the text of a JSON object or an exception.
        if (text.size() > largestRecord || document.IsEmpty() || !document.Root(reading).IsObject())
            throw std::runtime_error("no record in " + path);
        return text;
    }
    catch (const std::exception&)
    {
        // Reached for a wrong magic word, a key that doesn't fit and unusable JSON alike. The
        // bytes survive under the new name, and the first exception goes on to the caller even if
        // the rename fails.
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
    const std::string path = PathOf(typeName, postfix, prefix);
    // A spared file is renamed rather than lost: its bytes live on as .unread.
    return SetAside(path, pathType) && _localDataWriter.Delete(path, pathType);
}

// True when there was nothing to do or the rename succeeded. After a failed rename the path stays
// in _spared, so the caller must leave the file alone and the next call tries again.
bool LocalDataProvider::SetAside(const std::string& path, PathType pathType)
{
    if (_spared.count(path) > 0 && _localDataWriter.FileExists(path, pathType)
        && !_localDataWriter.Rename(path, path + ".unread", pathType))
        return false;
    _spared.erase(path);
    return true;
}

std::int64_t LocalDataProvider::GetTime(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
{
    return _localDataWriter.GetTime(PathOf(typeName, postfix, prefix), pathType);
}

bool LocalDataProvider::KeepPrevious(
    const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& previousPostfix)
{
    const std::string path = PathOf(typeName, postfix, {}), previous = PathOf(typeName, previousPostfix, {});
    // Both names need this: the link replaces the previous file, and a present file that wasn't
    // understood must not become the previous one.
    if (!SetAside(path, pathType) || !SetAside(previous, pathType))
        return false;
    // The order counts: Link is reached only for a file that exists and is flushed. In the other
    // cases the older previous file stays and the answer is true.
    return !_localDataWriter.FileExists(path, pathType) || !_localDataWriter.IsFlushed(path, pathType)
        || _localDataWriter.Link(path, previous, pathType);
}
