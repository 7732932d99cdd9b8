/*
 * Holds the rules of the crane game as small handlers that share the facade's start and result
 * signals. While the game runs, the tick handler moves the crane, and a collision becomes
 * HitObstacleEvent, which costs health, slows the turning and starts invulnerability. Health at
 * zero leads to one offer of revival, then to defeat. A separate watcher compares the magnet with
 * the win point and tells the HUD when it may be grabbed. Tutorial, ads and analytics hang on the
 * same signals.
 */
#include "game/minigames/crane/MinigameCraneRules.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/services/analytics/SendAnalytics.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/RebornOpenData.h"

using GameState = MinigameCrane::GameStateDto::GameState;

MinigameCraneHandler::MinigameCraneHandler(MinigameCraneFacade& facade)
    : Facade(facade)
{
    // The lambdas call virtual methods later, when the derived object is complete. A signal raised
    // during construction would reach the empty base versions.
    Facade.StartGameEvent.Add(this, [this] { OnStartGame(); });
    Facade.ResultEvent.Add(this, [this](EndGameReason reason) { OnResult(reason); });
}

MinigameCraneObstacleHandler::MinigameCraneObstacleHandler(
    MinigameCraneFacade& facade, MinigameCraneViewController& viewController, IAudioSystem& audioSystem)
    : MinigameCraneHandler(facade)
    , _viewController(viewController)
    , _audioSystem(audioSystem)
{
}

void MinigameCraneObstacleHandler::OnStartGame()
{
    // Subscribed at the start and not in the constructor, because the obstacles come with the view
    // that Prepare() loads for the game.
    for (const auto& each : _viewController.Obstacles()->Views)
        each->CollisionEvent.Add(this, &MinigameCraneObstacleHandler::OnCollision);
}

void MinigameCraneObstacleHandler::OnResult(EndGameReason)
{
    // Mirrors OnStartGame(): without it, contacts after the result would still cost health, and a
    // second start on the same views would count them twice.
    for (const auto& each : _viewController.Obstacles()->Views)
        each->CollisionEvent.Remove(this, &MinigameCraneObstacleHandler::OnCollision);
}

void MinigameCraneObstacleHandler::OnCollision()
{
    _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameCrane/CraneHit");
    HitObstacleEvent.Raise();
}

MinigameCranePlayerHealthHandler::MinigameCranePlayerHealthHandler(
    MinigameCraneFacade& facade, MinigameCraneObstacleHandler& obstacleHandler)
    : MinigameCraneHandler(facade)
{
    obstacleHandler.HitObstacleEvent.Add(this, &MinigameCranePlayerHealthHandler::OnHit);
}

void MinigameCranePlayerHealthHandler::SetHP(int value)
{
    if (value < 0)
        return;
    _playerHp = value;
    // Raised even when the value is unchanged, so a new game refreshes its listeners too.
    HpUpdatedEvent.Raise();
}

void MinigameCranePlayerHealthHandler::OnHit()
{
    // At 0 a further hit changes nothing and raises no event, so the defeat is not handled again.
    if (_playerHp > 0)
        SetHP(_playerHp - 1);
}

MinigameCraneShaftInvulnerableHandler::MinigameCraneShaftInvulnerableHandler(MinigameCraneFacade& facade,
    MinigameCraneViewController& viewController, MinigameCraneObstacleHandler& obstacleHandler)
    : MinigameCraneHandler(facade)
    , _viewController(viewController)
{
    obstacleHandler.HitObstacleEvent.Add(this, &MinigameCraneShaftInvulnerableHandler::StartInvulnerable);
}

void MinigameCraneShaftInvulnerableHandler::StartInvulnerable()
{
    // There may be no crane in the view, and then there is nothing to protect.
    if (CraneView* crane = _viewController.Crane())
        crane->StartInvulnerable(Facade.Config().invulnerableTime);
}

MinigameCraneRebornHandler::MinigameCraneRebornHandler(MinigameCraneFacade& facade,
    MinigameCranePlayerHealthHandler& healthHandler, MinigameCraneShaftInvulnerableHandler& invulnerableHandler,
    IWindowHandler& windowHandler)
    : MinigameCraneHandler(facade)
    , _healthHandler(healthHandler)
    , _invulnerableHandler(invulnerableHandler)
    , _windowHandler(windowHandler)
{
    _healthHandler.HpUpdatedEvent.Add(this, &MinigameCraneRebornHandler::OnHpUpdated);
    _windowHandler.CloseWindowEvent().Add(this, &MinigameCraneRebornHandler::OnWindowClosed);
}

void MinigameCraneRebornHandler::OnStartGame()
{
    _isRebornAvailable = true;
    _isRebornStarted = false;
}

void MinigameCraneRebornHandler::OnResult(EndGameReason)
{
    // The flag is cleared before the signal, so a listener that asks IsRebornAvailable() already
    // gets false. It also keeps the popup's closing from counting as a refusal afterwards.
    if (std::exchange(_isRebornStarted, false))
        OnRebornAvailabilityChange.Raise(); // the offer closes, also one that is still to open
}

void MinigameCraneRebornHandler::OnHpUpdated()
{
    // Three reasons to do nothing: health is left, an offer is already running, or the game is not
    // in progress.
    if (_healthHandler.PlayerHP() > 0 || _isRebornStarted || !Facade.IsInProgress())
        return;
    // The single revival was used earlier in this game, so reaching 0 again loses it.
    if (!_isRebornAvailable)
        return Facade.LoseGame();
    // Set before the signal and the popup, since the popup's source reports this flag as
    // availability, and OnWindowClosed() needs it to recognise an open offer.
    _isRebornStarted = true;
    // Stops the crane's movement; the tick handler resumes on EndRebornEvent or with the next
    // start.
    StartRebornEvent.Raise();
    RebornOpenData data;
    // Both answers return through callbacks: the first gives the game up, the second revives the
    // player.
    data.OnTimeOutReplaceBase = [this] { Facade.LoseGame(); };
    data.OnTimeOutCanceledAdditional = [this] { Revive(); };
    data.Source = *this;
    data.IsMinigameReborn = true;
    data.TitleTerm = "CRANE_REBORN_TITLE";
    data.QuestionTerm = "CRANE_REBORN_TEXT";
    data.LeaveTerm = "CRANE_REBORN_LEAVE";
    _windowHandler.OpenWindow(WindowType::PopupReborn, data);
}

void MinigameCraneRebornHandler::Revive()
{
    // An answer may arrive after the result has already withdrawn the offer; it must not bring the
    // game back.
    if (!_isRebornStarted)
        return;
    _healthHandler.SetHP(Facade.Config().playerHpAfterReborn);
    // Protects the magnet, which may still be touching the obstacle that took the last point.
    _invulnerableHandler.StartInvulnerable();
    // Clearing both forbids a second offer and lets the popup close without counting as a defeat.
    _isRebornAvailable = _isRebornStarted = false;
    EndRebornEvent.Raise();
}

void MinigameCraneRebornHandler::OnWindowClosed(WindowType type)
{
    // After Revive() or the result the flag is false, so this catches just a popup that was closed
    // while the offer stood.
    if (type == WindowType::PopupReborn && _isRebornStarted) // without an answer
        Facade.LoseGame();
}

MinigameCraneTickHandler::MinigameCraneTickHandler(MinigameCraneFacade& facade, MinigameCraneDataHolder& dataHolder,
    MinigameCraneViewController& viewController, MinigameCraneObstacleHandler& obstacleHandler,
    MinigameCraneRebornHandler& rebornHandler, IAudioSystem& audioSystem)
    : MinigameCraneHandler(facade)
    , _dataHolder(dataHolder)
    , _viewController(viewController)
    , _audioSystem(audioSystem)
{
    Facade.PushButtonReleaseEvent.Add(this, &MinigameCraneTickHandler::OnPushButton);
    obstacleHandler.HitObstacleEvent.Add(this, &MinigameCraneTickHandler::OnHit);
    rebornHandler.StartRebornEvent.Add(this, [this] { _isPaused = true; });
    rebornHandler.EndRebornEvent.Add(this, [this] { _isPaused = false; });
}

void MinigameCraneTickHandler::OnStartGame()
{
    const MinigameCraneConfig& config = Facade.Config();
    _downClip = _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameCrane/CraneDown");
    _upClip = _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameCrane/CraneUp");
    // Both clips are started and paused at once, so that PlayShaftSound() can switch between them
    // by pausing alone.
    _downClip->Pause();
    _upClip->Pause();
    _isPaused = _isPushButtonHeld = false;
    _upTimeLeft = 0;
    _timer = 1;
    // Working copies, because Tick() raises them during the game while the config keeps the
    // starting values.
    _shaftIncrement = config.buttonIncrement;
    _shaftDecrement = config.decrementPerSecond;
    _rotationSpeed = float(config.rotationSpeed);
    _moving.Run(Move());
}

void MinigameCraneTickHandler::OnResult(EndGameReason)
{
    // Movement stops before the clips are released, since Tick() dereferences both of them.
    _moving.Stop();
    for (const auto& clip : {std::exchange(_upClip, nullptr), std::exchange(_downClip, nullptr)})
        if (clip != nullptr)
            clip->Stop();
}

Task<> MinigameCraneTickHandler::Move()
{
    for (;;)
    {
        co_await NextFrame();
        // During a revival offer the loop keeps running but skips its ticks, so speeds and timers
        // stay where they were.
        if (!_isPaused)
            Tick(float(FrameLoop::Current().GetClock().step));
    }
}

void MinigameCraneTickHandler::Tick(float seconds)
{
    if (seconds == 0) // the game is paused
        return;
    // The speeds grow about once a second. With steps of 0.3 the timer goes 1, 0.7, 0.4, 0.1,
    // -0.2, and the fifth tick raises them. The timer restarts at 1 without making up for the
    // overrun.
    if (_timer <= 0)
    {
        _rotationSpeed += Facade.Config().rotationIncrement;
        _shaftIncrement += Facade.Config().shaftIncrement;
        _shaftDecrement += Facade.Config().shaftDecrement;
        _timer = 1;
    }
    // A tap keeps the magnet rising after release. If it is pressed and released before a tick,
    // steps of 0.1 see 0.15 and 0.05 left and rise twice; the third sees -0.05 and falls.
    const bool isRising = _isPushButtonHeld || _upTimeLeft > 0;
    PlayShaftSound(isRising);
    const float rate = isRising ? _shaftIncrement : -_shaftDecrement;
    // The rate is in height per second. From 0.95 at a rate of 1, a step of 0.1 gives 1.05, which
    // is cut to 1.
    _dataHolder.SetShaftHeight(std::clamp(_dataHolder.ShaftHeight() + rate * seconds, -1.f, 1.f));
    if (CraneView* crane = _viewController.Crane())
        crane->Rotate(_rotationSpeed * seconds);
    _timer -= seconds;
    _upTimeLeft -= seconds;
}

void MinigameCraneTickHandler::PlayShaftSound(bool isRising)
{
    IClipHolder &on = *(isRising ? _upClip : _downClip), &off = *(isRising ? _downClip : _upClip);
    // If the wanted clip is already running, the direction has not changed and nothing needs
    // switching.
    if (!on.IsPaused())
        return;
    on.UnPause();
    off.Pause();
}

void MinigameCraneTickHandler::OnPushButton(bool isPressed)
{
    _isPushButtonHeld = isPressed;
    // A press starts the shortest rise anew. A release leaves the remaining time alone, which is
    // what lets a short tap work.
    if (isPressed)
        _upTimeLeft = ShortestRise;
}

void MinigameCraneTickHandler::OnHit()
{
    // A hit slows the turning but must not stop or reverse it. With a decrement of 5, a speed of
    // 20 becomes 15, while a speed of 5 would reach 0 and therefore stays 5.
    if (const float slower = _rotationSpeed - Facade.Config().rotationSpeedDecrement; slower > 0)
        _rotationSpeed = slower;
}

MinigameCraneQuickTimeEventHandler::MinigameCraneQuickTimeEventHandler(
    MinigameCraneFacade& facade, MinigameCraneViewController& viewController, IAudioSystem& audioSystem)
    : MinigameCraneHandler(facade)
    , _viewController(viewController)
    , _audioSystem(audioSystem)
{
}

void MinigameCraneQuickTimeEventHandler::OnStartGame() { _watching.Run(Watch()); }

// Needs the crane and the win point, so it belongs between start and result, while Watch() runs.
// Both conditions must hold: near enough, and the cabin's local yaw above 180, so 270 passes while
// 90 and exactly 180 do not.
bool MinigameCraneQuickTimeEventHandler::IsInZone() const
{
    const CraneView& crane = *_viewController.Crane();
    return Distance(crane.DistancePoint().GetPosition(), Facade.WinPoint().GetPosition())
        <= Facade.Config().distanceToStartQTE
        && crane.Cabin().GetLocalEulerAngles().y > 180;
}

Task<> MinigameCraneQuickTimeEventHandler::Watch()
{
    // The wait stands in the loop's step, so the first check happens before any frame has passed.
    for (bool wasInZone = false;; co_await NextFrame())
    {
        const bool isInZone = IsInZone();
        // The sound marks the moment of entering. The signals below repeat each frame, so
        // listeners must bear being told the same thing again.
        if (isInZone && !wasInZone)
            _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameCrane/CraneButtonMagnet");
        wasInZone = isInZone;
        (isInZone ? QTEStartEvent : QTEEndEvent).Raise();
    }
}

MinigameCraneTutorialHandler::MinigameCraneTutorialHandler(MinigameCraneFacade& facade,
    MinigameCraneDataHolder& dataHolder, IWindowHandler& windowHandler,
    MinigameCraneTutorialDataHolder& tutorialDataHolder)
    : MinigameCraneHandler(facade)
    , _dataHolder(dataHolder)
    , _windowHandler(windowHandler)
    , _tutorialDataHolder(tutorialDataHolder)
{
}

void MinigameCraneTutorialHandler::OnStartGame()
{
    // For a newcomer the state stays at Start; the tutorial window moves it to InProgress when it
    // closes.
    if (_tutorialDataHolder.Data().IsComplete)
        _dataHolder.SetState(GameState::InProgress);
    else
        _windowHandler.OpenWindow(WindowType::CraneMinigameTutorialWindow);
}

MinigameCraneAdsHandler::MinigameCraneAdsHandler(MinigameCraneFacade& facade, MinigameHelper& helper)
    : MinigameCraneHandler(facade)
    , _helper(helper)
{
    // Interstitials follow EndGameEvent of the base, not the ResultEvent that the handlers'
    // OnResult() hangs on.
    Facade.EndGameEvent.Add(this, &MinigameCraneAdsHandler::OnEndGame);
}

void MinigameCraneAdsHandler::OnStartGame()
{
    if (Facade.Config().showBanner)
        _helper.ShowBanner(AdPlacement::minigame_crane_banner, AdPosition::Bottom);
}

void MinigameCraneAdsHandler::OnEndGame(EndGameReason reason)
{
    const MinigameCraneConfig& config = Facade.Config();
    // Win and Lose have their own switches; another reason, such as Close, shows no interstitial.
    if ((reason == EndGameReason::Win && config.showInterstitialWin)
        || (reason == EndGameReason::Lose && config.showInterstitialLose))
        _helper.ShowInterstitial(AdPlacement::minigame_crane_end_interstitial);
}

MinigameCraneProgressAnalyticsHandler::MinigameCraneProgressAnalyticsHandler(MinigameCraneFacade& facade,
    MinigameCraneRebornHandler& rebornHandler, MinigameCranePlayerHealthHandler& healthHandler)
    : Extends(facade)
    , _healthHandler(healthHandler)
{
    // Counts a revival that took place; an offer that was declined leaves the value at 0.
    rebornHandler.EndRebornEvent.Add(this, [this] { _isRebornUsed = 1; });
}

void MinigameCraneProgressAnalyticsHandler::Handle(GAProgressionStatus status, std::string eventName, int value)
{
    SendAnalytics("MinigameCrane", {{"Status", status}, {"EventName", eventName}, {"Value", value}});
}

void MinigameCraneProgressAnalyticsHandler::OnStartGame()
{
    _isRebornUsed = 0;
    Handle(GAProgressionStatus::Start, "", 0);
}

void MinigameCraneProgressAnalyticsHandler::OnResult(EndGameReason reason)
{
    // Closed games are reported by the handler below, so a game is not counted in both ways.
    if (reason == EndGameReason::Close)
        return;
    const auto status = reason == EndGameReason::Win ? GAProgressionStatus::Complete : GAProgressionStatus::Fail;
    // A win sends two records and a loss one. Winning with 2 points after a revival gives
    // PlayerHealthLeft 2 and UseReborn 1, both as Complete; a loss sends just UseReborn, as Fail.
    if (reason == EndGameReason::Win)
        Handle(status, "PlayerHealthLeft", _healthHandler.PlayerHP());
    Handle(status, "UseReborn", _isRebornUsed);
}

void MinigameCraneClosedDesignAnalyticsHandler::Handle() { SendAnalytics("MinigameCrane", {{"Status", "Closed"}}); }

void MinigameCraneClosedDesignAnalyticsHandler::OnResult(EndGameReason reason)
{
    // The counterpart of the check above: wins and losses are left to the progress handler.
    if (reason == EndGameReason::Close)
        Handle();
}
