#pragma once

#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"

class GiftSpinnerController;
class InputSystem;
class ParticleSystem;
class Text;
struct IAudioSystem;

// Tells that somebody looks through it: quests and level scripts listen.
class Binocular : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override { OnInteracted.Raise(); }
    void UpdateHud() override;

private:
    Service<InputSystem> _inputSystem{this};
};

// Opens the reel of random prizes and shows when the next spin is free.
class RandomGiftInteractionTerminal : public HighlightableObject, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void OnStart() override;

private:
    void ShowTimeLeft(double seconds);

    Ref<Text> _timerLabel;
    Service<GiftSpinnerController> _controller{this};
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(RandomGiftInteractionTerminal, (HighlightableObject), (), (), (_timerLabel))
};

// Hums and glows for a while.
class MindReader : public HighlightableObject, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

private:
    Task<> ShowEffect();

    Ref<ParticleSystem> effectSystem;
    float effectDuration = 3; // seconds
    bool _isBusy = false;
    Service<IAudioSystem> _audioSystem{this};
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(MindReader, (HighlightableObject), (), (), (effectSystem, effectDuration))
};
