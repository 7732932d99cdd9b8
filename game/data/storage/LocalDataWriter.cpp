/*
 * Carries out file operations below the root of a path type and remembers which written files may
 * not have reached the disk. WriteAllBytes enters them in _written with their bytes. FlushWritten
 * flushes them while the caller waits; FlushAside hands them to a flusher and lets the caller's
 * coroutine go on. Both first call EndFlushAside, so one flusher is finished before the next
 * begins, and its losses return to _written.
 */
#include "game/data/storage/LocalDataWriter.h"

#include "engine/base/Log.h"
#include "engine/scene/Assets.h"

#include <sys/stat.h>
#include <unistd.h>

// Joined as strings, because the path operator would take "/AppData" for an absolute path and drop
// the root. The caller therefore has to supply the leading slash.
Files::Path LocalDataWriter::FullPath(const std::string& path, PathType pathType)
{
    switch (pathType)
    {
        case PathType::Persistent:
            return Files::GetPersistentFolder().string() + path;
        case PathType::Cash:
            return Files::GetTemporaryFolder().string() + path;
        case PathType::Streaming:
            return Assets::GetRoot().string() + path;
        case PathType::Application:
            return Assets::GetRoot().parent_path().string() + path;
        case PathType::Console:
            return (Files::GetPersistentFolder() / "console.log").string() + path;
    }
    throw std::out_of_range("pathType");
}

bool LocalDataWriter::WriteAllBytes(const std::string& path, const std::string& binaryData, PathType pathType)
{
    const Files::Path full = FullPath(path, pathType);
    if (!Files::Write(full, binaryData))
        return false;
    // Replaces the entry of an earlier write to the same file. The bytes are kept, not just the
    // path, because a failed flush makes it necessary to write them again.
    _written[full] = binaryData;
    return true;
}

bool LocalDataWriter::WriteAllText(const std::string& path, const std::string& text, PathType pathType)
{
    return WriteAllBytes(path, text, pathType);
}

Files::Content LocalDataWriter::ReadAllBytes(const std::string& path, PathType pathType)
{
    return Files::Read(FullPath(path, pathType));
}

std::string LocalDataWriter::ReadAllText(const std::string& path, PathType pathType)
{
    Files::Content content = ReadAllBytes(path, pathType);
    if (content.outcome == Files::Outcome::Missing)
        Log::Error("The specified path does not exist: " + FullPath(path, pathType).string());
    return std::move(content.text);
}

bool LocalDataWriter::CreateDirectory(const std::string& path, PathType pathType)
{
    return Files::MakeFolder(FullPath(path, pathType));
}

bool LocalDataWriter::Delete(const std::string& path, PathType pathType)
{
    return Files::Delete(FullPath(path, pathType));
}

bool LocalDataWriter::DirectoryExists(const std::string& path, PathType pathType)
{
    std::error_code error;
    // With the error argument a folder that can't be examined gives false instead of an exception.
    return std::filesystem::is_directory(FullPath(path, pathType), error);
}

bool LocalDataWriter::FileExists(const std::string& path, PathType pathType)
{
    return Files::Exists(FullPath(path, pathType));
}

bool LocalDataWriter::Rename(const std::string& path, const std::string& newPath, PathType pathType)
{
    return Files::Rename(FullPath(path, pathType), FullPath(newPath, pathType));
}

bool LocalDataWriter::Link(const std::string& path, const std::string& newPath, PathType pathType)
{
    // In two steps, so that the second name never vanishes.
    const Files::Path from = FullPath(path, pathType), to = FullPath(newPath, pathType),
                      temporary = to.string() + ".tmp";
    ::unlink(temporary.c_str());
    // A link can't be made over an existing name, hence the detour through .tmp and the removal of
    // a leftover before it. If linking fails, the file itself is moved, and then it is found under
    // newPath only.
    return Files::Rename(::link(from.c_str(), temporary.c_str()) == 0 ? temporary : from, to);
}

std::int64_t LocalDataWriter::GetTime(const std::string& path, PathType pathType)
{
    struct stat status = {};
    if (::stat(FullPath(path, pathType).c_str(), &status) != 0)
        return 0;
    // Nanoseconds, so that two writes within one second can be told apart: 5 s and 20 ns give
    // 5000000020. The 0 above means that there is no time to be had.
    return std::int64_t(status.st_mtim.tv_sec) * 1'000'000'000 + status.st_mtim.tv_nsec;
}

// Works on its argument alone, because it also runs on the flusher's thread. Returns the files
// that may not survive a power failure.
LocalDataWriter::Written LocalDataWriter::Flush(const Written& files)
{
    std::map<Files::Path, bool> folders;
    for (const auto& [path, bytes] : files)
        folders.emplace(path.parent_path(), false);
    // The name of a new file is stored in its folder, so the folder must be flushed as well. Each
    // folder is done once, however many files it holds; if it fails, all its files count as lost.
    for (auto& [folder, isFlushed] : folders)
        isFlushed = Files::Flush(folder);
    Written lost;
    for (const auto& file : files)
        if (!Files::Flush(file.first) || !folders.at(file.first.parent_path()))
            lost.insert(file);
    return lost;
}

bool LocalDataWriter::FlushWritten()
{
    // Comes first, so that what the flusher lost is back in _written and gets its turn here.
    EndFlushAside();
    _written = Flush(_written);
    // After a failed flush the system takes its copy for clean: only writing it anew helps.
    std::erase_if(
        _written, [](const auto& file) { return Files::Write(file.first, file.second, Files::Safety::Flush); });
    // What could not be written anew either stays listed for the next call.
    return _written.empty();
}

Task<bool> LocalDataWriter::FlushAside()
{
    EndFlushAside();
    // Leaves _written empty, so writes made during the flush are collected separately. The flusher
    // gets a copy of its own and shares no data with this object.
    _flushing = std::exchange(_written, {});
    _flusher = std::async(
        Files::refuseWrites ? std::launch::deferred : std::launch::async, [files = _flushing] { return Flush(files); });
    // The future is no longer valid if another flush has collected the result meanwhile. A
    // deferred one doesn't report a timeout, so the waiting ends at once and the work is done in
    // EndFlushAside.
    co_await Until([this]
        { return !_flusher.valid() || _flusher.wait_for(std::chrono::seconds(0)) != std::future_status::timeout; });
    co_return EndFlushAside() && _written.empty();
}

bool LocalDataWriter::EndFlushAside()
{
    if (!_flusher.valid())
        return true;
    // Waits for the flusher if it is still at work, and invalidates the future, so a second call
    // returns true at once.
    const Written lost = _flusher.get();
    _flushing.clear();
    // A file that was written again in the meantime is skipped, since the old bytes would replace
    // newer ones. One that was deleted or renamed is skipped too, so that it doesn't come back.
    for (const auto& [path, bytes] : lost)
        if (_written.count(path) == 0 && Files::Exists(path))
        {
            Files::Write(path, bytes);
            _written.emplace(path, bytes);
        }
    return lost.empty();
}
