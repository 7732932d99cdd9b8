/*
 * Times the player's stay in a cloud of gas and ends the level when it lasts too long. Enter sets
 * the clock, turns on the poisoned view and starts Suffocate, which once a breath coughs, restarts
 * the clock or calls EndGame. Leaving clears _isStayInSmoke, the flag that keeps the routine's
 * loop going, and stops the routine.
 */
#include "game/level/hazards/ToxicSmokeController.h"

#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/RebornHandler.h"
#include "game/player/effects/ScreenEffects.h"
#include "game/services/analytics/DesignEvents.h"

REGISTER_COMPONENT(ToxicSmokeController)

namespace
{
    constexpr const char* enemyId = "GreemGas";
    // The tolerance catches a wake-up that comes a hair early: with timeToDie 5, one at 4.9995 s
    // already counts, instead of granting another breath.
    constexpr double breath = 1, tolerance = 0.001; // seconds

    double Now() { return FrameLoop::Current().GetClock().time; }
}

ToxicSmokeController::ToxicSmokeController()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &ToxicSmokeController::Enter);
    _player.Left.Add(this, &ToxicSmokeController::Leave);
}

PoisonedEffect* ToxicSmokeController::FindEffect()
{
    // Looked up once, at the first need, and kept; an authored effect goes before the player's
    // own.
    if (!_poisonedEffect)
        _poisonedEffect = _playerController->GetObject().FindInChildren<PoisonedEffect>(true);
    return _poisonedEffect.Get();
}

void ToxicSmokeController::Enter(SceneObject&)
{
    _isStayInSmoke = true;
    _enterTime = Now();
    _analyticProvider->GetEvent<IChasePlayerDesignAe>().Publish(
        SubEventId::MainGame, _sceneController->RunningLevelName(), enemyId);
    if (PoisonedEffect* effect = FindEffect())
    {
        effect->isPoisoned = true;
        effect->SetEnabled(true);
    }
    // A routine left from an earlier entry would cough and count beside the new one.
    StopRoutine(_suffocation);
    _suffocation = StartRoutine(Suffocate());
}

void ToxicSmokeController::Leave(SceneObject&)
{
    if (_poisonedEffect)
        _poisonedEffect->isPoisoned = false;
    LeaveSmoke();
}

void ToxicSmokeController::LeaveSmoke()
{
    _isStayInSmoke = false;
    StopRoutine(_suffocation);
}

Routine ToxicSmokeController::Suffocate()
{
    while (_isStayInSmoke)
    {
        if (_playerStateHolder->HasState(PlayerState::IsCaught))
            _enterTime = Now(); // whoever buys himself free has his whole time again
        else if (Now() - _enterTime >= timeToDie - tolerance)
            co_return EndGame();
        else
            Cough();
        co_await Seconds(breath);
    }
}

void ToxicSmokeController::Cough()
{
    // The first cough creates the clip, later ones replay it. Without a sound path it stays null
    // and the player suffocates silently.
    if (_coughClip != nullptr)
        return _coughClip->Play();
    if (const std::string path = AudioEventExtensions::GetPath(coughSound); !path.empty())
        _coughClip = _audioSystem->PlaySound(path);
}

void ToxicSmokeController::EndGame()
{
    _analyticProvider->GetEvent<ICaughtEnemyDesignAe>().Publish(
        SubEventId::MainGame, _sceneController->RunningLevelName(), enemyId);
    _playerController->EndLevel();
    _rebornHandler->Reload();
    _isStayInSmoke = false;
    if (_coughClip != nullptr)
        _coughClip->Pause();
}
