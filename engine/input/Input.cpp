#include "engine/input/InputState.h"

#include "engine/frame/Frame.h"
#include "engine/scene/ContentCheck.h"

namespace
{
    // An axis or button that keys write: content/axes.json.
    struct KeyBinding
    {
        std::string name;
        std::vector<std::string> positive, negative;
        float amount = 1; // of a held key
        bool isPerFrame = false; // its amount belongs to one frame: looking round
    };
    BOOST_DESCRIBE_STRUCT(KeyBinding, (), (name, positive, negative, amount, isPerFrame))
    REGISTER_RECORD("axes.json", std::vector<KeyBinding>)

    struct Switch
    {
        bool isHeld = false, isPressed = false, isReleased = false;
        void Set(bool held)
        {
            isPressed |= held && !isHeld;
            isReleased |= !held && isHeld;
            isHeld = held;
        }
        void NextFrame() { isPressed = isReleased = false; }
    };

    struct State
    {
        std::vector<PointerInput> pointers;
        std::vector<std::pair<std::string, bool>> keyEvents;
        float wheelEvents = 0, wheel = 0;
        std::string textEvents, text;
        std::map<std::string, Switch> keys, buttons;
        std::map<std::string, float> axes, amounts, keyAxes;
        std::map<int, Vector2> touches; // fingers that are down
        Vector2 pointer;
        std::optional<int> touchCount;
        bool isCursorLocked = false;
        IInputTaker* taker = nullptr;
        unsigned loop = 0;
    } state;

    const std::vector<KeyBinding>& Bindings()
    {
        static const std::vector<KeyBinding> bindings = []
        {
            std::vector<KeyBinding> read;
            Assets::ReadRecord("axes.json", read);
            return read;
        }();
        return bindings;
    }

    bool IsAnyHeld(const std::vector<std::string>& keys)
    {
        return std::any_of(keys.begin(), keys.end(), [](const std::string& key) { return Input::IsKeyHeld(key); });
    }

    // At most one press and one release of a key per frame: a quick tap isn't lost, and is seen as one.
    void ApplyKeys()
    {
        std::vector<std::pair<std::string, bool>> later;
        for (const auto& [key, isDown] : state.keyEvents)
        {
            Switch& held = state.keys[key];
            if (held.isPressed || held.isReleased)
                later.emplace_back(key, isDown);
            else
                held.Set(isDown);
        }
        state.keyEvents.swap(later);
    }
}

void Input::PointerDown(int finger, Vector2 position)
{
    state.pointers.push_back({PointerInput::Kind::Down, finger, position});
}
void Input::PointerMove(int finger, Vector2 position)
{
    // One move per frame and finger, with the summed way.
    if (!state.pointers.empty() && state.pointers.back().kind == PointerInput::Kind::Move
        && state.pointers.back().finger == finger)
        state.pointers.back().position = position;
    else
        state.pointers.push_back({PointerInput::Kind::Move, finger, position});
}
void Input::PointerUp(int finger, Vector2 position)
{
    state.pointers.push_back({PointerInput::Kind::Up, finger, position});
}
void Input::Key(const std::string& key, bool isDown) { state.keyEvents.emplace_back(key, isDown); }
void Input::Wheel(float steps) { state.wheelEvents += steps; }
void Input::Text(const std::string& text) { state.textEvents += text; }

void Input::SetTaker(IInputTaker* taker) { state.taker = taker; }

void Input::Listen()
{
    FrameLoop& loop = FrameLoop::Current();
    if (std::exchange(state.loop, loop.number) == loop.number)
        return;
    static Object listener;
    loop.At(Phase::Input).Add(&listener, [] { Step(); });
}

void Input::Step()
{
    for (auto* switches : {&state.keys, &state.buttons})
        for (auto& [name, each] : *switches)
            each.NextFrame();
    for (auto& [name, amount] : state.amounts)
        amount = 0;
    ApplyKeys();
    state.wheel = std::exchange(state.wheelEvents, 0);
    state.text.swap(state.textEvents);
    state.textEvents.clear();

    std::vector<PointerInput> pointers;
    pointers.swap(state.pointers);
    for (const PointerInput& input : pointers)
    {
        if (input.kind == PointerInput::Kind::Up)
            state.touches.erase(input.finger);
        else if (input.kind == PointerInput::Kind::Down || state.touches.count(input.finger) > 0)
            state.touches[input.finger] = input.position;
        if (input.finger == 0)
            state.pointer = input.position;
        if (state.taker != nullptr)
            Log::Guard([&] { state.taker->TakePointer(input); });
    }
    if (state.taker != nullptr && state.wheel != 0 && state.taker->TakeWheel(state.wheel))
        state.wheel = 0;

    const bool isTyping = state.taker != nullptr && state.taker->TakesText();
    for (const KeyBinding& binding : Bindings())
    {
        const float value = isTyping
            ? 0
            : binding.amount * float(int(IsAnyHeld(binding.positive)) - int(IsAnyHeld(binding.negative)));
        if (binding.isPerFrame)
            AddAxis(binding.name, value);
        else
            state.keyAxes[binding.name] = value;
    }
}

bool Input::IsKeyHeld(const std::string& key)
{
    const auto found = state.keys.find(key);
    return found != state.keys.end() && found->second.isHeld;
}
bool Input::IsKeyPressed(const std::string& key)
{
    const auto found = state.keys.find(key);
    return found != state.keys.end() && found->second.isPressed;
}
bool Input::IsKeyReleased(const std::string& key)
{
    const auto found = state.keys.find(key);
    return found != state.keys.end() && found->second.isReleased;
}
float Input::GetWheel() { return state.wheel; }
const std::string& Input::GetText() { return state.text; }

int Input::GetTouchCount() { return state.touchCount.value_or(int(state.touches.size())); }
void Input::SetTouchCount(std::optional<int> count) { state.touchCount = count; }
Vector2 Input::GetPointerPosition(int finger)
{
    const auto found = state.touches.find(finger);
    return found == state.touches.end() ? state.pointer : found->second;
}

float Input::GetAxis(const std::string& name)
{
    const auto of = [&](const std::map<std::string, float>& values)
    {
        const auto found = values.find(name);
        return found == values.end() ? 0 : found->second;
    };
    const float held = of(state.axes), keys = of(state.keyAxes);
    return (std::abs(keys) > std::abs(held) ? keys : held) + of(state.amounts);
}
void Input::SetAxis(const std::string& name, float value) { state.axes[name] = value; }
void Input::AddAxis(const std::string& name, float amount) { state.amounts[name] += amount; }

bool Input::IsButtonHeld(const std::string& name) { return state.buttons[name].isHeld; }
bool Input::IsButtonPressed(const std::string& name) { return state.buttons[name].isPressed; }
bool Input::IsButtonReleased(const std::string& name) { return state.buttons[name].isReleased; }
void Input::SetButton(const std::string& name, bool isHeld) { state.buttons[name].Set(isHeld); }

bool Input::IsCursorLocked() { return state.isCursorLocked; }
void Input::SetCursorLocked(bool isLocked) { state.isCursorLocked = isLocked; }

void Input::Reset()
{
    IInputTaker* const taker = state.taker;
    const unsigned loop = state.loop;
    if (taker != nullptr)
        for (const auto& [finger, position] : std::map(state.touches))
            Log::Guard([&] { taker->TakePointer({PointerInput::Kind::Up, finger, position}); });
    state = {};
    state.taker = taker;
    state.loop = loop;
}
