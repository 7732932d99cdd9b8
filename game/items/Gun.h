#pragma once

#include "game/items/BackpackItem.h"
#include "game/items/IGunItem.h"
#include "game/player/hands/HeldItem.h"

class AnalyticProvider;
class Camera;
class ViewPool;
struct IAudioSystem;
struct IWindowHandler;

// Shoots from the player's eyes to where he looks. With nothing to shoot it reloads instead; both take their time.
class Gun : public BackpackItem, public IGunItem, public ISpecialButtonStateHandler
{
public:
    const std::string& ItemId() const override { return BackpackItem::ItemId(); }
    void Fire() override;
    void GetSpecialButtonParameters(SceneObject* target, SpecialButtonStates& state, Color& color) override;

protected:
    virtual bool ReadyToShoot() const = 0;
    virtual Vector3 BulletFireDirection() const;
    virtual Task<> PerformShot() = 0;
    virtual void Reload() = 0;
    virtual void NextShot();

    Camera* MainCamera() const; // the player's view
    Vector3 BulletFirePosition() const;
    void Launch(::Rigidbody& projectile, const Vector3& force); // it grows out of the barrel
    void TellShot();
    void UpdateHud();

    double LastFireTime = 0; // game time
    bool IsReloading = false;
    Service<IWindowHandler> WindowHandler{this};
    Service<::AnalyticProvider> AnalyticProvider{this};
    Service<IAudioSystem> AudioSystem{this};
    Service<ViewPool> _viewPool{this};

private:
    float fireRate = 2; // seconds from one shot to the next
    BOOST_DESCRIBE_CLASS(Gun, (BackpackItem), (), (), (fireRate))
};
