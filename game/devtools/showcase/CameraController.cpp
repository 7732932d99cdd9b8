/*
 * Keeps two angles and a distance that mouse and wheel change, and from them places the camera
 * behind a pivot above Holder. A ray from the pivot to the wanted place finds walls in between,
 * and the camera then goes to the point that was hit. distanceHit carries over to the next frame,
 * where it sets the height of the pivot.
 */
#include "game/devtools/showcase/CameraController.h"

#include "engine/input/Input.h"
#include "engine/platform/Display.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"

namespace Showcase
{
    REGISTER_COMPONENT(CameraController)

    constexpr float nearest = 2; // metres
    constexpr float axisPerPixel = 0.05f, axisPerWheelStep = 0.1f;
    constexpr Vector2 panelSize{380, 250}; // at the upper left, on a screen of ordinary density
    constexpr float ordinaryDensity = 200; // dots per inch

    float CameraController::ClampAngle(float angle, float min, float max)
    {
        // Takes off one turn at most: 370 becomes 10 and -370 becomes -10.
        angle += angle < -360 ? 360.0f : angle > 360 ? -360.0f : 0;
        return std::clamp(angle, min, max);
    }

    void CameraController::OnStart()
    {
        const Vector3 angles = GetTransform().GetEulerAngles();
        x = angles.y;
        y = angles.x;
    }

    void CameraController::OnDisable() { Input::SetCursorLocked(false); }

    bool CameraController::IsCursorOverPanel() const
    {
        const float density = Display::GetDensity();
        // Does not shrink below the ordinary density; at 300 dots per inch it grows to 570 x 375.
        const Vector2 panel = panelSize * (density < ordinaryDensity ? 1 : density / ordinaryDensity);
        const Vector2 cursor = Input::GetPointerPosition();
        // The pointer's height counts from the lower edge, the panel's from the upper.
        return cursor.x < panel.x && float(Screen::GetHeight()) - cursor.y < panel.y;
    }

    void CameraController::OnLate()
    {
        currDistance = std::max(currDistance, nearest);
        if (!Holder)
            return Input::SetCursorLocked(false);
        // distanceHit comes from the frame before; 5 metres raise the pivot by 1.
        const Vector3 pivot = Holder->GetPosition() + Vector3::up * (cameraPos.y + (distanceHit - nearest) / 3);
        // One wheel step changes it by 0.2 metres; the lower limit is applied at the start of the
        // next OnLate.
        currDistance -= 2 * Input::GetWheel() * axisPerWheelStep;
        if (IsCursorOverPanel())
            return;
        Input::SetCursorLocked(true);
        // With the default xRotate, 10 pixels turn it by 10 * 0.05 * 250 * 0.02 = 2.5 degrees.
        x += Input::GetCursorMove().x * axisPerPixel * xRotate * 0.02f;
        y = ClampAngle(y - Input::GetCursorMove().y * axisPerPixel * yRotate * 0.02f, yMinLimit, yMaxLimit);
        const Quaternion rotation = Quaternion::Euler(y, x, 0);
        const Vector3 wanted = pivot - rotation * Vector3::forward * currDistance;
        // Ends at the wanted place, so walls behind the camera do not count.
        hit = Physics::Raycast(pivot, wanted - pivot, Distance(pivot, wanted), collidingLayers.bits);
        distanceHit = hit ? std::clamp(hit.distance, 4.0f, 600.0f) : currDistance;
        Place(hit ? hit.point : wanted, rotation);
        if (std::exchange(prevDistance, currDistance) != currDistance)
            Place(wanted, rotation);
    }
}
