#pragma once

#include "engine/base/Implements.h"
#include "engine/frame/Frame.h"
#include "engine/platform/Files.h"
#include "game/data/storage/PathType.h"

#include <future>
#include <map>

// Plain file and folder operations under the storage roots; paths begin with "/". Every result tells failure.
struct IDataWriter
{
    virtual ~IDataWriter() = default;
    virtual bool WriteAllBytes(const std::string& path, const std::string& binaryData, PathType pathType) = 0;
    virtual bool WriteAllText(const std::string& path, const std::string& text, PathType pathType) = 0;
    virtual Files::Content ReadAllBytes(const std::string& path, PathType pathType) = 0;
    virtual std::string ReadAllText(const std::string& path, PathType pathType) = 0;
    virtual bool CreateDirectory(const std::string& path, PathType pathType) = 0;
    virtual bool Delete(const std::string& path, PathType pathType) = 0;
    virtual bool DirectoryExists(const std::string& path, PathType pathType) = 0;
    virtual bool FileExists(const std::string& path, PathType pathType) = 0;
};
struct ILocalDataWriter : IDataWriter
{
    virtual bool Rename(const std::string& path, const std::string& newPath, PathType pathType) = 0;
    // The file under another name, too; where a file can't have two, under that one alone.
    virtual bool Link(const std::string& path, const std::string& newPath, PathType pathType) = 0;
    virtual std::int64_t GetTime(const std::string& path, PathType pathType) = 0; // grows with every write
    // Everything written since the last call reaches the disk, not just the system. What fails is tried again at the
    // next one.
    virtual bool FlushWritten() = 0;
    // The same from a thread of its own: nobody waits for the disk. False, too, when something was written meanwhile.
    virtual Task<bool> FlushAside() = 0;
    virtual bool IsFlushed(const std::string& path, PathType pathType) const = 0; // a power failure can't empty it
};

class LocalDataWriter : public Implements<ILocalDataWriter>
{
public:
    bool WriteAllBytes(const std::string& path, const std::string& binaryData, PathType pathType) override;
    bool WriteAllText(const std::string& path, const std::string& text, PathType pathType) override;
    Files::Content ReadAllBytes(const std::string& path, PathType pathType) override;
    std::string ReadAllText(const std::string& path, PathType pathType) override;
    bool CreateDirectory(const std::string& path, PathType pathType) override;
    bool Delete(const std::string& path, PathType pathType) override;
    bool DirectoryExists(const std::string& path, PathType pathType) override;
    bool FileExists(const std::string& path, PathType pathType) override;
    bool Rename(const std::string& path, const std::string& newPath, PathType pathType) override;
    bool Link(const std::string& path, const std::string& newPath, PathType pathType) override;
    std::int64_t GetTime(const std::string& path, PathType pathType) override;
    bool FlushWritten() override;
    Task<bool> FlushAside() override;
    bool IsFlushed(const std::string& path, PathType pathType) const override
    {
        const Files::Path full = FullPath(path, pathType);
        return _written.count(full) + _flushing.count(full) == 0;
    }

    static Files::Path FullPath(const std::string& path, PathType pathType);

private:
    using Written = std::map<Files::Path, std::string>; // with its bytes
    static Written Flush(const Written& files); // what didn't reach the disk
    bool EndFlushAside(); // waits for the thread if there is one

    Written _written; // since the last flush
    Written _flushing; // by the thread
    std::future<Written> _flusher;
};
