#pragma once

#include "engine/render/Sprite.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingDataProvider.h"
#include "game/ui/framework/View.h"

class Animator;

// One of those who talk. His waves, his voice and his mask tell how well he is heard.
class MemberView : public View
{
public:
    const std::shared_ptr<Sprite>& Icon() const { return _icon; }
    void StartTalking();
    void StartEavesdropping();
    void EndTalking();
    void SetProgress(float part);
    void OnEnable() override;
    void OnDisable() override { EndTalking(); }

private:
    AudioEventReference _memberTalkSound;
    Ref<Animator> _wavesAnimator;
    std::shared_ptr<Sprite> _icon;
    Ref<Transform> _mask; // may be absent
    std::shared_ptr<AudioEventClipHolder> _clip;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(MemberView, (View), (), (), (_memberTalkSound, _wavesAnimator, _icon, _mask))
};

// The eyes and ears of the game, turned by the stick, the pad and the mouse.
class MinigameEvesdroppingCameraView : public View
{
public:
    // Straight ahead again. The stick counts once it has been let go: he may have come running.
    void Begin();
    void OnFrame() override;
    void MoveHorizontal(float value) { Turn(value, StickSeconds()); }
    void MoveVertical(float value) { Lift(value, StickSeconds()); }
    void LookHorizontal(float way) { Turn(way, wayStep); }
    void LookVertical(float way) { Lift(way, wayStep); }

private:
    static constexpr float wayStep = 1.f / 60; // a way is no speed
    float StickSeconds() const;
    void Turn(float value, float seconds);
    void Lift(float value, float seconds);
    float AddAngle(float origin, float change, Vector2 limits) const;

    int _framesAtRest = 0;
    Vector2 _horizontalLimits{-70, 70}, _verticalLimits{-20, 20}; // degrees
    Service<MinigameEavesdroppingDataProvider> _dataProvider{this};
    BOOST_DESCRIBE_CLASS(MinigameEvesdroppingCameraView, (View), (), (), (_horizontalLimits, _verticalLimits))
};

class MinigameEavesdroppingView : public View
{
public:
    static constexpr bool needsReferences = true;
    void CheckAuthored(const JsonIn& in) const override;
    const std::vector<Ref<MemberView>>& Members() const { return _members; }
    MinigameEvesdroppingCameraView& Camera() const { return *_camera; }

private:
    std::vector<Ref<MemberView>> _members; // two at least
    Ref<MinigameEvesdroppingCameraView> _camera;
    BOOST_DESCRIBE_CLASS(MinigameEavesdroppingView, (View), (), (), (_members, _camera))
};
