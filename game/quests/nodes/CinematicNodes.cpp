/*
 * Graph nodes that create a cinematic or cut scene from a template, play it and pass the flow on
 * when it's over. Each Play reads its inputs, waits until the node is free, takes a Turn, and
 * starts the playing inside Begin, which turns an exception into an immediate end. Event handlers
 * and the waiting coroutine share a small heap-allocated state, through which the end is reported.
 * "Ending" fires while the cinematic still plays, "Out" after it. A missing template doesn't stop
 * the flow: it goes straight to "Out".
 */
#include "engine/graph/GraphNode.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/Template.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/level/cinematics/CutScene.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

// Nodes that play cinematics from templates. A flow that comes while one plays waits for its turn.
namespace
{
    // A template with that component on its root.
    template <class T>
    void CheckTemplate(const std::shared_ptr<Template>& stored, const JsonIn& in)
    {
        // Checked only in strict reading. An empty input isn't reported, since the nodes pass over
        // a null template.
        if (in.reading->isStrict && stored != nullptr && stored->Find<T>() == nullptr)
            in.Report("names a template without " + std::string(NameOf<T>()));
    }
    template <class T>
    struct TemplateIn : ValueIn<std::shared_ptr<Template>>
    {
        using ValueIn::ValueIn;
        void ReadAuthored(const JsonIn& in) override
        {
            // The base has to read first, as it fills the `authored` value that is checked next.
            ValueIn::ReadAuthored(in);
            CheckTemplate<T>(authored, in);
        }
    };
    template <class T>
    struct TemplatesIn : ValueIn<std::optional<std::vector<std::shared_ptr<Template>>>>
    {
        using ValueIn::ValueIn;
        void ReadAuthored(const JsonIn& in) override
        {
            ValueIn::ReadAuthored(in);
            // Reports through in.At(i), so the message points to the template at fault and not to
            // the whole list.
            for (std::size_t i = 0; authored.has_value() && i < authored->size(); ++i)
                CheckTemplate<T>((*authored)[i], in.At(i));
        }
    };

    template <class T>
    T& Create(const Template& stored)
    {
        SceneObject& object = stored.Instantiate(*SceneManager::Current().GetActive());
        if (T* found = object.Find<T>())
            return *found;
        // The copy is already in the active scene, so it's removed before the throw. Otherwise it
        // would stay there with nobody to own it.
        object.Destroy();
        throw std::invalid_argument("the template " + stored.name + " has no " + std::string(NameOf<T>()));
    }

    // What can't play is over at once: the error is logged, and the story goes on.
    void Begin(const FlowIn& in, bool& isOver, const std::function<void()>& play)
    {
        bool hasBegun = false;
        Log::Guard(
            [&]
            {
                in.Guard(play);
                hasBegun = true;
            });
        // An end already reported during `play` is kept. If `play` throws, hasBegun stays false
        // and this becomes true, so the wait that follows ends at once.
        isOver = isOver || !hasBegun;
    }

    // Held while a node plays.
    class Turn
    {
    public:
        explicit Turn(bool& isPlaying)
            : _isPlaying(isPlaying)
        {
            // Set here and cleared in the destructor, so the node is freed on each way out of the
            // scope, also when the coroutine is destroyed in the middle of its wait.
            _isPlaying = true;
        }
        // A copy would free the node when it's destroyed, while the first holder still plays.
        Turn(const Turn&) = delete;
        ~Turn() { _isPlaying = false; }

    private:
        bool& _isPlaying;
    };

    // Held by shared pointer, because the event handlers can live longer than the coroutine that
    // made it.
    struct Progress
    {
        bool isOver = false;
        bool isKept = false; // it leaves with the scene
    };

    class PlayCinematicNode : public GraphNode
    {
    protected:
        // The step that a derived node replaces. It gets the progress too, so that it can end the
        // playing by its own events.
        virtual Ref<BaseCinematic> CreateCinematic(const Template& stored, const std::shared_ptr<Progress>&)
        {
            return Create<BaseCinematic>(stored);
        }

    private:
        TemplateIn<BaseCinematic> _template{this, "Cinematic Template"};
        ValueIn<CinematicSource> _source{this, "Cinematic Source", CinematicSource::QuestCustom};
        FlowOut _out{this, "Out"}, _ending{this, "Ending"};
        FlowIn _in{this, "In", &PlayCinematicNode::Play};
        bool _isPlaying = false;

        Task<> Play(Flow flow)
        {
            // Both inputs are read before the wait, so a flow in the queue plays what they gave
            // when it arrived.
            const std::shared_ptr<Template> stored = _template.Get();
            const CinematicSource source = _source.Get();
            if (stored != nullptr)
            {
                // Tests again after each frame, since another waiting flow may have taken the turn
                // first.
                while (_isPlaying)
                    co_await NextFrame();
                // Nothing is awaited between the test and this line, so two flows can't both find
                // the node free.
                const Turn turn(_isPlaying);
                const auto progress = std::make_shared<Progress>();
                Ref<BaseCinematic> cinematic;
                Begin(_in, progress->isOver,
                    [&]
                    {
                        cinematic = CreateCinematic(*stored, progress);
                        // The handlers are added before Play, so that an event raised inside Play
                        // itself is heard.
                        cinematic->Ending.Add(this,
                            [this, flow, progress]
                            {
                                // Silent once the playing is over, for example after the tutorial
                                // was skipped.
                                if (!progress->isOver)
                                    Fire(_ending, flow);
                            });
                        cinematic->CinematicEnd.Add(this, [progress] { progress->isOver = true; });
                        cinematic->Play(source);
                    });
                // Also ends when the cinematic has been destroyed from outside, which would
                // otherwise never report its end.
                co_await Until([cinematic, progress] { return progress->isOver || !cinematic; });
                // A QuestFinal cinematic stays in the scene, and so does a kept one. The others
                // are removed here.
                if (cinematic && source != CinematicSource::QuestFinal && !progress->isKept)
                    cinematic->GetObject().Destroy();
            }
            // The Turn ended with the block above, so a flow that leads from here back to "In"
            // finds the node free.
            _out.Call(flow);
        }
    };
    REGISTER_NODE(PlayCinematicNode)

    // One with the button that skips the tutorial: that ends it, and the story begins.
    class PlayTutorialCinematicNode : public PlayCinematicNode
    {
    public:
        enum class TutorialCinematicConfig
        {
            Intro = 0,
            Drone = 1,
            End = 2
        };
        BOOST_DESCRIBE_NESTED_ENUM(TutorialCinematicConfig, Intro, Drone, End)

    private:
        RequiredIn<TutorialCinematicConfig> _inputCinematicConfig{this, "Config Type"};
        Service<GameScripts::Configs::IConfigHolder> _configHolder{this};
        Service<GlobalDataHolder> _globalDataHolder{this};
        Service<SceneController> _sceneController{this};

        TutorialCinematicSetting GetSetting() const
        {
            const CommonConfig config = _configHolder->CommonConfig();
            switch (_inputCinematicConfig.Get())
            {
                case TutorialCinematicConfig::Intro:
                    return config.startCinematic;
                case TutorialCinematicConfig::Drone:
                    return config.midCinematic;
                case TutorialCinematicConfig::End:
                    return config.finalCinematic;
            }
            // Reached only by a value outside the enum, which gets default settings.
            return {};
        }
        Ref<BaseCinematic> CreateCinematic(const Template& stored, const std::shared_ptr<Progress>& progress) override
        {
            auto& cinematic = Create<TutorialCinematic>(stored);
            // Comes before Play, which the base node calls after this method has returned.
            cinematic.Init(GetSetting());
            cinematic.TutorialEnd.Add(this,
                [this, progress]
                {
                    // Ignores a skip that comes after the end, so the level isn't loaded by it.
                    if (progress->isOver)
                        return;
                    // The first flag ends the wait and silences "Ending". The second keeps the
                    // node from destroying the cinematic while the loading scene is on its way.
                    progress->isOver = progress->isKept = true;
                    _globalDataHolder->Data().isTutorialActive = false;
                    _sceneController->LoadLoadingScene(Scenes::Level1, Scenes::LoadingScene);
                });
            return cinematic;
        }
    };
    REGISTER_NODE(PlayTutorialCinematicNode)

    // One after the other; the screen stays covered between them.
    class PlayCinematicSequenceNode : public GraphNode
    {
        TemplatesIn<BaseCinematic> _templates{this, "Cinematic Template"};
        ValueIn<CinematicSource> _source{this, "Cinematic Source", CinematicSource::QuestCustom};
        FlowOut _out{this, "Out"}, _ending{this, "Ending"};
        FlowIn _in{this, "In", &PlayCinematicSequenceNode::Play};
        Service<IWindowHandler> _windowHandler{this};
        bool _isPlaying = false;

        Task<> Play(Flow flow)
        {
            const auto templates = _templates.Get();
            CinematicSource source = CinematicSource::QuestCustom;
            // Reads the source once per template and keeps the last value for all of them: three
            // templates mean three reads, and none means no read.
            for (std::size_t i = 0; templates.has_value() && i < templates->size(); ++i)
                source = _source.Get();
            if (templates.has_value() && !templates->empty())
            {
                while (_isPlaying)
                    co_await NextFrame();
                const Turn turn(_isPlaying);
                // All are created before the first one plays. One that fails is logged and left
                // out, and the rest still play.
                const std::vector<Ref<BaseCinematic>> cinematics = CreateAll(*templates);
                for (const Ref<BaseCinematic>& each : cinematics)
                    co_await PlayOne(each, source, flow);
                // Each Ending opens the blocker, and only this line closes it, after the last
                // cinematic. That keeps the screen covered from one to the next.
                _windowHandler->CloseWindow(WindowType::ScreenBlocker);
            }
            _out.Call(flow);
        }
        std::vector<Ref<BaseCinematic>> CreateAll(const std::vector<std::shared_ptr<Template>>& templates) const
        {
            std::vector<Ref<BaseCinematic>> cinematics;
            for (const std::shared_ptr<Template>& stored : templates)
                if (bool isFailed = false; stored != nullptr)
                    Begin(_in, isFailed,
                        [&]
                        {
                            cinematics.push_back(Create<BaseCinematic>(*stored));
                            // Kept inactive, so that those still waiting don't show during the
                            // ones before them.
                            cinematics.back()->GetObject().SetActive(false);
                        });
            return cinematics;
        }
        Task<> PlayOne(Ref<BaseCinematic> cinematic, CinematicSource source, Flow flow)
        {
            // It was created before the others played, and may have been destroyed since.
            if (!cinematic)
                co_return;
            const auto isOver = std::make_shared<bool>(false);
            cinematic->Ending.Add(this,
                [this, flow]
                {
                    // The cover is opened first, so the nodes behind "Ending" start with the
                    // blocker already requested.
                    _windowHandler->OpenWindow(WindowType::ScreenBlocker);
                    Fire(_ending, flow);
                });
            cinematic->CinematicEnd.Add(this, [isOver] { *isOver = true; });
            Begin(_in, *isOver, [&] { cinematic->Play(source); });
            co_await Until([cinematic, isOver] { return *isOver || !cinematic; });
            // Destroyed whatever the source is. Unlike the single node, this one makes no
            // exception for QuestFinal.
            if (cinematic)
                cinematic->GetObject().Destroy();
        }
    };
    REGISTER_NODE(PlayCinematicSequenceNode)

    class PlayCutSceneNode : public GraphNode
    {
        TemplateIn<CutScene> _template{this, "CutScene Template"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &PlayCutSceneNode::Play};
        bool _isPlaying = false;

        Task<> Play(Flow flow)
        {
            if (const std::shared_ptr<Template> stored = _template.Get())
            {
                while (_isPlaying)
                    co_await NextFrame();
                const Turn turn(_isPlaying);
                Ref<CutScene> cutScene;
                const auto isOver = std::make_shared<bool>(false);
                Begin(_in, *isOver,
                    [&]
                    {
                        cutScene = Create<CutScene>(*stored);
                        // Added before Play, so a cut scene that completes inside Play isn't
                        // waited for.
                        cutScene->CutSceneCompleteEvent.Add(this, [isOver] { *isOver = true; });
                        cutScene->Play();
                    });
                // A cut scene that failed to start, completed or was destroyed from outside ends
                // the wait alike, and the flow goes on.
                co_await Until([cutScene, isOver] { return *isOver || !cutScene; });
                if (cutScene)
                    cutScene->GetObject().Destroy();
            }
            _out.Call(flow);
        }
    };
    REGISTER_NODE(PlayCutSceneNode)
}
