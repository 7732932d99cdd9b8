/*
 * File access over POSIX calls that reports failure in its results. Write puts the text into a
 * neighbouring temporary file and renames it over the old one, so a reader finds the old content
 * or the new, not a half. Fail and Succeed share the set `failing` under a mutex, which keeps a
 * lasting fault from filling the log. `refuseWrites` lets writing and flushing fail on purpose, as
 * if the disk were full.
 */
#include "engine/platform/Files.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <mutex>
#include <set>
#include <sys/file.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

namespace
{
    Files::Path persistentFolder;

    Files::Path DefaultFolder()
    {
        // A relative path is passed over, as it would depend on the folder from which the game was
        // started.
        if (const char* data = std::getenv("XDG_DATA_HOME"); data != nullptr && *data == '/')
            return Files::Path(data) / "zanthor";
        const char* home = std::getenv("HOME");
        return Files::Path(home != nullptr ? home : "/tmp") / ".local/share/zanthor";
    }

    // Closes the file on every return. A negative number means that opening failed, and there is
    // nothing to close.
    struct Descriptor
    {
        int number;
        ~Descriptor()
        {
            if (number >= 0)
                ::close(number);
        }
    };

    const std::thread::id mainThread = std::this_thread::get_id();
    bool IsRefused(const Files::Path& path) // tests change it while another thread flushes
    {
        // The thread is compared first, so other threads never touch `refuseWrites` while it may
        // be changing.
        return std::this_thread::get_id() == mainThread && Files::refuseWrites && Files::refuseWrites(path);
    }

    // A full disk refuses the same file again and again: told once, until the file works again.
    std::set<Files::Path> failing;
    std::mutex failingMutex; // saves are flushed from a thread of their own

    bool Fail(const char* what, const Files::Path& path)
    {
        // Taken before anything else can change errno; for the same reason callers call Fail
        // before they clean up. It returns false so that it can end a return statement or a chain
        // of conditions.
        const std::string reason = std::strerror(errno);
        const std::lock_guard lock(failingMutex);
        // `second` is true only when the path wasn't in the set yet, so just the first failure is
        // logged until Succeed removes it.
        if (failing.insert(path).second)
            Log::Warning(std::string("can't ") + what + " " + path.string() + ": " + reason);
        return false;
    }
    bool Succeed(const Files::Path& path)
    {
        const std::lock_guard lock(failingMutex);
        failing.erase(path);
        return true;
    }

    bool WriteAll(int file, const std::string& text)
    {
        for (std::size_t done = 0; done < text.size();)
        {
            // A write may take less than it was offered: of 10 bytes perhaps 4, then the loop
            // offers the other 6. An interrupted one adds nothing and is repeated.
            const ssize_t count = ::write(file, text.data() + done, text.size() - done);
            if (count < 0 && errno != EINTR)
                return false;
            done += count > 0 ? std::size_t(count) : 0;
        }
        return true;
    }

}

std::function<bool(const Files::Path&)> Files::refuseWrites;

const Files::Path& Files::GetPersistentFolder()
{
    // The default folder is chosen at the first question, so a folder set before that is used
    // without the default ever being made.
    if (persistentFolder.empty())
        SetPersistentFolder(DefaultFolder());
    return persistentFolder;
}

void Files::SetPersistentFolder(Path folder)
{
    persistentFolder = std::move(folder);
    MakeFolder(persistentFolder);
}

Files::Path Files::GetTemporaryFolder()
{
    std::error_code error;
    const Path folder = std::filesystem::temp_directory_path(error);
    return error ? Path("/tmp") : folder;
}

Files::Content Files::Read(const Path& path, std::size_t limit)
{
    const Descriptor file{::open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC)}; // never waits for a pipe
    if (file.number < 0)
    {
        // A file that isn't there is an ordinary answer and isn't logged; callers tell it from one
        // that exists but can't be read.
        if (errno == ENOENT || errno == ENOTDIR)
            return {Outcome::Missing, {}};
        Fail("read", path);
        return {Outcome::Failed, {}};
    }
    struct stat status = {};
    // Asks about the opened file, not the path, so it can't be exchanged between check and
    // reading. The limit is checked before memory is taken for the content.
    if (::fstat(file.number, &status) != 0 || !S_ISREG(status.st_mode) || std::size_t(status.st_size) > limit)
    {
        Log::Warning("can't read " + path.string() + ": too large, or no file");
        return {Outcome::Failed, {}};
    }
    Content content{Outcome::Done, std::string(std::size_t(status.st_size), '\0')};
    std::size_t done = 0;
    while (done < content.text.size())
    {
        const ssize_t count = ::read(file.number, content.text.data() + done, content.text.size() - done);
        if (count < 0 && errno == EINTR)
            continue;
        if (count < 0)
        {
            Fail("read", path);
            return {Outcome::Failed, {}};
        }
        // The file has become shorter since its size was asked; the text is then cut to what was
        // read.
        if (count == 0)
            break;
        done += std::size_t(count);
    }
    content.text.resize(done);
    Succeed(path);
    return content;
}

bool Files::Write(const Path& path, const std::string& text, Safety safety)
{
    // In the same folder, because a rename can't cross file systems.
    const Path temporary = path.string() + ".tmp";
    if (IsRefused(path))
    {
        errno = ENOSPC;
        return Fail("write", path);
    }
    {
        // The block closes the file before it is renamed. 0600 lets only the owner read and write
        // it.
        const Descriptor file{::open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
        if (file.number < 0)
            return Fail("write", path);
        // Flushed before the rename, or a power cut could leave the final name on content that
        // never reached the disk.
        if (!WriteAll(file.number, text) || (safety == Safety::Flush && ::fsync(file.number) != 0))
        {
            Fail("write", path);
            ::unlink(temporary.c_str());
            return false;
        }
    }
    if (::rename(temporary.c_str(), path.c_str()) != 0)
    {
        Fail("replace", path);
        ::unlink(temporary.c_str());
        return false;
    }
    Succeed(path);
    // The rename itself is an entry in the folder, so that is flushed as well. False here means
    // that the new content is in place but may not outlast a power cut.
    return safety == Safety::Rename || Flush(path.parent_path());
}

bool Files::Flush(const Path& path)
{
    if (IsRefused(path))
    {
        errno = ENOSPC;
        return Fail("flush", path);
    }
    const Descriptor file{::open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    if (file.number < 0)
        return errno == ENOENT || Fail("flush", path);
    return ::fsync(file.number) == 0 || errno == EINVAL || Fail("flush", path); // EINVAL: folders of some file systems
}

// A file that is already gone counts as deleted.
bool Files::Delete(const Path& path) { return ::unlink(path.c_str()) == 0 || errno == ENOENT || Fail("delete", path); }

bool Files::DeleteDirectory(const Path& path)
{
    std::error_code error;
    std::filesystem::remove_all(path, error); // removes links themselves
    if (error)
        Log::Warning("can't delete " + path.string() + ": " + error.message());
    return !error;
}

bool Files::Rename(const Path& from, const Path& to)
{
    // A file already at `to` is replaced.
    return ::rename(from.c_str(), to.c_str()) == 0 || Fail("rename", from);
}

bool Files::Exists(const Path& path)
{
    std::error_code error;
    // Only a certain "not found" gives false; when the question itself fails, as for a folder that
    // may not be searched, the path counts as existing.
    return std::filesystem::status(path, error).type() != std::filesystem::file_type::not_found;
}

bool Files::MakeFolder(const Path& path)
{
    std::error_code error;
    std::filesystem::create_directories(path, error);
    // Fail takes its reason from errno, which the filesystem library doesn't promise to set.
    errno = error.value();
    return error ? Fail("make the folder", path) : Succeed(path);
}

std::vector<std::string> Files::List(const Path& folder)
{
    std::vector<std::string> names;
    std::error_code error;
    // An error ends the loop, and the names found so far are returned. Folders are left out.
    for (std::filesystem::directory_iterator file(folder, error), end; !error && file != end; file.increment(error))
        if (std::error_code ignored; file->is_regular_file(ignored))
            names.push_back(file->path().filename());
    // The system lists a folder in no particular order; sorting gives the same list each time.
    std::sort(names.begin(), names.end());
    return names;
}

std::uint64_t Files::GetFreeSpace(const Path& folder)
{
    std::error_code error;
    const auto space = std::filesystem::space(folder, error);
    return error ? 0 : space.available;
}

bool Files::IsSafeName(const std::string& name)
{
    // Keeps a name inside its folder: no separator, no zero that would end it early for the
    // system, and no ".." anywhere, so "a..b" is refused too.
    return !name.empty() && name.find('/') == name.npos && name.find('\0') == name.npos && name.find("..") == name.npos;
}

// The system gives it back however the program ends. Where nothing can be locked, nothing is refused either.
Files::FolderLock::FolderLock(const Path& folder)
{
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    // Only the lock on the file matters, not its content, so it may stay behind. O_CLOEXEC keeps
    // programs started from here from inheriting the lock.
    _file = ::open((folder / "running.lock").c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0600);
    // LOCK_NB answers at once instead of waiting. Only EWOULDBLOCK means that someone else holds
    // the lock; other errors leave `_isHeldElsewhere` as it was.
    if (_file >= 0 && ::flock(_file, LOCK_EX | LOCK_NB) != 0)
        _isHeldElsewhere = errno == EWOULDBLOCK;
}

Files::FolderLock::~FolderLock()
{
    // Closing the file also releases the lock.
    if (_file >= 0)
        ::close(_file);
}
