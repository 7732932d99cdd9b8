/*
 * Turns pointer events into the states and signals of buttons, toggles, sliders and dropdowns.
 * Where there is a value, a click or drag on a usable control goes through its setter, which
 * stores the value, brings the shown parts in line and then raises the signal. OnEnable brings
 * those parts in line without a signal, so nobody is told of a change that wasn't one.
 */
#include "engine/ui/Controls.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(Button)
REGISTER_COMPONENT(Toggle)
REGISTER_COMPONENT(Slider)
REGISTER_COMPONENT(Dropdown)

void Selectable::SetInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
    ChangePicture();
}

void Selectable::OnPointerDown(const PointerEvent&)
{
    if (!IsInteractable())
        return;
    _isPressed = true;
    ChangePicture();
    pressed.Raise();
}

void Selectable::OnPointerUp(const PointerEvent&)
{
    // Asks for the press and not for IsInteractable, so a control switched off while held is still
    // let go, and a release without a press raises nothing.
    if (!std::exchange(_isPressed, false))
        return;
    ChangePicture();
    released.Raise();
}

void Selectable::OnPointerHover(bool isAbove)
{
    _isHovered = isAbove;
    ChangePicture();
}

void Selectable::OnDisable()
{
    ElementPart::OnDisable();
    if (!IsEnabled()) // a hidden one hears the release
        OnPointerUp({});
}

void Button::OnPointerClick(const PointerEvent&)
{
    if (IsInteractable())
        clicked.Raise();
}

void Toggle::OnEnable()
{
    Selectable::OnEnable();
    SetOn(_isOn, false);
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

void Slider::OnEnable()
{
    Selectable::OnEnable();
    Show();
}

void Slider::Show()
{
    // 5 in a range of 0 to 20 gives 0.25: the fill ends and the handle stands at a quarter of the
    // width. An empty range shows 0 instead of dividing by it.
    const float part = _largest > _smallest ? (_value - _smallest) / (_largest - _smallest) : 0;
    if (_fill)
        _fill->SetAnchors({0, 0}, {part, 1});
    if (_handle)
        _handle->SetAnchors({part, 0.5f}, {part, 0.5f});
}

void Slider::SetValue(float value, bool notify)
{
    // Rounding comes before the limits, so the result stays inside them: 2.6 with a largest of 2.5
    // becomes 3 and then 2.5. std::clamp needs its limits in order, hence the max.
    _value = std::clamp(_isWhole ? std::round(value) : value, _smallest, std::max(_smallest, _largest));
    Show();
    if (notify)
        changed.Raise(_value);
}

void Slider::SetRange(float smallest, float largest)
{
    _smallest = smallest;
    _largest = largest;
    // Named with its class, so that an override of SetValue isn't run from here.
    Slider::SetValue(_value, false);
}

void Slider::Follow(Vector2 screen)
{
    if (!IsInteractable())
        return;
    const RectTransform& rect = GetRectTransform();
    const Rect area = rect.GetRect();
    // With an area of 200 from -100 on, a finger at local 50 gives 0.75; in a range of 0 to 10
    // that is 7.5, or 8 for whole values.
    const float part = Clamp01((rect.ToLocal(screen).x - area.x) / std::max(1.0f, area.width));
    const float value = _smallest + (_largest - _smallest) * part;
    if ((_isWhole ? std::round(value) : value) != _value)
        SetValue(value);
}

void Slider::OnPointerDown(const PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    Follow(event.position);
}

void Dropdown::OnEnable()
{
    Selectable::OnEnable();
    if (!_label)
        _label = GetObject().Find<Text>();
    if (_list)
        _list->GetObject().SetActive(false);
    SetValue(_value, false);
}

void Dropdown::OnDisable()
{
    Close();
    Selectable::OnDisable();
}

bool Dropdown::IsOpen() const { return _list && _list->GetObject().IsActive(); }

void Dropdown::SetOptions(std::vector<std::string> options)
{
    Close();
    _options = std::move(options);
    // Fits the choice to the new list: 5 among three options becomes 2, without a signal.
    SetValue(_value, false);
}

void Dropdown::SetValue(int value, bool notify)
{
    _value = std::clamp(value, 0, std::max(0, int(_options.size()) - 1));
    if (_label)
        _label->SetText(_options.empty() ? "" : _options[std::size_t(_value)]);
    if (notify)
        changed.Raise(_value);
}

void Dropdown::OnPointerClick(const PointerEvent&)
{
    if (IsInteractable())
        IsOpen() ? Close() : Open();
}

void Dropdown::Open()
{
    if (!_list || _option == nullptr || _options.empty() || IsOpen())
        return;
    // It lies above everything.
    SceneObject& list = _list->GetObject();
    if (list.Find<Canvas>() == nullptr)
        list.Add<Canvas>().SetOverridesSorting(true);
    list.Find<Canvas>()->SetSortingOrder(30000);
    // Filled and shown before it is placed, since PlaceList measures the content.
    Fill();
    list.SetActive(true);
    PlaceList();
    if (auto* view = list.FindInChildren<ScrollView>(); view != nullptr && _options.size() > 1)
        view->SetNormalizedPosition({0, 1 - float(_value) / float(_options.size() - 1)}); // the chosen one is in sight
    Pointers::Current().OpenPopup(list, *this, [this] { Close(); });
}

void Dropdown::Close()
{
    if (!IsOpen())
        return;
    _list->GetObject().SetActive(false);
    Pointers::Current().ClosePopup();
}

void Dropdown::Fill()
{
    SceneObject& content = _content ? _content->GetObject() : _list->GetObject();
    // Relies on Destroy taking the child out at once, or this would never end.
    while (content.GetChildCount() > 0)
        content.GetChild(0).Destroy();
    for (int i = 0; i < int(_options.size()); ++i)
    {
        SceneObject& option = _option->Instantiate(GetScene(), &content);
        option.name = _options[std::size_t(i)];
        if (auto* text = option.FindInChildren<Text>(true))
            text->SetText(_options[std::size_t(i)]);
        if (auto* button = option.FindInChildren<Button>(true))
            button->clicked.Add(this, [this, i] { Choose(i); });
        if (auto* toggle = option.FindInChildren<Toggle>(true))
        {
            // Set without a signal and before the listener is added, or filling the list would
            // already choose.
            toggle->SetOn(i == _value, false);
            toggle->changed.Add(this, [this, i](bool) { Choose(i); });
        }
    }
}

void Dropdown::Choose(int value)
{
    // Closed first, so listeners of changed find no open list. Close hides the options without
    // destroying them, as the signal of one of them is still running.
    Close();
    SetValue(value);
}

void Dropdown::PlaceList()
{
    constexpr float gap = 6;
    const float height = std::min(_longestList, _content ? _content->GetSize().y + 16 : _list->GetSize().y);
    const auto place = [&](bool isBelow)
    {
        const float side = isBelow ? 0 : 1;
        _list->SetAnchors({0, side}, {1, side});
        _list->SetPivot({0.5f, 1 - side});
        _list->SetSizeDelta({0, height});
        _list->SetAnchoredPosition({0, isBelow ? -gap : gap});
        Vector3 corners[4];
        _list->GetWorldCorners(corners);
        return corners[0].y;
    };
    // A bottom edge under 0 is off the screen, so the list goes above instead.
    if (place(true) < 0)
        place(false);
}
