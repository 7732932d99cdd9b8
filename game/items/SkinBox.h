#pragma once

#include "game/items/BackpackItem.h"

class SkinboxOpenController;
class Template;

// A box with skins: it is opened, never taken into the hands.
class SkinBox : public BackpackItem
{
public:
    void MakeKinematic() { Rigidbody()->SetKinematic(true); }
    BOOST_DESCRIBE_CLASS(SkinBox, (BackpackItem), (), (), ())
};

// Gives one box away: it floats and turns in place until the player touches it, and opens at once.
class FreeSkinboxController : public Component
{
public:
    void SpawnFreeSkinBox();
    Signal<> OnSkinBoxOpened;

    void OnStart() override;
    void OnDestroy() override;

private:
    enum class Direction
    {
        UP = 0, // begins at the top
        DOWN = 1
    };
    Routine Levitate();
    void StopProcessing();

    std::shared_ptr<Template> _template;
    Ref<Transform> _spawnPoint;
    float _levitateResonance = 0.1f; // metres up and down
    float _levitateSpeed = 0.5f; // ways per second
    float _rotateSpeed = 1; // degrees per frame
    Ref<SceneObject> _easyLight;

    Ref<SkinBox> _currBox;
    Direction _direction = Direction::UP;
    Vector3 _top, _bottom;
    float _percent = 0; // of the way, from 0 to 1
    std::shared_ptr<Work> _levitateCor;
    OptionalService<SkinboxOpenController> _skinboxOpenController{this};
    BOOST_DESCRIBE_CLASS(FreeSkinboxController, (), (SpawnFreeSkinBox), (),
        (_template, _spawnPoint, _levitateResonance, _levitateSpeed, _rotateSpeed, _easyLight))
};
