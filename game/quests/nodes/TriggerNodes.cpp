/*
 * Signals of colliders, volumes and skin boxes become flows here. The relay nodes wait for a flow
 * at In, subscribe, and send that same flow on with each event; the others subscribe when the
 * graph starts and fire without a flow. In both kinds the value ports are filled just before
 * firing, so that nodes behind the output read the object of that very event. A later event
 * overwrites them.
 */
#include "engine/graph/GraphNode.h"
#include "engine/physics/Collider.h"
#include "game/items/SkinBox.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/player/TriggerRelays.h"

// Nodes that turn events of the level into flows. Those without a flow input fire flows that belong to no quest.
namespace
{
    // Once armed, tells of every event, with the flow that armed it.
    template <class Source>
    class TriggerRelayNode : public GraphNode
    {
    protected:
        // The pointer to a member picks which signal of the source is listened to, so a derived
        // node gives just its port name and its signal.
        TriggerRelayNode(const char* source, Signal<Collider&> Source::*event)
            : _source(this, source)
            , _event(event)
        {
        }

    private:
        RequiredIn<Ref<Source>> _source;
        ValueOut<Ref<Collider>> _collider{this, "Collider"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &TriggerRelayNode::Arm};
        Signal<Collider&> Source::*_event;

        // Arming calls no output: the flow rests here until an event. It is captured by value
        // because it is used long after Arm has returned, and for more than one event: if three
        // colliders enter, Out fires three times with the same flow.
        void Arm(Flow flow)
        {
            if (Source* source = Need(_source.Get()))
                (source->*_event)
                    .Add(this,
                        [this, flow](Collider& collider)
                        {
                            _collider.value = collider;
                            Fire(_out, flow);
                        });
        }
    };

    struct TriggerEnterNode : TriggerRelayNode<ITriggerEnter>
    {
        TriggerEnterNode()
            : TriggerRelayNode("ITriggerEnter", &ITriggerEnter::TriggerEnterEvent)
        {
        }
    };
    REGISTER_NODE(TriggerEnterNode)

    struct TriggerExitNode : TriggerRelayNode<ITriggerExit>
    {
        TriggerExitNode()
            : TriggerRelayNode("ITriggerExit", &ITriggerExit::TriggerExitEvent)
        {
        }
    };
    REGISTER_NODE(TriggerExitNode)

    struct TriggerStayNode : TriggerRelayNode<ITriggerStay>
    {
        // The port is called "IStayTrigger", unlike the type ITriggerStay. Graphs refer to ports
        // by such names, so changing the text would cut their links.
        TriggerStayNode()
            : TriggerRelayNode("IStayTrigger", &ITriggerStay::TriggerStayEvent)
        {
        }
    };
    REGISTER_NODE(TriggerStayNode)

    // What enters and leaves a volume, and what is in it.
    class ObjectTriggerNode : public GraphNode
    {
    public:
        // Subscribes once at the start; without a provider the node stays silent and its list of
        // current objects is empty.
        void OnAllNodesStarted() override
        {
            CollisionProvider* provider = Need(_provider.Get());
            if (provider == nullptr)
                return;
            provider->OnTriggerEnterHandler.Add(this, [this](Collider& collider) { Tell(_entered, collider); });
            provider->OnTriggerExitHandler.Add(this, [this](Collider& collider) { Tell(_left, collider); });
        }

    private:
        FlowOut _entered{this, "OnColliderEnter"}, _left{this, "OnColliderExit"};
        // Two names are given for one port, here and on the ports below.
        RequiredIn<Ref<CollisionProvider>> _provider{this, {"CollisionProvider", "input_collision_provider"}};
        ValueOut<Ref<SceneObject>> _other{this, {"Other", "output_collider"}};
        ValueOut<std::vector<Ref<SceneObject>>> _current{
            this, {"CurrentColliders", "output_currentColliders"}, [this] { return GetCurrent(); }};

        void Tell(const FlowOut& out, Collider& collider)
        {
            // Must come before Fire, or the nodes behind the output would read the object of the
            // event before.
            _other.value = collider.GetObject();
            Fire(out);
        }
        // Built anew at each reading. There is one entry for each collider, not for each object:
        // an object with two colliders in the list appears twice.
        std::vector<Ref<SceneObject>> GetCurrent() const
        {
            std::vector<Ref<SceneObject>> objects;
            if (const auto provider = _provider.Get())
                for (Collider* collider : provider->ActiveColliders())
                    objects.push_back(collider->GetObject());
            return objects;
        }
    };
    REGISTER_NODE(ObjectTriggerNode)

    class OnFreeSkinBoxOpenedNode : public GraphNode
    {
    public:
        void OnGraphStarted() override
        {
            // The handler stays subscribed, so Opened fires at every opening the controller tells
            // of.
            if (FreeSkinboxController* controller = Need(_controller.Get()))
                controller->OnSkinBoxOpened.Add(this, [this] { Fire(_opened); });
        }

    private:
        FlowOut _opened{this, "Opened"};
        RequiredIn<Ref<FreeSkinboxController>> _controller{this, "FreeSkinBoxController"};
    };
    REGISTER_NODE(OnFreeSkinBoxOpenedNode)
}
