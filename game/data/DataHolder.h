#pragma once

#include "game/data/storage/RegistryHolder.h"

// Told the record after every write, and when it attaches and detaches.
template <class T>
struct IDataObserver
{
    virtual ~IDataObserver() = default;
    virtual void Update(const T& subject) = 0;
};

// What holders of all record types share: slots, fallbacks, the save one frame after a touch.
class DataHolderBase : public Implements<IDataHolder, IDisposable>
{
public:
    const std::string& Folder() const override { return _folder; }
    const std::string& TypeName() const override { return _typeName; }

    // Writes the record now if it differs from what was last written. On failure slot and last copy stay as they are,
    // and it is tried again each second.
    virtual bool Save();
    bool SaveAgain() { return WriteToNextSlot(WriteRecord()); } // unchanged: an older slot must not serve any more
    bool SaveChanges() override { return BlockSave() || Save(); }
    int Slot() const override { return _backupsIndex; }
    void KeepFlushed(int slot) override { _keptIndex = slot; }
    void Dispose() override;

    static constexpr int MaxBackups = 3;

protected:
    DataHolderBase(ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, std::string typeName,
        std::optional<std::string> folder);

    // Such records live in memory for one run only.
    virtual bool BlockSave() const { return false; }
    virtual bool BlockLoad() const { return BlockSave(); }

    void Load();
    void Touch() // one deferred save per frame, however often it is called
    {
        if (!_isSaveInProgress && !BlockSave())
            InternalSave();
    }

    virtual std::string WriteRecord() const = 0;
    // Throws when it is no such record; false: not all of it fits. Also remembers it as saved.
    virtual bool ReadRecord(const std::string& text) = 0;
    virtual void MakeDefault() = 0; // nothing is remembered as saved
    virtual bool IsAsSaved() const = 0;
    virtual void RememberSaved() = 0;
    virtual void NotifyObservers() = 0;

    ILocalDataProvider& _localDataProvider;
    RegistryHolder& _registryHolder;

private:
    enum class Reading
    {
        Failed,
        Partial,
        Whole
    };
    Task<> InternalSave();
    Reading TryLoad(int slot);
    bool WriteToNextSlot(std::string text);

    std::string _folder, _typeName;
    std::string _savedText; // tells a record that never equals itself (a float that is no number) from a changed one
    int _backupsIndex = 0;
    int _keptIndex = -1; // the slot that was loaded or last flushed: a power failure may empty what came after it
    bool _isSaveInProgress = false;
};

// Owns one saved record. Reading it through Data schedules a save for the next frame, which writes only what changed;
// the slots take turns, and an unreadable one gives way to the newest that can be read.
template <class T>
class DataHolder : public Extends<DataHolderBase>
{
public:
    DataHolder(
        ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, std::optional<std::string> folder = {})
        : Extends(localDataProvider, registryHolder, FormattedName<T>(), std::move(folder))
    {
    }
    void Inject() { Load(); }

    T& Data()
    {
        Touch();
        return _data;
    }
    void Clear() override { Data() = CreateDefault(); }
    void Dispose() override
    {
        DataHolderBase::Dispose();
        _observers = {};
    }

    void Attach(IDataObserver<T>& observer)
    {
        _observers.Add(&observer, &IDataObserver<T>::Update);
        observer.Update(Data());
    }
    void Detach(IDataObserver<T>& observer)
    {
        _observers.Remove(&observer, &IDataObserver<T>::Update);
        observer.Update(Data());
    }

protected:
    virtual T CreateDefault() const { return T{}; }

    std::string WriteRecord() const override { return Records::ToText(_data, true); }
    bool ReadRecord(const std::string& text) override
    {
        T read{};
        const bool isWhole = ILocalDataProvider::ReadText(text, read);
        _data = std::move(read);
        RememberSaved();
        return isWhole;
    }
    void MakeDefault() override
    {
        _data = CreateDefault();
        _lastSavedData.reset();
    }
    bool IsAsSaved() const override { return _lastSavedData.has_value() && _data == *_lastSavedData; }
    void RememberSaved() override { _lastSavedData = _data; }
    void NotifyObservers() override { _observers.Raise(_data); }

private:
    T _data{};
    std::optional<T> _lastSavedData;
    Signal<const T&> _observers;
};

// Binds a holder under the caller's extra contracts, its own class and the common ones; made when the container starts.
// With a folder, its files lie in a folder of that name.
template <class Holder, class Record, class... Extra>
    requires std::is_base_of_v<DataHolderBase, Holder>
void BindDataHolder(Container& container, const std::string& folder = {})
{
    auto row = container.Bind<Extra..., Holder, IDataHolder, IDisposable, DataHolder<Record>>();
    row.template To<Holder>().Eager();
    if (!folder.empty())
        row.With(folder);
}
// The same for a record that needs no holder class of its own.
template <class Record, class... Extra>
    requires(!std::is_base_of_v<DataHolderBase, Record>)
void BindDataHolder(Container& container, const std::string& folder = {})
{
    auto row = container.Bind<Extra..., IDataHolder, IDisposable, DataHolder<Record>>();
    row.template To<DataHolder<Record>>().Eager();
    if (!folder.empty())
        row.With(folder);
}
