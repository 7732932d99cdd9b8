#pragma once

#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace Showcase
{
    // A camera that circles round its holder: the mouse turns it, the wheel brings it nearer, walls push it in.
    class CameraController : public Component
    {
    public:
        static float ClampAngle(float angle, float min, float max);
        void OnStart() override;
        void OnLate() override;
        void OnDisable() override;

        Ref<Transform> Holder;
        Vector3 cameraPos; // of the pivot above the holder; only its height counts
        float currDistance = 5;
        float xRotate = 250, yRotate = 120;
        float yMinLimit = -20, yMaxLimit = 80;
        float prevDistance = 0;
        float x = 0, y = 0; // degrees
        RayHit hit;
        LayerMask collidingLayers;
        float distanceHit = 0;

    private:
        bool IsCursorOverPanel() const;
        void Place(const Vector3& position, const Quaternion& rotation) const
        {
            GetTransform().SetPose(position, rotation);
        }
        BOOST_DESCRIBE_CLASS(CameraController, (),
            (Holder, cameraPos, currDistance, xRotate, yRotate, yMinLimit, yMaxLimit, collidingLayers), (), ())
    };
}
