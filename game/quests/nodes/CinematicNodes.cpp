#include "engine/graph/Graph.h"
#include "engine/scene/Template.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/levels/zovu/cinematics/BaseCinematic.h"
#include "game/levels/zovu/cinematics/CutScene.h"
#include "game/ui/framework/IWindowHandler.h"

// Nodes that play cinematics from templates. A flow that comes while one plays waits for its turn.
namespace
{
    // A template with that component on its root.
    template <class T>
    void CheckTemplate(const std::shared_ptr<Template>& stored, const JsonIn& in)
    {
        if (in.reading->isStrict && stored != nullptr && stored->Find<T>() == nullptr)
            in.Report("names a template without " + std::string(NameOf<T>()));
    }
    template <class T>
    struct TemplateIn : ValueIn<std::shared_ptr<Template>>
    {
        using ValueIn::ValueIn;
        void ReadAuthored(const JsonIn& in) override
        {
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
            for (std::size_t i = 0; authored.has_value() && i < authored->size(); ++i)
                CheckTemplate<T>((*authored)[i], in.At(i));
        }
    };

    // What all of them share: one play at a time, each with the values that it came with.
    class PlayingNode : public GraphNode
    {
    public:
        void OnInjected(Container& container) override { _scene = &container.Resolve<Scene>(); }

    protected:
        void Enqueue(std::function<void()> play)
        {
            _waiting.push_back(std::move(play));
            if (!_isPlaying)
                PlayNext();
        }
        // The play is over: its flow goes on, then the next one has its turn.
        void Finish(const FlowOut& out, const Flow& flow)
        {
            Fire(out, flow);
            _isPlaying = false;
            PlayNext();
        }
        template <class T>
        T& Create(const Template& stored) const
        {
            SceneObject& object = stored.Instantiate(*_scene);
            if (T* found = object.Find<T>())
                return *found;
            object.Destroy();
            throw std::invalid_argument("the template " + stored.name + " has no " + std::string(NameOf<T>()));
        }
        // Somebody else may take it away while it plays: then it is over, too.
        Task<> WatchFor(Ref<Component> played, std::function<void()> end)
        {
            co_await Until([played] { return !played; });
            end();
        }

    private:
        void PlayNext()
        {
            while (!_isPlaying && !_waiting.empty())
            {
                const auto play = std::move(_waiting.front());
                _waiting.pop_front();
                _isPlaying = true;
                try
                {
                    play();
                }
                catch (...)
                {
                    _isPlaying = false;
                    if (_waiting.empty())
                        throw;
                    Log::Exception(std::current_exception());
                }
            }
        }
        std::deque<std::function<void()>> _waiting;
        bool _isPlaying = false;
        Scene* _scene = nullptr;
    };
}
