#include "engine/scene/Scene.h"
#include "tests/Story.h"

namespace
{
    struct Guard // a local whose destructor uses the owner
    {
        std::string& text;
        ~Guard() { Tell("guard:" + text); }
    };
    struct Worker : Object
    {
        std::string text = "worker";
    };
    struct ILeverEvent : IEvent<ILeverEvent>
    {
    };
    struct IAlarmEvent : IEvent<IAlarmEvent>
    {
    };
    struct ICaughtEvent : IEvent<ICaughtEvent, Worker&>
    {
    };
    struct Siren : Object, ILeverEvent, IAlarmEvent, ICaughtEvent
    {
        void OnEvent(EventTag<ILeverEvent>) override { Tell("lever"); }
        void OnEvent(EventTag<IAlarmEvent>) override { Tell("alarm"); }
        void OnEvent(EventTag<ICaughtEvent>, Worker& worker) override { Tell("caught:" + worker.text.substr(0, 6)); }
    };
    template <class Event, class... Payload>
    void RaiseEvent(Container& container, Payload&... payload)
    {
        for (Event* handler : container.ResolveAll<Event>())
            handler->OnEvent(EventTag<Event>(), payload...);
    }

    struct Clockwork : Object, IInitializable, ITickable, IFixedTickable
    {
        Clockwork() { Tell("service"); }
        void Initialize() override { Tell("initialize"); }
        void Tick() override { Tell("tick"); }
        void FixedTick() override { Tell("fixed-tick"); }
        std::string text = "clockwork text on the heap";
    };
    struct Probe : Component
    {
        void Inject(Clockwork& clockwork)
        {
            _clockwork = &clockwork;
            Tell("inject");
        }
        void OnWake() override { Tell("wake"); }
        void OnEnable() override { Tell("enable"); }
        void OnStart() override
        {
            Tell("start");
            StartRoutine(Steps());
            Later();
        }
        void OnFixedStep() override { Tell("fixed"); }
        void OnFrame() override { Tell("frame"); }
        void OnLate() override { Tell("late"); }
        void OnDisable() override { Tell("disable"); }
        void OnDestroy() override
        {
            Tell("destroy:" + _clockwork->text.substr(0, 9) + (Ref<Probe>(this) ? ":whole" : ":empty"));
        }
        Routine Steps()
        {
            co_await NextFrame();
            Tell("routine");
            co_await EndOfFrame();
            Tell("end-of-frame");
        }
        Task<> Later()
        {
            co_await NextFrame();
            Tell("task");
        }
        Clockwork* _clockwork = nullptr;
    };
    struct Quiet : Component
    {
        Routine StopsItself()
        {
            Tell("one");
            co_await NextFrame();
            StopRoutines();
            Tell("finishes");
            co_await NextFrame();
            Tell("never");
        }
        Routine Outer()
        {
            Guard guard{text};
            co_await Inner();
            Tell("outer");
        }
        Routine Inner()
        {
            co_await NextFrame();
            Tell("inner");
        }
        Routine DestroysItself()
        {
            Guard guard{text};
            co_await NextFrame();
            GetObject().Destroy();
            Tell(text);
            co_await NextFrame();
            Tell("never");
        }
        std::string text = "text of a quiet component";
    };
    struct View : Component // bound as an instance: dies before the services that hold a plain reference to it
    {
        std::string text = "view text that lives on the heap";
    };
    struct Presenter : Object, IDisposable
    {
        explicit Presenter(View& view)
            : view(view)
        {
        }
        void Dispose() override { Tell("dispose:" + view.text.substr(0, 4) + (Ref<View>(view) ? "alive" : "gone")); }
        View& view;
    };

    TEST(Scenes, SceneManager)
    {
        FrameLoop loop;
        Container project;
        Scene scene(&project);
        Container& services = scene.GetContainer();
        SceneObject& object = scene.Add("probe");
        object.Add<Probe>();
        View& view = scene.Add("view").Add<View>();
        services.Bind<Clockwork, IInitializable, ITickable, IFixedTickable>().To<Clockwork>();
        services.Bind<View>().Instance(view);
        services.Bind<Presenter, IDisposable>().To<Presenter>();
        services.Bind<Siren, ILeverEvent, IAlarmEvent, ICaughtEvent>().To<Siren>();
        scene.Open();
        Check("opening order", Story(), "service inject wake enable initialize");
        loop.Step(0.02);
        Check("first frame", Story(), "start fixed-tick fixed tick frame late");
        loop.Step(0.02);
        Check("second frame", Story(), "fixed-tick fixed tick task frame routine late end-of-frame");

        Worker worker;
        RaiseEvent<ILeverEvent>(services);
        RaiseEvent<ICaughtEvent>(services, worker);
        Check("each event has its own handler", Story(), "lever caught:worker");

        Quiet& quiet = scene.Add("quiet").Add<Quiet>();
        const auto routine = quiet.StartRoutine(quiet.StopsItself());
        for (int i = 0; i < 3; ++i)
            loop.Step(0);
        Check("routine stops itself: the step finishes, no more", Story(),
            "one tick frame finishes late tick frame late tick frame late");
        quiet.StartRoutine(quiet.Outer());
        quiet.GetObject().SetActive(false);
        Check("deactivating the host ends routines, inner ones too", Story(), "guard:text of a quiet component");
        Check("refused on an inactive object", quiet.StartRoutine(quiet.Outer()) == nullptr, true);
        Story();
        quiet.GetObject().SetActive(true);
        quiet.StartRoutine(quiet.DestroysItself());
        Ref<Quiet> ref(quiet);
        loop.Step(0);
        Check("routine destroys its own object: the step finishes", Story(),
            "tick frame text of a quiet component guard:text of a quiet component late");
        Check("gone", ref == nullptr, true);
        object.Destroy();
        Check("callbacks inside Destroy", Story(), "disable destroy:clockwork:whole");
        scene.Close();
        Check("service disposes after its view is gone, memory still there", Story(), "dispose:viewgone");
    }

    TEST(Scenes, WhoeverLacksAServiceNeverWakes)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        scene.Add("probe").Add<Probe>();
        scene.Add("quiet").Add<Quiet>();
        Log::TakeProblems();
        scene.Open();
        scene.Add("late").Add<Probe>();
        loop.Step(0.02);
        EXPECT_EQ(Story(), "");
        EXPECT_EQ(Log::TakeProblems().size(), 2u);
    }

    struct Leaver : Component
    {
        void OnFixedStep() override { GetObject().SetActive(false); }
    };

    TEST(Scenes, WhoeverIsTheLastToLeaveHisOwnStepLeavesNothingBehind)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        scene.Open();
        scene.Add("leaver").Add<Leaver>();
        loop.Step(0.02);
        scene.Add("newcomer"); // the steps are put in order again
        loop.Step(0.02);
        EXPECT_FALSE(scene.Find<Leaver>(true)->GetObject().IsActive());
    }

    struct Lock : Component
    {
        explicit Lock(std::string name, Lock* next = nullptr)
            : name(std::move(name))
            , next(next)
        {
        }
        void Inject(Clockwork&)
        {
            Tell("inject:" + name);
            if (next != nullptr) // a saved lock opens its door
            {
                next->GetObject().SetActive(true);
                next->GetObject().AddChild("late").Add<Lock>("late");
            }
            Tell(StartRoutine(Open()) != nullptr ? "accepted" : "refused");
        }
        void OnWake() override { Tell("wake:" + name); }
        Routine Open()
        {
            Tell("open:" + name);
            co_await NextFrame();
            Tell("opened:" + name);
        }
        std::string name;
        Lock* next;
    };
    struct SafeLock : Extends<Lock>
    {
        using Extends::Extends;
        void Inject(Container&) { Tell("safe"); }
    };

    TEST(Scenes, SceneStart)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& off = scene.Add("off");
        off.Add<SafeLock>("off");
        off.SetActive(false);
        SceneObject& door = scene.Add("door");
        door.SetActive(false);
        Lock& inner = door.Add<Lock>("door");
        scene.Add("lock").Add<Lock>("lock", &inner);
        scene.GetContainer().Bind<Clockwork, IInitializable>().To<Clockwork>();
        scene.opened.Add(&scene, [] { Tell("opened"); });
        scene.Open();
        Check("all are injected before any wakes; routines only where the object is on", Story(),
            "service inject:off refused safe inject:door refused inject:lock inject:late open:late accepted open:lock "
            "accepted"
            " opened wake:door wake:late wake:lock initialize");
        loop.Step(0);
        Check("... and the routines go on", Story(), "opened:late opened:lock");
    }
}
