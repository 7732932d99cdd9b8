#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"

class Template;
class Text;

// Base of everything one can use. It tints its graphic while it is pressed or can't be used.
class Selectable : public Component, public IPointerDown, public IPointerUp
{
public:
    bool IsInteractable() const { return _isInteractable && Pointers::IsInteractable(GetObject()); }
    void SetInteractable(bool isInteractable);
    bool IsPressed() const { return _isPressed; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnStart() override { ShowTint(); }
    void OnDisable() override { _isPressed = false; }

    Signal<> pressed, released;

protected:
    void ShowTint();

    bool _isInteractable = true, _isPressed = false;
    Color _pressedTint{0.75f, 0.75f, 0.75f, 1}, _disabledTint{0.6f, 0.6f, 0.6f, 0.5f};
    std::optional<Color> _plain;
    BOOST_DESCRIBE_CLASS(Selectable, (), (), (), (_isInteractable, _pressedTint, _disabledTint))
};

class Button : public Selectable, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent& event) override;
    Signal<> clicked;
    BOOST_DESCRIBE_CLASS(Button, (Selectable), (), (), ())
};

// Shows its "mark" while it is on.
class Toggle : public Selectable, public IPointerClick
{
public:
    bool IsOn() const { return _isOn; }
    void SetOn(bool isOn, bool notify = true);
    void OnStart() override;
    void OnPointerClick(const PointerEvent& event) override;
    Signal<bool> changed;

private:
    bool _isOn = false;
    Ref<SceneObject> _mark;
    BOOST_DESCRIBE_CLASS(Toggle, (Selectable), (), (), (_isOn, _mark))
};

// A value along its width; "fill" is an element that is stretched up to it, "handle" one that stands there.
class Slider : public Selectable, public IPointerDrag
{
public:
    float GetValue() const { return _value; }
    void SetValue(float value, bool notify = true);
    void OnStart() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override;
    Signal<float> changed;

private:
    void Show();
    void Follow(Vector2 screen);
    float _value = 0, _smallest = 0, _largest = 1;
    bool _isWhole = false;
    Ref<RectTransform> _fill, _handle;
    BOOST_DESCRIBE_CLASS(Slider, (Selectable), (), (), (_value, _smallest, _largest, _isWhole, _fill, _handle))
};

// A button that opens a list of options below itself. "label" shows the chosen one, "list" holds "item", which is
// copied.
class Dropdown : public Selectable, public IPointerClick
{
public:
    int GetValue() const { return _value; }
    void SetValue(int value, bool notify = true);
    void SetOptions(std::vector<std::string> options);
    const std::vector<std::string>& GetOptions() const { return _options; }
    void OnStart() override;
    void OnPointerClick(const PointerEvent& event) override;
    bool IsOpen() const;
    Signal<int> changed;

private:
    void Fill();
    int _value = 0;
    std::vector<std::string> _options;
    Ref<Text> _label;
    Ref<SceneObject> _list;
    std::shared_ptr<Template> _option;
    BOOST_DESCRIBE_CLASS(Dropdown, (Selectable), (), (), (_value, _options, _label, _list, _option))
};

class TextField : public Selectable, public IPointerClick
{
public:
    const std::string& GetText() const { return _text; }
    void SetText(std::string text, bool notify = true);
    void OnStart() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent& event) override;
    Signal<const std::string&> changed, submitted;

private:
    void Show();
    std::string _text, _placeholder;
    int _mostLetters = 100;
    Ref<Text> _label;
    BOOST_DESCRIBE_CLASS(TextField, (Selectable), (), (), (_text, _placeholder, _mostLetters, _label))
};

// Moves its "content" behind its own rectangle; give it a RectMask.
class ScrollView : public Component, public IPointerDrag, public IPointerDown, public IPointerScroll
{
public:
    Vector2 GetNormalizedPosition() const; // 0, 0: the left end and the bottom
    void SetNormalizedPosition(Vector2 position);
    Vector2 GetVelocity() const { return _velocity; }
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerScroll(float steps) override;
    void OnFrame() override;
    Signal<Vector2> changed;

private:
    Vector2 Room() const; // how far the content can move
    void Move(Vector2 way);
    Ref<RectTransform> _content;
    bool _isHorizontal = false, _isVertical = true;
    Vector2 _velocity;
    BOOST_DESCRIBE_CLASS(ScrollView, (), (), (), (_content, _isHorizontal, _isVertical))
};

// Writes two virtual axes from -1 to 1 while a finger holds it; "knob" follows the finger.
class Joystick : public Component, public IPointerDown, public IPointerDrag, public IPointerUp
{
public:
    void OnPointerDown(const PointerEvent& event) override { Follow(event.position); }
    void OnPointerDrag(const PointerEvent& event) override { Follow(event.position); }
    void OnPointerUp(const PointerEvent& event) override;
    void OnDisable() override;

private:
    void Follow(Vector2 screen);
    std::string _horizontal = "Horizontal", _vertical = "Vertical";
    Ref<RectTransform> _knob;
    BOOST_DESCRIBE_CLASS(Joystick, (), (), (), (_horizontal, _vertical, _knob))
};

// Turns dragging over it into amounts of this frame: looking round. Movements are in units of a picture 1080 high.
class LookPad : public Component, public IPointerDown, public IPointerDrag, public IPointerClick
{
public:
    void OnPointerDown(const PointerEvent&) override {}
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override { tapped.Raise(event.position); }
    Signal<Vector2> tapped; // without dragging

private:
    std::string _horizontal = "Horizontal_M", _vertical = "Vertical_M";
    float _sensitivity = 0.1f;
    BOOST_DESCRIBE_CLASS(LookPad, (), (), (), (_horizontal, _vertical, _sensitivity))
};
