#pragma once

#include "engine/animation/Tween.h"
#include "engine/audio/AudioEvent.h"
#include "engine/ui/Controls.h"

class NavigationAgent;
class NavigationObstacle;
class ProcessController;
class Rigidbody;
class SceneController;
class ThemeManager;

// The inhabitants of "TestScene", the level in which one sees the engine at work.

// Slides open and shut by itself. Shut, it cuts the ways through it.
class TestDoor : public Component
{
public:
    void OnStart() override { StartRoutine(Work()); }
    bool IsOpen() const { return _isOpen; }

private:
    Routine Work();
    bool IsSomebodyAt(const Vector3& place) const;
    Vector3 _way{0, 2.3f, 0};
    float _shutSeconds = 3, _openSeconds = 5, _moveSeconds = 0.8f;
    bool _isOpen = false;
    BOOST_DESCRIBE_CLASS(TestDoor, (), (), (), (_way, _shutSeconds, _openSeconds, _moveSeconds))
};

// Walks from point to point, for ever.
class TestWalker : public Component
{
public:
    void OnStart() override { StartRoutine(Walk()); }
    void OnFrame() override;

private:
    Routine Walk();
    std::vector<Vector3> _way;
    float _pause = 1;
    BOOST_DESCRIBE_CLASS(TestWalker, (), (), (), (_way, _pause))
};

// Goes up and down with whatever stands on it.
class TestLift : public Component
{
public:
    void OnStart() override;

private:
    float _height = 2, _seconds = 3;
    BOOST_DESCRIBE_CLASS(TestLift, (), (), (), (_height, _seconds))
};

// Falls from where it began, again and again.
class TestFaller : public Component
{
public:
    void OnStart() override { StartRoutine(Fall()); }
    void OnContact(const Contact& contact) override;

private:
    Routine Fall();
    float _interval = 4;
    BOOST_DESCRIBE_CLASS(TestFaller, (), (), (), (_interval))
};

// Turns and breathes.
class TestSpinner : public Component
{
public:
    void OnStart() override;

private:
    float _seconds = 4, _swell = 1.25f;
    BOOST_DESCRIBE_CLASS(TestSpinner, (), (), (), (_seconds, _swell))
};

// A button that shows and hides something, for who has started its scene directly: players of the game don't see it.
class TestSwitch : public Component
{
public:
    void OnStart() override;

private:
    Service<SceneController> _sceneController{this};
    void Toggle();
    Ref<SceneObject> _target;
    BOOST_DESCRIBE_CLASS(TestSwitch, (), (), (), (_target))
};

// The level's music, once the level stands.
class TestMusic : public Component
{
public:
    void OnStart() override { Play(); }

private:
    Task<> Play();
    AudioEventReference _theme;
    Service<ThemeManager> _themeManager{this};
    Service<ProcessController> _processController{this};
    BOOST_DESCRIBE_CLASS(TestMusic, (), (), (), (_theme))
};
