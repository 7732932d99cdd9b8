/*
 * Runs a patrolling unit around its behaviour graph: it feeds the graph patrol points, distances,
 * speeds and the player, and the graph calls back to attack, chase and catch. OnPop sets up what
 * one outing needs and OnPush clears it away, so a unit can be used again. Being stunned is the
 * state that cuts across everything: it stops the agent, hides the player from the graph and keeps
 * the unit from catching him. A catch leads either to the reborn window or to a restart of the
 * level.
 */
#include "game/minigames/patrols/PatrollingUnit.h"

#include "engine/animation/Animator.h"
#include "engine/graph/Graph.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/ParticleSystem.h"
#include "game/ai/ChaseSoundController.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

REGISTER_COMPONENT(MinigamePatrollingDendroidView)
REGISTER_COMPONENT(MinigamePatrollingRobocatView)

void MinigamePatrollingUnitView::OnWake()
{
    animationReceiver->StepEvent.Add(this, [this] { Play(stepSound); });
    animationReceiver->IdleEvent.Add(this, [this] { Play(idleSound); });
    ViewOf::OnWake();
}

void MinigamePatrollingUnitView::OnPop()
{
    // Not awaited: if the configuration comes late, the graph has its points and the player before
    // it has distances and speeds.
    ReadConfig();
    for (const Vector3& point : additionalData.patrolPoints)
    {
        SceneObject& marker = GetScene().Add("PatrolPoint");
        marker.SetPosition(point);
        _markers.emplace_back(marker);
    }
    if (_markers.empty()) // it guards its place
    {
        SceneObject& marker = GetScene().Add("PatrolPoint");
        marker.SetPosition(GetTransform().GetPosition());
        _markers.emplace_back(marker);
    }
    SetPatrolPoints(_markers);
    // Forgets what the graph was told last time. An empty value differs from both true and false,
    // so the next TellGraph is sure to write.
    _seesPlayer = {};
    TellGraph();
    ViewOf::OnPop();
}

// A level may start before the game's configuration is there.
Task<> MinigamePatrollingUnitView::ReadConfig()
{
    if (!_configHolder->IsInit())
        co_await Until([this] { return _configHolder->IsInit(); });
    // A copy, taken once for each OnPop: a difficulty changed later reaches the unit only when it
    // is next brought out.
    _config = ConfigOf(_difficultyDataHolder->GetCurrentDifficultySettings());
    graph->variables.Set("ViewDistance", _config.viewDistance);
    graph->variables.Set("ViewAngle", _config.viewAngle);
    graph->variables.Set("AwarenessDistance", _config.awarenessDistance);
    graph->variables.Set("WalkSpeed", _config.walkSpeed);
    graph->variables.Set("RunSpeed", _config.runSpeed);
}

void MinigamePatrollingUnitView::OnPush()
{
    // The list is emptied as well, because OnPop only appends and would otherwise patrol the old
    // points too. A marker may already be gone with its scene, hence the test.
    for (const Ref<SceneObject>& marker : std::exchange(_markers, {}))
        if (marker)
            marker->Destroy();
    ViewOf::OnPush();
}

void MinigamePatrollingUnitView::OnDisable()
{
    // StopPlayerChase finds out for itself whether there is a chase; EndStun doesn't, so it is
    // asked for here.
    StopPlayerChase();
    if (_isStunned)
        EndStun();
}

void MinigamePatrollingUnitView::SetPatrolPoints(const std::vector<Ref<SceneObject>>& points)
{
    graph->variables.Set("PatrolPoints", points);
}

bool MinigamePatrollingUnitView::IsPlayerSafe() const
{
    return _playerStateHolder->HasState(PlayerState::IsPlayerInSafeZone)
        || _playerStateHolder->HasState(PlayerState::IsCaught);
}

void MinigamePatrollingUnitView::ComeFrom(const Vector3& place)
{
    // Its present position takes part, so it stays where no marker is farther off. With the place
    // at 0, itself at 4 and markers at 3 and 9, it goes to 9. The markers exist only after OnPop.
    Vector3 farthest = GetTransform().GetPosition();
    for (const Ref<SceneObject>& marker : _markers)
        if (marker && Distance(marker->GetPosition(), place) > Distance(farthest, place))
            farthest = marker->GetPosition();
    GetTransform().SetPosition(farthest);
}

void MinigamePatrollingUnitView::TellGraph()
{
    const bool seesPlayer = !_isStunned && !_player->IsGone() && !IsPlayerSafe();
    // Called every frame, but writes to the graph only when the answer changes. A null reference
    // stands for no player.
    if (std::exchange(_seesPlayer, seesPlayer) != seesPlayer)
        graph->variables.Set("Player", Ref<SceneObject>(seesPlayer ? &_player->GetObject() : nullptr));
}

void MinigamePatrollingUnitView::OnFrame()
{
    animator->SetFloat("Speed", navAgent->GetVelocity().Length());
    TellGraph();
}

void MinigamePatrollingUnitView::Play(const AudioEventReference& sound)
{
    if (sound)
        _audioSystem->PlaySound3DAtTransform(sound.path, GetTransform());
}

void MinigamePatrollingUnitView::Stun(StunType type)
{
    // Refills the time and doesn't add to it: with a stun of 5 seconds and 2 left, a new hit gives
    // 5, not 7. The type of the first hit is kept, since EndStun must undo just what StartStun did
    // for it.
    _stunLeft = std::max(_stunLeft, _config.stunnedTime);
    if (_isStunned)
        return;
    _stunType = type;
    StartRoutine(BeStunned());
}

Routine MinigamePatrollingUnitView::BeStunned()
{
    StartStun();
    // The time left is read anew each frame, so a later Stun prolongs this routine and needs no
    // second one.
    while (_stunLeft > 0)
    {
        co_await NextFrame();
        _stunLeft -= float(FrameLoop::Current().GetClock().step);
    }
    EndStun();
}

void MinigamePatrollingUnitView::StartStun()
{
    // Has to come before TellGraph and the signal: the graph loses the player by this flag, and
    // whoever hears the signal asks IsRebornAvailable, which reads it too.
    _isStunned = true;
    navAgent->isStopped = true;
    TellGraph();
    OnRebornAvailabilityChange.Raise();
    const auto tell = [this](const std::string& text)
    { _windowHandler->OpenWindow(WindowType::PopupText, Localisation::Format(text, {_stunLeft})); };
    // Freezing gives only the message and the look. Sound, animation and particles are for the
    // other types, and EndStun parts them the same way.
    if (_stunType == StunType::Freeze)
    {
        tell(LocalizationTerms::HIT_ENEMY_FROZEN_P1());
        return _frozenLook.PutOn(*renderer);
    }
    tell(_stunType == StunType::Hit ? LocalizationTerms::HIT_ENEMY_P1() : LocalizationTerms::HIT_ENEMY_STUN_P1());
    _audioSystem->PlaySound3DAtTransform("event:/General/MechanicHitEffect", GetTransform());
    Play(stunSound);
    animator->SetBool("Stunned", true);
    if (stunParticles)
        stunParticles->Play();
}

void MinigamePatrollingUnitView::EndStun()
{
    // The graph isn't told here; it gets the player back with the next OnFrame.
    _isStunned = false;
    _stunLeft = 0;
    navAgent->isStopped = false;
    if (_stunType == StunType::Freeze)
        return _frozenLook.TakeOff();
    animator->SetBool("Stunned", false);
    if (stunParticles)
        stunParticles->Stop();
}

// Of several who come to him at once, only the first has him.
void MinigamePatrollingUnitView::CatchPlayer()
{
    // The window that the first one opens turns the others away, even while it is still opening.
    if (_isStunned || IsPlayerSafe() || _windowHandler->IsOpenOrOpening(WindowType::PopupReborn)
        || _windowHandler->IsOpenOrOpening(WindowType::ScreenBlocker))
        return;
    if (_config.showReborn)
    {
        RebornOpenData data;
        data.Source = Ref<IRebornPopupSource>(*this);
        // The window may call this long after the catch, when the unit no longer exists, so it
        // holds a reference that can be tested.
        data.OnTimeOutCanceledAdditional = [self = Ref(this)]
        {
            if (self)
                self->LetPlayerGo();
        };
        return _windowHandler->OpenWindow(WindowType::PopupReborn, data);
    }
    _player->Catch();
    _windowHandler->OpenWindow(WindowType::ScreenBlocker,
        ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn,
            [progress = Ref(_gameProgressCtrl.Get())]
            {
                if (progress)
                    progress->RestartCurrentLevel();
            }});
}

// Who stands by would have him again at once.
void MinigamePatrollingUnitView::LetPlayerGo()
{
    constexpr float company = 6; // metres
    // Finds itself as well, at distance 0. Stun is called directly, so robot cats are stunned by
    // this too, though their CanBeStunned accepts only shocks.
    for (auto* each : GetScene().FindAll<MinigamePatrollingUnitView>())
        if (Distance(each->GetTransform().GetPosition(), GetTransform().GetPosition()) < company)
            each->Stun(StunType::Hit);
}

void MinigamePatrollingUnitView::StartPlayerChase()
{
    // The flag pairs the calls: however often the graph asks, the sound controller hears of one
    // start and one stop for each chase.
    if (!std::exchange(_isChasing, true))
        _chaseSoundController->StartChase(*this);
}

void MinigamePatrollingUnitView::StopPlayerChase()
{
    if (std::exchange(_isChasing, false))
        _chaseSoundController->StopChase(*this);
}

void MinigamePatrollingRobocatView::HandleBulletHit(BulletAttribute attributes)
{
    // The class name is needed, because the Stun with three parameters declared in this class
    // hides the inherited one.
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        MinigamePatrollingUnitView::Stun(StunType::Shocked);
}
