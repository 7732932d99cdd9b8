#include "game/ai/policeman/ChaseStates.h"

#include "game/ai/ICharacterSkin.h"
#include "game/ai/StuckTest.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

namespace
{
    constexpr float fadeDelay = 2.2f; // seconds: time to read why
    constexpr double patience = 2; // seconds that he looks about where he lost the player
    constexpr float standingSpeed = 0.1f;

    std::string FindCharge(const Policeman& policeman)
    {
        const EnemyState before = policeman.PreviousEnemyState();
        if (before == EnemyState::Stunned || before == EnemyState::Paralyzed)
            return LocalizationTerms::POLICEMAN_CAUGHT_AFTER_ATTACK();
        if (policeman.PlayerStateHolder->HasState(PlayerState::IsDangerousZone))
            return LocalizationTerms::POLICEMAN_CAUGHT_IN_CLOSED_PLACE();
        if (policeman.IsPlayerInVanDangerZone())
            return LocalizationTerms::POLICEMAN_CAUGHT_AT_VAN();
        return LocalizationTerms::POLICEMAN_CAUGHT();
    }

    void LookTowards(Policeman& policeman, const Vector3& place, float seconds)
    {
        Vector3 way = place - policeman.GetTransform().GetPosition();
        way.y = 0;
        if (way.Length() > 0.1f)
            policeman.GetTransform().SetRotation(RotateTowards(policeman.GetTransform().GetRotation(),
                Quaternion::LookRotation(way), policeman.NavAgent().angularSpeed * seconds));
    }
}

PolicemanChasePlayerState::PolicemanChasePlayerState(Ref<PlayerControllerNew> player, ::BaseAI& baseAI,
    Named<MultiTriggerZone, "Yard"> yard, ::EventAggregator& eventAggregator)
    : Extends(std::move(player), baseAI)
    , _yard(static_cast<MultiTriggerZone*>(yard))
{
    EventAggregator = eventAggregator;
}

Routine PolicemanChasePlayerState::Start()
{
    Policeman& policeman = Character();
    if (!Value)
    {
        policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
        co_return;
    }
    EventAggregator->Subscribe<PolicemanZone::IZoneEnterEvent>(this);
    if (ICharacterSkin* skin = policeman.CharacterSkin())
        skin->SetBaseTexture();
    policeman.SetAnimation(AnimState::Run);
    policeman.NavAgent().speed = policeman.RunSpeed();
    policeman.SetCharge(FindCharge(policeman));
    Event1(BaseAI);
    policeman.AudioSystem->PlaySound3DAtTransform("event:/PolicemanAngry", policeman.GetTransform());
    policeman.WindowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::POLICEMAN_SHOUTS());

    const Vector3 start = policeman.GetTransform().GetPosition();
    StuckTest stuckTest;
    double seenAt = FrameLoop::Current().GetClock().time;
    Vector3 place = Value->GetTransform().GetPosition(); // where he saw him last, or was sent
    while (Value && !IsPlayerSafe())
    {
        const Clock& clock = FrameLoop::Current().GetClock();
        if (policeman.CanSeePlayer())
        {
            seenAt = clock.time;
            place = Value->GetTransform().GetPosition();
        }
        const std::optional<Vector3> end = policeman.TryGoToTargetPosition(place);
        const bool isThere = !end || Distance(policeman.GetFeet(), *end) <= StoppingDistance;
        if (isThere && clock.time > seenAt + patience)
            break;
        if (stuckTest.IsStuck(Distance(policeman.GetTransform().GetPosition(), start)) && policeman.IsAtEndOfWay())
        {
            policeman.GiveUpPlayer();
            break;
        }
        if (policeman.NavAgent().GetVelocity().Length() < standingSpeed)
            LookTowards(policeman, place, float(clock.step));
        co_await NextFrame();
    }
    policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
}

bool PolicemanChasePlayerState::IsPlayerSafe() const
{
    return _yard && _yard->Contains(Value->GetObject())
        && !BaseAI.PlayerStateHolder->HasState(PlayerState::IsDangerousZone);
}

void PolicemanChasePlayerState::Dispose(bool)
{
    if (EventAggregator)
        EventAggregator->UnSubscribe<PolicemanZone::IZoneEnterEvent>(this);
}

void PolicemanChasePlayerState::OnEvent(EventTag<PolicemanZone::IZoneEnterEvent>, PolicemanZone::ZoneType zone)
{
    if (zone == PolicemanZone::ZoneType::Safe && !BaseAI.PlayerStateHolder->HasState(PlayerState::IsCaught))
        BaseAI.SetState<PolicemanVanAmbushState>(EnemyState::Idle, Value);
}

PolicemanCatchPlayerState::PolicemanCatchPlayerState(::BaseAI& baseAI, PlayerStateHolder& playerStateHolder,
    GameProgressCtrl& gameProgressCtrl, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator)
    : CatchPlayerState(baseAI)
    , _playerStateHolder(playerStateHolder)
    , _gameProgressCtrl(gameProgressCtrl)
    , _windowHandler(windowHandler)
{
    EventAggregator = eventAggregator;
}

Routine PolicemanCatchPlayerState::Start()
{
    Policeman& policeman = Character();
    if (!policeman.PlayerController)
        co_return;
    if (_playerStateHolder.HasState(PlayerState::IsCaught)) // by someone else
    {
        policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
        co_return;
    }
    policeman.NavAgent().speed = 0;
    policeman.TurnTo(policeman.PlayerController->GetTransform().GetPosition());
    policeman.SetAnimation(AnimState::Catch);
    policeman.PlayerController->Catch();
    _windowHandler.OpenWindow(WindowType::PopupText, policeman.Charge());
    _isStateActive = true;
    Event1(BaseAI);
    _confrontation.Begin(policeman);
    const auto isFree = [this] { return !_playerStateHolder.HasState(PlayerState::IsCaught); };
    co_await Until([&] { return isFree() || _confrontation.IsOver(BaseAI); });
    if (!isFree())
        co_await Seconds(fadeDelay);
    if (isFree()) // as the Ridazizu was stunned
    {
        policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
        co_return;
    }
    _isStateActive = false;
    const auto restart = [progress = Ref(_gameProgressCtrl)]
    {
        if (progress)
            progress->RestartCurrentLevel();
    };
    _windowHandler.OpenWindow(
        WindowType::ScreenBlocker, ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn, restart});
}

void PolicemanCatchPlayerState::Dispose(bool)
{
    if (!std::exchange(_isStateActive, false))
        return;
    _confrontation.Break();
    if (_playerStateHolder.HasState(PlayerState::IsCaught) && BaseAI.PlayerController)
        BaseAI.PlayerController->UnCatch();
}

PolicemanVanAmbushState::PolicemanVanAmbushState(
    Ref<PlayerControllerNew> player, ::BaseAI& baseAI, ::EventAggregator& eventAggregator)
    : Extends(std::move(player), baseAI)
    , _eventAggregator(eventAggregator)
{
}

Routine PolicemanVanAmbushState::Start()
{
    _eventAggregator->Subscribe<PolicemanZone::IZoneExitEvent>(this);
    BaseAI.NavAgent().speed = 0;
    BaseAI.SetAnimation(AnimState::Idle);
    co_await Until([this] { return _hasPlayerLeft; });
    BaseAI.SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, Value);
}

void PolicemanVanAmbushState::Dispose(bool)
{
    if (_eventAggregator)
        _eventAggregator->UnSubscribe<PolicemanZone::IZoneExitEvent>(this);
}

void PolicemanVanAmbushState::OnEvent(EventTag<PolicemanZone::IZoneExitEvent>, PolicemanZone::ZoneType zone)
{
    _hasPlayerLeft = _hasPlayerLeft || zone == PolicemanZone::ZoneType::Safe;
}
