#pragma once

#include "engine/base/Implements.h"
#include "engine/platform/Files.h"
#include "game/data/storage/PathType.h"

#include <set>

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
    virtual bool Link(const std::string& path, const std::string& newPath, PathType pathType) = 0; // a second name
    virtual std::int64_t GetTime(const std::string& path, PathType pathType) = 0; // grows with every write
    // Everything written since the last call reaches the disk, not just the system.
    virtual bool FlushWritten() = 0;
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

    static Files::Path FullPath(const std::string& path, PathType pathType);

private:
    std::set<Files::Path> _written;
};
