/*
 * These graph nodes play sounds, switch music and drive particle systems. Most do their work at
 * once and pass the flow on, with the audio calls that may fail wrapped in a guard so that the
 * output is still called. Muting is keyed by the graph and not by the node, which is how several
 * nodes act on one silence. The boom box show is the exception: it runs as a coroutine over
 * authored steps and shares a cancellation with its stop input.
 */
#include "engine/graph/CallableNodes.h"
#include "engine/graph/Graph.h"
#include "engine/render/ParticleSystem.h"
#include "game/core/audio/ThemeManager.h"
#include "game/quests/nodes/ContentPorts.h"

// Nodes for what is seen and heard. A sound that can't play is an error in the log; the flow goes on.
namespace
{
    class PlaySoundFromAudioSystemNode : public GraphNode
    {
    public:
        void RegisterPorts(const JsonIn&) override
        {
            // The port exists only if the authored flag asks for it, so the flag must be filled in
            // before ports are registered. Play tells the two kinds of sound apart by this
            // pointer: null means a sound without a place.
            if (_playAtTransform)
                _transform = &AddPort<RequiredIn<Ref<Transform>>>("Transform");
        }

    private:
        FlowOut _out{this, "Out"};
        SoundIn _clip{this, "AudioClip"};
        ValueIn<Ref<Transform>>* _transform = nullptr;
        FlowIn _in{this, "In", &PlaySoundFromAudioSystemNode::Play};
        bool _playAtTransform = false;
        Service<IAudioSystem> _audioSystem{this};
        BOOST_DESCRIBE_CLASS(PlaySoundFromAudioSystemNode, (), (), (), (_playAtTransform))

        void Play(Flow flow)
        {
            // The inputs are read outside the guard, which covers just the call to the audio
            // system.
            const std::string clip = _clip.Get();
            if (_transform == nullptr)
                Log::Guard([&] { _audioSystem->PlaySound(clip); });
            else if (Transform* transform = Need(_transform->Get()))
                Log::Guard([&] { _audioSystem->PlaySound3DAtTransform(clip, *transform); });
            _out.Call(flow);
        }
    };
    REGISTER_NODE(PlaySoundFromAudioSystemNode)

    struct SetParticleSystemColorNode : GraphNode
    {
        // The leading colons are needed because the member has the same name as its type.
        ValueIn<::Color> Color{this, "Color"};
        ValueIn<Ref<ParticleSystem>> Particles{this, "ParticleSystem"};
        FlowIn In{this, "", &SetParticleSystemColorNode::Set};
        FlowOut Out{this, ""};

        void Set(Flow flow)
        {
            const ::Color color = Color.Get();
            // Particles are optional here: with none given, the colour has no effect and the flow
            // passes on.
            if (const Ref<ParticleSystem> particles = Particles.Get())
                particles->startColor = color;
            Out.Call(flow);
        }
    };
    REGISTER_NODE(SetParticleSystemColorNode)

    // Silences the level's music for this graph. The nodes of one graph share the silence; it ends with the graph.
    class BackgroundMusicControllerNode : public GraphNode
    {
    public:
        // This runs for each such node when the graph stops, so the same key can be unmuted
        // several times, also if it was never muted.
        void OnGraphStopped() override { _audioSystem->MuteMusic(false, &GetGraph()); }

    private:
        FlowOut _out{this, ""};
        // The flag says whether to mute, so the play input passes false and the stop input true.
        FlowIn _play{this, "Play Background Music", [this](const Flow& flow) { Mute(false, flow); }};
        FlowIn _stop{this, "Stop Background Music", [this](const Flow& flow) { Mute(true, flow); }};
        Service<IAudioSystem> _audioSystem{this};

        void Mute(bool isMuted, const Flow& flow)
        {
            _audioSystem->MuteMusic(isMuted, &GetGraph());
            _out.Call(flow);
        }
    };
    REGISTER_NODE(BackgroundMusicControllerNode)

    struct SetMusicThemeNode : GraphNode
    {
        SoundIn Theme{this, "Theme"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &SetMusicThemeNode::Set};

        void Set(Flow flow)
        {
            const std::string theme = Theme.Get();
            // If the theme can't be played, the guard keeps the failure from skipping the output
            // below.
            Log::Guard([&] { _themeManager->PlayTheme(theme); });
            Out.Call(flow);
        }

    private:
        Service<ThemeManager> _themeManager{this};
    };
    REGISTER_NODE(SetMusicThemeNode)

    struct StopSoundNode : GraphNode // graphs rely on it to do nothing
    {
        FlowOut Out{this, ""};
        FlowIn In{this, "In", [this](const Flow& flow) { Out.Call(flow); }};
    };
    REGISTER_NODE(StopSoundNode)

    struct InstrumentsCombination // one step of the show
    {
        ::Color Color;
        AudioEventReference Sound;
        std::string SoundName; // for the author
        int DelayInMilliseconds = 0;
    };
    BOOST_DESCRIBE_STRUCT(InstrumentsCombination, (), (Color, Sound, SoundName, DelayInMilliseconds))

    // Lights and sounds of the boom box, step by step.
    class BoomBoxControllerNode : public GraphNode
    {
        using Particles = std::vector<Ref<ParticleSystem>>;
        FlowIn _play{this, "Play", &BoomBoxControllerNode::Run};
        FlowIn _stop{this, "Stop", &BoomBoxControllerNode::Stop};
        RequiredIn<Particles> _main{this, "Main Particles"}, _instruments{this, "Instruments Particles"};
        FlowOut _complete{this, "Complete"};
        std::vector<InstrumentsCombination> _combination;
        // Belongs to the run that was started last; Stop cancels through it.
        Cancellation _lastRun;
        Service<IAudioSystem> _audioSystem{this};
        BOOST_DESCRIBE_CLASS(BoomBoxControllerNode, (), (), (), (_combination))

        static void Each(const Particles& particles, const std::function<void(ParticleSystem&)>& callback)
        {
            // Lists may hold empty references; these are skipped, so one missing system doesn't
            // spoil the rest.
            for (const Ref<ParticleSystem>& each : particles)
                if (each)
                    callback(*each);
        }
        static void StopEach(const Particles& particles)
        {
            Each(particles, [](ParticleSystem& each) { each.Stop(); });
        }

        // Plays the main particles throughout and the instruments anew in each step. Steps with
        // delays of 500 and 250 ms reach "Complete" after about 750 ms. An empty list starts and
        // stops the main particles and completes at once.
        Task<> Run(Flow flow)
        {
            Each(_main.Get(), [](ParticleSystem& each) { each.Play(); });
            // The run keeps its own copy, which still refers to this run after the field has been
            // given a new one. Cancelling through the field must be visible in the copy for the
            // tests below to work.
            const Cancellation run = _lastRun = Cancellation();
            ClipHolderPointer sound;
            for (const InstrumentsCombination& step : _combination)
            {
                // The colour is set before Play, so that the system starts with this step's
                // colour.
                Each(_instruments.Get(),
                    [&](ParticleSystem& each)
                    {
                        each.startColor = step.Color;
                        each.Play();
                    });
                // The sound of the step before is cut off here, so a step's delay also limits how
                // long its sound is heard when another step follows.
                if (sound != nullptr)
                    sound->Stop();
                Log::Guard([&] { sound = _audioSystem->PlaySound(step.Sound.path); });
                // Cancelling ends the wait early. Dividing by 1000. keeps fractions: 250 ms is
                // 0.25 s, where whole-number division would give 0.
                co_await Seconds(step.DelayInMilliseconds / 1000.).Unless(run);
                StopEach(_instruments.Get());
                // The test stands after the wait, since that is where Stop can come in between.
                // The instruments are already off by then, and the main ones follow after the
                // loop.
                if (run.IsCancelled())
                    break;
            }
            StopEach(_main.Get());
            // A cancelled run ends without "Complete".
            if (!run.IsCancelled())
                _complete.Call(flow);
        }
        void Stop(Flow)
        {
            // The particles are stopped here directly, so they don't depend on when the waiting
            // run wakes up.
            StopEach(_main.Get());
            StopEach(_instruments.Get());
            _lastRun.Cancel();
        }
    };
    REGISTER_NODE(BoomBoxControllerNode)
}
