/*
 * Lets a text follow a viewer while the player is inside its trigger zone, and hides it otherwise.
 * Entering the zone takes the main camera as the target and starts a routine that turns and scales
 * the text each frame. Leaving the zone stops that routine; disabling clears the flag its loop
 * depends on.
 */
#include "game/ai/BillboardTextView.h"

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(BillboardTextView)

namespace
{
    constexpr float smallestScale = 0.1f;
}

// Applies the change to the text first, then to the extra transforms. Unset references are
// skipped, so a view works with either part missing.
template <class Change>
void BillboardTextView::ForAll(Change change)
{
    if (_localize)
        change(_localize->GetTransform());
    for (const Ref<Transform>& each : _optinalLookAtObjects)
        if (each)
            change(*each);
}

void BillboardTextView::SetTerm(const std::string& term)
{
    if (_localize)
        _localize->SetTerm(term);
}

void BillboardTextView::SetText(const std::string& text)
{
    if (_localize)
        _localize->SetText(text);
}

void BillboardTextView::SetPosition(const Vector3& position)
{
    GetTransform().SetLocalPosition(position);
    GetTransform().SetLocalScale(Vector3::one);
    GetTransform().SetRotation({});
}

void BillboardTextView::OnStart()
{
    if (!_isTraking) // the player may have been there first
        SetTracking(false);
}

void BillboardTextView::OnDisable() { _isTraking = false; }

void BillboardTextView::SetTracking(bool isTracking)
{
    // Set before the routine starts, because FollowCamera loops only while this flag is true.
    _isTraking = isTracking;
    if (_localize)
        _localize->GetObject().SetActive(isTracking);
    // Ends the previous routine first, so tracking that is switched on twice still leaves one
    // routine at work.
    StopRoutine(std::exchange(_billBoardWorker, nullptr));
    if (isTracking)
        _billBoardWorker = StartRoutine(FollowCamera());
}

void BillboardTextView::OnTriggerEnter(Collider& other)
{
    const Camera* camera = Camera::Main();
    if (camera == nullptr || !EntityExtensions::IsPlayer(other.GetObject()))
        return;
    SetTarget(&camera->GetTransform());
    SetTracking(true);
}

void BillboardTextView::OnTriggerExit(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        SetTracking(false);
}

// A cinematic looks on with a camera of its own while the player's is away.
Transform* BillboardTextView::FindViewer() const
{
    // An unset target gives null, and FollowCamera then skips the frame. Only a target whose
    // object is inactive is replaced by the main camera.
    if (!_target || _target->GetObject().IsActive())
        return _target.Get();
    const Camera* camera = Camera::Main();
    return camera == nullptr ? nullptr : &camera->GetTransform();
}

Routine BillboardTextView::FollowCamera()
{
    while (_isTraking)
    {
        if (const Transform* viewer = FindViewer())
        {
            const Vector3 ahead = viewer->GetForward();
            // Looks along the viewer's forward direction instead of at the viewer, so all parts
            // stay parallel to one another wherever they stand.
            ForAll([&](Transform& each) { each.LookAt(each.GetPosition() + ahead); });
            SetTextScaleByDistance(Distance(GetTransform().GetPosition(), viewer->GetPosition()));
        }
        co_await NextFrame();
    }
}

void BillboardTextView::SetTextScaleByDistance(float distance)
{
    const float rim = _activationZone ? _activationZone->GetRadius() : 0;
    const float full = rim * _fullyShowed;
    distance = std::min(distance, rim);
    // With a radius of 10 and _fullyShowed at 0.9, full is 9: a distance of 5 gives 1, 9.5 gives
    // 0.5, and 10 or more gives 0, which the clamp below raises to 0.1.
    const float scale = distance < full ? 1 : (rim - distance) / (rim - full);
    // Without a zone, rim, full and distance are all 0, and 0 / 0 is not a number.
    if (!std::isnan(scale)) // without a fading rim nothing changes there
        ForAll([&](Transform& each) { each.SetLocalScale(Vector3::one * std::clamp(scale, smallestScale, 1.0f)); });
}
