#include "engine/ui/Controls.h"

#include "engine/frame/Frame.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(Button)
REGISTER_COMPONENT(Toggle)
REGISTER_COMPONENT(Slider)
REGISTER_COMPONENT(Dropdown)
REGISTER_COMPONENT(TextField)
REGISTER_COMPONENT(ScrollView)
REGISTER_COMPONENT(Joystick)
REGISTER_COMPONENT(LookPad)

void Selectable::ShowTint()
{
    auto* graphic = GetObject().Find<Graphic>();
    if (graphic == nullptr)
        return;
    if (!_plain.has_value())
        _plain = graphic->GetColor();
    graphic->SetColor(*_plain * (!IsInteractable() ? _disabledTint : _isPressed ? _pressedTint : Color()));
}

void Selectable::SetInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
    if (IsRunning())
        ShowTint();
}

void Selectable::OnPointerDown(const PointerEvent&)
{
    if (!IsInteractable())
        return;
    _isPressed = true;
    ShowTint();
    pressed.Raise();
}

void Selectable::OnPointerUp(const PointerEvent&)
{
    if (!std::exchange(_isPressed, false))
        return;
    ShowTint();
    released.Raise();
}

void Button::OnPointerClick(const PointerEvent&)
{
    if (IsInteractable())
        clicked.Raise();
}

void Toggle::OnStart()
{
    Selectable::OnStart();
    if (_mark)
        _mark->SetActive(_isOn);
}

void Toggle::SetOn(bool isOn, bool notify)
{
    _isOn = isOn;
    if (_mark)
        _mark->SetActive(isOn);
    if (notify)
        changed.Raise(isOn);
}

void Toggle::OnPointerClick(const PointerEvent&)
{
    if (IsInteractable())
        SetOn(!_isOn);
}

void Slider::OnStart()
{
    Selectable::OnStart();
    Show();
}

void Slider::Show()
{
    const float part = _largest > _smallest ? (_value - _smallest) / (_largest - _smallest) : 0;
    if (_fill)
        _fill->SetAnchors({0, 0}, {part, 1});
    if (_handle)
        _handle->SetAnchors({part, 0.5f}, {part, 0.5f});
}

void Slider::SetValue(float value, bool notify)
{
    value = std::clamp(_isWhole ? std::round(value) : value, _smallest, _largest);
    const bool isChanged = std::exchange(_value, value) != value;
    Show();
    if (notify && isChanged)
        changed.Raise(value);
}

void Slider::Follow(Vector2 screen)
{
    const auto* rect = GetObject().Find<RectTransform>();
    const Rect area = rect->GetRect();
    SetValue(
        _smallest + (_largest - _smallest) * Clamp01((rect->ToLocal(screen).x - area.x) / std::max(1.0f, area.width)));
}

void Slider::OnPointerDown(const PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    if (IsInteractable())
        Follow(event.position);
}
void Slider::OnPointerDrag(const PointerEvent& event)
{
    if (IsInteractable())
        Follow(event.position);
}

void Dropdown::OnStart()
{
    Selectable::OnStart();
    if (_list)
        _list->SetActive(false);
    Fill();
}

bool Dropdown::IsOpen() const { return _list && _list->IsActiveSelf(); }

void Dropdown::SetOptions(std::vector<std::string> options)
{
    _options = std::move(options);
    _value = std::clamp(_value, 0, std::max(0, int(_options.size()) - 1));
    if (IsRunning())
        Fill();
}

void Dropdown::SetValue(int value, bool notify)
{
    _value = std::clamp(value, 0, std::max(0, int(_options.size()) - 1));
    if (_label && !_options.empty())
        _label->SetText(_options[std::size_t(_value)]);
    if (notify)
        changed.Raise(_value);
}

void Dropdown::Fill()
{
    SetValue(_value, false);
    if (!_list || _option == nullptr)
        return;
    while (_list->GetChildCount() > 0)
        _list->GetChild(0).Destroy();
    for (std::size_t i = 0; i < _options.size(); ++i)
    {
        SceneObject& option = _option->Instantiate(GetScene(), _list.Get());
        option.name = _options[i];
        if (auto* text = option.FindInChildren<Text>())
            text->SetText(_options[i]);
        if (auto* button = option.FindInChildren<Button>())
            button->clicked.Add(this,
                [this, i]
                {
                    _list->SetActive(false);
                    SetValue(int(i));
                });
    }
}

void Dropdown::OnPointerClick(const PointerEvent&)
{
    if (IsInteractable() && _list)
        _list->SetActive(!_list->IsActiveSelf());
}

void TextField::OnStart()
{
    Selectable::OnStart();
    Show();
}

void TextField::Show()
{
    if (!_label)
        return;
    const bool hasFocus = Pointers::Current().focus == this;
    _label->SetAlpha(_text.empty() && !hasFocus ? 0.5f : 1);
    _label->SetText(_text.empty() && !hasFocus ? _placeholder : hasFocus ? _text + "|" : _text);
}

void TextField::SetText(std::string text, bool notify)
{
    _text = std::move(text);
    Show();
    if (notify)
        changed.Raise(_text);
}

void TextField::OnPointerClick(const PointerEvent&)
{
    if (!IsInteractable())
        return;
    Pointers::Current().focus = this;
    Show();
}

void TextField::OnFrame()
{
    if (!(Pointers::Current().focus == this))
        return Show();
    std::string text = _text;
    if (Input::IsKeyPressed("Backspace"))
        while (!text.empty())
        {
            const bool isPart = (text.back() & 0xC0) == 0x80; // of a letter with several bytes
            text.pop_back();
            if (!isPart)
                break;
        }
    if (int(text.size() + Input::GetText().size()) <= _mostLetters)
        text += Input::GetText();
    if (text != _text)
        SetText(std::move(text));
    if (Input::IsKeyPressed("Return"))
    {
        Pointers::Current().focus = nullptr;
        Show();
        submitted.Raise(_text);
    }
}

Vector2 ScrollView::Room() const
{
    if (!_content)
        return {};
    const Vector2 own = GetObject().Find<RectTransform>()->GetSize(), inner = _content->GetSize();
    return {_isHorizontal ? std::max(0.0f, inner.x - own.x) : 0, _isVertical ? std::max(0.0f, inner.y - own.y) : 0};
}

// The content hangs from the upper left corner.
Vector2 ScrollView::GetNormalizedPosition() const
{
    const Vector2 room = Room(), at = _content ? _content->GetAnchoredPosition() : Vector2();
    return {room.x > 0 ? -at.x / room.x : 0, room.y > 0 ? 1 - at.y / room.y : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position)
{
    if (!_content)
        return;
    const Vector2 room = Room();
    _content->SetAnchoredPosition({-room.x * Clamp01(position.x), room.y * (1 - Clamp01(position.y))});
    changed.Raise(GetNormalizedPosition());
}

void ScrollView::Move(Vector2 way)
{
    if (!_content)
        return;
    const Vector2 room = Room(), at = _content->GetAnchoredPosition();
    const Vector2 to{std::clamp(at.x + way.x, -room.x, 0.0f), std::clamp(at.y + way.y, 0.0f, room.y)};
    if (to == at)
        return;
    _content->SetAnchoredPosition(to);
    changed.Raise(GetNormalizedPosition());
}

void ScrollView::OnPointerDown(const PointerEvent&) { _velocity = {}; }

void ScrollView::OnPointerDrag(const PointerEvent& event)
{
    const Canvas* canvas = GetObject().Find<RectTransform>()->GetCanvas();
    const Vector2 way = event.delta / (canvas == nullptr ? 1 : canvas->GetScaleFactor());
    Move(way);
    const auto step = float(FrameLoop::Current().GetClock().realStep);
    _velocity = step > 0 ? way / step : Vector2();
}

void ScrollView::OnPointerScroll(float steps) { Move(_isVertical ? Vector2{0, -steps * 60} : Vector2{steps * 60, 0}); }

void ScrollView::OnFrame()
{
    if (_velocity == Vector2())
        return;
    const auto step = float(FrameLoop::Current().GetClock().realStep);
    if (Input::GetTouchCount() == 0)
        Move(_velocity * step);
    _velocity = _velocity * std::exp(-5 * step);
    if (_velocity.Length() < 5)
        _velocity = {};
}

void Joystick::Follow(Vector2 screen)
{
    const auto* rect = GetObject().Find<RectTransform>();
    const Rect area = rect->GetRect();
    const float reach = std::min(area.width, area.height) / 2;
    Vector2 way = rect->ToLocal(screen) - Vector2{area.x + area.width / 2, area.y + area.height / 2};
    way = way / std::max(1.0f, reach);
    if (way.Length() > 1)
        way = way.Normalized();
    Input::SetAxis(_horizontal, way.x);
    Input::SetAxis(_vertical, way.y);
    if (_knob)
        _knob->SetAnchoredPosition(way * reach);
}

void Joystick::OnPointerUp(const PointerEvent&)
{
    Input::SetAxis(_horizontal, 0);
    Input::SetAxis(_vertical, 0);
    if (_knob)
        _knob->SetAnchoredPosition({});
}
void Joystick::OnDisable() { OnPointerUp({}); }

void LookPad::OnPointerDrag(const PointerEvent& event)
{
    const Vector2 way = event.delta * (_sensitivity * 1080 / float(std::max(1, Screen::GetHeight())));
    Input::AddAxis(_horizontal, way.x);
    Input::AddAxis(_vertical, way.y);
}
