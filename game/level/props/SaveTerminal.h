#pragma once

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/level/props/SaveGameConfig.h"
#include "game/player/IInteractable.h"
#include "game/services/AdsConfig.h"

class InputSystem;
struct IWindowHandler;

// Offers to save. It counts the seconds until it is used, and counts anew after a save.
class SaveTerminal : public HighlightableObject,
                     public IInteractable,
                     public ZelkGroup::Configs::IConfigObserver<SaveGameConfig, AdsConfig>
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    float PlayTime() const { return _playTime; } // whole seconds since the last save, until the next use
    void SetConfig1(const SaveGameConfig& config) override { _saveGameConfig = config; }
    void SetConfig2(const AdsConfig& config) override { _adsConfig = config; }

    void OnStart() override;
    void OnDestroy() override;

private:
    void StartPlayTimer();
    Task<> CountPlayTime(Cancellation end);
    void HandleSave();

    float _playTime = 0;
    Cancellation _cancellationTokenSource; // of the running count
    SaveGameConfig _saveGameConfig;
    AdsConfig _adsConfig;
    Service<InputSystem> _inputSystem{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<ZelkGroup::Configs::IConfigHolder> _configHolder{this};
    BOOST_DESCRIBE_CLASS(SaveTerminal, (HighlightableObject), (), (), ())
};
