/*
 * Turns points between world, viewport and screen pixels, builds the view and projection matrices
 * and keeps the static list of running cameras. Enabling and disabling edit that list, and All()
 * puts it in order of depth when asked. The pixel functions go through the viewport ones and add
 * or take off the corner of the camera's part of the picture. The viewport functions work from
 * pose and field of view, not from the matrices, so a change to GetProjection has to be made there
 * too.
 */
#include "engine/render/Camera.h"

#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(Camera)

static std::vector<Camera*> running;

const std::vector<Camera*>& Camera::All()
{
    const auto isBefore = [](const Camera* a, const Camera* b) { return a->depth < b->depth; };
    // Checked on every call, since depth is a public field that may change at any time. Cameras of
    // equal depth keep their order.
    if (!std::is_sorted(running.begin(), running.end(), isBefore))
        std::stable_sort(running.begin(), running.end(), isBefore);
    return running;
}

Camera* Camera::Main()
{
    for (Camera* camera : running)
        if (camera->GetObject().tag == "MainCamera")
            return camera;
    // Through All(), so that without a tagged camera the one of lowest depth wins.
    for (Camera* camera : All())
        if (camera->target == nullptr)
            return camera;
    return nullptr;
}

void Camera::OnWake()
{
    // An unknown name is logged and skipped: its negative number must not reach SetCullDistance,
    // which indexes an array with it.
    for (const auto& [name, distance] : cullDistances)
        if (const int layer = ObjectLayers::Find(name); layer >= 0)
            SetCullDistance(layer, distance);
        else
            Log::Error(GetObject().name + ": no layer \"" + name + "\" to cull");
}

void Camera::OnEnable() { running.push_back(this); }
void Camera::OnDisable() { std::erase(running, this); }

Vector2 Camera::GetPictureSize() const
{
    return target != nullptr ? Vector2{float(target->width), float(target->height)}
                             : Vector2{float(Screen::GetWidth()), float(Screen::GetHeight())};
}

Vector2 Camera::GetPixelSize() const
{
    const Vector2 size = GetPictureSize();
    // A viewport without exactly four numbers means the whole picture, here and in CornerOf.
    return viewport.size() == 4 ? Vector2{size.x * viewport[2], size.y * viewport[3]} : size;
}

float Camera::GetAspect() const
{
    const Vector2 size = GetPixelSize();
    return size.x / std::max(size.y, 1.0f);
}

Matrix4 Camera::GetView() const
{
    const Transform& transform = GetTransform();
    const Quaternion back = transform.GetRotation().Inverse();
    return Matrix4::FromPose(back * -transform.GetPosition(), back, Vector3::one);
}

Matrix4 Camera::GetProjection() const
{
    const float aspect = GetAspect(), depthRange = farDistance - nearDistance;
    if (isOrthographic)
    {
        const float y = 1 / orthographicSize;
        return {{y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, 2 / depthRange, 0, 0, 0,
            -(farDistance + nearDistance) / depthRange, 1}};
    }
    const float y = 1 / std::tan(fieldOfView / 2 / degreesPerRadian);
    // Column by column. The lone 1 puts the distance ahead into w, and after the division depth
    // runs from -1 at the near distance to 1 at the far one.
    return {{y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, (farDistance + nearDistance) / depthRange, 1, 0, 0,
        -2 * farDistance * nearDistance / depthRange, 0}};
}

Vector3 Camera::WorldToViewport(const Vector3& point) const
{
    const Vector3 local = GetTransform().GetRotation().Inverse() * (point - GetTransform().GetPosition());
    float halfHeight = orthographicSize;
    if (!isOrthographic)
    {
        // A point beside the eye has no place in the picture; far outside is as good as any.
        const float ahead = std::abs(local.z) < 1e-6f ? 1e-6f : local.z;
        // Negative behind the camera, which mirrors x and y; ViewportToWorld undoes that when
        // given the same z. At 60 degrees and 10 metres ahead it is about 5.77, so a point that
        // far up gets y = 1.
        halfHeight = ahead * std::tan(fieldOfView / 2 / degreesPerRadian);
    }
    return {local.x / (halfHeight * GetAspect()) / 2 + 0.5f, local.y / halfHeight / 2 + 0.5f, local.z};
}

Vector3 Camera::ViewportToWorld(const Vector3& point) const
{
    const float halfHeight = isOrthographic ? orthographicSize : point.z * std::tan(fieldOfView / 2 / degreesPerRadian);
    const Vector3 local{(point.x * 2 - 1) * halfHeight * GetAspect(), (point.y * 2 - 1) * halfHeight, point.z};
    return GetTransform().GetPosition() + GetTransform().GetRotation() * local;
}

static Vector2 CornerOf(const std::vector<float>& viewport, Vector2 size)
{
    return viewport.size() == 4 ? Vector2{viewport[0] * size.x, viewport[1] * size.y} : Vector2();
}

Vector3 Camera::WorldToScreen(const Vector3& point) const
{
    const Vector3 at = WorldToViewport(point);
    // With a picture of 1920 x 1080 and the viewport {0.5, 0, 0.5, 1}, the middle (0.5, 0.5) lands
    // at 960 + 480 = 1440 and 540.
    const Vector2 pixel = CornerOf(viewport, GetPictureSize()) + Vector2{at.x, at.y} * GetPixelSize();
    return {pixel.x, pixel.y, at.z};
}

Vector3 Camera::ScreenToWorld(const Vector3& point) const
{
    const Vector2 inside = Vector2{point.x, point.y} - CornerOf(viewport, GetPictureSize()), size = GetPixelSize();
    return ViewportToWorld({inside.x / size.x, inside.y / size.y, point.z});
}

Ray Camera::ViewportToRay(Vector2 point) const
{
    // Two points serve both projections: orthographic rays run parallel, perspective ones spread.
    const Vector3 nearPoint = ViewportToWorld({point.x, point.y, nearDistance});
    const Vector3 farPoint = ViewportToWorld({point.x, point.y, farDistance});
    return {nearPoint, (farPoint - nearPoint).Normalized()};
}

Ray Camera::ScreenToRay(Vector2 point) const
{
    const Vector2 inside = point - CornerOf(viewport, GetPictureSize()), size = GetPixelSize();
    return ViewportToRay({inside.x / size.x, inside.y / size.y});
}
