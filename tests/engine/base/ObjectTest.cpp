#include "engine/base/Signal.h"
#include "tests/Story.h"

#include <map>

namespace
{
    struct IDoor
    {
        virtual ~IDoor() = default;
        virtual void Open() = 0;
    };
    struct Door : Object, IDoor
    {
        Signal<int> moved;
        std::string name = "a door whose name lives on the heap";
        Ref<IDoor>* watched = nullptr;
        ~Door() override
        {
            if (watched != nullptr)
                Tell(*watched ? "seen" : "empty");
        }
        void Open() override { moved.Raise(int(name.size())); }
    };
    struct Listener : Object
    {
        explicit Listener(std::string name)
            : name(std::move(name))
        {
        }
        void On(int value) { Tell(name + std::to_string(value)); }
        void Twice(int) { Tell(name + "!"); }
        std::string name;
    };

    TEST(Objects, References)
    {
        auto door = std::make_unique<Door>();
        IDoor* plain = door.get();
        Ref<IDoor> byInterface(plain);
        Ref<Door> byClass(door.get());
        door->watched = &byInterface;
        Check("same object by class and interface", byInterface == byClass, true);
        std::map<const void*, int> places{{byInterface.Identity(), 1}};
        door.reset();
        Check("Ref is empty before the destructor runs (plain unique_ptr)", Story(), "empty");
        Check("Ref is empty", byInterface == nullptr, true);
        Check("a dead Ref keeps its identity", places.count(byClass.Identity()), 1);
        EXPECT_THROW(byClass->watched = nullptr, std::logic_error);
    }

    TEST(Objects, Signals)
    {
        Door door;
        auto a = std::make_unique<Listener>("a");
        auto b = std::make_unique<Listener>("b");
        Listener c("c"), late("late");
        door.moved.Add(a.get(), &Listener::On);
        door.moved.Add(&c,
            [&](int)
            {
                door.moved.Remove(b.get(), &Listener::On);
                door.moved.Add(&late, &Listener::On);
            });
        door.moved.Add(b.get(), &Listener::On);
        door.moved.Add(b.get(), &Listener::Twice);
        door.moved.Add(b.get(), &Listener::Twice);
        door.moved.Remove(a.get(), &Listener::Twice); // absent
        door.moved.Raise(1);
        Check("removed in a raise: still called; added: not", Story(), "a1 b1 b! b!");
        b.reset();
        door.moved.Raise(2);
        Check("dead subscriber is silent", Story(), "a2 late2");

        const std::size_t before = door.moved.Size();
        for (int i = 0; i < 10000; ++i)
        {
            Listener shortLived("x");
            door.moved.Add(&shortLived, &Listener::On);
        }
        Check("10,000 forgotten subscriptions don't pile up", door.moved.Size() < before + 16, true);

        // "push" returns it to the pool and forgets its subscribers; a later handler takes it out and wires it anew.
        Door pooled;
        pooled.moved.Add(&c, [&](int) { pooled.moved = {}; });
        pooled.moved.Add(&c, [&](int) { pooled.moved.Add(&late, &Listener::On); });
        pooled.moved.Raise(3);
        Check("the first raise doesn't touch the new subscribers", Story(), "");
        pooled.moved.Raise(4);
        Check("... the next one does", Story(), "late4");
        pooled.moved = {};
        pooled.moved.Add(&c, [](int) { throw std::runtime_error("handler"); });
        pooled.moved.Add(&c, &Listener::On);
        try
        {
            pooled.moved.Raise(5);
        }
        catch (const std::exception& error)
        {
            Tell(error.what());
        }
        Check("an error ends the raise and reaches the raiser", Story(), "handler");

        // A handler destroys the object whose signal is being raised.
        auto doomed = std::make_unique<Door>();
        doomed->moved.Add(&c, [&](int) { doomed.reset(); });
        doomed->moved.Add(&c, &Listener::On);
        doomed->Open();
        Check("signal dies in its own raise: the rest is still called", Story(), "c35");
    }
}
