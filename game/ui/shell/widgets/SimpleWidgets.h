#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/View.h"

class Image;
class Sprite;
class Text;

// A button that tells when the finger comes and when it goes.
class PointerButton : public Component, public IPointerDown, public IPointerUp
{
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { OnRelease.Raise(); }
    Signal<> OnPress, OnRelease;
};

// The dot that says: something new. It hides when it first wakes, so author it active, or its first Enable is lost.
class RedNotifyDotController : public Component
{
public:
    void OnWake() override { Disable(); }
    void SetEnable(bool value) { GetObject().SetActive(value); }
    void Enable() { SetEnable(true); }
    void Disable() { SetEnable(false); }
};

// Tells a click on its object.
class OnClickInvoker : public Component, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent&) override { OnClick.Raise(); }
    Signal<> OnClick;
};

// Shows a slider's value in per cent.
class SliderHelper : public Component
{
public:
    void OnWake() override;
    void OnFrame() override;

private:
    void Show(float value);
    float _shown = -1;
    Ref<Text> _sliderValue;
    Ref<Slider> _slider; // none: the one on its own object
    BOOST_DESCRIBE_CLASS(SliderHelper, (), (), (), (_sliderValue, _slider))
};

// "Ver 1.0.0 (1)"
class VersionText : public Component
{
public:
    void OnStart() override;
};

// A picture that is loaded by its address when its object starts.
class SetSpriteFromResources : public Component
{
public:
    void OnStart() override;

private:
    Ref<Image> _image;
    std::string _spritePath;
    BOOST_DESCRIBE_CLASS(SetSpriteFromResources, (), (), (), (_image, _spritePath))
};

// An icon with a line of text.
class SetInfoItem : public Component
{
public:
    void Init(std::shared_ptr<Sprite> sprite, const std::string& description, bool isApple); // a term, unless apples

private:
    Ref<Image> _icon;
    Ref<Text> _description;
    BOOST_DESCRIBE_CLASS(SetInfoItem, (), (), (), (_icon, _description))
};

// An icon with an amount.
class SetItem : public Component
{
public:
    void BuildItem(std::shared_ptr<Sprite> sprite, int count);

private:
    Ref<Image> _img;
    Ref<Text> _count;
    BOOST_DESCRIBE_CLASS(SetItem, (), (), (), (_img, _count))
};

// The shop's button behind a row that goes on.
class SeeMoreButton : public View
{
public:
    ::Button& Button() const { return *_button; }

private:
    Ref<::Button> _button;
    BOOST_DESCRIBE_CLASS(SeeMoreButton, (View), (), (), (_button))
};
