/*
 * Registers graph nodes that read, drive and listen to InteractableFlow components, move or turn
 * scene objects, and find a backpack item. Nodes that act on a flow look it up through NeedFlow as
 * they run, while the two event nodes subscribe once and keep the flow in _flow. The motion nodes
 * choose their object with TargetOr; the animated ones go on when their tween completes, the
 * others wait in After and then set the value at once.
 */
#include "engine/animation/Tween.h"
#include "engine/graph/Graph.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/player/PlayerControllerNew.h"

// What graphs do with usable things, and simple motions. The flow nodes mean their "Target" or, without one, the object
// that runs the graph.
namespace
{
    // A given target wins over a flow on the agent. The result is null when neither yields one,
    // which NeedFlow turns into an exception.
    InteractableFlow* FindFlow(const GraphNode& node, const ValueIn<Ref<InteractableFlow>>& target)
    {
        if (const Ref<InteractableFlow> given = target.Get())
            return given.Get();
        const SceneObject* agent = node.GetGraph().GetAgent();
        return agent == nullptr ? nullptr : agent->Find<InteractableFlow>();
    }

    // For callers that cannot go on without a flow: they get a reference and need no null check of
    // their own.
    InteractableFlow& NeedFlow(const GraphNode& node, const ValueIn<Ref<InteractableFlow>>& target)
    {
        if (InteractableFlow* found = FindFlow(node, target))
            return *found;
        throw std::runtime_error("there is no InteractableFlow");
    }

    class InteractableFlowNode : public GraphNode
    {
    public:
        void OnAllNodesStarted() override
        {
            // Looked up once and kept, so a later change of the input does not move the
            // subscriptions. A missing flow throws here, before anything is subscribed.
            _flow = NeedFlow(*this, _target);
            _flow->OnInteracted.Add(this, &InteractableFlowNode::TellInteract);
            TellInitialize();
        }

    private:
        void TellInteract() { Fire(_onInteract); }
        void FireInitialize() { Fire(_onInitialize); }
        // Waits until the flow has started or is gone, then subscribes to later initialisations
        // and fires once itself. Without that direct call the graph would miss an initialisation
        // that happened before the subscription.
        Task<> TellInitialize()
        {
            co_await Until([this] { return !_flow || _flow->StartCalled(); });
            // The wait also ends when the flow disappears, so the reference is tested again before
            // use.
            if (!_flow)
                co_return;
            _flow->OnInitialized.Add(this, &InteractableFlowNode::FireInitialize);
            FireInitialize();
        }
        // Projects the offset from the flow to the source onto the interaction axis; zero counts
        // as forward. With the flow at (0, 0, 0), the axis (0, 0, 1) and a source at (1, 0, -2),
        // the product is -2 and the answer is false.
        bool IsForward() const
        {
            const InteractableFlow& flow = NeedFlow(*this, _target);
            // Without a source of its own the flow is judged by where the player stands.
            const Vector3 source = flow.InteractionSource ? flow.InteractionSource->GetPosition()
                                                          : _playerController->GetTransform().GetPosition();
            return Dot(source - flow.GetTransform().GetPosition(), flow.GetInteractionAxis()) >= 0;
        }

        FlowOut _onInitialize{this, "On Initialize"}, _onInteract{this, "On Interact"};
        ValueIn<Ref<InteractableFlow>> _target{this, "Target"};
        ValueOut<bool> _isForward{this, "Is Forward Interaction", [this] { return IsForward(); }};
        Ref<InteractableFlow> _flow;
        Service<PlayerControllerNew> _playerController{this};
    };
    REGISTER_NODE(InteractableFlowNode)

    struct InteractableFlowGetStateNode : GraphNode
    {
        // The flow is looked up each time this lambda runs, and it throws when there is none.
        ValueOut<std::string> State{this, "State", [this] { return NeedFlow(*this, Target).State(); }};
        ValueIn<Ref<InteractableFlow>> Target{this, "Target"};
    };
    REGISTER_NODE(InteractableFlowGetStateNode)

    struct InteractableFlowInitializeNode : GraphNode
    {
        ValueIn<Ref<InteractableFlow>> Target{this, "Target"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &InteractableFlowInitializeNode::Run};
        void Run(Flow flow)
        {
            // Out follows only after Initialize has returned; if no flow is found, the exception
            // keeps the graph from going on.
            NeedFlow(*this, Target).Initialize();
            Out.Call(flow);
        }
    };
    REGISTER_NODE(InteractableFlowInitializeNode)

    struct InteractableFlowInteractNode : GraphNode
    {
        ValueIn<Ref<InteractableFlow>> Target{this, "Target"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &InteractableFlowInteractNode::Run};
        void Run(Flow flow)
        {
            NeedFlow(*this, Target).Interact();
            Out.Call(flow);
        }
    };
    REGISTER_NODE(InteractableFlowInteractNode)

    struct InteractableFlowSetStateNode : GraphNode
    {
        FlowIn In{this, "In", &InteractableFlowSetStateNode::Run};
        FlowOut Out{this, "Out"};
        RequiredIn<std::string> State{this, "State"};
        ValueIn<Ref<InteractableFlow>> Target{this, "Target"};
        // A state can be held against its flow only when both are authored. If either is missing
        // there, the check is passed over.
        void Check(const JsonIn& place) const override
        {
            const Ref<InteractableFlow> thing = Target.FindAuthored().value_or(nullptr);
            if (const std::optional<std::string> state = State.FindAuthored(); thing && state)
                thing->CheckState(place, *state);
        }
        void Run(Flow flow)
        {
            // The flow is looked up at each run, so a changed target takes effect with the next
            // arrival.
            NeedFlow(*this, Target).SetState(State.Get());
            Out.Call(flow);
        }
    };
    REGISTER_NODE(InteractableFlowSetStateNode)

    class InteractableFlowOnStateChange : public GraphNode
    {
    public:
        void OnGraphStarted() override
        {
            // Taken from the input alone, with no fallback to the agent. An empty target
            // subscribes to nothing, so Out does not fire.
            _flow = _target.Get();
            if (_flow)
                _flow->OnStateChange.Add(this, &InteractableFlowOnStateChange::Tell);
        }

    private:
        void Tell() { Fire(_out); }

        // Reads the flow that was subscribed to, not the input again, so the state belongs to the
        // flow whose change fired Out.
        ValueOut<std::string> _state{this, "State", [this] { return _flow->State(); }};
        RequiredIn<Ref<InteractableFlow>> _target{this, "Target"};
        FlowOut _out{this, "Out"};
        Ref<InteractableFlow> _flow;
    };
    REGISTER_NODE(InteractableFlowOnStateChange)

    SceneObject& TargetOr(const GraphNode& node, const Ref<SceneObject>& target)
    {
        // With neither a target nor an agent this throws, so the motion nodes stop there instead
        // of calling Out as if something had moved.
        if (target)
            return *target;
        if (SceneObject* agent = node.GetGraph().GetAgent())
            return *agent;
        throw std::runtime_error("there is nothing to move");
    }

    // Each arrival moves on its own and goes on with its own flow.
    template <class Make>
    void Animate(GraphNode& node, const FlowOut& out, const Flow& flow, float delay, Make make)
    {
        // Building the tween reads the target, the end value and the duration now, before any
        // delay, so input changes made during the delay are not picked up.
        const Tween& tween = make();
        if (delay > 0)
            tween.SetDelay(delay);
        // The node may be gone when the tween ends, so the callback tests its reference first.
        // That test also guards out, which is captured by reference and is a member of the same
        // node; the flow is captured by value, so each arrival keeps its own.
        tween.OnComplete(
            [node = Ref<GraphNode>(node), &out, flow]
            {
                if (node)
                    node->Fire(out, flow);
            });
    }

    struct AnimateLocalPositionNode : GraphNode
    {
        ValueIn<Ref<SceneObject>> Target{this, "Target"};
        ValueIn<Vector3> Position{this, "Position"};
        ValueIn<float> Duration{this, "Duration"}, Delay{this, "Delay"};
        FlowIn In{this, "In", &AnimateLocalPositionNode::Run};
        FlowOut Out{this, "Out"};
        void Run(Flow flow)
        {
            // Out is not called here; it fires from the completion callback that Animate sets.
            Animate(*this, Out, flow, Delay.Get(),
                [this] { return Tween::LocalMove(TargetOr(*this, Target.Get()), Position.Get(), Duration.Get()); });
        }
    };
    REGISTER_NODE(AnimateLocalPositionNode)

    struct AnimateLocalRotationNode : GraphNode
    {
        ValueIn<Ref<SceneObject>> Target{this, "Target"};
        ValueIn<Vector3> Rotation{this, "Rotation"}; // degrees
        ValueIn<float> Duration{this, "Duration"}, Delay{this, "Delay"};
        FlowIn In{this, "In", &AnimateLocalRotationNode::Run};
        FlowOut Out{this, "Out"};
        void Run(Flow flow)
        {
            // The same path as for the position: Out waits for the tween to complete.
            Animate(*this, Out, flow, Delay.Get(),
                [this] { return Tween::Rotate(TargetOr(*this, Target.Get()), Rotation.Get(), Duration.Get(), true); });
        }
    };
    REGISTER_NODE(AnimateLocalRotationNode)

    Wait After(float delay) // whole milliseconds
    {
        // The cast cuts off fractions: 1.2345 becomes 1234 and waits 1.234 seconds, while 0.0009
        // becomes 0. Anything below one millisecond, negative delays included, waits on a
        // condition that already holds.
        const int milliseconds = int(delay * 1000);
        return milliseconds >= 1 ? Seconds(milliseconds / 1000.) : Until([] { return true; });
    }

    struct SetLocalPositionNode : GraphNode
    {
        ValueIn<Ref<SceneObject>> Target{this, "Target"};
        ValueIn<Vector3> Position{this, "Position"};
        ValueIn<float> Delay{this, "Delay"};
        FlowIn In{this, "In", &SetLocalPositionNode::Run};
        FlowOut Out{this, "Out"};
        Task<> Run(Flow flow)
        {
            co_await After(Delay.Get());
            // Target and position are read after the wait, so changes made during the delay count,
            // unlike in the animated nodes.
            TargetOr(*this, Target.Get()).SetLocalPosition(Position.Get());
            Out.Call(flow);
        }
    };
    REGISTER_NODE(SetLocalPositionNode)

    struct SetLocalRotationNode : GraphNode
    {
        ValueIn<Ref<SceneObject>> Target{this, "Target"};
        ValueIn<Vector3> Rotation{this, "Rotation"}; // degrees
        ValueIn<float> Delay{this, "Delay"};
        FlowIn In{this, "In", &SetLocalRotationNode::Run};
        FlowOut Out{this, "Out"};
        Task<> Run(Flow flow)
        {
            co_await After(Delay.Get());
            // As with the position, target and angles are read only once the delay is over.
            TargetOr(*this, Target.Get()).SetLocalEulerAngles(Rotation.Get());
            Out.Call(flow);
        }
    };
    REGISTER_NODE(SetLocalRotationNode)

    struct FindBackpackItemInSceneNode : GraphNode // none while it is in the inventory
    {
        ValueIn<ItemType> Item{this, "Item Type"};
        ValueOut<Ref<SceneObject>> Result{this, "Result", [this] { return Find(); }};
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
        Ref<SceneObject> Find() const
        {
            // Searched each time Result is evaluated, with no copy kept, so an item that has been
            // picked up or dropped since is seen as it is now.
            const BackpackItem* found = _itemsReferencesMediator->FindReferenceInScene(Item.Get());
            return found == nullptr ? nullptr : &found->GetObject();
        }
    };
    REGISTER_NODE(FindBackpackItemInSceneNode)
}
