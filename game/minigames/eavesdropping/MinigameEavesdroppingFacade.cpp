/*
 * Runs the eavesdropping game as a chain of rounds driven by signals. SetCurrentMember picks a
 * talker and starts the find timer. If the raycast finds him in time, the talking timer takes over
 * and counts right and wrong listening. A round ends in OnTalkingEnded or Fall, and each of them
 * either ends the game or picks the next talker. Two flags, shared by the handlers, tell whether
 * the search and the talk have begun, so that signals outside those phases are ignored.
 */
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"

#include "engine/base/Random.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"

using Listening = MinigameEavesdropingTimeProcessor::Listening;

MinigameEavesdroppingFacade::MinigameEavesdroppingFacade(MinigameHelper& minigameHelper, ViewPool& viewPool,
    MinigameEavesdropingTimeProcessor& timeProcessor, MinigameEavesdroppingRaycastProcessor& raycastProcessor,
    MinigameEavesdroppingDataProvider& dataProvider, PlayerDataHolder& playerDataHolder, IAudioSystem& audioSystem,
    IWindowHandler& windowHandler)
    : Extends(FacadeMinigame::Eavesdropping, minigameHelper)
    , _viewPool(viewPool)
    , _timeProcessor(timeProcessor)
    , _raycastProcessor(raycastProcessor)
    , _dataProvider(dataProvider)
    , _playerDataHolder(playerDataHolder)
    , _audioSystem(audioSystem)
    , _windowHandler(windowHandler)
{
    using Self = MinigameEavesdroppingFacade;
    _timeProcessor.DelayStarted.Add(this, &Self::OnDelayStarted);
    _timeProcessor.FindTimerStarted.Add(this, &Self::OnFindTimerStarted);
    // Nobody found the talker in time, which costs the same as a lost talk.
    _timeProcessor.FindTimerEnded.Add(this, &Self::Fall);
    _timeProcessor.TalkingEnded.Add(this, &Self::OnTalkingEnded);
    // Looks up _currentMember at each tick, because the talker changes from round to round.
    _timeProcessor.CorrectListeningTicked.Add(
        this, [this] { _currentMember->SetProgress(_timeProcessor.CorrectListeningNormalized()); });
    _timeProcessor.IncorrectListeningTicked.Add(this, &Self::OnIncorrectListeningTicked);
    _raycastProcessor.TargetChanged.Add(this, &Self::OnTargetChanged);
    _raycastProcessor.TargetLost.Add(this, &Self::OnTargetLost);
    _windowHandler.OpenWindowEvent().Add(this,
        [this](WindowType type)
        {
            if (type == WindowType::SettingsPopup)
                Helper.HideBanner();
        });
    _windowHandler.CloseWindowEvent().Add(this,
        [this](WindowType type)
        {
            // The settings can also be closed when no game is running, and then no banner may
            // appear.
            if (type == WindowType::SettingsPopup && IsInProgress())
                ShowBanner();
        });
}

Task<bool> MinigameEavesdroppingFacade::Prepare()
{
    Helper.HideInterface();
    _minigameView = co_await _viewPool.PopAsync<MinigameEavesdroppingView>("MinigameEavesdroppingView");
    // SetCurrentMember draws until it gets somebody new. With a single member, its loop would
    // never end after the first round.
    if (!_minigameView || _minigameView->Members().size() < 2)
        co_return false;
    Helper.DisablePlayer();
    for (const char* each : {"Dirza", "Movu"}) // the game's own stand in their places
        Helper.Hide(each);
    Helper.PlayTheme("event:/VevoDozoVavar/MiniGameEarsdropping/EarsdroppingTheme");
    // Has to come before the window opens, as the window reads the starting health once on
    // opening.
    _dataProvider.Init();
    _currentEavesdroppings = 0;
    _currentMember = nullptr;
    _raycastProcessor.Init(_minigameView->Camera());
    _raycastProcessor.StartTracking();
    co_return co_await _windowHandler.OpenWindowAndWait(WindowType::HudMinigameEavesdropping);
}

void MinigameEavesdroppingFacade::Begin()
{
    _minigameView->Camera().Begin();
    SetCurrentMember();
    ShowBanner();
}

void MinigameEavesdroppingFacade::ShowBanner()
{
    if (_dataProvider.Config().showBanner)
        Helper.ShowBanner(AdPlacement::minigame_earsdropping_banner, AdPosition::Bottom);
}

void MinigameEavesdroppingFacade::SetCurrentMember()
{
    if (_currentMember)
        _currentMember->EndTalking();
    const Ref<MemberView> previous = _currentMember;
    const auto& members = _minigameView->Members();
    // Nobody talks twice in a row. In the first round previous is null, so whoever is drawn first
    // is taken.
    while (_currentMember == previous)
        _currentMember = members[std::size_t(Random::Range(0, int(members.size())))];
    // The first round waits for at least FirstPause. Later ones pass 0, which leaves the pause to
    // prepareTime.
    _timeProcessor.StartFindTimer(previous ? 0 : MinigameEavesdropingTimeProcessor::FirstPause);
}

void MinigameEavesdroppingFacade::OnDelayStarted()
{
    _isFindTimerStarted = _isEavesdroppingStarted = false;
    MemberIconUpdated.Raise(nullptr);
}

void MinigameEavesdroppingFacade::OnFindTimerStarted()
{
    _isFindTimerStarted = true;
    MemberIconUpdated.Raise(_currentMember->Icon());
    _currentMember->StartTalking();
    // The raycast reports a member once for as long as he stays the target. Restarting makes it
    // forget him, so a player already facing the talker is reported again, this time with the flag
    // set.
    _raycastProcessor.StartTracking(); // he may be looking there already
}

void MinigameEavesdroppingFacade::OnTargetChanged(MemberView& member)
{
    const bool isCurrent = _currentMember == &member;
    // The talk begins when the right member is found during the search, and only once in a round.
    if (_isFindTimerStarted && !_isEavesdroppingStarted && isCurrent)
    {
        _isEavesdroppingStarted = true;
        // Stopped first, otherwise the search would still run out during the talk and call Fall.
        _timeProcessor.StopFindTimer();
        _timeProcessor.StartTalkingTimer();
    }
    // Until the talk begins, looking at the wrong member costs nothing but search time.
    if (!_isEavesdroppingStarted)
        return;
    // Must follow StartTalkingTimer, which sets the listening state back to Nobody.
    _timeProcessor.Listen(isCurrent ? Listening::Correct : Listening::Incorrect);
    isCurrent ? _currentMember->StartEavesdropping() : _currentMember->StartTalking();
}

void MinigameEavesdroppingFacade::OnTargetLost()
{
    if (!_isEavesdroppingStarted)
        return;
    // Looking at nobody is not counted as wrong listening, but the talk goes on and the time is
    // lost.
    _timeProcessor.Listen(Listening::Nobody);
    _currentMember->StartTalking();
}

void MinigameEavesdroppingFacade::OnIncorrectListeningTicked()
{
    // With fallPercent 25, a part of 0.24 goes on, while 0.25 gives 25, which is not less, and the
    // round is lost.
    if (_timeProcessor.IncorrectListeningNormalized() * 100 < float(_dataProvider.Config().fallPercent))
        return;
    // Without this, the talk would run on to TalkingEnded and the same round could be judged
    // twice.
    _timeProcessor.StopTalkingTimer();
    Fall();
}

void MinigameEavesdroppingFacade::OnTalkingEnded()
{
    const EavesdroppingMinigameConfig& config = _dataProvider.Config();
    _isFindTimerStarted = _isEavesdroppingStarted = false;
    // The listened time is a sum of float steps and can end a hair short. With applyPercent 80, a
    // result of 79.9995 still passes, as the bar is 79.999.
    if (_timeProcessor.CorrectListeningNormalized() * 100 < float(config.applyPercent) - 1e-3f)
        return Fall();
    _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameEarsdropping/EarsdroppingWin");
    ++_currentEavesdroppings;
    // Whole-number division: one talk of three gives 33, two give 66, and three give exactly 100.
    _dataProvider.SetProgress(float(_currentEavesdroppings * 100 / config.listeningCount));
    _currentEavesdroppings >= config.listeningCount ? EndGame(EndGameReason::Win) : SetCurrentMember();
}

void MinigameEavesdroppingFacade::Fall()
{
    _isFindTimerStarted = _isEavesdroppingStarted = false;
    _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameEarsdropping/EarsdroppingLost");
    _dataProvider.SetPlayerHp(_dataProvider.PlayerHp() - 1);
    // Going from 3 to 2 starts another round, and going from 1 to 0 loses the game.
    _dataProvider.PlayerHp() < 1 ? EndGame(EndGameReason::Lose) : SetCurrentMember();
}

void MinigameEavesdroppingFacade::StopProcessors()
{
    // Called from both ShowResult and Clear, so it must cope with a game that is already stopped
    // or has no talker yet.
    _isFindTimerStarted = _isEavesdroppingStarted = false;
    _timeProcessor.Dispose();
    _raycastProcessor.Dispose();
    _dataProvider.Dispose();
    if (_currentMember)
        _currentMember->EndTalking();
}

void MinigameEavesdroppingFacade::ShowResult(EndGameReason reason)
{
    // Everything stops before the result is announced, so no timer or raycast can change the
    // outcome afterwards.
    StopProcessors();
    Helper.PlayTheme({});
    // Anything but a win, closing included, sends the player to the crane.
    _playerDataHolder.Data().rememberedSpawnPoint
        = reason == EndGameReason::Win ? PlayerSpawnPointType::Default : PlayerSpawnPointType::Crane;
    MemberIconUpdated.Raise(nullptr);
    EndGameShown.Raise(reason);
}

void MinigameEavesdroppingFacade::Clear()
{
    StopProcessors();
    // The reference is emptied before Push is raised, so a repeated Clear does not push the view
    // twice.
    if (const auto view = std::exchange(_minigameView, nullptr))
        view->Push.Raise();
    _windowHandler.CloseWindow(WindowType::HudMinigameEavesdropping);
}

void MinigameEavesdroppingInstaller::Install(Container& container)
{
    container.BindWithInterfaces<MinigameEavesdroppingFacade>().Eager();
    container.BindWithInterfaces<MinigameEavesdroppingDataProvider>();
    container.Bind<MinigameEavesdroppingRaycastProcessor>().To<MinigameEavesdroppingRaycastProcessor>();
    container.Bind<MinigameEavesdropingTimeProcessor>().To<MinigameEavesdropingTimeProcessor>();
}
