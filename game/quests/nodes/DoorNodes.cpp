/*
 * These graph nodes change, read or watch doors, locks and other usable things. In the acting
 * nodes a flow comes in, a method reads the value inputs and acts on the target, and the call of
 * the output stands outside the test for a target, so the graph goes on without one. The door
 * query works when its result is read, and the lock watcher starts flows itself from graph and
 * lock events. Setting a door's state is a coroutine that can span many frames.
 */
#include "engine/graph/GraphNode.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockBase.h"

// Nodes for doors, locks and other things that the player uses.
namespace
{
    // Brings a door into the wanted state, as if somebody used it: a locked one stays as it is.
    class SetDoorOpenStateNode : public GraphNode
    {
        ObjectWith<DoorBase, InteractableFlow> _target{this, "Target"};
        RequiredIn<bool> _isOpened{this, "Is Opened"};
        ValueIn<float> _durationSeconds{this, "Duration seconds"}; // how long the flow waits afterwards
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &SetDoorOpenStateNode::Set};

        // Gates and elevator doors count as moving for ever.
        static bool IsTurning(const Ref<DoorBase>& door)
        {
            // The cast gives null for an empty reference and for any other kind of door, so both
            // count as still and the caller's wait ends at once.
            const auto* hinged = dynamic_cast<const DoorRegular*>(door.Get());
            return hinged != nullptr && hinged->IsProcessOpen();
        }
        static void SetFlow(InteractableFlow& thing, bool isOpened)
        {
            const std::string &opened = InteractableFlowStateNames::Opened,
                              &closed = InteractableFlowStateNames::Closed;
            // A state that is neither of the two counts as not opened: a wish to close leaves it
            // alone, a wish to open goes on.
            if ((thing.State() == opened) == isOpened)
                return;
            // The opposite state is set first because Interact moves on from the current one. To
            // get "opened", the thing is put to closed, initialized in that state and then used.
            thing.SetState(isOpened ? closed : opened); // from there a use leads to the wanted one
            thing.Initialize();
            thing.Interact();
        }
        Task<> Set(Flow flow)
        {
            const Ref<SceneObject> target = _target.Get();
            const bool isOpened = _isOpened.Get();
            if (const Ref<DoorBase> door = target ? target->Find<DoorBase>() : nullptr)
            {
                // Interact toggles, so the door must come to rest before its state is compared;
                // one that is already on its way to the wanted state would otherwise risk being
                // turned back.
                while (IsTurning(door))
                    co_await NextFrame();
                // Frames may have passed since the door was found, so the reference is tested
                // again.
                if (door && door->IsOpened() != isOpened)
                    door->Interact();
            }
            else if (auto* thing = target ? target->Find<InteractableFlow>() : nullptr)
                SetFlow(*thing, isOpened);
            else
                Need(Ref<DoorBase>());
            // The wait is cut to whole milliseconds: 1.2345 becomes 1234, and 0.0005 becomes 0,
            // which like a negative duration means no wait.
            if (const int milliseconds = int(_durationSeconds.Get() * 1000); milliseconds > 0)
                co_await Seconds(milliseconds / 1000.);
            _out.Call(flow);
        }
    };
    REGISTER_NODE(SetDoorOpenStateNode)

    struct SetOpenDoorNode : GraphNode // at once, without motion
    {
        RequiredIn<Ref<DoorBase>> Target{this, "Target"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &SetOpenDoorNode::Open};

        void Open(Flow flow)
        {
            if (DoorBase* door = Need(Target.Get()))
                door->SetOpen();
            Out.Call(flow);
        }
    };
    REGISTER_NODE(SetOpenDoorNode)

    struct UnlockDoorNode : GraphNode
    {
        RequiredIn<Ref<DoorBase>> Target{this, "Target"};
        ValueIn<bool> IsOpened{this, "Open"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &UnlockDoorNode::Unlock};

        void Unlock(Flow flow)
        {
            if (DoorBase* door = Need(Target.Get()))
                IsOpened.Get() ? door->ForceUnlockAndOpen() : door->ForceUnlock();
            Out.Call(flow);
        }
    };
    REGISTER_NODE(UnlockDoorNode)

    class IsDoorOpenedNode : public GraphNode // of the door that it found first
    {
        RequiredIn<Ref<DoorBase>> _target{this, "Input target"};
        ValueOut<bool> _result{this, "Result", [this] { return IsOpened(); }};
        Ref<DoorBase> _doorBase;

        bool IsOpened()
        {
            // An empty result isn't kept, so the input is read again next time. Once a door is
            // found, later changes of the input have no effect.
            if (!_doorBase)
                _doorBase = Need(_target.Get());
            return _doorBase && _doorBase->IsOpened();
        }
    };
    REGISTER_NODE(IsDoorOpenedNode)

    struct SetInteractableEnableStateNode : GraphNode
    {
        RequiredIn<Ref<IInteractable>> Target{this, "Target"};
        ValueIn<bool> EnableState{this, "Enable State"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &SetInteractableEnableStateNode::Set};

        void Set(Flow flow)
        {
            // The interface is cast across to the component that implements it. The reference form
            // throws std::bad_cast if the object is no Component.
            if (IInteractable* target = Need(Target.Get()))
                dynamic_cast<Component&>(*target).SetEnabled(EnableState.Get());
            Out.Call(flow);
        }
    };
    REGISTER_NODE(SetInteractableEnableStateNode)

    // Has the lock been open from the beginning, or does it open while the graph runs? Also by the graph itself.
    class OnLockOpenedNode : public GraphNode
    {
    public:
        void OnGraphStarted() override
        {
            _lock = _input.Get();
            // Without a lock the start counts as told already, so neither start output fires.
            _isStartTold = !_lock;
            _wasLocked = _lock && _lock->IsLocked();
            // A lock that is open at the start is never listened to, so "Unlocked" can't fire for
            // it.
            if (_wasLocked)
                _lock->OnLockOpen.Add(this, &OnLockOpenedNode::OnOpened);
        }
        void OnAllNodesStarted() override { TellStart(); }

    private:
        FlowOut _unlocked{this, "Unlocked"}, _startLocked{this, "Start Locked"}, _startUnlocked{this, "StartUnlocked"};
        RequiredIn<Ref<LockBase>> _input{this, "Lock"};
        Ref<LockBase> _lock;
        bool _wasLocked = false, _isStartTold = false;

        void TellStart()
        {
            // The exchange lets one start output fire at most once, whichever caller comes first.
            if (!std::exchange(_isStartTold, true))
                Fire(_wasLocked ? _startLocked : _startUnlocked);
        }
        void OnOpened()
        {
            // Unsubscribing first makes this a single event, even if the lock is closed and opened
            // again.
            _lock->OnLockOpen.Remove(this, &OnLockOpenedNode::OnOpened);
            // Another node may open the lock before all nodes have started. Telling the start here
            // keeps the order "Start Locked", then "Unlocked"; the later call from
            // OnAllNodesStarted then does nothing.
            TellStart();
            Fire(_unlocked);
        }
    };
    REGISTER_NODE(OnLockOpenedNode)
}
