#pragma once

#include "game/items/Trap.h"

class BatteriesSpawnHolder;
class NpcLevelSpawner;

// Goes off once a charge; a battery charges it again while it is held. Its item remembers whether it is charged.
class BatteryRechargedTrap : public Trap, public ISpecialButtonStateHandler
{
public:
    void Recharge();
    bool IsTrapReady() const override { return _isCharged && Trap::IsTrapReady(); }
    void GetSpecialButtonParameters(SceneObject* target, SpecialButtonStates& state, Color& color) override;
    void OnTookInHands() override;
    void OnWake() override;

protected:
    void OnItemRead(Item& item) override;
    void OnTrapActivationStart() override;
    void Raise(bool isUp, float seconds);
    void Turn(float quarters); // per second

private:
    void SetCharged(bool isCharged);

    Ref<Transform> _soundLocator; // its moving part
    float _heightOffset = 0.08f; // metres that it rises
    float _upPos = 0, _downPos = 0;
    bool _isCharged = true;
    Service<InputSystem> _inputSystem{this};
    Service<BatteriesSpawnHolder> _batteriesSpawnHolder{this};
    BOOST_DESCRIBE_CLASS(BatteryRechargedTrap, (Trap), (), (), (_soundLocator, _heightOffset))
};

class ElectroTrap : public BatteryRechargedTrap
{
protected:
    StunType ParalyzeType() const override { return StunType::Shocked; }
    ::TrapConfig DefaultTrapConfig(const DifficultySettings& settings) const override;
    void OnTrapActivationStart() override;
    void OnTrapActivationEnd() override { Raise(false, 0.5f); }
    void OnTrapEnter() override { Raise(true, 0.5f); }
    void OnTrapExit() override { Raise(false, 0.5f); }

private:
    BOOST_DESCRIBE_CLASS(ElectroTrap, (BatteryRechargedTrap), (), (), ())
};

class IceTrap : public BatteryRechargedTrap
{
protected:
    StunType ParalyzeType() const override { return StunType::Freeze; }
    ::TrapConfig DefaultTrapConfig(const DifficultySettings& settings) const override;
    void OnTrapActivationStart() override;
    void OnUpdate(bool targetInRange) override;

private:
    float _roationSpeed = 4; // quarter turns per second
    BOOST_DESCRIBE_CLASS(IceTrap, (BatteryRechargedTrap), (), (), (_roationSpeed))
};

// Stuns nobody: as long as it works it makes noise, which calls the Ridazizu to it. Only the player sets it off.
class SoundTrap : public BatteryRechargedTrap
{
protected:
    StunType ParalyzeType() const override { return StunType::None; }
    ::TrapConfig DefaultTrapConfig(const DifficultySettings& settings) const override;
    void DamageTarget(ITrapDamageable& target) override;
    void OnTrapActivationEnd() override;
    void OnUpdate(bool targetInRange) override;

private:
    void CallRidazizu();

    float _trapWorkTime = 5; // seconds
    float _roationSpeed = 8; // quarter turns per second
    double _nextTick = 0; // game time
    OptionalService<NpcLevelSpawner> _npcLevelSpawner{this};
    BOOST_DESCRIBE_CLASS(SoundTrap, (BatteryRechargedTrap), (), (), (_trapWorkTime, _roationSpeed))
};
