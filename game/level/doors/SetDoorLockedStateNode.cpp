/*
 * Lets a graph lock or unlock a door by writing its custom flags. In starts Run, which finds the
 * DoorBase of the target, has Apply copy the inputs to it and then calls Out.
 */
#include "engine/graph/GraphNode.h"
#include "game/level/doors/DoorBase.h"

namespace
{
    // The quests' own lock of a door.
    struct SetDoorLockedStateNode : GraphNode
    {
        ObjectWith<DoorBase> Target{this, "Target"};
        ValueIn<bool> IsLocked{this, "Is Locked"}, UseNavMesh{this, "Use IsLocked to NavMesh"},
            HideMessage{this, "Hide Locked Message"}, SetIcon{this, "Set Custom HUD Icon"};
        ValueIn<SpecialButtonStates> Icon{this, "Custom HUD Icon", SpecialButtonStates::Interact};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &SetDoorLockedStateNode::Run};

        void Run(Flow flow)
        {
            const Ref<SceneObject> target = Target.Get();
            // Without a target, or with one that has no door, nothing is changed, but Out still
            // follows and the graph goes on.
            if (auto* door = target ? target->Find<DoorBase>() : nullptr)
                Apply(*door);
            Out.Call(flow);
        }
        void Apply(DoorBase& door) const
        {
            const bool isLocked = IsLocked.Get();
            door.customLocked = isLocked;
            // Hiding counts only together with the lock, so unlocking clears it even if
            // HideMessage is still true.
            door.HideLockedMessage = isLocked && HideMessage.Get();
            door.CustomSpecialButtonState = Icon.Get();
            door.UseCustomSpecialButtonState = SetIcon.Get();
            if (!UseNavMesh.Get())
                return;
            if (isLocked)
                door.EnableNavMeshObstacle();
            else
                door.DisableNavMeshObstacle();
        }
    };
    REGISTER_NODE(SetDoorLockedStateNode)
}
