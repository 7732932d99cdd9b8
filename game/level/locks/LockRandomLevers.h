#pragma once

#include "engine/render/Renderer.h"
#include "game/level/locks/LockBase.h"

class AnalyticProvider;
class LockRandomLevers;

// One of the levers of such a lock.
class LockRandomLeversLever : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void Use();
    void Press();
    void SetStartPos(); // turns to where it is set
    const std::string& EntityName() const { return _entityName; }

    bool turnOn = false; // down
    Signal<> CheckCombo; // it was pulled

private:
    std::string _entityName = "Leverage"; // for analytics
    Ref<LockRandomLevers> _randomLeverage;
    Quaternion startLeverageRot{-0.6830127f, 0.1830128f, -0.1830128f, 0.6830127f}; // local
    Quaternion pushedLeverageRot{-0.612373f, -0.3535525f, 0.3535525f, 0.612373f};

    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<AnalyticProvider> _analyticProvider{this};
    BOOST_DESCRIBE_CLASS(
        LockRandomLeversLever, (), (turnOn), (), (_entityName, _randomLeverage, startLeverageRot, pushedLeverageRot))
};

// Opens once all three levers are down. At the start one is up, by chance. Monitor and lamps show how it stands.
class LockRandomLevers : public LockBase
{
public:
    bool IsDoorOpened() const { return _isDoorOpened; }
    void UpdateHud() override {}
    void Open() override {} // using it doesn't help
    void ForceOpen() override;
    void SetUnlocked() override;
    void SetLocked() override;
    void CheckCombination();

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetLevers();
    void Solve();
    Task<> LightUp();
    void ShowOnMonitor(bool isSolved) const;
    void SetLamps(const Color& color) const;

    std::vector<Ref<LockRandomLeversLever>> _leverage; // three
    Ref<Renderer> _monitorMaterial, _lampsMaterial;
    bool _isDoorOpened = false;
    int _turnsCount = 0;
    Service<AnalyticProvider> _analyticProvider{this};
    BOOST_DESCRIBE_CLASS(LockRandomLevers, (LockBase), (), (), (_leverage, _monitorMaterial, _lampsMaterial))
};
