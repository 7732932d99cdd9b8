/*
 * Declares the rating popup as a view and a controller joined by one event. The view raises it
 * with the button pressed, and the controller answers it.
 */
#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class Graphic;
struct IInternetStatus;

// Named ahead because the view's base takes the controller, while the controller's base takes the
// view.
class RateUs;
namespace RateUsEvents
{
    enum class BtnType
    {
        Later = 0,
        Rate = 1,
        Close = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class RateUsView : public ViewUi<RateUs, RateUsEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> ShowStars(); // one after another, once the window stands

private:
    Ref<Button> rateBtn, laterBtn, _closeBtn;
    Ref<SceneObject> _windowRoot;
    Ref<Graphic> _tint;
    // They appear in the order of this list.
    std::vector<Ref<SceneObject>> _stars;
    // Reflection knows the fields by this list, so one that is added or renamed above must be
    // changed here too.
    BOOST_DESCRIBE_CLASS(RateUsView, (ScenarioView), (), (), (rateBtn, laterBtn, _closeBtn, _windowRoot, _tint, _stars))
};

// Asks for a word in the store. It closes when the internet goes.
class RateUs : public Extends<Controller<RateUsView>, RateUsEvents::IBtnClick>
{
public:
    RateUs(RateUsView& view, IWindowHandler& windowHandler, IInternetStatus& internetStatus,
        AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<RateUsEvents::IBtnClick>, RateUsEvents::BtnType button) override;

private:
    void OnInternetStatusChange(bool hasInternet);
    IInternetStatus& _internetStatus;
    AnalyticProvider& _analyticProvider;
};
