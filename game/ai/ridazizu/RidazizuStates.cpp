#include "game/ai/ridazizu/RidazizuStates.h"

#include "game/ai/StateAiInstaller.h"

void StateAiInstaller::BindRidazizuStates()
{
    Bind<RidazizuAngryState>();
    Bind<RidazizuCatchPlayerState>();
    Bind<RidazizuChasePlayerState>();
    Bind<RidazizuGrabbedState>();
    Bind<RidazizuIdleWaitingState>();
    Bind<RidazizuInteractState>();
    Bind<RidazizuJumpState>();
    Bind<RidazizuJumpIntoSwimmingPoolState>();
    Bind<RidazizuJumpFromSwimmingPoolState>();
    Bind<RidazizuEnterElevatorState>();
    Bind<RidazizuParalyzedState>();
    Bind<RidazizuPatrollingState>();
    Bind<RidazizuStunnedState>();
    Bind<RidazizuThrownState>();
    Bind<RidazizuWalkToDestinationState>();
    Bind<RidazizuWaitElevatorState>();
}
