#pragma once

#include "game/menu/wheel/WheelOfFortuneModel.h"

// Wheel, television, and what they and the calendar pay with.
class MenuRewardsInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
    void CheckAuthored(const JsonIn& in) const override;

private:
    WheelOfFortuneData _wheelOfFortune;
    BOOST_DESCRIBE_CLASS(MenuRewardsInstaller, (), (), (), (_wheelOfFortune))
};
