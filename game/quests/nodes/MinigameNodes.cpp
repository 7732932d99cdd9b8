/*
 * Starts mini-games of two kinds and turns their end into a branch or a condition. A facade game
 * is found by its type and reports through EndGameEvent, which both its start node and the
 * condition listen to. A window game is opened by the mediator with a data provider; that provider
 * goes out on a port, and the status node takes it and waits for one of its three events.
 */
#include "game/level/MinigamesMediator.h"
#include "game/minigames/IMinigameFacade.h"
#include "game/quests/engine/ConditionNode.h"
#include "game/ui/framework/WindowTypeName.h"

// Nodes that start mini-games and go on as those end.
namespace
{
    // Each arrival hears of one outcome. A game that refuses to start counts as closed.
    class StartFacadeMinigameNode : public GraphNode
    {
    public:
        // The facades are plain pointers that this node does not own, so they must outlive any
        // game started here.
        void Inject(std::vector<IMinigameFacade*> facades) { _facades = std::move(facades); }

    private:
        RequiredIn<FacadeMinigame> Type{this, "Type"};
        FlowOut Win{this, "Win"}, Lose{this, "Lose"}, Close{this, "Close"};
        FlowIn In{this, "In", &StartFacadeMinigameNode::Start};
        std::vector<IMinigameFacade*> _facades;

        Task<> Start(Flow flow)
        {
            const FacadeMinigame type = Type.Get();
            const auto found = std::find_if(
                _facades.begin(), _facades.end(), [type](const auto* each) { return each->Type() == type; });
            // Start is an ordinary function that returns the task of Play, so this throw reaches
            // the caller directly and not through a task.
            if (found == _facades.end())
                throw std::invalid_argument("Unknown type " + Records::EnumToText(type));
            return Play(**found, std::move(flow));
        }

        Task<> Play(IMinigameFacade& facade, Flow flow)
        {
            // Set by whichever comes first, the end event or a refused start. It is shared because
            // the handler can outlive this coroutine, which returns once the game runs.
            const auto hasEnded = std::make_shared<bool>(false);
            // The lambda needs its own handler number to remove itself, but that number is known
            // only after Add returns, so both sides share this cell.
            const auto handler = std::make_shared<std::size_t>(0);
            *handler = facade.EndGameEvent.Add(this,
                [this, &facade, flow, hasEnded, handler](EndGameReason reason)
                {
                    if (std::exchange(*hasEnded, true))
                        return;
                    facade.EndGameEvent.Remove(this, *handler);
                    End(reason, flow);
                });
            // Stays false when StartGame throws. The handler is already attached by now, so a game
            // that ends while it is still starting is not missed.
            bool isRunning = false;
            try
            {
                isRunning = co_await facade.StartGame();
            }
            catch (...)
            {
                Log::Exception(std::current_exception());
            }
            // A running game must leave the flag alone, or the handler would later swallow the
            // real end. After a refused start the flag is taken here; if it was already true, the
            // handler has passed on the outcome and Close must not follow.
            if (isRunning || std::exchange(*hasEnded, true))
                co_return;
            facade.EndGameEvent.Remove(this, *handler);
            co_await NextFrame(); // the graph may try again at once
            Close.Call(flow);
        }

        void End(EndGameReason reason, const Flow& flow)
        {
            if (reason == EndGameReason::Win)
                Fire(Win, flow);
            else if (reason == EndGameReason::Lose)
                Fire(Lose, flow);
            else if (reason == EndGameReason::Close)
                Fire(Close, flow);
        }
    };
    REGISTER_NODE(StartFacadeMinigameNode)

    // Opens a mini-game that is a window; a MinigameStatusProviderNode tells how it went.
    class StartMinigameNode : public GraphNode
    {
    public:
        void Check(const JsonIn& place) const override
        {
            const auto& windows = MinigamesMediator::MinigameWindows;
            if (std::find(windows.begin(), windows.end(), _windowType) == windows.end())
                place.Report("names no mini-game's window as \"windowType\"");
        }

    private:
        WindowType _windowType{};
        FlowIn _start{this, {"StartMinigame", "input_flow_start_minigame"}, &StartMinigameNode::Start};
        FlowOut _started{this, "GameStarted"};
        ValueIn<Ref<IMinigameDataProvider>> _given{this, {"MinigameDataProvider", "input_minigame_data_provider"}};
        ValueOut<Ref<IMinigameDataProvider>> _minigameData{this, {"GameData", "output_game_data"}};
        // Each provider has its own allocation, so references handed out stay valid when the
        // vector grows.
        std::vector<std::unique_ptr<MinigameData>> _made; // an earlier game may still be open
        Service<MinigamesMediator> _minigamesMediator{this};
        BOOST_DESCRIBE_CLASS(StartMinigameNode, (), (), (), (_windowType))

        void Start(Flow)
        {
            _minigameData.value = _given.Get();
            // A provider that is given takes precedence; without one each start makes a fresh one,
            // so two games do not share their data.
            if (!_minigameData.value)
                _minigameData.value = *_made.emplace_back(std::make_unique<MinigameData>());
            _minigamesMediator->StartMiniGame(_windowType, *_minigameData.value);
            // The arriving flow ends here; what follows runs with a new one.
            _started.Call({});
        }
    };
    REGISTER_NODE(StartMinigameNode)

    // Tells one outcome for each start.
    class MinigameStatusProviderNode : public GraphNode
    {
        FlowOut _complete{this, "OnMinigameComplete"}, _closed{this, "OnMinigameClosed"},
            _failed{this, "OnMinigameFailed"};
        FlowIn _start{this, {"Start", "input_start"}, &MinigameStatusProviderNode::Start};
        RequiredIn<Ref<IMinigameDataProvider>> _given{this, {"MinigameDataProvider", "input_minigame_data_provider"}};
        ValueOut<Ref<IMinigameDataProvider>> _passed{
            this, {"MinigameDataProvider", "output_minigame_data_provider"}, [this] { return _given.Get(); }};
        Ref<IMinigameDataProvider> _watched;

        void Start(Flow)
        {
            // Starting again drops the former provider first, so an event from it can no longer be
            // taken for one of the new game.
            Leave();
            _watched = Need(_given.Get());
            if (!_watched)
                return;
            _watched->OnComplete.Add(this, &MinigameStatusProviderNode::OnComplete);
            _watched->OnGameClosed.Add(this, &MinigameStatusProviderNode::OnClosed);
            _watched->OnFailed.Add(this, &MinigameStatusProviderNode::OnFailed);
        }
        void OnComplete() { End(_complete); }
        void OnClosed() { End(_closed); }
        void OnFailed() { End(_failed); }
        void End(const FlowOut& out)
        {
            // _watched is emptied with the first outcome, so a provider that reports completion
            // and then closing fires just OnMinigameComplete.
            if (!_watched)
                return;
            // Must precede the Fire: the graph may start this node again from there, and leaving
            // afterwards would remove the new handlers.
            Leave();
            Fire(out);
        }
        void Leave()
        {
            if (const auto left = std::exchange(_watched, {}))
            {
                left->OnComplete.Remove(this, &MinigameStatusProviderNode::OnComplete);
                left->OnGameClosed.Remove(this, &MinigameStatusProviderNode::OnClosed);
                left->OnFailed.Remove(this, &MinigameStatusProviderNode::OnFailed);
            }
        }
    };
    REGISTER_NODE(MinigameStatusProviderNode)

    // That game was won since tracking began; one that was lost or left may still be won later.
    class IsMinigameCompletedCondition : public QuestCondition
    {
    public:
        IsMinigameCompletedCondition(FacadeMinigame minigameType, std::vector<IMinigameFacade*> facades)
            : _minigameType(minigameType)
            , _facades(std::move(facades))
        {
        }

    protected:
        void StartTracking() override
        {
            const auto found = std::find_if(
                _facades.begin(), _facades.end(), [this](const auto* each) { return each->Type() == _minigameType; });
            if (found == _facades.end())
                throw std::invalid_argument("the level has no mini-game " + Records::EnumToText(_minigameType));
            _currentFacade = *found;
            _currentFacade->EndGameEvent.Add(this, &IsMinigameCompletedCondition::OnEndGame);
            SetState(false);
        }
        void StopTracking() override
        {
            // Null when StartTracking never got as far as choosing a facade, for instance because
            // it threw.
            if (_currentFacade != nullptr)
                _currentFacade->EndGameEvent.Remove(this, &IsMinigameCompletedCondition::OnEndGame);
        }

    private:
        void OnEndGame(EndGameReason reason)
        {
            // Nothing here sets the state back to false, so a loss after a win changes nothing
            // until tracking starts anew.
            if (reason == EndGameReason::Win)
                SetState(true);
        }
        FacadeMinigame _minigameType;
        std::vector<IMinigameFacade*> _facades;
        IMinigameFacade* _currentFacade = nullptr;
    };

    REGISTER_NODE_AS(IsMingameCompletedConditionNode,
        ConditionNode<IsMinigameCompletedCondition, Parameter<FacadeMinigame, "minigame">>)
}
