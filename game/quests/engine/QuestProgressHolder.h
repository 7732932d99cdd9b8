/*
 * Keeps how far the conditions of the quests have come, in objects that a condition and the saved
 * record share by pointer. QuestProgressHolder finds them by quest id and uid, and a setter called
 * on such an object changes the record's value in place and raises ProgressEvent. Copying a
 * SavedProgress clones its object, so a copy doesn't follow later changes.
 */
#pragma once

#include "game/quests/engine/QuestsDataHolder.h"

// How far a condition has come. It is shared by the condition and the saved record.
class IProgress
{
public:
    virtual ~IProgress() = default;
    virtual bool IsCompleted() const = 0;
    virtual std::shared_ptr<IProgress> Clone() const = 0;
    virtual bool Equals(const IProgress& other) const = 0;
    virtual void Write(const JsonOut& out) const = 0;

    Signal<> ProgressEvent; // at every set
};

class BoolProgress : public IProgress
{
public:
    explicit BoolProgress(bool isCompleted = false)
        : isCompleted(isCompleted)
    {
    }
    // Written out so that the base is made anew: the copy takes the value, but not the listeners
    // of ProgressEvent. CountProgress does the same.
    BoolProgress(const BoolProgress& other)
        : isCompleted(other.isCompleted)
    {
    }
    // Takes over the value alone; the listeners stay and aren't told.
    BoolProgress& operator=(const BoolProgress& other) { return isCompleted = other.isCompleted, *this; }
    bool IsCompleted() const override { return isCompleted; }
    // The value is stored before the event, so listeners already read the new one.
    void SetIsCompleted(bool value) { isCompleted = value, ProgressEvent.Raise(); }
    std::shared_ptr<IProgress> Clone() const override { return std::make_shared<BoolProgress>(*this); }
    bool Equals(const IProgress& other) const override;
    void Write(const JsonOut& out) const override;

private:
    bool isCompleted;
    // Read fills the field directly, so loading raises no event.
    friend struct SavedProgress;
};

class CountProgress : public IProgress
{
public:
    explicit CountProgress(int count = 0, int max = 0)
        : count(count)
        , max(max)
    {
    }
    CountProgress(const CountProgress& other)
        : CountProgress(other.count, other.max)
    {
    }
    CountProgress& operator=(const CountProgress& other) { return count = other.count, max = other.max, *this; }
    // A count above max is completed too, and so is the default of 0 of 0.
    bool IsCompleted() const override { return count >= max; }
    int Count() const { return count; }
    int Max() const { return max; }
    // The value isn't held within 0 and max.
    void SetCount(int value) { count = value, ProgressEvent.Raise(); }
    // A count of 3 with a max of 7 gives "[3/7]".
    std::string ToText() const { return "[" + std::to_string(count) + "/" + std::to_string(max) + "]"; }
    std::shared_ptr<IProgress> Clone() const override { return std::make_shared<CountProgress>(*this); }
    bool Equals(const IProgress& other) const override;
    void Write(const JsonOut& out) const override;

private:
    int count, max;
    friend struct SavedProgress;
};

// As it lies in a record, which is a value: its copy has an object of its own. The file names the class, and only the
// two above are made from it.
struct SavedProgress
{
    SavedProgress() = default;
    // Takes the object itself without a clone, which is what lets a record share it with a
    // condition.
    SavedProgress(std::shared_ptr<IProgress> object)
        : object(std::move(object))
    {
    }
    SavedProgress(const SavedProgress& other)
        : object(other.object == nullptr ? nullptr : other.object->Clone())
    {
    }
    SavedProgress(SavedProgress&&) noexcept = default;
    // The parameter is a value: a named source is cloned on the way in, a temporary is moved and
    // keeps its object. SetData below relies on the latter to keep the object shared.
    SavedProgress& operator=(SavedProgress other) noexcept { return object = std::move(other.object), *this; }
    bool operator==(const SavedProgress& other) const
    {
        // The first comparison also covers two empty ones; an empty one never equals one with an
        // object.
        return object == other.object
            || (object != nullptr && other.object != nullptr && object->Equals(*other.object));
    }
    bool Read(const JsonIn& in);

    std::shared_ptr<IProgress> object;
};
template <>
struct Records::Custom<SavedProgress>
{
    static bool Read(const JsonIn& in, SavedProgress& value) { return value.Read(in); }
    static void Write(const JsonOut& out, const SavedProgress& value)
    {
        // An empty one is written as null, which Read accepts as empty again.
        value.object == nullptr ? out.Set(nullptr) : value.object->Write(out);
    }
};

// The saved progress of a quest's conditions.
struct ProgressData
{
    struct Container
    {
        SavedProgress progressObj;
        std::string uid;
        bool operator==(const Container&) const = default;
        BOOST_DESCRIBE_CLASS(Container, (), (progressObj, uid), (), ())
    };
    std::vector<Container> data;
    bool operator==(const ProgressData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProgressData, (), (data))

class QuestProgressHolder : public Extends<QuestsDataHolder<ProgressData>>
{
public:
    using Extends::Extends;
    using QuestsDataHolder::Contains;
    using QuestsDataHolder::GetData;
    using QuestsDataHolder::SetData;

    // Tells only that there is a record; its object may still be null.
    bool Contains(int questId, const std::string& uid) { return QuestEntries::Find(*this, questId, uid) != nullptr; }
    template <class Progress>
    std::shared_ptr<Progress> GetData(int questId, const std::string& uid) // the record's own object
    {
        const auto& object = QuestEntries::Get(*this, questId, uid).progressObj.object;
        auto progress = std::dynamic_pointer_cast<Progress>(object);
        // An empty record gives null, but a wrong kind throws, so the caller can't mistake one for
        // the other.
        if (progress == nullptr && object != nullptr)
            throw std::runtime_error("the saved progress of " + uid + " is of another kind");
        return progress;
    }
    void SetData(int questId, const std::string& uid, std::shared_ptr<IProgress> progress)
    {
        QuestEntries::Place(*this, questId, uid).progressObj = SavedProgress(std::move(progress));
    }
};
