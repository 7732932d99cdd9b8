#include "game/level/interaction/AnimationPropToggler.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(AnimationPropToggler)

void AnimationPropToggler::OnStart()
{
    for (const Ref<SceneObject>& prop : props)
        if (prop)
            prop->SetActive(false);
}

void AnimationPropToggler::ToggleProp(const CallValue& shown)
{
    FollowState(); // an event of a clip's first frame comes before this component's own turn
    const auto found = std::find_if(
        props.begin(), props.end(), [&](const Ref<SceneObject>& prop) { return prop && prop->name == shown.text; });
    if (found == props.end())
        return;
    (*found)->SetActive(shown.number != 0);
    if (shown.number != 0)
        _activeProps.push_back(*found);
}

void AnimationPropToggler::FollowState()
{
    if (!animator)
        return;
    // While one state blends into another, the clips of the coming one already speak.
    const AnimatorStateInfo next = animator->GetNextState();
    const int animation = (next ? next : animator->GetState()).pathHash;
    if (std::exchange(_lastAnimation, animation) == animation)
        return;
    for (const Ref<SceneObject>& prop : std::exchange(_activeProps, {}))
        if (prop)
            prop->SetActive(false);
}
