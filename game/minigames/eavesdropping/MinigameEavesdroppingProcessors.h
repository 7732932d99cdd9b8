#pragma once

#include "game/minigames/MinigameTask.h"
#include "game/minigames/eavesdropping/EavesdroppingViews.h"

class InputManagerBase;

// The clocks of a talk: until it begins, until its speaker is found, until it is over; and how long who was heard.
class MinigameEavesdropingTimeProcessor : public Object
{
public:
    explicit MinigameEavesdropingTimeProcessor(MinigameEavesdroppingDataProvider& dataProvider)
        : _dataProvider(dataProvider)
    {
    }
    static constexpr float FirstPause = 4.5f; // seconds before a game's first talk: he reads what to do
    void StartFindTimer(float shortestPause = 0) { _finding.Run(Find(shortestPause)); }
    void StopFindTimer() { _finding.Stop(); }
    void StartTalkingTimer();
    void StopTalkingTimer();
    void Dispose();

    enum class Listening
    {
        Nobody,
        Correct,
        Incorrect
    };
    void Listen(Listening to) { _listening = to; }
    float CorrectListeningNormalized() const { return _listeningTime / _dataProvider.Config().talkingTime; }
    float IncorrectListeningNormalized() const { return _incorrectListeningTime / _dataProvider.Config().talkingTime; }

    Signal<> DelayStarted, FindTimerStarted, FindTimerEnded, TalkingEnded, CorrectListeningTicked,
        IncorrectListeningTicked;

private:
    Task<> Find(float shortestPause);
    Task<> Talk();

    MinigameEavesdroppingDataProvider& _dataProvider;
    MinigameTask _finding, _talking;
    Listening _listening = Listening::Nobody;
    float _listeningTime = 0, _incorrectListeningTime = 0;
};

// Turns the camera, and tells whom it rests on.
class MinigameEavesdroppingRaycastProcessor : public Object
{
public:
    explicit MinigameEavesdroppingRaycastProcessor(InputManagerBase& inputManager)
        : _inputManager(inputManager)
    {
    }
    void Init(MinigameEvesdroppingCameraView& camera);
    void Dispose();
    void StartTracking(); // the member below the camera is told anew
    void StopTracking();

    Signal<MemberView&> TargetChanged;
    Signal<> TargetLost; // in each frame without one

private:
    Task<> Track();

    InputManagerBase& _inputManager;
    Ref<MinigameEvesdroppingCameraView> _camera;
    Ref<MemberView> _currentMember;
    MinigameTask _tracking;
};
