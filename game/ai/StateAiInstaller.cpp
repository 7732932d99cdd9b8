/*
 * Binds the state factory and each level's set of states. Install stores the container first,
 * because the Bind template works through that pointer.
 */
#include "game/ai/StateAiInstaller.h"

void StateAiInstaller::Install(Container& container)
{
    _container = &container;
    container.Bind<IStateAiFactory>().To<StateAiFactory>();
    Bind<NoneState>();
    Bind();
}

void StateAiInstallerLevel1::Bind()
{
    BindRidazizuStates();
    BindPolicemanStates();
    BindGroundDroneDefenderStates();
}

void StateAiInstallerLevel2::Bind() { BindRidazizuStates(); }

void StateAiInstallerLevel3::Bind()
{
    BindRidazizuStates();
    BindGroundDroneDefenderStates();
}
