/*
 * Supplies the two sources of signals behind the eavesdropping game: timers and the line of sight.
 * The time processor runs the pause and search, then the talk, as coroutines, and sorts each frame
 * of the talk by the listening state set from outside. The raycast processor connects the input
 * axes to the camera and follows its forward ray, reporting which member it meets. Neither decides
 * who wins; that is left to the listeners.
 */
#include "game/minigames/eavesdropping/MinigameEavesdroppingProcessors.h"

#include "engine/physics/Physics.h"
#include "game/core/constants/Layers.h"
#include "game/core/input/InputManagerBase.h"

void MinigameEavesdropingTimeProcessor::StartTalkingTimer()
{
    StopTalkingTimer();
    // StopTalkingTimer leaves both sums alone. They are cleared only here and in Dispose.
    _listeningTime = _incorrectListeningTime = 0;
    _talking.Run(Talk());
}

void MinigameEavesdropingTimeProcessor::StopTalkingTimer()
{
    _listening = Listening::Nobody;
    _talking.Stop();
}

void MinigameEavesdropingTimeProcessor::Dispose()
{
    StopFindTimer();
    StopTalkingTimer();
    _listeningTime = _incorrectListeningTime = 0;
}

Task<> MinigameEavesdropingTimeProcessor::Find(float shortestPause)
{
    DelayStarted.Raise();
    // The longer one wins: with prepareTime 1 and a shortest pause of 2, the wait is 2 seconds.
    co_await Seconds(std::max(_dataProvider.Config().prepareTime, shortestPause));
    FindTimerStarted.Raise();
    // Stopping the find timer during this wait is what spares the player FindTimerEnded.
    co_await Seconds(_dataProvider.Config().findTargetTime);
    FindTimerEnded.Raise();
}

Task<> MinigameEavesdropingTimeProcessor::Talk()
{
    for (float passed = 0; passed < _dataProvider.Config().talkingTime;)
    {
        const float step = float(FrameLoop::Current().GetClock().step);
        if (_listening == Listening::Correct)
        {
            _listeningTime += step;
            CorrectListeningTicked.Raise();
        }
        else if (_listening == Listening::Incorrect)
        {
            _incorrectListeningTime += step;
            IncorrectListeningTicked.Raise();
        }
        // Time passes whoever is listened to. In a talk of 5 seconds, one second spent looking
        // away leaves about 4 for correct listening.
        passed += step;
        co_await NextFrame();
    }
    TalkingEnded.Raise();
}

void MinigameEavesdroppingRaycastProcessor::Init(MinigameEvesdroppingCameraView& camera)
{
    _camera = camera;
    _inputManager.SubscribeAxis(InputManagerAxis::Horizontal, &camera, &MinigameEvesdroppingCameraView::MoveHorizontal);
    _inputManager.SubscribeAxis(InputManagerAxis::Vertical, &camera, &MinigameEvesdroppingCameraView::MoveVertical);
    _inputManager.SubscribeAxis(
        InputManagerAxis::HorizontalLook, &camera, &MinigameEvesdroppingCameraView::LookHorizontal);
    _inputManager.SubscribeAxis(InputManagerAxis::VerticalLook, &camera, &MinigameEvesdroppingCameraView::LookVertical);
}

void MinigameEavesdroppingRaycastProcessor::Dispose()
{
    StopTracking();
    MinigameEvesdroppingCameraView* camera = _camera.Get();
    // Cleared so that a second Dispose returns early and does not unsubscribe again.
    _camera = nullptr;
    if (camera == nullptr)
        return;
    // These pairs of axis and method mirror those in Init. One added there needs its counterpart
    // here.
    _inputManager.UnSubscribeAxis(
        InputManagerAxis::Horizontal, camera, &MinigameEvesdroppingCameraView::MoveHorizontal);
    _inputManager.UnSubscribeAxis(InputManagerAxis::Vertical, camera, &MinigameEvesdroppingCameraView::MoveVertical);
    _inputManager.UnSubscribeAxis(
        InputManagerAxis::HorizontalLook, camera, &MinigameEvesdroppingCameraView::LookHorizontal);
    _inputManager.UnSubscribeAxis(
        InputManagerAxis::VerticalLook, camera, &MinigameEvesdroppingCameraView::LookVertical);
}

void MinigameEavesdroppingRaycastProcessor::StartTracking()
{
    StopTracking();
    _tracking.Run(Track());
}

void MinigameEavesdroppingRaycastProcessor::StopTracking()
{
    _tracking.Stop();
    // Forgetting the member lets the next tracking report him again even if the view has not
    // moved.
    _currentMember = nullptr;
}

Task<> MinigameEavesdroppingRaycastProcessor::Track()
{
    for (; _camera; co_await EndOfFrame())
    {
        const Transform& eye = _camera->GetTransform();
        const RayHit hit = Physics::Raycast(
            eye.GetPosition(), eye.GetForward(), Physics::endless, Layers::ToMask({Layers::Enemy()}));
        // An object that is hit but has no MemberView changes nothing: the last target stays.
        auto* member = hit ? hit.object->Find<MemberView>() : nullptr;
        if (!hit)
        {
            _currentMember = nullptr;
            // Raised on each frame without a hit, not just the first, so listeners must bear
            // repetition.
            TargetLost.Raise();
        }
        else if (member != nullptr && _currentMember != member)
        {
            // Remembered so that the next frame stays silent. Moving straight from one member to
            // another raises TargetChanged without TargetLost in between.
            _currentMember = *member;
            TargetChanged.Raise(*member);
        }
    }
}
