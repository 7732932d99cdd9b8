#pragma once

#include "game/minigames/MinigameTask.h"
#include "game/minigames/crane/MinigameCraneDataHolder.h"
#include "game/ui/framework/View.h"

class Animator;
class Collider;
class Renderer;
class ViewPool;

// The crane: its cabin turns, the magnet hangs as high as the shaft is, and blinks while nothing can hit it.
class CraneView : public View
{
public:
    void Rotate(float degrees);
    void Reset();
    void StartInvulnerable(float milliseconds);
    Transform& Cabin() const { return *_cabin; }
    Transform& DistancePoint() const { return *_distancePoint; }
    Transform& CameraPoint() const { return *_cameraPoint; }
    void OnPush() override;
    void OnWake() override;

private:
    Task<> Blink(double seconds);
    void SetShaftHeight(float height);

    Ref<Animator> _animator;
    Ref<Transform> _cabin;
    Ref<SceneObject> _magnet;
    Ref<Renderer> _craneRenderer;
    Ref<Transform> _distancePoint, _cameraPoint;
    float _rotation = 0; // degrees
    MinigameTask _blinking;
    Service<MinigameCraneDataHolder> _dataHolder{this};
    BOOST_DESCRIBE_CLASS(
        CraneView, (View), (), (), (_animator, _cabin, _magnet, _craneRenderer, _distancePoint, _cameraPoint))
};

class MinigameCraneCameraView : public View
{
    BOOST_DESCRIBE_CLASS(MinigameCraneCameraView, (View), (), (), ())
};

class MinigameCraneObstacleView : public View
{
public:
    void OnTriggerEnter(Collider& collider) override;
    Signal<> CollisionEvent; // with the magnet

private:
    BOOST_DESCRIBE_CLASS(MinigameCraneObstacleView, (View), (), (), ())
};

// All obstacles of a game.
class MinigameCraneObstacleViews : public View
{
public:
    std::vector<Ref<MinigameCraneObstacleView>> Views;
    BOOST_DESCRIBE_CLASS(MinigameCraneObstacleViews, (View), (Views), (), ())
};

// Brings the crane, its camera and the obstacles, and takes them away again.
class MinigameCraneViewController : public Object
{
public:
    explicit MinigameCraneViewController(ViewPool& viewPool)
        : _viewPool(viewPool)
    {
    }
    Task<> Init();
    void Dispose();
    bool IsInit() const { return _isInit; }
    CraneView* Crane() const { return _crane.Get(); } // null between games
    MinigameCraneObstacleViews* Obstacles() const { return _obstacles.Get(); }

private:
    ViewPool& _viewPool;
    Ref<CraneView> _crane;
    Ref<MinigameCraneCameraView> _camera;
    Ref<MinigameCraneObstacleViews> _obstacles;
    bool _isInit = false;
};
