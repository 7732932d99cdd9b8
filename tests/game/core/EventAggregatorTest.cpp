/*
 * Tries the event bus from both ends. Porters handle events and tell their names to the story; the
 * bus reaches them through the container that binds them or through Subscribe. Bells publish: an
 * installed bus finds them by their IPublisher binding, and what they announce while there is no
 * bus waits for one. Reading the Story also empties it, so an expectation covers only what was
 * told since the last reading.
 */
#include "engine/frame/Frame.h"
#include "game/core/events/Publisher.h"
#include "tests/Story.h"

namespace
{
    struct IRang : IEvent<IRang>
    {
    };
    struct Guest : Object
    {
        std::string name = "guest";
    };
    struct ICame : IEvent<ICame, Guest&, int>
    {
    };
    struct Porter : Implements<IRang, ICame>
    {
        explicit Porter(std::string name)
            : name(std::move(name))
        {
        }
        void OnEvent(EventTag<IRang>) override
        {
            Tell(name);
            if (react)
                react();
        }
        void OnEvent(EventTag<ICame>, Guest& guest, int count) override
        {
            Tell(name + ":" + guest.name + std::to_string(count));
        }
        std::string name;
        std::function<void()> react;
    };
    struct Bell : Implements<IPublisher<IRang, ICame>>
    {
        void Ring() { Event1(); }
        void Announce(Guest& guest) { Event2(guest, 2); }
    };

    TEST(EventAggregator, FindsHandlersInTheContainerAndFollowsALiveList)
    {
        Container container;
        container.BindWithInterfaces<Porter>().With(std::string("bound"));
        EventAggregatorInstaller().Install(container);
        container.Start();
        EventAggregator& bus = container.Resolve<EventAggregator>();
        Porter first("first"), second("second"), late("late");
        auto doomed = std::make_unique<Porter>("doomed");
        bus.Subscribe<IRang>(&first);
        bus.Subscribe<IRang>(doomed.get());
        bus.Subscribe<IRang>(&second);
        first.react = [&]
        {
            // doomed dies without unsubscribing and stands before second, so the walk under way
            // has to pass over a dead entry; late joins at the end and is still reached.
            doomed.reset();
            bus.Subscribe<IRang>(&late);
            for (int i = 0; i < 100; ++i) // an inner publication must not move what the outer one still has to reach
                bus.UnSubscribe<IRang>(&first), bus.Publish<ICame>(*std::make_unique<Guest>(), 0);
            // Drops what bound, first and the inner publications told, leaving only those who come
            // after first.
            Story();
        };
        bus.Publish<IRang>();
        EXPECT_EQ(Story(), "second late");
        second.react = [] { throw std::runtime_error("no"); };
        EXPECT_THROW(bus.Publish<IRang>(), std::runtime_error);
        // first has unsubscribed itself, and late, who stands behind second, is not reached
        // because the exception leaves Publish.
        EXPECT_EQ(Story(), "bound second");
    }

    TEST(EventAggregator, PublishersWithoutABusWaitForTheNextOne)
    {
        FrameLoop loop;
        Container project;
        project.Bind<Bell>().To<Bell>();
        project.Bind<IPublisher<>>().To<Bell>().Id("bound under the common base");
        Container second(&project);
        second.Bind<IPublisher<>>().Instance(project.Resolve<Bell>());
        Bell& bell = project.Resolve<Bell>();
        Porter porter("porter");
        {
            Container scene(&project);
            scene.Bind<IPublisher<>>().Instance(bell);
            EventAggregatorInstaller().Install(scene);
            scene.Start();
            scene.Resolve<EventAggregator>().Subscribe<IRang>(&porter);
            bell.Ring();
            EXPECT_EQ(Story(), "porter");
            porter.react = [] { throw std::runtime_error("broke"); };
            bell.Ring(); // logged, and the publisher goes on
            EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>{"broke"});
            porter.react = nullptr;
            // Clears what porter told before he threw, or the empty story expected below would
            // fail.
            Story();
        }
        EXPECT_FALSE(bell.EventAggregator);
        Guest guest;
        auto dying = std::make_unique<Guest>();
        bell.Announce(guest);
        // Waits like the one before it, but its guest dies before a bus comes, so it is dropped
        // and guest2 is told once.
        bell.Announce(*dying);
        dying.reset();
        loop.Step(0.02);
        EventAggregatorInstaller().Install(second);
        second.Start();
        second.Resolve<EventAggregator>().Subscribe<ICame>(&porter);
        // Waiting events arrive with the next frame and not on Start, which leaves time to
        // subscribe.
        EXPECT_EQ(Story(), "");
        loop.Step(0.02);
        EXPECT_EQ(Story(), "porter:guest2");
    }
}
