#include "engine/container/Container.h"
#include "tests/Story.h"

#include <boost/describe.hpp>

using namespace std::string_literals;

namespace
{
    struct ILog
    {
        virtual ~ILog() = default;
        virtual std::string Name() const = 0;
    };
    struct FileLog : Object, ILog
    {
        std::string name;
        explicit FileLog(std::string name)
            : name(std::move(name))
        {
            Tell("log:" + this->name);
        }
        std::string Name() const override { return name; }
    };
    struct IPart
    {
        virtual ~IPart() = default;
        virtual std::string Part() const = 0;
    };
    template <int Number>
    struct PartOf : Object, IPart, IInitializable, IDisposable, ITickable
    {
        PartOf() { Tell("new" + std::to_string(Number)); }
        std::string Part() const override { return std::to_string(Number); }
        void Initialize() override { Tell("init" + std::to_string(Number)); }
        void Tick() override { Tell("tick" + std::to_string(Number)); }
        void Dispose() override { Tell("end" + std::to_string(Number)); }
    };
    struct Missing;
    struct Whole : Object
    {
        Whole(
            ILog& log, std::vector<IPart*> parts, Missing* missing, Named<ILog, "net"> net, float speed, int count = 5)
        {
            Tell("whole:" + log.Name());
            for (const IPart* part : parts)
                Tell(part->Part());
            Tell(missing == nullptr ? "none" : "some");
            Tell(static_cast<ILog&>(net).Name() + std::to_string(speed).substr(0, 3) + std::to_string(count));
        }
    };
    struct Enemy : Object
    {
        Enemy(int level, ILog& log, std::string name)
            : text(name + std::to_string(level) + log.Name())
        {
        }
        std::string text;
    };
    struct Range : Object
    {
        Range(int low, int high) { Tell(std::to_string(low) + ".." + std::to_string(high)); }
    };
    struct Spawner : Object
    {
        explicit Spawner(Factory<Enemy(std::string, int)> make)
            : make(make)
        {
        }
        Factory<Enemy(std::string, int)> make;
    };

    TEST(Containers, Bindings)
    {
        Container project;
        project.Bind<IPart, IInitializable, IDisposable>().To<PartOf<1>>();
        project.Bind<ILog>().To<FileLog>().With("file"s);
        project.Bind<ILog>().To<FileLog>().With("net"s).Id("net");
        project.Bind<Enemy>().To<Enemy>().Transient();
        project.Bind<Spawner>().To<Spawner>();
        {
            Container scene(&project);
            scene.Bind<Whole>().To<Whole>().With(1.5f, 8).Eager();
            scene.Bind<IPart, IInitializable, ITickable>().To<PartOf<3>>();
            scene.Bind<IPart, IInitializable, ITickable>().To<PartOf<2>>();
            project.Start();
            Check("project start", Story(), "new1 init1");
            scene.Start();
            Check("parameters left to right, all in binding order", Story(),
                "log:file new3 new2 log:net whole:file 1 3 2 none net1.58 init3 init2");
            scene.Tick();
            Check("ticks in binding order", Story(), "tick3 tick2");
            scene.Bind<ILog>().To<FileLog>().With("scene"s);
            Check("nearest binding wins", scene.Resolve<ILog>().Name(), "scene");
            Check("a service of the parent keeps the parent's services", scene.Resolve<Spawner>().make("orc", 3)->text,
                "orc3file");
            Story();
        }
        project.Bind<Range>().To<Range>().With(1, 9);
        project.Resolve<Range>();
        Check("two arguments of one type, in order", Story(), "1..9");
        project.End();
        Check("dispose", Story(), "end1");
    }

    struct Relay : Object, ITickable // leaves the list inside its tick and sends the next one in
    {
        void Tick() override
        {
            Tell(name);
            container->ticks.Remove(this);
            if (next != nullptr)
                container->ticks.Add(next);
        }
        Container* container = nullptr;
        Relay* next = nullptr;
        std::string name;
    };
    TEST(Containers, Joining)
    {
        Container container;
        Relay first, second;
        first.container = second.container = &container;
        first.next = &second;
        first.name = "first";
        second.name = "second";
        container.ticks.Add(&first);
        for (int i = 0; i < 3; ++i, Tell("|"))
            container.Tick();
        Check("join and leave from inside a tick", Story(), "first | second | |");
        auto dying = std::make_unique<Relay>();
        container.ticks.Add(dying.get());
        dying.reset();
        container.Tick();
        Check("dying is leaving", Story(), "");
    }

    struct Rooster;
    struct Hen : Object
    {
        explicit Hen(Rooster&) {}
    };
    struct Rooster : Object
    {
        explicit Rooster(Hen&) {}
    };
    struct Farmer;
    struct Field : Object
    {
        explicit Field(Farmer&) { Tell("field"); }
    };
    struct Farmer : Object
    {
        void Inject(Field& field) // second step: by now others can be given this farmer
        {
            _field = &field;
            Tell("farmer");
        }
        Field* _field = nullptr;
    };
    struct Holder : Object
    {
        void Inject() { Load(); }
        virtual void Load() { Tell("base"); }
    };
    struct SaveHolder : Holder
    {
        void Load() override { Tell("save"); }
    };

    TEST(Containers, Circles)
    {
        Container container;
        container.Bind<Hen>().To<Hen>();
        container.Bind<Rooster>().To<Rooster>();
        container.Bind<Field>().To<Field>();
        container.Bind<Farmer>().To<Farmer>();
        container.Bind<Holder>().To<SaveHolder>();
        std::string problem;
        try
        {
            container.Resolve<Hen>();
        }
        catch (const ContainerError& error)
        {
            problem = error.what();
        }
        Check("two constructors that need each other are named", problem, "needs itself: Hen (for Hen > Rooster)");
        container.Resolve<Farmer>();
        Check("... and work with Inject on one side", Story(), "field farmer");
        container.Resolve<Holder>();
        Check("second step calls overridden operations", Story(), "save");
    }

    struct BrokenPart : Object, IPart
    {
        void Inject(Missing&) {}
        std::string Part() const override { return "broken"; }
    };

    TEST(Containers, WhatFailsIsLeftOut)
    {
        Container container;
        container.Bind<IPart>().To<PartOf<1>>();
        container.Bind<IPart, BrokenPart>().To<BrokenPart>();
        container.Bind<IPart>().To<PartOf<2>>();
        for (int time = 0; time < 2; ++time) // not half made the second time, either
        {
            std::string parts;
            for (const IPart* each : container.ResolveAll<IPart>())
                parts += each->Part();
            Check("the others are there", parts, "12");
            Check("... and it is named", Log::TakeProblems().size(), 1);
        }
        Story();
    }

    struct IProcess
    {
        virtual ~IProcess() = default;
        virtual void Run() = 0;
    };
    struct IAlert
    {
        virtual ~IAlert() = default;
        virtual void Alert() = 0;
    };
    struct Loader : Implements<IProcess, IDisposable>
    {
        explicit Loader(ILog& log)
            : log(log)
        {
        }
        void Inject(Holder&) { Tell("loader"); }
        void Run() override { Tell("run:" + log.Name()); }
        void Dispose() override { Tell("dispose"); }
        ILog& log;
    };
    struct PlainLoader : Extends<Loader> // has no Inject
    {
        using Extends::Extends;
    };
    struct LevelLoader : Extends<PlainLoader, IAlert>
    {
        explicit LevelLoader(ILog& log)
            : Extends(log)
        {
        }
        void Inject(ILog& log, int level) { Tell("level" + std::to_string(level) + log.Name()); }
        void Alert() override { Tell("alert"); }
    };
    struct EarthLoader : LevelLoader // named where the fields are described
    {
        using LevelLoader::LevelLoader;
        void Inject(Holder*) { Tell("earth"); }
        BOOST_DESCRIBE_CLASS(EarthLoader, (LevelLoader), (), (), ())
    };
    struct Optional : Object
    {
        Optional(Named<ILog, "net"> net, Named<ILog, "none"> none, Missing* missing)
        {
            Tell(net != nullptr ? static_cast<ILog&>(net).Name() : "no net");
            Tell(none == nullptr && missing == nullptr ? "empty" : "bound");
            static_cast<ILog&>(none).Name();
        }
    };

    TEST(Containers, Hierarchies)
    {
        Container container;
        container.Bind<Holder>().To<Holder>();
        container.Bind<ILog>().To<FileLog>().With("file"s);
        container.Bind<ILog>().To<FileLog>().With("net"s).Id("net");
        container.BindWithInterfaces<EarthLoader>().With(7);
        container.Start();
        Check("each class has its own Inject, the base's runs first", Story(), "log:file base loader level7file earth");
        container.Resolve<IProcess>().Run();
        container.Resolve<IAlert>().Alert();
        Check("bound under its interfaces, those of its bases, and itself", Story(), "run:file alert");
        Check("... as one object", container.Find<IAlert>() == container.Find<EarthLoader>(), true);

        container.Bind<Optional>().To<Optional>();
        std::string problem;
        try
        {
            container.Resolve<Optional>();
        }
        catch (const ContainerError& error)
        {
            problem = error.what();
        }
        Check("a named service and a pointer are empty when nothing is bound", Story(), "log:net net empty");
        Check("... and an empty one that is used says so", problem, "nothing bound as ILog none");
        container.End();
        Check("disposed as one of its interfaces", Story(), "dispose");
    }

    struct Bus : Object
    {
        Signal<int> rang;
    };
    struct SceneService : Object, IDisposable
    {
        explicit SceneService(Bus& bus) { bus.rang.Add(this, &SceneService::On); }
        void On(int) { Tell(text); }
        void Dispose() override { Tell("dispose"); }
        std::string text = "scene service, with a text on the heap";
    };

    TEST(Containers, DeadScene)
    {
        Container project;
        project.Bind<Bus>().To<Bus>();
        auto scene = std::make_unique<Container>(&project);
        scene->Bind<SceneService, IDisposable>().To<SceneService>();
        scene->Start();
        Bus& bus = project.Resolve<Bus>();
        bus.rang.Raise(1);
        Check("scene service hears the project", Story(), "scene service, with a text on the heap");
        bus.rang.Add(&bus, [&](int) { scene.reset(); });
        auto other = std::make_unique<Container>(&project);
        other->Bind<SceneService>().To<SceneService>().Eager();
        other->Start();
        bus.rang.Raise(2);
        Check("scene ends inside the raise", Story(),
            "scene service, with a text on the heap dispose scene service, with a text on the heap");
        other.reset();
        bus.rang.Raise(3);
        Check("dead scene is silent", Story(), "");
    }

    TEST(Containers, WindowsComeAndGo)
    {
        Container scene;
        scene.Bind<Bus>().To<Bus>();
        scene.Start();
        Container& window = scene.AddChild();
        window.Bind<SceneService, IDisposable>().To<SceneService>();
        window.Resolve<SceneService>();
        Check("seen from below only", scene.Find<SceneService>() == nullptr, true);
        scene.EndChild(window);
        Check("ends before its parent", Story(), "dispose");

        scene.Bind<SceneService, IDisposable>().To<SceneService>();
        Ref<SceneService> first = scene.Resolve<SceneService>();
        scene.Unbind<SceneService>();
        Check("taken out under all its contracts", scene.ResolveAll<IDisposable>().size(), 0);
        scene.Bind<SceneService>().To<SceneService>();
        Check("the next one is another", first == &scene.Resolve<SceneService>(), false);
        scene.AddChild().Bind<SceneService, IDisposable>().To<SceneService>().Eager();
        Check("the first lives on", bool(first), true);
        scene.End();
        Check("... and is disposed with the rest", Story(), "dispose");
    }
}
