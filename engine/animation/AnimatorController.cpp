#include "engine/animation/AnimatorController.h"

REGISTER_ASSET(AnimatorController, "animators")

// Every name ever asked for: so that messages can tell them.
static std::unordered_map<int, std::string>& Names()
{
    static std::unordered_map<int, std::string> names;
    return names;
}

AnimatorName::AnimatorName(std::string_view name)
{
    unsigned value = 2166136261u;
    for (const char letter : name)
        value = (value ^ static_cast<unsigned char>(letter)) * 16777619u;
    hash = name.empty() ? 0 : int(value);
    if (Names().find(hash) == Names().end())
        Names().emplace(hash, name);
}

const std::string& AnimatorName::GetText() const { return Names()[hash]; }

static std::string Trimmed(const std::string& text)
{
    const auto first = text.find_first_not_of(' ');
    return first == std::string::npos ? std::string() : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

std::optional<std::size_t> AnimatorController::FindParameter(AnimatorName name) const
{
    const auto found = std::find(_parameterHashes.begin(), _parameterHashes.end(), name.hash);
    return found == _parameterHashes.end() ? std::nullopt
                                           : std::optional(std::size_t(found - _parameterHashes.begin()));
}

void AnimatorController::ReportUnknown(const char* what, AnimatorName unknown) const
{
    if (std::find(_reported.begin(), _reported.end(), unknown.hash) != _reported.end())
        return;
    _reported.push_back(unknown.hash);
    Log::Warning("animator \"" + name + "\" has no " + what + " \"" + unknown.GetText() + "\"");
}

std::optional<std::size_t> AnimatorController::ReadParameter(const JsonIn& in, const std::string& parameter) const
{
    const auto found = FindParameter(parameter);
    if (!found)
        in.Report("has no parameter \"" + parameter + "\"");
    return found;
}

void AnimatorController::ReadConditions(
    const JsonIn& in, const std::string& text, std::vector<Condition>& conditions) const
{
    using Test = Condition::Test;
    for (std::size_t begin = 0; begin < text.size();)
    {
        const std::size_t end = std::min(text.find('&', begin), text.size());
        std::string part = Trimmed(text.substr(begin, end - begin));
        begin = end + 1;
        Condition condition;
        if (const std::size_t sign = part.find_first_of("<>="); sign != std::string::npos)
        {
            condition.test = part[sign] == '<' ? Test::Below : part[sign] == '>' ? Test::Above : Test::Equal;
            char* rest = nullptr;
            condition.value = std::strtof(part.c_str() + sign + 1, &rest);
            if (rest == part.c_str() + sign + 1 || *rest != 0)
                in.Report("wants a number behind \"" + part.substr(0, sign + 1) + "\"");
            part = Trimmed(part.substr(0, sign));
        }
        else if (part.starts_with('!'))
        {
            condition.test = Test::IsUnset;
            part = Trimmed(part.substr(1));
        }
        if (const auto parameter = ReadParameter(in, part))
        {
            condition.parameter = *parameter;
            conditions.push_back(condition);
        }
    }
}

void AnimatorController::Connect(const JsonIn& in, Layer& layer, State& state)
{
    state.nameHash = AnimatorName(state.name).hash;
    state.pathHash = AnimatorName(layer.name + "." + state.name).hash;
    state.tagHash = AnimatorName(state.tag).hash;
    if (state.clip != nullptr)
        state.clips = {{0, state.clip}};
    std::stable_sort(
        state.clips.begin(), state.clips.end(), [](const ClipPlace& a, const ClipPlace& b) { return a.at < b.at; });
    std::erase_if(state.clips, [](const ClipPlace& place) { return place.clip == nullptr; });
    for (ClipPlace& place : state.clips)
    {
        place.index = std::size_t(std::find(_clips.begin(), _clips.end(), place.clip) - _clips.begin());
        if (place.index == _clips.size())
            _clips.push_back(place.clip);
    }
    if (!state.blendBy.empty())
        state.blendParameter = ReadParameter(in, state.blendBy);
    if (!state.speedBy.empty())
        state.speedParameter = ReadParameter(in, state.speedBy);
    ReadConditions(in, state.enter, state.entry.conditions);
    state.entry.seconds = state.seconds;
    for (Transition& transition : state.next)
    {
        ReadConditions(in, transition.when, transition.conditions);
        const auto target = std::find_if(
            layer.states.begin(), layer.states.end(), [&](const State& each) { return each.name == transition.state; });
        if (target == layer.states.end())
            in.Report("leads to no state \"" + transition.state + "\"");
        else
            transition.target = std::size_t(target - layer.states.begin());
        if (transition.conditions.empty() && !transition.at)
            transition.at = 1.0f;
    }
}

void AnimatorController::Read(const JsonIn& in)
{
    const auto add = [&](const std::string& parameter, AnimatorParameter::Kind kind, float value)
    {
        _parameters.push_back({parameter, kind, value});
        _parameterHashes.push_back(AnimatorName(parameter).hash);
    };
    const auto read = [&]<class T>(const char* member, AnimatorParameter::Kind kind, std::map<std::string, T> values)
    {
        if (const auto found = in.Member(member); found && Records::Read(*found, values))
            for (const auto& [parameter, value] : values)
                add(parameter, kind, float(value));
    };
    read("floats", AnimatorParameter::Kind::Float, std::map<std::string, float>());
    read("ints", AnimatorParameter::Kind::Int, std::map<std::string, int>());
    read("bools", AnimatorParameter::Kind::Bool, std::map<std::string, bool>());
    std::vector<std::string> triggers;
    if (const auto found = in.Member("triggers"); found && Records::Read(*found, triggers))
        for (const std::string& trigger : triggers)
            add(trigger, AnimatorParameter::Kind::Trigger, 0);
    if (const auto layers = in.Member("layers"); layers && Records::Read(*layers, _layers))
        for (std::size_t i = 0; i < _layers.size(); ++i)
            for (std::size_t k = 0; k < _layers[i].states.size(); ++k)
                Connect(layers->At(i).Member("states")->At(k), _layers[i], _layers[i].states[k]);
    std::erase_if(_layers, [](const Layer& layer) { return layer.states.empty(); });
    Records::ReportUnknown(in, {"floats", "ints", "bools", "triggers", "layers"});
}
