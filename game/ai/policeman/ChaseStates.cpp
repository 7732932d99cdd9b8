#include "game/ai/policeman/ChaseStates.h"

#include "game/ai/ICharacterSkin.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

namespace
{
    constexpr float fadeDelay = 0.6f; // seconds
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
    Event1(BaseAI);
    while (Value && !IsPlayerSafe())
    {
        policeman.TryGoToTargetPosition(Value->GetTransform().GetPosition());
        co_await NextFrame();
    }
    policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
}

bool PolicemanChasePlayerState::IsPlayerSafe() const
{
    if (!_yard || !_yard->Contains(Value->GetObject()))
        return false;
    return !BaseAI.PlayerStateHolder->HasState(PlayerState::IsDangerousZone)
        || Distance(BaseAI.GetTransform().GetPosition(), Value->GetTransform().GetPosition()) <= StoppingDistance;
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
