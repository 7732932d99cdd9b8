#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Animator)

// A controller that came with the object's description is prepared at first use.
void Animator::Prepare()
{
    if (std::exchange(_isPrepared, true))
        return;
    _clips.clear();
    _layers.clear();
    _values.clear();
    if (_controller == nullptr)
        return;
    for (const std::shared_ptr<AnimationClip>& clip : _controller->GetClips())
    {
        const auto replaced = _replaced.find(clip->name);
        _clips.push_back(replaced == _replaced.end() ? clip : replaced->second);
    }
    _layers.resize(_controller->GetLayers().size());
    for (std::size_t i = 0; i < _layers.size(); ++i)
    {
        _layers[i].now.state = &_controller->GetLayers()[i].states.front();
        _layers[i].weight = _controller->GetLayers()[i].weight;
    }
    for (const AnimatorParameter& parameter : _controller->GetParameters())
        _values.push_back(parameter.value);
    _driven.assign(_values.size(), 0);
    _drivenWeights.assign(_values.size(), 0);
}

void Animator::SetController(std::shared_ptr<AnimatorController> controller)
{
    _controller = std::move(controller);
    _replaced.clear();
    _isBound = false;
    Restart();
}

void Animator::SetClip(const std::string& name, std::shared_ptr<AnimationClip> clip)
{
    Prepare();
    for (std::size_t i = 0; i < _clips.size(); ++i)
        if (const std::shared_ptr<AnimationClip>& own = _controller->GetClips()[i]; own->name == name)
            _clips[i] = clip == nullptr ? own : clip;
    if (clip == nullptr)
        _replaced.erase(name);
    else
        _replaced[name] = std::move(clip);
}

const std::vector<std::shared_ptr<AnimationClip>>& Animator::GetClips()
{
    Prepare();
    return _clips;
}

void Animator::Restart()
{
    _isPrepared = false;
    Prepare();
}

std::size_t Animator::FindParameter(AnimatorName name)
{
    Prepare();
    if (_controller == nullptr)
        return ~std::size_t(0);
    const auto found = _controller->FindParameter(name);
    if (!found)
        _controller->ReportUnknown("parameter", name);
    return found.value_or(~std::size_t(0));
}

void Animator::SetFloat(AnimatorName name, float value)
{
    if (const std::size_t i = FindParameter(name); i < _values.size())
        _values[i] = value;
}

void Animator::SetFloat(AnimatorName name, float value, float damping, float step)
{
    if (const std::size_t i = FindParameter(name); i < _values.size())
        _values[i] += (value - _values[i]) * (damping > 0 ? 1 - std::exp(-4.6f * step / damping) : 1);
}

void Animator::SetInteger(AnimatorName name, int value) { SetFloat(name, float(value)); }
void Animator::SetBool(AnimatorName name, bool value) { SetFloat(name, value ? 1 : 0); }
void Animator::SetTrigger(AnimatorName name) { SetFloat(name, 1); }
void Animator::ResetTrigger(AnimatorName name) { SetFloat(name, 0); }

void Animator::ResetTriggers()
{
    Prepare();
    for (std::size_t i = 0; i < _values.size(); ++i)
        if (_controller->GetParameters()[i].kind == AnimatorParameter::Kind::Trigger)
            _values[i] = 0;
}

float Animator::GetFloat(AnimatorName name)
{
    const std::size_t i = FindParameter(name);
    return i < _values.size() ? _values[i] : 0;
}

const std::vector<AnimatorParameter>& Animator::GetParameters() const
{
    static const std::vector<AnimatorParameter> none;
    return _controller == nullptr ? none : _controller->GetParameters();
}

void Animator::Play(AnimatorName state, int layer, float normalizedTime) { Blend(state, 0, layer, normalizedTime); }

void Animator::Blend(AnimatorName name, float seconds, int wanted, float normalizedTime)
{
    Prepare();
    if (_controller == nullptr)
        return;
    for (int layer = std::max(0, wanted); layer < int(_layers.size()) && (wanted < 0 || layer == wanted); ++layer)
        for (const State& state : _controller->GetLayers()[std::size_t(layer)].states)
            if (name.hash == state.nameHash || name.hash == state.pathHash)
                return Enter(layer, state, seconds, normalizedTime);
    _controller->ReportUnknown("state", name);
}

template <class Visit>
void Animator::EachClip(const State& state, const Visit& visit) const
{
    if (state.clips.size() < 2 || !state.blendParameter)
    {
        if (!state.clips.empty())
            visit(_clips[state.clips.front().index], 1.0f);
        return;
    }
    const float value = _values[*state.blendParameter];
    const auto above = std::find_if(state.clips.begin(), state.clips.end(),
        [&](const AnimatorController::ClipPlace& place) { return place.at > value; });
    if (above == state.clips.begin() || above == state.clips.end())
        return visit(_clips[(above == state.clips.begin() ? *above : state.clips.back()).index], 1.0f);
    const AnimatorController::ClipPlace& below = *std::prev(above);
    const float part = (value - below.at) / (above->at - below.at);
    visit(_clips[below.index], 1 - part);
    if (part > 0)
        visit(_clips[above->index], part);
}

float Animator::LengthOf(const State& state) const
{
    float length = 0;
    EachClip(state, [&](const auto& clip, float weight) { length += clip->GetLength() * weight; });
    return length > 0 ? length : 1;
}

float Animator::SpeedOf(const State& state) const
{
    return state.speed * (state.speedParameter ? _values[*state.speedParameter] : 1);
}

AnimatorStateInfo Animator::Describe(const Playing& playing) const
{
    if (playing.state == nullptr)
        return {};
    const State& state = *playing.state;
    bool isLooping = false;
    EachClip(state, [&](const auto& clip, float) { isLooping |= clip->IsLooping(); });
    const float pace = std::abs(SpeedOf(state));
    return {state.nameHash, state.pathHash, state.tagHash, playing.time, LengthOf(state) / (pace > 0 ? pace : 1),
        isLooping};
}

AnimatorStateInfo Animator::GetState(int layer)
{
    Prepare();
    return std::size_t(layer) < _layers.size() ? Describe(_layers[std::size_t(layer)].now) : AnimatorStateInfo();
}

AnimatorStateInfo Animator::GetNextState(int layer)
{
    Prepare();
    return std::size_t(layer) < _layers.size() ? Describe(_layers[std::size_t(layer)].next) : AnimatorStateInfo();
}

std::vector<std::shared_ptr<AnimationClip>> Animator::GetPlayingClips(int layer)
{
    Prepare();
    std::vector<std::shared_ptr<AnimationClip>> playing;
    if (std::size_t(layer) < _layers.size())
        for (const Playing* each : {&_layers[std::size_t(layer)].now, &_layers[std::size_t(layer)].next})
            if (each->state != nullptr)
                EachClip(*each->state, [&](const auto& clip, float) { playing.push_back(clip); });
    return playing;
}

int Animator::GetLayerCount()
{
    Prepare();
    return int(_layers.size());
}

void Animator::SetLayerWeight(int layer, float weight)
{
    Prepare();
    if (std::size_t(layer) < _layers.size())
        _layers[std::size_t(layer)].weight = Clamp01(weight);
}

bool Animator::Holds(const std::vector<AnimatorController::Condition>& conditions) const
{
    using Test = AnimatorController::Condition::Test;
    return std::all_of(conditions.begin(), conditions.end(),
        [&](const AnimatorController::Condition& condition)
        {
            const float value = _values[condition.parameter];
            switch (condition.test)
            {
                case Test::IsSet:
                    return value != 0;
                case Test::IsUnset:
                    return value == 0;
                case Test::Above:
                    return value > condition.value;
                case Test::Below:
                    return value < condition.value;
                case Test::Equal:
                    return value == condition.value;
            }
            return false;
        });
}

void Animator::Consume(const std::vector<AnimatorController::Condition>& conditions)
{
    for (const AnimatorController::Condition& condition : conditions)
        if (_controller->GetParameters()[condition.parameter].kind == AnimatorParameter::Kind::Trigger)
            _values[condition.parameter] = 0;
}

// Looping clips come past a place again in every turn.
bool Animator::IsReached(const Playing& playing, float at) const
{
    if (at <= 0 || at >= 1 || !Describe(playing).isLooping)
        return playing.time >= at;
    return std::floor(playing.time - at) > std::floor(std::max(0.0f, playing.before) - at);
}

void Animator::Follow(int index)
{
    Layer& layer = _layers[std::size_t(index)];
    const Playing& playing = layer.next.state != nullptr ? layer.next : layer.now;
    const std::vector<State>& states = _controller->GetLayers()[std::size_t(index)].states;
    const auto isTrigger = [&](const AnimatorController::Condition& condition)
    { return _controller->GetParameters()[condition.parameter].kind == AnimatorParameter::Kind::Trigger; };
    bool isObeyed = false; // the first that holds without a trigger
    for (const State& state : states)
    {
        const auto& conditions = state.entry.conditions;
        if (conditions.empty() || !Holds(conditions))
            continue;
        if (std::none_of(conditions.begin(), conditions.end(), isTrigger)
            && (std::exchange(isObeyed, true) || &state == playing.state))
            continue;
        Consume(conditions);
        const bool isSameLoop = &state == playing.state && Describe(playing).isLooping;
        return Enter(index, state, state.entry.seconds, isSameLoop ? playing.time - std::floor(playing.time) : 0);
    }
    for (const Transition& transition : playing.state->next)
        if (Holds(transition.conditions) && (!transition.at || IsReached(playing, *transition.at)))
        {
            Consume(transition.conditions);
            return Enter(index, states[transition.target], transition.seconds, 0);
        }
}

void Animator::Enter(int index, const State& state, float seconds, float normalizedTime)
{
    Layer& layer = _layers[std::size_t(index)];
    const float passed = normalizedTime == 0 ? -1 : normalizedTime;
    const Playing entered{&state, normalizedTime, passed, passed};
    if (seconds <= 0)
    {
        layer.now = entered;
        layer.next = {};
        layer.isKept = false;
        return;
    }
    if (layer.next.state != nullptr && _mixer != nullptr)
    {
        Mix(index);
        _mixer->Keep(layer.kept);
        layer.isKept = true;
    }
    layer.next = entered;
    layer.blended = 0;
    layer.blendSeconds = seconds;
}

void Animator::AdvanceState(Playing& playing, float seconds, float weight)
{
    const float length = LengthOf(*playing.state);
    playing.before = playing.passed;
    playing.time += seconds * SpeedOf(*playing.state) / length;
    playing.passed = playing.time;
    if (weight <= 0)
        return;
    EachClip(*playing.state,
        [&](const std::shared_ptr<AnimationClip>& clip, float part)
        {
            const float from = playing.before * clip->GetLength(), to = playing.time * clip->GetLength();
            if (part > 0 && !clip->GetEvents().empty())
                clip->EachEvent(from, to, [&](const ClipEvent& event) { _events.push_back(event); });
            _motion += (clip->GetMotion(to) - clip->GetMotion(std::max(0.0f, from))) * (part * weight);
            for (const auto& [name, curve] : clip->GetParameters())
                if (const auto parameter = _controller->FindParameter(name))
                {
                    _driven[*parameter] += curve.At(clip->TimeIn(to)) * part * weight;
                    _drivenWeights[*parameter] += part * weight;
                }
        });
}

void Animator::Mix(int index)
{
    const Layer& layer = _layers[std::size_t(index)];
    const float part = layer.next.state == nullptr ? 0 : Clamp01(layer.blended / layer.blendSeconds);
    const auto add = [&](const Playing& playing, float weight)
    {
        EachClip(*playing.state,
            [&](const std::shared_ptr<AnimationClip>& clip, float each)
            { _mixer->Add(clip, playing.time * clip->GetLength(), each * weight); });
    };
    if (layer.isKept)
        _mixer->Add(layer.kept, 1 - part);
    else
        add(layer.now, 1 - part);
    if (layer.next.state != nullptr)
        add(layer.next, part);
}

void Animator::Advance(float seconds)
{
    Prepare();
    if (_controller == nullptr)
        return;
    if (_mixer == nullptr)
        _mixer = std::make_unique<ClipMixer>(GetObject(), ClipMixer::Below::Rest);
    if (!std::exchange(_isBound, true))
    {
        _mixer->ForgetClips();
        for (std::size_t i = 0; i < _layers.size(); ++i)
            _mixer->SetMask(int(i), _controller->GetLayers()[i].mask);
        for (const std::shared_ptr<AnimationClip>& clip : _clips)
            _mixer->Bind(clip);
    }
    seconds *= speed;
    _motion = {};
    for (int i = 0; i < int(_layers.size()); ++i)
    {
        Layer& layer = _layers[std::size_t(i)];
        layer.blended += std::abs(seconds);
        if (layer.next.state != nullptr && layer.blended >= layer.blendSeconds)
        {
            layer.now = std::exchange(layer.next, {});
            layer.isKept = false;
        }
        const float part = layer.next.state == nullptr ? 0 : layer.blended / layer.blendSeconds;
        AdvanceState(layer.now, seconds, layer.isKept ? 0 : (1 - part) * layer.weight);
        if (layer.next.state != nullptr)
            AdvanceState(layer.next, seconds, part * layer.weight);
        Follow(i);
        Mix(i);
        _mixer->EndLayer(i, layer.weight);
    }
    for (std::size_t i = 0; i < _driven.size(); ++i)
        if (const float weight = std::exchange(_drivenWeights[i], 0.0f); weight > 0)
            _values[i] = std::exchange(_driven[i], 0.0f) / weight;
    _mixer->Show();
    if (appliesMotion && _motion.SquaredLength() > 0)
        GetTransform().SetLocalPosition(
            GetTransform().GetLocalPosition() + GetTransform().GetLocalRotation() * _motion);
    if (_events.empty())
        return;
    const Ref<Animator> self(*this);
    for (const ClipEvent& event : std::exchange(_events, {}))
        if (self && !event.Send(GetObject()))
            Log::Warning("nothing on \"" + GetObject().name + "\" has the operation " + event.call + " of a clip");
}

void Animator::OnDisable()
{
    AnimationPlayer::OnDisable();
    if (!GetObject().IsActive())
        Restart();
}
