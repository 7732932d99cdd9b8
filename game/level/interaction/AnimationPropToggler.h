#pragma once

#include "engine/animation/Animator.h"

// Shows the things in a character's hands where his clips say so, until he does something else.
class AnimationPropToggler : public Component
{
public:
    void ToggleProp(const CallValue& shown); // its name, and 0 to hide it

    void OnStart() override;
    void OnLate() override { FollowState(); }

private:
    void FollowState();

    std::vector<Ref<SceneObject>> props;
    Ref<Animator> animator;
    std::vector<Ref<SceneObject>> _activeProps;
    int _lastAnimation = 0; // path hash
    BOOST_DESCRIBE_CLASS(AnimationPropToggler, (), (ToggleProp), (), (props, animator))
};
