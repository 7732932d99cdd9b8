#pragma once

#include "game/ai/StateFamilies.h"

class Policeman;

// Hit by something: stands dazed, then goes for the player.
class PolicemanStunnedState : public StunnedState<PolicemanStunnedState, Policeman>,
                              public IPublisher<IEnemyEffectEvent>
{
public:
    PolicemanStunnedState(::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator);
    Routine Start() override;

private:
    IWindowHandler& _windowHandler;
};

// Shocked or frozen.
class PolicemanParalyzedState : public ParalyzedState<PolicemanParalyzedState, Policeman, StunType>,
                                public IPublisher<IEnemyEffectEvent>
{
public:
    PolicemanParalyzedState(
        StunType paralyzedType, ::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator);
    Routine Start() override;

private:
    IWindowHandler& _windowHandler;
};

// Flies as a physical body. Whoever asks for it gives the body a velocity afterwards.
class PolicemanThrownState : public ThrownState<PolicemanThrownState, Policeman>
{
public:
    using ThrownState::ThrownState;
    Routine Start() override;
};

// Held in place until another state is asked for.
class PolicemanGrabbedState : public GrabbedState<PolicemanGrabbedState, Policeman>
{
public:
    using GrabbedState::GrabbedState;
    Routine Start() override;
};
