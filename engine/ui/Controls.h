#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"

class Template;
class Text;

// Base of everything one can use. Its element lights up below the mouse, darkens while it is pressed and pales when it
// can't be used.
class Selectable : public ElementPart, public IPointerDown, public IPointerUp, public IPointerHover
{
public:
    bool IsInteractable() const { return _isInteractable && Pointers::IsInteractable(GetObject()); }
    void SetInteractable(bool isInteractable);
    bool IsPressed() const { return _isPressed; }
    Color GetTint() const
    {
        return _isPressed ? _pressedTint : _isHovered && IsInteractable() ? _hoveredTint : Color();
    }
    float GetDisabledAlpha() const { return _disabledAlpha; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerHover(bool isAbove) override;
    void OnDisable() override;

    Signal<> pressed, released;

protected:
    bool _isInteractable = true, _isPressed = false, _isHovered = false;
    Color _pressedTint{0.78f, 0.78f, 0.78f, 1}, _hoveredTint{1.18f, 1.18f, 1.18f, 1};
    float _disabledAlpha = 0.45f;
    BOOST_DESCRIBE_CLASS(Selectable, (), (), (_isInteractable, _pressedTint, _hoveredTint, _disabledAlpha), ())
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
    void OnEnable() override;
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
    virtual void SetValue(float value, bool notify = true);
    void SetRange(float smallest, float largest);
    void OnEnable() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override { Follow(event.position); }
    Signal<float> changed;

protected:
    void Show();
    void Follow(Vector2 screen);

    float _value = 0, _smallest = 0, _largest = 1;
    bool _isWhole = false;
    Ref<RectTransform> _fill, _handle;
    BOOST_DESCRIBE_CLASS(Slider, (Selectable), (), (_value, _smallest, _largest, _isWhole, _fill, _handle), ())
};

// Opens a list of options below itself, or above it where there is no room. "label", or else its own text, shows the
// chosen one; "list" is what opens, "content" inside it takes the options, made from the template "option".
class Dropdown : public Selectable, public IPointerClick
{
public:
    int GetValue() const { return _value; }
    void SetValue(int value, bool notify = true);
    void SetOptions(std::vector<std::string> options);
    const std::vector<std::string>& GetOptions() const { return _options; }
    bool IsOpen() const;
    void Open();
    void Close();
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerClick(const PointerEvent& event) override;
    Signal<int> changed;

private:
    void Choose(int value);
    void Fill();
    void PlaceList();

    int _value = 0;
    std::vector<std::string> _options;
    Ref<Text> _label;
    Ref<RectTransform> _list, _content;
    std::shared_ptr<Template> _option;
    float _longestList = 420; // higher ones scroll
    BOOST_DESCRIBE_CLASS(
        Dropdown, (Selectable), (), (), (_value, _options, _label, _list, _content, _option, _longestList))
};
