#pragma once

#include "engine/animation/Tween.h"
#include "engine/container/Container.h"
#include "game/player/hands/ItemSize.h"

class Collider;
struct PlayerInteractSystemSettings;

// Stretches a collider in front of the player while he throws, so that nothing is thrown into what stands too near.
class PlayerInteractCollider : public Implements<IDisposable>
{
public:
    explicit PlayerInteractCollider(PlayerInteractSystemSettings& settings);

    Task<> EnableThrowCollider(ItemSize size, int milliseconds);
    Task<> DisableThrowCollider(int milliseconds);
    static float GetThrowColliderSize(ItemSize size); // metres
    void CancelEffects();
    void Dispose() override;

private:
    Task<> CancelAndWait();

    Ref<Collider> _throwCollider;
    std::optional<Cancellation> _cancellationTokenSource; // while an effect runs
};
