#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class SettingsHolder;

// Turns its object over, and back with the next flip.
class Fliper : public Component
{
public:
    void OnWake() override { UpdateAngle(); }
    void Flip();
    void UpdateAngle() { _flipAngleVector = {0, 0, flipAngle}; }

protected:
    float flipAngle = -180; // degrees
    bool _isFliped = false;
    Vector3 _flipAngleVector;
    BOOST_DESCRIBE_CLASS(Fliper, (), (), (flipAngle), ())
};

class ButtonFliper : public Fliper
{
public:
    void OnStart() override;

private:
    bool flipByClick = false; // on the button beside it
    BOOST_DESCRIBE_CLASS(ButtonFliper, (Fliper), (), (), (flipByClick))
};

// Mirrors its object for left-handed players.
class UIFliper : public Component
{
public:
    void OnEnable() override;
    void OnStart() override;
    void Flip(bool isFlipped);

private:
    Service<SettingsHolder> _settingsHolder{this};
};
