#pragma once

#include "engine/animation/Tween.h"
#include "engine/scene/Component.h"

class Button;

// Makes a button swell and shrink until it is pressed, also while the game is paused.
class PulsatingButton : public Component
{
public:
    void SetPulsating(bool state);
    ::Button& Button() const { return *_button; }
    void OnDisable() override { SetPulsating(false); }

private:
    Ref<::Button> _button;
    float _pulseDuration = 1, _pulseScale = 1.1f; // seconds; at the top
    bool _isPulsating = false;
    Vector3 _defaultScale;
    BOOST_DESCRIBE_CLASS(PulsatingButton, (), (), (), (_button, _pulseDuration, _pulseScale))
};
