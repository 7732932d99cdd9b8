#pragma once

#include "game/data/DataHolder.h"
#include "game/data/FindOrAdd.h"

// One record per quest id, as it is saved.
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

// Holds one record per quest.
template <class T>
class QuestsDataHolder : public Extends<DataHolder<DataContainer<T>>>
{
public:
    using Base = Extends<DataHolder<DataContainer<T>>>;
    using Base::Base;

    bool Contains(int id) { return Find(id) != nullptr; }
    T& GetData(int id) // ask Contains first
    {
        if (auto* found = Find(id))
            return found->data;
        throw std::out_of_range("no record of quest " + std::to_string(id));
    }
    void SetData(int id, T data)
    {
        FindOrAdd(this->Data().containers, &Container::id, id).data = std::move(data);
    }

private:
    using Container = typename DataContainer<T>::Container;
    Container* Find(int id) { return FindEntry(this->Data().containers, &Container::id, id); }
};
