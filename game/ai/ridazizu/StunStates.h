#pragma once

#include "game/ai/StateFamilies.h"

class Ridazizu;

// Hit by something: stands dazed, then returns to what he was doing.
class RidazizuStunnedState : public StunnedState<RidazizuStunnedState, Ridazizu>, public IPublisher<IEnemyEffectEvent>
{
public:
    RidazizuStunnedState(::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator);
    Routine Start() override;
    void Dispose(bool force) override;

private:
    IWindowHandler& _windowHandler;
};

// Shocked or frozen.
class RidazizuParalyzedState : public ParalyzedState<RidazizuParalyzedState, Ridazizu, StunType>,
                               public IPublisher<IEnemyEffectEvent>
{
public:
    RidazizuParalyzedState(
        StunType paralyzedType, ::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator);
    Routine Start() override;

private:
    IWindowHandler& _windowHandler;
};

// Flies as a physical body. Whoever asks for it gives the body a velocity afterwards.
class RidazizuThrownState : public ThrownState<RidazizuThrownState, Ridazizu>
{
public:
    using ThrownState::ThrownState;
    Routine Start() override;
};

// Held in place until another state is asked for.
class RidazizuGrabbedState : public GrabbedState<RidazizuGrabbedState, Ridazizu>
{
public:
    explicit RidazizuGrabbedState(::BaseAI& baseAI);
    Routine Start() override;
};
