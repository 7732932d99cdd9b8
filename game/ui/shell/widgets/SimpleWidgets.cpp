/*
 * Small widgets that work each on their own: they pass pointer events on as signals, or write
 * values and pictures into the labels and images assigned to them. Only the slider's percentage is
 * watched frame by frame.
 */
#include "game/ui/shell/widgets/SimpleWidgets.h"

#include "engine/ui/Text.h"
#include "game/core/constants/BuildSettings.h"

REGISTER_COMPONENT(PointerButton)
REGISTER_COMPONENT(RedNotifyDotController)
REGISTER_COMPONENT(OnClickInvoker)
REGISTER_COMPONENT(SliderHelper)
REGISTER_COMPONENT(VersionText)
REGISTER_COMPONENT(SetSpriteFromResources)
REGISTER_COMPONENT(SetInfoItem)
REGISTER_COMPONENT(SetItem)
REGISTER_COMPONENT(SeeMoreButton)

void PointerButton::OnPointerDown(const PointerEvent&)
{
    // Only the press is held back: a release is raised for a disabled button too, so listeners
    // must bear one without a press.
    if (GetObject().Find<Button>()->IsInteractable())
        OnPress.Raise();
}

void SliderHelper::OnWake()
{
    if (!_slider)
        _slider = GetObject().Find<Slider>();
}

// Not by its signal: what a window sets when it opens is told to nobody.
void SliderHelper::OnFrame()
{
    // The text is built anew only when the value differs. The first value shown is -1, so a slider
    // at 0 is written as well.
    if (_shown != _slider->GetValue())
        Show(_shown = _slider->GetValue());
}

// Rounded to the nearest whole: 0.456 shows "46%".
void SliderHelper::Show(float value) { _sliderValue->SetText(std::to_string(std::lround(value * 100)) + "%"); }

void VersionText::OnStart()
{
    const BuildSettings& build = BuildSettings::Get();
    GetObject().Find<Text>()->SetText("Ver " + build.version + " (" + std::to_string(build.number) + ")");
}

void SetSpriteFromResources::OnStart() { _image->SetSprite(Assets::Load<Sprite>(_spritePath)); }

void SetInfoItem::Init(std::shared_ptr<Sprite> sprite, const std::string& description, bool isApple)
{
    _icon->SetSprite(std::move(sprite));
    isApple ? _description->SetText(description) : _description->SetTerm(description);
}

void SetItem::BuildItem(std::shared_ptr<Sprite> sprite, int count)
{
    _img->SetSprite(std::move(sprite));
    _count->SetText("x " + std::to_string(count));
}
