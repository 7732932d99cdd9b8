#include "engine/graph/GraphNode.h"
#include "game/levels/earth/spaceport/LaunchMechanismController.h"
#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/ui/hud/HudHandler.h"

// Nodes for single moments of the story.
namespace
{
    // The player takes the alien tablet, and the chest at the launch mechanism opens for him.
    struct TakeAlienTabletNode : GraphNode
    {
        FlowOut Out{this, "Out"};
        RequiredIn<Ref<LaunchMechanismController>> ChestController{this, "Chest Controller"};
        FlowIn In{this, "In", &TakeAlienTabletNode::Take};

        void Take(Flow flow)
        {
            if (LaunchMechanismController* mechanism = Need(ChestController.Get()))
            {
                _level3ProgressDataHolder->SetTabletTaken();
                _hudHandler->AlienTabletActiveSet(true);
                mechanism->UnlockChest();
            }
            Out.Call(flow);
        }

    private:
        Service<HudHandler> _hudHandler{this};
        Service<Level3ProgressDataHolder> _level3ProgressDataHolder{this};
    };
    REGISTER_NODE(TakeAlienTabletNode)

    struct ReturnToPoolPickedUpGearsNode : GraphNode // graphs rely on it to do nothing
    {
        ValueIn<std::string> PropertyName{this, "Property Name"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", [this](const Flow& flow) { Out.Call(flow); }};
    };
    REGISTER_NODE(ReturnToPoolPickedUpGearsNode)
}
