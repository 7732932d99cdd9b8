#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// Files of the game. Nothing here throws: results tell what failed, and the log says why.
namespace Files
{
    using Path = std::filesystem::path;

    const Path& GetPersistentFolder(); // saves and preferences; made when first asked for
    void SetPersistentFolder(Path folder);
    Path GetTemporaryFolder();

    enum class Outcome
    {
        Done,
        Missing,
        Failed
    };
    struct Content
    {
        Outcome outcome = Outcome::Missing;
        std::string text;
    };
    inline constexpr std::size_t largestFile = std::size_t(256) << 20;
    Content Read(const Path& path, std::size_t limit = largestFile);

    enum class Safety
    {
        Rename, // whole or not at all, should the program be killed
        Flush // ... or the power fail
    };
    // Into a temporary file beside it that then takes its place.
    bool Write(const Path& path, const std::string& text, Safety safety = Safety::Rename);
    bool Flush(const Path& path); // file or folder: what was written reaches the disk; true also when there is none
    bool Delete(const Path& path); // a file; true also when there was none
    bool DeleteDirectory(const Path& path); // with all that is in it; symbolic links are removed, never followed
    bool Rename(const Path& from, const Path& to);
    bool Exists(const Path& path); // also what can't be read
    bool MakeFolder(const Path& path); // with those above it; true also when it is there
    std::vector<std::string> List(const Path& folder); // names of files, sorted
    std::uint64_t GetFreeSpace(const Path& folder);

    // One part of a path that comes from elsewhere: no separator, no "..", not empty.
    bool IsSafeName(const std::string& name);

    // Two copies of the game would write over each other's saves: each holds this while it runs.
    class FolderLock
    {
    public:
        explicit FolderLock(const Path& folder);
        ~FolderLock();
        FolderLock(const FolderLock&) = delete;
        FolderLock& operator=(const FolderLock&) = delete;
        bool IsHeldElsewhere() const { return _isHeldElsewhere; }

    private:
        int _file;
        bool _isHeldElsewhere = false;
    };

    // Tests make writes and flushes fail here, as on a full disk: true for a path that can't be written.
    extern std::function<bool(const Path&)> refuseWrites;
}
