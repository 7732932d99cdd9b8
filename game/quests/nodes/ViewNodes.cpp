/*
 * These nodes take views from the pool and give them back, find objects and components, test what
 * is inside a trigger, and switch outlines and workers. A view popped by PopViewNode is returned
 * by PushView, which doesn't know the pool but raises the view's own Push signal. The lookups run
 * when their port is read and keep no result, so they follow objects that come and go. A missing
 * object mostly leads to an empty result or a skipped step rather than a stop.
 */
#include "engine/physics/Collider.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/level/IViewWorker.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/quests/nodes/CallableFlowNodes.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/shell/OutlineToggler.h"

// Nodes for pooled views and for objects known by name.
namespace
{
    class PopViewNode
        : public CallableFunctionNodeAsync<Ref<View>, std::string, Vector3, Quaternion, Ref<Transform>, std::string>
    {
    public:
        PopViewNode()
            : CallableFunctionNodeAsync("viewName", "position", "rotation", "parent", "additionalData")
        {
        }

    private:
        // The parameters are taken by value because a coroutine may be suspended while the pool
        // works, and references to the caller's arguments could dangle by then.
        Task<Ref<View>> Invoke(std::string viewName, Vector3 position, Quaternion rotation, Ref<Transform> parent,
            std::string additionalData) override
        {
            co_return Ref<View>(co_await _viewPool->Pop(viewName, position, rotation, parent, additionalData));
        }
        Service<ViewPool> _viewPool{this};
    };
    REGISTER_NODE(PopViewNode)

    class PushView : public CallableActionNode<Ref<View>>
    {
    public:
        PushView()
            : CallableActionNode("view")
        {
        }

    private:
        void Invoke(Ref<View> view) override
        {
            if (Need(view) == nullptr)
                return;
            // Nobody listening to Push means no pool will take the view back. That is logged, and
            // the signal is raised all the same, reaching no one.
            if (view->Push.Size() == 0)
                Log::Error(GetPlace() + ": " + view->Name() + " comes from no pool");
            view->Push.Raise();
        }
    };
    REGISTER_NODE(PushView)

    // One that may come and go: none without a word while it isn't there.
    struct GetDynamicSceneObjectByName : GraphNode
    {
        RequiredIn<std::string> ObjectName{this, "Object Name"};
        ValueOut<Ref<SceneObject>> Object{this, "Scene Object", [this] { return Find(); }};

    private:
        Ref<SceneObject> Find() const
        {
            const std::string name = ObjectName.Get();
            // Asked first, so that Get is called just for a name the holder has; otherwise the
            // result is an empty reference.
            if (_crossSceneObjectsHolder->Contains<SceneObject>(name))
                return _crossSceneObjectsHolder->Get<SceneObject>(name);
            return {};
        }
        Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    };
    REGISTER_NODE(GetDynamicSceneObjectByName)

    // One that is always there.
    class GetSceneObjectByName : public PureFunctionNode<Ref<SceneObject>>
    {
    public:
        // The name is a field of the node, not a port, so a missing one can be reported from the
        // content alone, before the graph runs.
        void Check(const JsonIn& place) const override
        {
            if (_object.ObjectName.empty())
                place.Report("names no object as \"object\"");
        }

    private:
        // There is no Contains test as in GetDynamicSceneObjectByName: the object is expected to
        // be there when this is read.
        Ref<SceneObject> Invoke() override { return _sceneObjectsHolder->Get(_object); }
        CrossSceneObjectRef<SceneObject> _object;
        Service<CrossSceneObjectsHolder> _sceneObjectsHolder{this};
        // Code that walks the described members sees just what is listed here, so a new authored
        // field must be added to the list.
        BOOST_DESCRIBE_CLASS(GetSceneObjectByName, (), (), (), (_object))
    };
    REGISTER_NODE(GetSceneObjectByName)

    struct GetViewComponentNode : GraphNode
    {
        RequiredIn<std::string> ComponentId{this, "ComponentId"};
        // The leading colons are needed because the ports View and Component have the names of the
        // types and hide them inside this struct.
        RequiredIn<Ref<::View>> View{this, "View"};
        ValueOut<Ref<::Component>> Component{this, "Component", [this] { return Find(); }};

    private:
        Ref<::Component> Find() const
        {
            const Ref<::View> view = View.Get();
            // No view gives no component, without a call of Need.
            return view ? view->GetViewComponent<::Component>(ComponentId.Get()) : nullptr;
        }
    };
    REGISTER_NODE(GetViewComponentNode)

    struct IsObjectInTriggerNode : GraphNode
    {
        RequiredIn<Ref<CollisionProvider>> Trigger{this, "Trigger"};
        RequiredIn<std::string> ObjectName{this, "Object Name"};
        ValueOut<bool> Result{this, "Result", [this] { return Test(); }};

    private:
        // True when at least one enabled collider in the trigger belongs to an object of that
        // name. With a disabled "Crate", a "Ball" and an enabled "Crate" inside, asking for
        // "Crate" gives true; without the last it gives false. Objects are told apart by name
        // alone, so any that share it count alike.
        bool Test() const
        {
            const CollisionProvider* trigger = Need(Trigger.Get());
            if (trigger == nullptr)
                return false;
            // An empty list makes any_of false.
            const std::vector<Collider*> inside = trigger->ActiveColliders();
            return std::any_of(inside.begin(), inside.end(),
                [this](const Collider* each)
                { return each->IsEnabled() && each->GetObject().name == ObjectName.Get(); });
        }
    };
    REGISTER_NODE(IsObjectInTriggerNode)

    struct SetOutlineActiveNode : GraphNode
    {
        RequiredIn<Ref<SceneObject>> Target{this, "Target"};
        ValueIn<bool> State{this, "State"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &SetOutlineActiveNode::Set};

        // A missing target is logged as a warning, a target without an OutlineToggler is passed
        // over silently, and the flow goes on in each case.
        void Set(Flow flow)
        {
            const Ref<SceneObject> target = Target.Get();
            if (!target)
                Log::Warning("Object for Outline does not exist");
            else if (auto* outline = target->Find<OutlineToggler>())
                State.Get() ? outline->OutlineOn() : outline->OutlineOff();
            Out.Call(flow);
        }
    };
    REGISTER_NODE(SetOutlineActiveNode)

    struct WorkerStartNode : CallableActionFlowNode<Ref<IViewWorker>>
    {
        WorkerStartNode()
            : CallableActionFlowNode("worker")
        {
        }
        // Starts the work without waiting for its end; without a worker nothing is started.
        void Invoke(Ref<IViewWorker> worker) override
        {
            if (Need(worker) != nullptr)
                worker->StartWork();
        }
    };
    REGISTER_NODE(WorkerStartNode)

    struct WorkerStopNode : CallableActionFlowNode<Ref<IViewWorker>>
    {
        WorkerStopNode()
            : CallableActionFlowNode("worker")
        {
        }
        // The counterpart of WorkerStartNode, which skips a missing worker in the same way.
        void Invoke(Ref<IViewWorker> worker) override
        {
            if (Need(worker) != nullptr)
                worker->StopWork();
        }
    };
    REGISTER_NODE(WorkerStopNode)
}
