#include "game/items/Gun.h"

#include "engine/animation/Tween.h"
#include "engine/render/Camera.h"
#include "game/player/hands/PlayerInteractHUDHelper.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/DesignEvents.h"

static constexpr float growthSeconds = 0.2f;

void Gun::Fire()
{
    if (IsReloading || FrameLoop::Current().GetClock().time - LastFireTime <= fireRate)
        return;
    if (ReadyToShoot())
        PerformShot();
    else
        Reload();
}

void Gun::GetSpecialButtonParameters(SceneObject*, SpecialButtonStates& state, Color&)
{
    state = ReadyToShoot() ? SpecialButtonStates::Fire : SpecialButtonStates::ReloadGun;
}

Camera* Gun::MainCamera() const { return Camera::Main(); }

Vector3 Gun::BulletFirePosition() const { return MainCamera()->GetTransform().GetPosition(); }

Vector3 Gun::BulletFireDirection() const { return MainCamera()->GetTransform().GetForward(); }

void Gun::NextShot() { LastFireTime = FrameLoop::Current().GetClock().time; }

void Gun::Launch(::Rigidbody& projectile, const Vector3& force)
{
    projectile.AddForce(force);
    Transform& transform = projectile.GetTransform();
    Tween::Kill(transform); // it may come from its last flight
    transform.SetLocalScale(Vector3::one * 0.001f);
    Tween::Scale(transform, Vector3::one, growthSeconds);
}

void Gun::TellShot()
{
    AnalyticProvider->GetEvent<IActiveItemDesignAe>().Publish(true, SubEventId::GameWindow, ItemId());
}

void Gun::UpdateHud()
{
    if (PlayerInteract)
        PlayerInteractHUDHelper::UpdateHud(*PlayerInteract);
}
