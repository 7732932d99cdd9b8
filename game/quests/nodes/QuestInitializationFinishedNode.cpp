#include "engine/graph/GraphNode.h"
#include "game/player/PlayerSpawnController.h"

namespace
{
    // A level's quests stand as they were left: now the player comes to his place.
    class QuestInitializationFinishedNode : public GraphNode
    {
    public:
        void Inject(PlayerSpawnController& playerSpawnController) { _playerSpawnController = &playerSpawnController; }

    private:
        void Finish(Flow) { _playerSpawnController->SpawnPlayer(); }

        FlowIn In{this, "In", &QuestInitializationFinishedNode::Finish};
        PlayerSpawnController* _playerSpawnController = nullptr;
    };
    REGISTER_NODE(QuestInitializationFinishedNode)
}
