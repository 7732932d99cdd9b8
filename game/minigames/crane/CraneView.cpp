/*
 * Shows the crane and takes its views from the pool and back. The shaft height arrives by signal
 * from the data holder and drives the animator, while rotation and invulnerability are called from
 * outside. The view controller pops crane, camera and obstacles in turn and counts as ready only
 * when all three are there.
 */
#include "game/minigames/crane/CraneView.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(CraneView)
REGISTER_COMPONENT(MinigameCraneCameraView)
REGISTER_COMPONENT(MinigameCraneObstacleView)
REGISTER_COMPONENT(MinigameCraneObstacleViews)

void CraneView::OnWake()
{
    View::OnWake();
    _dataHolder->ShaftHeightChangeEvent.Add(this, &CraneView::SetShaftHeight);
}

void CraneView::OnPush()
{
    View::OnPush();
    _blinking.Stop();
}

void CraneView::SetShaftHeight(float height)
{
    static const AnimatorName forward = "Forward";
    // A height that arrives while the crane is inactive is dropped; Reset fetches the current one.
    if (GetObject().IsActive())
        _animator->SetFloat(forward, height);
}

void CraneView::Rotate(float degrees)
{
    // The angle is summed here and not read back, because Euler angles read from a rotation may
    // come back wrapped.
    _rotation += degrees;
    const Vector3 angles = _cabin->GetLocalEulerAngles();
    _cabin->SetLocalEulerAngles({angles.x, _rotation, angles.z});
}

void CraneView::Reset()
{
    _rotation = 0;
    _cabin->SetLocalRotation({});
    // A blink stopped by OnPush can leave collider and renderer off, so a reused crane needs both
    // switched on.
    _magnet->Find<Collider>()->SetEnabled(true);
    _craneRenderer->SetEnabled(true);
    SetShaftHeight(_dataHolder->ShaftHeight());
}

void CraneView::StartInvulnerable(float milliseconds) { _blinking.Run(Blink(milliseconds / 1000)); }

Task<> CraneView::Blink(double seconds)
{
    constexpr double step = 0.1;
    const Ref<Collider> collider = _magnet->Find<Collider>();
    collider->SetEnabled(false);
    // Each round hides and shows the crane for 0.1 s each. 0.5 s takes three rounds, 0.6 s in all,
    // and zero still gives one. The small margin keeps rounding errors from adding a round.
    for (double passed = 0; passed == 0 || passed < seconds - 1e-6; passed += 2 * step)
        for (const bool isShown : {false, true})
        {
            _craneRenderer->SetEnabled(isShown);
            co_await Seconds(step);
        }
    collider->SetEnabled(true);
}

void MinigameCraneObstacleView::OnTriggerEnter(Collider& collider)
{
    if (collider.GetObject().tag == "CraneMagnet")
        CollisionEvent.Raise();
}

Task<> MinigameCraneViewController::Init()
{
    _crane = co_await _viewPool.PopAsync<CraneView>("MinigameCraneView");
    _crane->Reset();
    // Needs the crane first, since it is placed at the crane's camera point.
    _camera = co_await _viewPool.PopAsync<MinigameCraneCameraView>("MinigameCraneCameraView", &_crane->CameraPoint());
    _camera->GetTransform().SetLocalPosition({});
    _camera->GetTransform().SetLocalRotation({});
    _obstacles = co_await _viewPool.PopAsync<MinigameCraneObstacleViews>("MinigameCraneObstacleViews");
    _isInit = true;
}

void MinigameCraneViewController::Dispose()
{
    _isInit = false;
    // All three fields are emptied before the first Push is raised, so Crane() and Obstacles()
    // already give null to its listeners.
    for (const Ref<View>& each : {Ref<View>(std::exchange(_camera, nullptr)), Ref<View>(std::exchange(_crane, nullptr)),
             Ref<View>(std::exchange(_obstacles, nullptr))})
        if (each)
            each->Push.Raise();
}
