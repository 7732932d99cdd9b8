/*
 * Drives the look of a water jet and its ripples through tweens on materials, transforms and
 * speeds. The three flow setters go through SetFlow, which remembers the wish and, unless the
 * water is frozen, has ShowFlow start the change. Freezing and thawing kill the running tweens and
 * start their own, so _flow and the start speeds are what a thaw rebuilds the flow from. OnFrame
 * turns the current ripple speed into a shader timer.
 */
#include "game/level/props/WaterFlowRendererController.h"

#include "engine/render/Renderer.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(WaterFlowRendererController)

namespace
{
    constexpr float changeSeconds = 1.5f, drySeconds = 1.2f, iceSeconds = 0.1f, slowSeconds = 0.7f;
    constexpr float bodyDepth = 0.02f; // of the water's body below its ripples
}

void WaterFlowRendererController::OnWake()
{
    // Needs at least one renderer in flowRend. The material is the shared one, so a single change
    // reaches the whole jet.
    _flowMat = flowRend.front()->GetSharedMaterial();
    for (const char* each : {"_Freeze", "_VcolOffset"}) // the last visit may have left it dry or frozen
        _flowMat->SetFloat(each, 0);
    _rippleMat = rippleRend->GetMaterial();
    _startFlowSpeed = flowSpeed;
    _startRippleSpeed = rippleSpeed;
}

void WaterFlowRendererController::OnFrame()
{
    static const int timer = Material::PropertyId("_Timer");
    // Speed times seconds gives cycles: at speed 2 and a step of 0.02 the timer drops by 0.04, a
    // full cycle in half a second.
    _rippleTimer -= float(FrameLoop::Current().GetClock().step) * rippleSpeed;
    // Adding 1 instead of resetting to 0 keeps the overshoot, so the ripples don't jerk: -1.03
    // goes on as -0.03.
    if (_rippleTimer <= -1)
        _rippleTimer += 1;
    _rippleMat->SetFloat(timer, _rippleTimer);
}

void WaterFlowRendererController::SetHighFlow()
{
    SetFlow({highFlowSpeed, highRippleSpeed, highNoiseTexScale, highRippleScale, highRippleHeight, 1, true});
}

void WaterFlowRendererController::SetLowFlow()
{
    SetFlow({lowFlowSpeed, lowRippleSpeed, lowNoiseTexScale, lowRippleScale, lowRippleHeight, 0.4f, true});
}

void WaterFlowRendererController::SetOffFlow()
{
    SetFlow({offFlowSpeed, offRippleSpeed, offNoiseTexScale, offRippleScale, offRippleHeight, 0.25f, false});
}

void WaterFlowRendererController::SetFlow(const Flow& flow)
{
    _flow = flow;
    // Stored even while frozen, since UnFreezeAction returns to these speeds.
    _startFlowSpeed = flow.flowSpeed;
    _startRippleSpeed = flow.rippleSpeed;
    if (_isFrozen)
        return;
    // Drops the delayed switch-off of an earlier SetOffFlow as well, which would otherwise hide a
    // jet that has just been turned on again.
    Tween::Kill(*this);
    ShowFlow();
    ChangeSpeeds(_startFlowSpeed, _startRippleSpeed, changeSeconds);
}

// Expects _flow to be set: SetFlow fills it first and UnFreezeAction checks it.
void WaterFlowRendererController::ShowFlow()
{
    const Flow& flow = *_flow;
    ChangeMaterial("_Freeze", 0, iceSeconds); // it may still be thawing
    EffectsToggler(flow.isOn);
    // A jet that starts must be visible at once, while one that stops stays drawn for 1.2 seconds
    // so that the _VcolOffset change below can be seen.
    if (flow.isOn)
        RenderersToggler(true);
    else
        Tween::Delay(*this, drySeconds, [this] { RenderersToggler(false); });
    flowRend.front()->GetTransform().SetLocalScale({flow.width, flow.width, 1});
    ChangeMaterial("_Scale2", flow.noiseScale, changeSeconds);
    ChangeMaterial("_VcolOffset", flow.isOn ? 0 : 1, changeSeconds);
    Transform& ripple = rippleRend->GetTransform();
    Tween::To<Vector3>(
        *this, [&ripple] { return ripple.GetLocalScale(); },
        [&ripple](const Vector3& scale) { ripple.SetLocalScale(scale); }, Vector3::one * flow.rippleScale,
        changeSeconds);
    ChangeHeight(ripple, flow.rippleHeight);
    // The body follows the ripples a little lower: a ripple height of 0.1 puts it at 0.08.
    if (bodyRend)
        ChangeHeight(*bodyRend, flow.rippleHeight - bodyDepth);
}

void WaterFlowRendererController::FreezeAction()
{
    if (std::exchange(_isFrozen, true))
        return;
    // Also cuts off a flow change that is half done; the thaw replays it from _flow.
    Tween::Kill(*this);
    EffectsToggler(false);
    ChangeMaterial("_Freeze", 1, iceSeconds);
    ChangeSpeeds(0, 0, slowSeconds);
}

void WaterFlowRendererController::UnFreezeAction()
{
    // Without a freeze before it this does nothing, so running tweens aren't killed for no reason.
    if (!std::exchange(_isFrozen, false))
        return;
    Tween::Kill(*this);
    if (_flow)
        ShowFlow(); // what the frost has interrupted or kept back
    else
    {
        EffectsToggler(true);
        ChangeMaterial("_Freeze", 0, iceSeconds);
    }
    ChangeSpeeds(_startFlowSpeed, _startRippleSpeed, slowSeconds);
}

// Tweens start at the present value, so a change that interrupts another goes on from where that
// one stopped.
void WaterFlowRendererController::ChangeSpeeds(float flow, float ripple, float seconds)
{
    Tween::To<float>(
        *this, [this] { return flowSpeed; }, [this](float speed) { flowSpeed = speed; }, flow, seconds);
    Tween::To<float>(
        *this, [this] { return rippleSpeed; }, [this](float speed) { rippleSpeed = speed; }, ripple, seconds);
}

void WaterFlowRendererController::ChangeMaterial(const char* property, float to, float seconds)
{
    const int id = Material::PropertyId(property);
    Tween::To<float>(
        *this, [this, id] { return _flowMat->GetFloat(id); },
        [this, id](float value) { _flowMat->SetFloat(id, value); }, to, seconds);
}

void WaterFlowRendererController::ChangeHeight(Transform& part, float to)
{
    Tween::To<float>(
        *this, [&part] { return part.GetLocalPosition().y; },
        [&part](float height)
        {
            // Reads the place anew at each step, so that x and z keep whatever they are by then.
            const Vector3 place = part.GetLocalPosition();
            part.SetLocalPosition({place.x, height, place.z});
        },
        to, changeSeconds);
}

void WaterFlowRendererController::EffectsToggler(bool on)
{
    if (effect)
        effect->SetActive(on);
    rippleRend->GetObject().SetActive(on);
}

void WaterFlowRendererController::RenderersToggler(bool on)
{
    for (const Ref<Renderer>& each : flowRend)
        if (each)
            each->SetEnabled(on);
    rippleRend->GetObject().SetActive(on);
}
