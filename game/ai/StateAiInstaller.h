#pragma once

#include "game/ai/StateAiFactory.h"

// Binds the state factory of a scene and the states that its characters can have.
class StateAiInstaller : public Object
{
public:
    void Install(Container& container);

protected:
    virtual void Bind() {}
    template <class TState>
    void Bind()
    {
        _container->Bind<TState>().template To<TState>().Transient();
        _container->Bind<typename TState::Factory>().template To<typename TState::Factory>();
    }
    void BindRidazizuStates();
    void BindPolicemanStates();
    void BindGroundDroneDefenderStates();

private:
    Container* _container = nullptr;
};

// The house and its town, the Zovu city and laboratory.
struct StateAiInstallerLevel1 : StateAiInstaller
{
    void Bind() override;
};
// The basement.
struct StateAiInstallerLevel2 : StateAiInstaller
{
    void Bind() override;
};
// The greenhouse.
struct StateAiInstallerLevel3 : StateAiInstaller
{
    void Bind() override;
};
struct StateAiInstallerLevel4 : StateAiInstallerLevel1
{
};
