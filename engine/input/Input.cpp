#include "engine/input/InputState.h"

#include "engine/frame/Frame.h"
#include "engine/scene/ContentCheck.h"

namespace
{
    // Keys that write an axis or a button.
    struct KeyAxis
    {
        std::string name;
        std::vector<std::string> positive, negative;
    };
    struct KeyButton
    {
        std::string name;
        std::vector<std::string> keys;
    };
    struct KeyTable
    {
        std::vector<KeyAxis> axes;
        std::vector<KeyButton> buttons;
    };
    BOOST_DESCRIBE_STRUCT(KeyAxis, (), (name, positive, negative))
    BOOST_DESCRIBE_STRUCT(KeyButton, (), (name, keys))
    BOOST_DESCRIBE_STRUCT(KeyTable, (), (axes, buttons))
    REGISTER_RECORD("axes.json", KeyTable)

    const KeyTable& Bindings()
    {
        static const KeyTable table = []
        {
            KeyTable read;
            Assets::ReadRecord("axes.json", read);
            return read;
        }();
        return table;
    }

    struct KeyboardInput // in the order of typing
    {
        std::string text; // typed, or the key's name
        bool isKey, isDown, isRepeated = false;
    };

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

    struct Button
    {
        bool isHeldOnScreen = false, isHeldByKey = false;
        Switch state;
        void Update() { state.Set(isHeldOnScreen || isHeldByKey); }
    };

    struct State
    {
        std::vector<PointerInput> pointers, pointersNow;
        std::vector<KeyboardInput> keyboard, keyboardNow;
        float wheelEvents = 0, wheel = 0;
        std::string text;
        Vector2 cursorEvents, cursor;
        std::map<std::string, Switch> keys;
        std::map<std::string, Button> buttons;
        std::map<std::string, float> axes, amounts;
        std::map<int, Vector2> touches; // fingers that are down
        Vector2 pointer;
        bool isCursorLocked = false, isMouseKey = false, isDeaf = false, areKeysUsed = false;
        bool isInterruptedSoon = false, isInterrupted = false;
        IInputTaker* taker = nullptr;
        unsigned loop = 0;
    } state;

    std::function<std::string(const std::string&)> keyLabels;

    bool IsAnyHeld(const std::vector<std::string>& keys)
    {
        return std::any_of(keys.begin(), keys.end(), [](const std::string& key) { return Input::IsKeyHeld(key); });
    }

    bool IsTaken(const KeyboardInput& input)
    {
        bool isTaken = false;
        if (state.taker != nullptr && (!input.isKey || input.isDown))
            Log::Guard(
                [&] { isTaken = input.isKey ? state.taker->TakeKey(input.text) : state.taker->TakeText(input.text); });
        return isTaken;
    }

    void ApplyKeyboard()
    {
        state.text.clear();
        state.keyboardNow.swap(state.keyboard);
        for (KeyboardInput& input : state.keyboardNow)
        {
            if (IsTaken(input) || input.isRepeated)
                continue;
            if (!input.isKey)
            {
                state.text += input.text;
                continue;
            }
            // At most one press and one release of a key per frame: a quick tap isn't lost, and is seen as one.
            state.areKeysUsed = true;
            Switch& key = state.keys[input.text];
            if (key.isPressed || key.isReleased)
                state.keyboard.push_back(std::move(input));
            else
                key.Set(input.isDown);
        }
        state.keyboardNow.clear();
    }

    void ApplyPointers()
    {
        state.pointersNow.swap(state.pointers);
        for (const PointerInput& input : state.pointersNow)
        {
            const bool isDown = input.kind == PointerInput::Kind::Down;
            state.areKeysUsed &= input.finger == 0; // the mouse is no finger
            if (isDown || state.touches.count(input.finger) > 0)
                state.touches[input.finger] = input.position;
            if (input.finger == 0)
                state.pointer = input.position;
            bool isTaken = false;
            if (state.taker != nullptr)
                Log::Guard([&] { isTaken = state.taker->TakePointer(input); });
            if (!isDown && input.kind != PointerInput::Kind::Move) // it still counts while its click is handled
                state.touches.erase(input.finger);
            if (input.finger == 0 && input.kind != PointerInput::Kind::Move)
                state.keys[Input::mouseButton].Set(isDown && !isTaken);
        }
        state.pointersNow.clear();
    }

    void ApplyKeyButtons()
    {
        for (const KeyButton& each : Bindings().buttons)
        {
            Button& button = state.buttons[each.name];
            button.isHeldByKey = IsAnyHeld(each.keys);
            button.Update();
        }
    }

    template <class Value>
    const Value* Look(const std::map<std::string, Value>& values, const std::string& name)
    {
        const auto found = values.find(name);
        return found == values.end() ? nullptr : &found->second;
    }
}

void Input::PointerDown(int finger, Vector2 position)
{
    if (!state.isDeaf)
        state.pointers.push_back({PointerInput::Kind::Down, finger, position});
}
void Input::PointerMove(int finger, Vector2 position)
{
    if (state.isDeaf)
        return;
    // One move per frame and finger, with the summed way.
    const auto last = std::find_if(state.pointers.rbegin(), state.pointers.rend(),
        [&](const PointerInput& each) { return each.finger == finger; });
    if (last != state.pointers.rend() && last->kind == PointerInput::Kind::Move)
        last->position = position;
    else
        state.pointers.push_back({PointerInput::Kind::Move, finger, position});
}
void Input::PointerUp(int finger, Vector2 position)
{
    if (!state.isDeaf)
        state.pointers.push_back({PointerInput::Kind::Up, finger, position});
}
void Input::MouseButton(bool isDown, Vector2 position)
{
    if (isDown)
        state.isMouseKey = state.isCursorLocked; // and so it ends, whatever happens to the cursor meanwhile
    if (state.isMouseKey)
        Key(mouseButton, isDown);
    else
        isDown ? PointerDown(0, position) : PointerUp(0, position);
}
void Input::Key(const std::string& key, bool isDown, bool isRepeated)
{
    if (!state.isDeaf)
        state.keyboard.push_back({key, true, isDown, isRepeated});
}
void Input::Wheel(float steps) { state.wheelEvents += state.isDeaf ? 0 : steps; }
void Input::Text(const std::string& text)
{
    if (!state.isDeaf)
        state.keyboard.push_back({text, false, false});
}
void Input::CursorMove(Vector2 way) { state.cursorEvents += state.isDeaf ? Vector2() : way; }

void Input::ReleaseAll()
{
    state.isInterruptedSoon = true;
    // What has come in since the last frame counts, too.
    std::map<int, Vector2> fingers = state.touches;
    for (const PointerInput& input : state.pointers)
        if (input.kind == PointerInput::Kind::Down)
            fingers[input.finger] = input.position;
        else if (input.kind != PointerInput::Kind::Move)
            fingers.erase(input.finger);
    for (const auto& [finger, position] : fingers)
        state.pointers.push_back({PointerInput::Kind::Cancel, finger, position});

    std::map<std::string, bool> keys;
    for (const auto& [key, held] : state.keys)
        keys[key] = held.isHeld;
    for (const KeyboardInput& input : state.keyboard)
        if (input.isKey)
            keys[input.text] = input.isDown;
    for (const auto& [key, isHeld] : keys)
        if (isHeld)
            Key(key, false);
}

void Input::SetDeaf(bool isDeaf)
{
    if (isDeaf)
        ReleaseAll();
    state.isDeaf = isDeaf;
}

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
    for (auto& [name, key] : state.keys)
        key.NextFrame();
    for (auto& [name, button] : state.buttons)
        button.state.NextFrame();
    for (auto& [name, amount] : state.amounts)
        amount = 0;
    state.isInterrupted = std::exchange(state.isInterruptedSoon, false);
    ApplyKeyboard();
    ApplyPointers();
    ApplyKeyButtons();
    state.cursor = std::exchange(state.cursorEvents, {});
    state.wheel = std::exchange(state.wheelEvents, 0);
    if (state.taker != nullptr)
        Log::Guard(
            []
            {
                if (state.wheel != 0 && state.taker->TakeWheel(state.wheel))
                    state.wheel = 0;
                state.taker->EndInput();
            });
}

bool Input::IsKeyHeld(const std::string& key)
{
    const Switch* found = Look(state.keys, key);
    return found != nullptr && found->isHeld;
}
bool Input::IsKeyPressed(const std::string& key)
{
    const Switch* found = Look(state.keys, key);
    return found != nullptr && found->isPressed;
}
bool Input::IsKeyReleased(const std::string& key)
{
    const Switch* found = Look(state.keys, key);
    return found != nullptr && found->isReleased;
}
bool Input::IsAnyKeyPressed()
{
    return std::any_of(state.keys.begin(), state.keys.end(),
        [](const auto& key) { return key.second.isPressed && key.first != backKey; });
}
float Input::GetWheel() { return state.wheel; }
const std::string& Input::GetText() { return state.text; }

int Input::GetTouchCount() { return int(state.touches.size()); }
Vector2 Input::GetPointerPosition(int finger)
{
    const auto found = state.touches.find(finger);
    return found == state.touches.end() ? state.pointer : found->second;
}

float Input::GetKeyAxis(const std::string& name)
{
    float value = 0;
    for (const KeyAxis& axis : Bindings().axes)
        if (axis.name == name)
            value += float(int(IsAnyHeld(axis.positive)) - int(IsAnyHeld(axis.negative)));
    return value;
}
const std::vector<std::string>& Input::GetKeys(const std::string& button)
{
    static const std::vector<std::string> none;
    const auto& all = Bindings().buttons;
    const auto found = std::find_if(all.begin(), all.end(), [&](const KeyButton& each) { return each.name == button; });
    return found == all.end() ? none : found->keys;
}
std::string Input::GetKeyLabel(const std::string& key) { return keyLabels ? keyLabels(key) : key; }
void Input::SetKeyLabels(std::function<std::string(const std::string&)> labels) { keyLabels = std::move(labels); }
bool Input::AreKeysUsed() { return state.areKeysUsed; }
bool Input::IsInterrupted() { return state.isInterrupted; }

float Input::GetAxis(const std::string& name)
{
    const auto of = [&](const std::map<std::string, float>& values)
    {
        const float* found = Look(values, name);
        return found == nullptr ? 0 : *found;
    };
    return of(state.axes) + of(state.amounts);
}
void Input::SetAxis(const std::string& name, float value) { state.axes[name] = value; }
void Input::AddAxis(const std::string& name, float amount) { state.amounts[name] += amount; }

bool Input::IsButtonHeld(const std::string& name)
{
    const Button* found = Look(state.buttons, name);
    return found != nullptr && found->state.isHeld;
}
bool Input::IsButtonPressed(const std::string& name)
{
    const Button* found = Look(state.buttons, name);
    return found != nullptr && found->state.isPressed;
}
bool Input::IsButtonReleased(const std::string& name)
{
    const Button* found = Look(state.buttons, name);
    return found != nullptr && found->state.isReleased;
}
void Input::SetButton(const std::string& name, bool isHeld)
{
    Button& button = state.buttons[name];
    button.isHeldOnScreen = isHeld;
    button.Update();
}

bool Input::IsCursorLocked() { return state.isCursorLocked; }
void Input::SetCursorLocked(bool isLocked) { state.isCursorLocked = isLocked; }
Vector2 Input::GetCursorMove() { return state.cursor; }

void Input::Reset()
{
    IInputTaker* const taker = state.taker;
    const unsigned loop = state.loop;
    state = {};
    state.taker = taker;
    state.loop = loop;
}
