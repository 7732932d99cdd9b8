#pragma once

#include "engine/audio/Audio.h"
#include "engine/ui/Pointers.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"

class HudHandler;
class InputSystem;
class InteractableFlow;
class ItemsReferencesMediator;
class Npc;
class ParticleSystem;
class PlayerInteractSystem;
class RidazizuBasementLightingController;
enum class ItemType;
struct IAudioSystem;
struct IWindowHandler;

// A board with photographs and strings; used or touched it shows the journal.
class InteractiveBoardView : public HighlightableObject, public IInteractable, public IPointerDown
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void OnPointerDown(const PointerEvent&) override;

private:
    Service<InputSystem> _inputSystem{this};
    Service<HudHandler> _hudHandler{this};
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(InteractiveBoardView, (HighlightableObject), (), (), ())
};

// A neighbour in his garden: to greet him is to ring his bell, and he waves to whoever rings it.
class NeighbourAtHome : public Component
{
public:
    void OnStart() override;

private:
    void HandleGreeting();
    void HandleBell();
    Ref<Npc> _npc;
    Ref<InteractableFlow> _bell;
    BOOST_DESCRIBE_CLASS(NeighbourAtHome, (), (), (), (_npc, _bell))
};

// Thoughts that can be heard whenever the workshop's light goes on.
class MindReaderAudioPlayer : public Component
{
public:
    void OnWake() override;

private:
    void HandleStateChange();
    Ref<RidazizuBasementLightingController> _ridazizuBasementLightingController;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(MindReaderAudioPlayer, (), (), (), (_ridazizuBasementLightingController))
};

// A drain in the tunnel: what the player holds is put in and stays. Of the inventory's things it takes only kinds that
// can be found or bought again.
class TunnelSinkInteractable : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

private:
    Ref<Transform> _targetTransform;
    std::vector<ItemType> _takenTypes;
    Service<PlayerInteractSystem> _playerInteractionSystem{this};
    Service<InputSystem> _inputSystem{this};
    Service<ItemsReferencesMediator> _referencesMediator{this};
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(TunnelSinkInteractable, (), (), (), (_targetTransform, _takenTypes))
};

// Drops that can be heard as long as any fall.
class WaterDropAudioPlayer : public Component
{
public:
    void OnFrame() override;

private:
    static constexpr double DELAY = 0.5; // seconds from one to the next, at least
    Ref<ParticleSystem> _particle;
    std::vector<AudioEventReference> _bubbleClips;
    double _currentTime = 0;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(WaterDropAudioPlayer, (), (), (), (_particle, _bubbleClips))
};
