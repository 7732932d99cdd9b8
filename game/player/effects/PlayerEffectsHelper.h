#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/core/async/MyCancellation.h"
#include "game/ui/framework/IWindowHandler.h"

#include <deque>

class Camera;
class PlayerStateHolder;
struct IAudioSystem;

// Stun, shock and freeze: the player stands still for a while, is told why, and his eyes tremble or frost over. One at
// a time: whoever starts one has cancelled the last.
class PlayerEffectsHelper : public Implements<IDisposable>
{
public:
    using Step = std::function<void()>;

    // A menu has no player, and its camera no effects.
    PlayerEffectsHelper(
        PlayerStateHolder& playerStateHolder, IWindowHandler& windowHandler, IAudioSystem& audioSystem, Camera* camera);

    void Stun(float duration, Step stop, Step release) { Tremble(true, duration, std::move(stop), std::move(release)); }
    void Shock(float duration, Step stop, Step release)
    {
        Tremble(false, duration, std::move(stop), std::move(release));
    }
    Task<> Freeze(float time, Step stop, Step release);
    void CancelEffects(); // whoever cancels releases the player, too
    void SpawnRidazizu();
    void SpawnHackedEffect();
    void Dispose() override;

private:
    using Running = std::shared_ptr<MyCancellation>;
    Running Begin(const std::string& message);
    Task<> Tremble(bool isStun, float duration, Step stop, Step release);
    Task<> BlockScreen(Running effect);
    void HandleWindowOpened(WindowType type);
    template <class Effect>
    Effect* FindEffect() const;

    PlayerStateHolder& _playerStateHolder;
    IWindowHandler& _windowHandler;
    IAudioSystem& _audioSystem;
    Ref<Camera> _mainCamera;
    Running _cancellation;
    std::deque<Running> _opening; // whose blocker hasn't opened yet
    bool _isDispose = false;
};
