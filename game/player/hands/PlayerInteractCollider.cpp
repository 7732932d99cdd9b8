/*
 * Stretches the throw collider along its own z axis to a length chosen by the size of the held
 * thing, or switches it off after a delay. Both tasks share one cancellation: a newcomer cancels
 * the running task and waits until that one has cleared it, then sets its own.
 */
#include "game/player/hands/PlayerInteractCollider.h"

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "game/player/hands/PlayerInteractSystem.h"

PlayerInteractCollider::PlayerInteractCollider(PlayerInteractSystemSettings& settings)
    : _throwCollider(settings.throwCollider)
{
}

float PlayerInteractCollider::GetThrowColliderSize(ItemSize size)
{
    switch (size)
    {
        case ItemSize::None:
            return 1;
        case ItemSize::Big:
            return 3.25f;
        case ItemSize::Middle:
            return 3;
        case ItemSize::Small:
            return 2.65f;
        case ItemSize::Pistol:
            return 3.55f;
    }
    return 0;
}

void PlayerInteractCollider::CancelEffects()
{
    // This only asks the effect to stop; the effect clears the field itself when it wakes.
    if (_cancellationTokenSource)
        _cancellationTokenSource->Cancel();
}

// Another effect may have begun while this one waited for its turn.
Task<> PlayerInteractCollider::CancelAndWait()
{
    while (_cancellationTokenSource)
    {
        CancelEffects();
        co_await NextFrame();
    }
}

Task<> PlayerInteractCollider::EnableThrowCollider(ItemSize size, int milliseconds)
{
    co_await CancelAndWait();
    if (!_throwCollider)
        co_return;
    const Cancellation cancellation = _cancellationTokenSource.emplace();
    SceneObject& object = _throwCollider->GetObject();
    // Each growth starts afresh: for a big thing and 500 ms, z goes from 1 to 3.25 in half a
    // second.
    object.SetLocalScale(Vector3::one);
    object.SetActive(true);
    const float seconds = float(milliseconds) / 1000;
    const Tween growth = Tween::Scale(object, {1, 1, GetThrowColliderSize(size)}, seconds);
    co_await Seconds(seconds).Unless(cancellation);
    // The tween runs apart from this wait and would go on stretching.
    if (cancellation.IsCancelled())
        growth.Kill();
    // A task waiting in CancelAndWait goes on only after this.
    _cancellationTokenSource.reset();
}

Task<> PlayerInteractCollider::DisableThrowCollider(int milliseconds)
{
    co_await CancelAndWait();
    const Cancellation cancellation = _cancellationTokenSource.emplace();
    if (milliseconds > 0)
        co_await Seconds(milliseconds / 1000.0).Unless(cancellation);
    // A cancelled task leaves the collider as it is for its successor.
    if (!cancellation.IsCancelled() && _throwCollider)
        _throwCollider->GetObject().SetActive(false);
    _cancellationTokenSource.reset();
}

void PlayerInteractCollider::Dispose() { CancelEffects(); }
