/*
 * Drives what the player sees and hears of the talkers, and turns the camera he listens with. A
 * member switches between idle, talking and eavesdropping through animator flags, the Noise
 * parameter of his clip and the position of his mask. The camera adds input to its local angles
 * within limits, and ignores the stick until it has rested.
 */
#include "game/minigames/eavesdropping/EavesdroppingViews.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"

REGISTER_COMPONENT(MemberView)
REGISTER_COMPONENT(MinigameEvesdroppingCameraView)
REGISTER_COMPONENT(MinigameEavesdroppingView)

static const AnimatorName IsTalking = "IsTalking", IsEavesdropping = "IsEavesdropping", IsIdle = "IsIdle";

void MemberView::OnEnable() { _wavesAnimator->SetBool(IsIdle, true); }

void MemberView::StartTalking()
{
    _wavesAnimator->SetBool(IsEavesdropping, false);
    _wavesAnimator->SetBool(IsIdle, false);
    _wavesAnimator->SetBool(IsTalking, true);
    // The clip is kept while he talks. StartTalking is called again when the player looks away,
    // and the voice must run on instead of starting over.
    if (_clip == nullptr)
        if (const std::string path = AudioEventExtensions::GetPath(_memberTalkSound); !path.empty())
            _clip = std::dynamic_pointer_cast<AudioEventClipHolder>(_audioSystem->PlaySound(path));
    if (_clip != nullptr)
        _clip->SetParameter("Noise", 0);
    SetProgress(1);
}

void MemberView::StartEavesdropping()
{
    _wavesAnimator->SetBool(IsEavesdropping, true);
    if (_clip != nullptr)
        _clip->SetParameter("Noise", 1);
}

void MemberView::EndTalking()
{
    if (_wavesAnimator)
        _wavesAnimator->SetBool(IsIdle, true);
    // Emptying _clip lets the next StartTalking play the sound afresh, and makes a second
    // EndTalking harmless to the clip.
    if (const auto clip = std::exchange(_clip, nullptr))
        clip->Stop();
}

void MemberView::SetProgress(float part)
{
    // Part 0 puts the mask at x = 1, part 0.25 at 0.75, and part 1 at 0.
    if (_mask)
        _mask->SetLocalPosition({1 - part, 0, 0});
}

static constexpr int rest = 3; // frames

void MinigameEvesdroppingCameraView::Begin()
{
    _framesAtRest = 0;
    GetTransform().SetLocalRotation({});
}

void MinigameEvesdroppingCameraView::OnFrame()
{
    // Any movement before the third quiet frame starts the count again. Once reached, it holds
    // until Begin.
    if (_framesAtRest < rest)
        _framesAtRest = Input::GetAxis("Horizontal") == 0 && Input::GetAxis("Vertical") == 0 ? _framesAtRest + 1 : 0;
}

float MinigameEvesdroppingCameraView::StickSeconds() const
{
    return _framesAtRest < rest ? 0 : float(FrameLoop::Current().GetClock().step);
}

float MinigameEvesdroppingCameraView::AddAngle(float origin, float change, Vector2 limits) const
{
    // Euler angles can come back as 0 to 360. Here 350 becomes -10; left as 350, it would be
    // clamped to 70 and the view would jump.
    const float angle = origin > 180 ? origin - 360 : origin;
    return std::clamp(angle + _dataProvider->CameraSpeed() * change, limits.x, limits.y);
}

void MinigameEvesdroppingCameraView::Turn(float value, float seconds)
{
    Vector3 angles = GetTransform().GetLocalEulerAngles();
    angles.y = AddAngle(angles.y, value * seconds, _horizontalLimits);
    GetTransform().SetLocalEulerAngles(angles);
}

void MinigameEvesdroppingCameraView::Lift(float value, float seconds)
{
    Vector3 angles = GetTransform().GetLocalEulerAngles();
    angles.x = AddAngle(angles.x, -value * seconds, _verticalLimits);
    GetTransform().SetLocalEulerAngles(angles);
}

void MinigameEavesdroppingView::CheckAuthored(const JsonIn& in) const
{
    if (_members.size() < 2)
        in.Report("has fewer than two members: nobody could take turns");
}
