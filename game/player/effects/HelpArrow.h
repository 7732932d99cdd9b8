#pragma once

#include "engine/container/Service.h"
#include "engine/scene/SceneReader.h"

class OutlineToggler;
class PlayerStateHolder;

// Floats before the player and points at something, which shines meanwhile.
class HelpArrow : public Component
{
public:
    void OnFrame() override;
    Transform* GetTarget() const { return _target.Get(); }
    void SetTarget(Transform* target); // none: the arrow goes
    void SetVisible(bool isVisible); // the target stays

private:
    Ref<SceneObject> visual;
    Ref<Transform> _target;
    bool _isRight = true; // of what lies behind him
    Ref<OutlineToggler> _outlineToggler; // of the target
    Service<PlayerStateHolder> _playerStateHolder{this};
    BOOST_DESCRIBE_CLASS(HelpArrow, (), (), (), (visual))
};
