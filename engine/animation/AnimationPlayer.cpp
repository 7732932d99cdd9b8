#include "engine/animation/AnimationPlayer.h"

#include "engine/scene/Scene.h"

// Everything that animates in one frame loop, in scene order; timelines come last and have the last word.
class AnimationStep : public Object
{
public:
    static ComponentCalls& Players()
    {
        static std::unique_ptr<AnimationStep> step;
        FrameLoop& loop = FrameLoop::Current();
        if (step == nullptr || step->_loopNumber != loop.number)
        {
            step = std::make_unique<AnimationStep>();
            step->_loopNumber = loop.number;
            loop.At(Phase::Animation).Add(step.get(), &AnimationStep::RunFrame);
            loop.At(Phase::FixedStep).Add(step.get(), &AnimationStep::RunFixedStep);
        }
        return step->_players;
    }

private:
    void RunFrame() { _players.Run(static_cast<void (Component::*)()>(&AnimationPlayer::AdvanceFrame)); }
    void RunFixedStep() { _players.Run(static_cast<void (Component::*)()>(&AnimationPlayer::AdvanceFixed)); }

    ComponentCalls _players;
    unsigned _loopNumber = 0;
};

void AnimationPlayer::OnEnable() { AnimationStep::Players().Add(*this); }
void AnimationPlayer::OnDisable() { AnimationStep::Players().Remove(*this); }

void AnimationPlayer::AdvanceFrame()
{
    const Clock& time = FrameLoop::Current().GetClock();
    if (clock != AnimationClock::Fixed)
        Advance(float(clock == AnimationClock::Real ? time.realStep : time.step));
}

void AnimationPlayer::AdvanceFixed()
{
    if (clock == AnimationClock::Fixed)
        Advance(float(FrameLoop::Current().GetClock().fixedStep));
}
