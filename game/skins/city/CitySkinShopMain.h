/*
 * Declares the entry window to the town's looks and a small popup with nothing but a close button.
 * The shop view raises two kinds of event, one for its fixed buttons and one carrying a quarter,
 * and the controller overrides a handler for each. Both controllers inherit their constructors, as
 * they need nothing beyond the view and the window handler.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/skins/city/CitySkinConfig.h"
#include "game/ui/framework/Controller.h"

class CitySkinShopMainController;
class CongratsPopupController;

namespace CitySkinShopMainEvents
{
    // Values are written out and leave a gap, so a new button must not assume that they are
    // consecutive.
    enum class BtnType
    {
        Bundle = 0,
        Close = 3
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
    struct IQuarterBtnClick : IEvent<IQuarterBtnClick, QuarterId>
    {
    };
}

// Ties one button to the quarter it opens, so another quarter needs a new list entry and no new
// code.
struct CityQuarterBtn
{
    Ref<Button> btn;
    ::QuarterId quarterId = ::QuarterId::None;
};
BOOST_DESCRIBE_STRUCT(CityQuarterBtn, (), (btn, quarterId))

class CitySkinShopMainView : public ViewUi<CitySkinShopMainController, CitySkinShopMainEvents::IBtnClick,
                                 CitySkinShopMainEvents::IQuarterBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> bundleBtn, closeBtn;
    std::vector<CityQuarterBtn> cityQuarterBtns;
    BOOST_DESCRIBE_CLASS(CitySkinShopMainView, (ScenarioView), (), (), (bundleBtn, closeBtn, cityQuarterBtns))
};

// The way to the looks of the town: whole bundles, and the quarters.
class CitySkinShopMainController : public Extends<Controller<CitySkinShopMainView>, CitySkinShopMainEvents::IBtnClick,
                                       CitySkinShopMainEvents::IQuarterBtnClick>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<CitySkinShopMainEvents::IBtnClick>, CitySkinShopMainEvents::BtnType button) override;
    void OnEvent(EventTag<CitySkinShopMainEvents::IQuarterBtnClick>, QuarterId quarter) override;
};

namespace CongratsPopupEvents
{
    struct ICloseBtnEvent : IEvent<ICloseBtnEvent>
    {
    };
}

class CongratsPopupView : public ViewUi<CongratsPopupController, CongratsPopupEvents::ICloseBtnEvent>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> closeBtn;
    BOOST_DESCRIBE_CLASS(CongratsPopupView, (ScenarioView), (), (), (closeBtn))
};

// Confirms a purchase.
class CongratsPopupController : public Extends<Controller<CongratsPopupView>, CongratsPopupEvents::ICloseBtnEvent>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<CongratsPopupEvents::ICloseBtnEvent>) override { Close(); }
};
