#pragma once

#include "engine/scene/SceneReader.h"

namespace WorldObjects
{
    // Tells when its target comes and when it goes.
    class TriggerBehaviour : public Component
    {
    public:
        bool IsInZone() const { return _isInZone; } // the last thing told was an entry
        Signal<> TriggerEntered, TriggerExit;

    protected:
        virtual void ValidatedTargetOnTriggerEnteredInternal();
        virtual void TargetOnTriggerEnteredInternal();
        virtual void ValidatedTargetOnTriggerExitInternal();
        virtual void TargetOnTriggerExitInternal();
        virtual void TargetOnTriggerEntered() {} // after the listeners
        virtual void TargetOnTriggerExit() {}

    private:
        bool _isInZone = false;
    };

    // By the distance of its target, without physics. Switched on, it tells where the target is: an exit, too.
    class SphereTriggerBehaviour : public TriggerBehaviour
    {
    public:
        float Radius() const { return _triggerRadius; }
        void SetRadius(float radius) { _triggerRadius = radius; }
        bool CalculateIsInZone() const; // on the surface is outside
        virtual Transform* Target() const = 0; // null: nobody, far away

        void OnEnable() override;
        void OnFrame() override { InternalUpdate(); }
        void OnDisable() override { ValidatedTargetOnTriggerExitInternal(); }

    private:
        void InternalUpdate();

        float _triggerRadius = 0;
        BOOST_DESCRIBE_CLASS(SphereTriggerBehaviour, (), (), (), (_triggerRadius))
    };

    class PlayerSphereTriggerBehaviour : public SphereTriggerBehaviour
    {
    public:
        Transform* Target() const override { return _playerTransform.Get(); }

    private:
        Ref<Transform> _playerTransform; // his own, or one that follows him
        BOOST_DESCRIBE_CLASS(PlayerSphereTriggerBehaviour, (SphereTriggerBehaviour), (), (), (_playerTransform))
    };
}
