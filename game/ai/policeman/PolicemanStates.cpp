#include "game/ai/policeman/PolicemanStates.h"

#include "game/ai/StateAiInstaller.h"

void StateAiInstaller::BindPolicemanStates()
{
    Bind<PolicemanAngryState>();
    Bind<PolicemanCatchPlayerState>();
    Bind<PolicemanChasePlayerState>();
    Bind<PolicemanGrabbedState>();
    Bind<PolicemanIdleWaitingState>();
    Bind<PolicemanParalyzedState>();
    Bind<PolicemanStunnedState>();
    Bind<PolicemanThrownState>();
    Bind<PolicemanPatrollingState>();
    Bind<PolicemanVanAmbushState>();
    Bind<PolicemanSpecialAnimationState>();
}
