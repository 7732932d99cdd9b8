/*
 * Turns a target's distance into signals for coming and going. Each frame goes through the
 * Validated methods, which pass on only a change of side; OnEnable skips them and tells the
 * present side in any case.
 */
#include "game/level/props/TriggerBehaviour.h"

#include "engine/scene/RegisterComponent.h"

namespace WorldObjects
{
    REGISTER_COMPONENT(PlayerSphereTriggerBehaviour)

    void TriggerBehaviour::ValidatedTargetOnTriggerEnteredInternal()
    {
        if (!_isInZone)
            TargetOnTriggerEnteredInternal();
    }

    void TriggerBehaviour::TargetOnTriggerEnteredInternal()
    {
        // Set before the signal, so a listener that asks IsInZone gets the new answer.
        _isInZone = true;
        TriggerEntered.Raise();
        TargetOnTriggerEntered();
    }

    void TriggerBehaviour::ValidatedTargetOnTriggerExitInternal()
    {
        if (_isInZone)
            TargetOnTriggerExitInternal();
    }

    void TriggerBehaviour::TargetOnTriggerExitInternal()
    {
        _isInZone = false;
        TriggerExit.Raise();
        TargetOnTriggerExit();
    }

    bool SphereTriggerBehaviour::CalculateIsInZone() const
    {
        const Transform* target = Target();
        // Squares are compared to spare the root: with radius 2, a target 2 away gives 4 < 4 and
        // is outside.
        return target != nullptr
            && (target->GetPosition() - GetTransform().GetPosition()).SquaredLength() < _triggerRadius * _triggerRadius;
    }

    void SphereTriggerBehaviour::OnEnable()
    {
        CalculateIsInZone() ? TargetOnTriggerEnteredInternal() : TargetOnTriggerExitInternal();
    }

    void SphereTriggerBehaviour::InternalUpdate()
    {
        CalculateIsInZone() ? ValidatedTargetOnTriggerEnteredInternal() : ValidatedTargetOnTriggerExitInternal();
    }
}
