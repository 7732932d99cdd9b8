#pragma once

#include "engine/animation/Tween.h"
#include "engine/scene/SceneReader.h"

class Material;
class Renderer;

// A jet of water that falls on a surface: strong, weak or off, and frozen. What is asked for while it is frozen happens
// when it thaws.
class WaterFlowRendererController : public Component
{
public:
    void SetHighFlow();
    void SetLowFlow();
    void SetOffFlow();
    void FreezeAction();
    void UnFreezeAction();

    void OnWake() override;
    void OnFrame() override;

private:
    struct Flow
    {
        float flowSpeed, rippleSpeed, noiseScale, rippleScale, rippleHeight, width;
        bool isOn;
    };
    void SetFlow(const Flow& flow);
    void ShowFlow();
    void ChangeSpeeds(float flow, float ripple, float seconds);
    void ChangeMaterial(const char* property, float to, float seconds);
    void ChangeHeight(Transform& part, float to);
    void EffectsToggler(bool on);
    void RenderersToggler(bool on);

    float flowSpeed = 1, rippleSpeed = 1; // cycles per second
    std::vector<Ref<Renderer>> flowRend; // the jet; all share the first one's material
    Ref<Renderer> rippleRend;
    Ref<SceneObject> effect; // splashes
    Ref<Transform> bodyRend; // the water below the ripples
    float highFlowSpeed = 1, highRippleSpeed = 1, highNoiseTexScale = 1, highRippleScale = 1, highRippleHeight = 0;
    float lowFlowSpeed = 0.5f, lowRippleSpeed = 0.5f, lowNoiseTexScale = 1, lowRippleScale = 0.6f, lowRippleHeight = 0;
    float offFlowSpeed = 0, offRippleSpeed = 0, offNoiseTexScale = 1, offRippleScale = 0.2f, offRippleHeight = 0;

    std::shared_ptr<Material> _flowMat, _rippleMat;
    float _rippleTimer = 0; // from 0 down to -1
    float _startFlowSpeed = 0, _startRippleSpeed = 0; // to thaw to
    std::optional<Flow> _flow; // the last one asked for; none: as authored
    bool _isFrozen = false;

    BOOST_DESCRIBE_CLASS(WaterFlowRendererController, (),
        (SetHighFlow, SetLowFlow, SetOffFlow, FreezeAction, UnFreezeAction), (),
        (flowSpeed, rippleSpeed, flowRend, rippleRend, effect, bodyRend, highFlowSpeed, highRippleSpeed,
            highNoiseTexScale, highRippleScale, highRippleHeight, lowFlowSpeed, lowRippleSpeed, lowNoiseTexScale,
            lowRippleScale, lowRippleHeight, offFlowSpeed, offRippleSpeed, offNoiseTexScale, offRippleScale,
            offRippleHeight))
};
