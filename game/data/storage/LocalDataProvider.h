#pragma once

#include "engine/base/Records.h"
#include "engine/container/Container.h"
#include "game/data/storage/CipherDataParser.h"
#include "game/data/storage/LocalDataWriter.h"

#include <set>

// The name of a record type in files and in the registry: without namespaces, arguments in square brackets
// ("DataContainer[QuestStatus]"). Types of one simple name share their files, whatever their namespace.
std::string FormattedName(std::string_view typeName);
template <class T>
const std::string& FormattedName()
{
    static const std::string name = FormattedName(typeId<T>.name);
    return name;
}

// Stores records in files named after their type: "/AppData/" + prefix + type name + postfix + ".data".
struct ILocalDataProvider
{
    virtual ~ILocalDataProvider() = default;

    template <class T>
    bool Save(const T& obj, PathType pathType, const std::string& postfix = {}, const std::string& prefix = {})
    {
        return SaveText(FormattedName<T>(), Records::ToText(obj, true), pathType, postfix, prefix);
    }
    // Throws when the file can't be read or parsed; the zero record when there is none.
    template <class T>
    T Load(PathType pathType, const std::string& postfix = {}, const std::string& prefix = {})
    {
        T record{};
        ReadText(LoadText(FormattedName<T>(), pathType, postfix, prefix), record);
        return record;
    }
    template <class T>
    bool Exist(PathType pathType, const std::string& postfix = {}, const std::string& prefix = {})
    {
        return ExistFile(FormattedName<T>(), pathType, postfix, prefix);
    }
    template <class T>
    bool Delete(PathType pathType, const std::string& postfix = {}, const std::string& prefix = {})
    {
        return DeleteFile(FormattedName<T>(), pathType, postfix, prefix);
    }
    template <class T>
    std::string GetPath(const std::string& postfix = {}, const std::string& prefix = {})
    {
        return PathOf(FormattedName<T>(), postfix, prefix);
    }
    // False: something in it has the wrong type, as in the file of a newer version. Throws when it is no such record.
    template <class T>
    static bool ReadText(const std::string& text, T& record)
    {
        if (text.empty())
            return true;
        JsonReading reading;
        bool hasMember = false;
        Records::ReadText(text, reading,
            [&](const JsonIn& in)
            {
                boost::mp11::mp_for_each<Records::Members<T>>(
                    [&](auto member) { hasMember = hasMember || in.Member(Records::NameIn(member.name)).has_value(); });
                Records::Read(in, record);
            });
        return ReportProblems(FormattedName<T>(), reading.problems, hasMember);
    }

    virtual bool SaveText(const std::string& typeName, const std::string& text, PathType pathType,
        const std::string& postfix, const std::string& prefix)
        = 0;
    // Empty: there is no such file. What was read and doesn't parse is set aside under another name; what could not be
    // read is, too, before something else takes its place.
    virtual std::string LoadText(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
        = 0;
    virtual bool ExistFile(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
        = 0;
    virtual bool DeleteFile(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
        = 0;
    virtual std::int64_t GetTime(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix)
        = 0;
    virtual bool FlushWritten() = 0;
    virtual Task<bool> FlushAside() = 0; // from a thread of its own; false: there is more by now
    // This file wasn't fully understood: it is set aside under another name before something else takes its place.
    virtual void Spare(const std::string& typeName, const std::string& postfix, const std::string& prefix) = 0;
    // The present file stays readable under another postfix while it is replaced; unless a power failure could still
    // empty it: then the one that is there already stays. True when there is none, too.
    virtual bool KeepPrevious(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& previousPostfix)
        = 0;

    static std::string PathOf(const std::string& typeName, const std::string& postfix, const std::string& prefix);

protected:
    static bool ReportProblems(
        const std::string& typeName, const std::vector<std::string>& problems, bool isSuchRecord);
};

class LocalDataProvider : public Implements<ILocalDataProvider>
{
public:
    LocalDataProvider(ILocalDataWriter& localDataWriter, IDataParser& dataParser)
        : _localDataWriter(localDataWriter)
        , _dataParser(dataParser)
    {
    }
    bool SaveText(const std::string& typeName, const std::string& text, PathType pathType, const std::string& postfix,
        const std::string& prefix) override;
    std::string LoadText(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix) override;
    bool ExistFile(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix) override;
    bool DeleteFile(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix) override;
    std::int64_t GetTime(
        const std::string& typeName, PathType pathType, const std::string& postfix, const std::string& prefix) override;
    bool FlushWritten() override { return _localDataWriter.FlushWritten(); }
    Task<bool> FlushAside() override { return _localDataWriter.FlushAside(); }
    void Spare(const std::string& typeName, const std::string& postfix, const std::string& prefix) override
    {
        _spared.insert(PathOf(typeName, postfix, prefix));
    }
    bool KeepPrevious(const std::string& typeName, PathType pathType, const std::string& postfix,
        const std::string& previousPostfix) override;

private:
    bool SetAside(const std::string& path, PathType pathType); // if it has to be

    ILocalDataWriter& _localDataWriter;
    IDataParser& _dataParser;
    std::set<std::string> _spared; // paths of files that are there but could not be read, or not fully
};
