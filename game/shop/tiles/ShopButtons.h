#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/View.h"

class ShopViewedAdsController;
class Text;
struct IAudioSystem;
struct IWindowHandler;

// A button on a tile.
class ButtonView : public View
{
public:
    void OnWake() override;
    void OnPop() override; // it can be pressed again
    ::Button& Button() const { return *button; }
    ViewSignal<> Clicked{this};

private:
    Ref<::Button> button;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(ButtonView, (View), (), (), (button))
};

// Tells what may be in a skin box.
class SkinBoxInfoButtonView : public ButtonView
{
public:
    void OnWake() override;

private:
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(SkinBoxInfoButtonView, (ButtonView), (), (), ())
};

class BuyButton : public ButtonView
{
public:
    void SetText(const std::string& value);
    void SetTerm(const std::string& term);

protected:
    Ref<Text> text;
    BOOST_DESCRIBE_CLASS(BuyButton, (ButtonView), (), (text), ())
};

// Of a product that is paid with an advert. While the next one has to wait it counts down, on all of its tiles.
class TimerBuyButton : public BuyButton
{
public:
    void OnPop() override;
    void OnFrame() override;
    void Follow(const std::string& product);
    bool IsCounting() const { return _isCounting; }
    ViewSignal<> CountingChanged{this};

private:
    void Look();

    Ref<Text> countDownText;
    Ref<SceneObject> adIcon; // makes room for the time
    std::string _product;
    double _nextLook = 0;
    bool _isCounting = false;
    Service<ShopViewedAdsController> _viewedAdsController{this};
    BOOST_DESCRIBE_CLASS(TimerBuyButton, (BuyButton), (), (), (countDownText, adIcon))
};
