#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/View.h"

struct ITab
{
    virtual ~ITab() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

// Base of the pages of the developers' panel. A hidden one keeps its state. Texts on them are in English only.
class TabView : public View, public ITab
{
public:
    void Show() override { GetObject().SetActive(true); }
    void Hide() override { GetObject().SetActive(false); }

protected:
    Task<> DisableButton(Ref<Button> button, double seconds); // of game time
    static bool TryParse(const std::string& text, int& number); // all of it is one whole number

private:
    Ref<RectTransform> _content;
    BOOST_DESCRIBE_CLASS(TabView, (View), (), (), (_content))
};

class TabButtonView : public View
{
public:
    void Init(const std::string& text, std::function<void()> callback);

private:
    Ref<Text> _textButton;
    Ref<Button> _button;
    BOOST_DESCRIBE_CLASS(TabButtonView, (View), (), (), (_textButton, _button))
};

// One kind of thing, and how many there are.
class CheatItemView : public View
{
public:
    void Init(std::shared_ptr<Sprite> sprite, int count);

private:
    Ref<Image> _itemImage;
    Ref<Text> _countText;
    BOOST_DESCRIBE_CLASS(CheatItemView, (View), (), (), (_itemImage, _countText))
};
