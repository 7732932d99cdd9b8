#pragma once

#include "game/data/DataHolder.h"

// One record per quest id, in the order in which they were first stored.
template <class T>
struct DataContainer
{
    struct Container
    {
        int id = 0;
        T data{};
        bool operator==(const Container&) const = default;
        BOOST_DESCRIBE_CLASS(Container, (), (id, data), (), ())
    };
    std::vector<Container> containers;
    bool operator==(const DataContainer&) const = default;
    BOOST_DESCRIBE_CLASS(DataContainer, (), (containers), (), ())
};

template <class T>
struct IQuestDataObserver
{
    virtual ~IQuestDataObserver() = default;
    virtual void Update(int id, const T& data) = 0;
};

// Holds one record per quest. Observers of a quest, and those of all quests, hear of every store, also of one that
// changes nothing, and at once of what there is when they attach. One that fails is logged; the others are still told.
template <class T>
class QuestsDataHolder : public Extends<DataHolder<DataContainer<T>>>
{
public:
    using Base = Extends<DataHolder<DataContainer<T>>>;
    using Observer = IQuestDataObserver<T>;
    using Base::Base;
    void Inject() // after the record was loaded
    {
        const auto& containers = this->Data().containers;
        for (std::size_t i = 0; i < containers.size(); ++i)
            _indexCache.emplace(containers[i].id, i);
    }

    bool Contains(int id) const { return _indexCache.contains(id); } // touches no record
    T& GetData(int id) // ask Contains first
    {
        const auto found = _indexCache.find(id);
        if (found == _indexCache.end())
            throw std::out_of_range("no record of quest " + std::to_string(id));
        return this->Data().containers[found->second].data;
    }
    void SetData(int id, T data)
    {
        auto& containers = this->Data().containers;
        const auto [place, isNew] = _indexCache.emplace(id, containers.size());
        const T told = data; // an observer may store, too
        if (isNew)
            containers.push_back({id, std::move(data)});
        else
            containers[place->second].data = std::move(data);

        const auto guard = [](const auto& call) { Log::Guard(call); };
        if (const auto found = _concreteObservers.find(id); found != _concreteObservers.end())
            Signal<int, const T&>(found->second).RaiseEach(guard, id, told);
        for (const Ref<Observer>& observer : std::vector(_everyoneObservers))
            if (observer)
                guard([&] { observer->Update(id, told); });
    }
    void Clear() override // tells nobody
    {
        Base::Clear();
        _indexCache.clear();
    }

    void Attach(int id, Observer& observer)
    {
        _concreteObservers[id].Add(&observer, &Observer::Update);
        if (Contains(id))
            observer.Update(id, T(GetData(id)));
    }
    void Detach(int id, Observer& observer)
    {
        if (const auto found = _concreteObservers.find(id); found != _concreteObservers.end())
            found->second.Remove(&observer, &Observer::Update);
    }
    void Attach(Observer& observer)
    {
        std::erase_if(_everyoneObservers, [](const Ref<Observer>& each) { return !each; });
        if (std::find(_everyoneObservers.begin(), _everyoneObservers.end(), &observer) == _everyoneObservers.end())
            _everyoneObservers.push_back(observer);
        for (const auto& [id, data] : std::vector(this->Data().containers))
            observer.Update(id, data);
    }
    void Detach(Observer& observer) { std::erase(_everyoneObservers, &observer); }

private:
    std::unordered_map<int, std::size_t> _indexCache;
    std::unordered_map<int, Signal<int, const T&>> _concreteObservers;
    std::vector<Ref<Observer>> _everyoneObservers;
};

// How holders keep named entries of a quest: the first with that uid is replaced, a new one goes to the end. Only the
// first entry of a quest is told to observers, as an empty list.
namespace QuestEntries
{
    template <class Holder>
    auto* Find(Holder& holder, int questId, const std::string& uid)
    {
        using Entry =
            typename std::remove_reference_t<decltype(holder.QuestsDataHolder::GetData(questId).data)>::value_type;
        if (!holder.QuestsDataHolder::Contains(questId))
            return static_cast<Entry*>(nullptr);
        auto& entries = holder.QuestsDataHolder::GetData(questId).data;
        const auto found
            = std::find_if(entries.begin(), entries.end(), [&](const Entry& each) { return each.uid == uid; });
        return found == entries.end() ? nullptr : &*found;
    }
    template <class Holder>
    auto& Place(Holder& holder, int questId, const std::string& uid)
    {
        if (!holder.QuestsDataHolder::Contains(questId))
            holder.QuestsDataHolder::SetData(questId, {});
        if (auto* found = Find(holder, questId, uid))
            return *found;
        auto& added = holder.QuestsDataHolder::GetData(questId).data.emplace_back();
        added.uid = uid;
        return added;
    }
    template <class Holder>
    auto& Get(Holder& holder, int questId, const std::string& uid)
    {
        if (auto* found = Find(holder, questId, uid))
            return *found;
        throw std::out_of_range("quest " + std::to_string(questId) + " has no record of " + uid);
    }
}
