#include "engine/graph/GraphNode.h"
#include "game/player/PlayerSpawnController.h"

namespace
{
    // A level's quests stand as they were left: now the player comes to his place.
    class QuestInitializationFinishedNode : public GraphNode
    {
        void Finish(Flow) { _playerSpawnController->SpawnPlayer(); }

        FlowIn In{this, "In", &QuestInitializationFinishedNode::Finish};
        Service<PlayerSpawnController> _playerSpawnController{this};
    };
    REGISTER_NODE(QuestInitializationFinishedNode)
}
