#pragma once

#include "engine/base/Signal.h"

// Tells the HUD's windows whether to show, and more that gameplay wants of them. One per scene.
class HudHandler : public Object
{
public:
    bool IsHudActive() const { return _isHudActive; }
    bool IsAlienTabletActive() const { return _isAlienTabletActive; }
    void SetHudActive(bool isActive) { OnHudActiveSet.Raise(_isHudActive = isActive); }
    void AlienTabletActiveSet(bool isActive) { OnAlienTabletActiveSet.Raise(_isAlienTabletActive = isActive); }
    void SitAnimate(bool isAnimated) { OnSitButtonAnimate.Raise(isAnimated); }
    void MakeSpecialButtonOnTopOfAllWindows(bool isOnTop) { OnMakeSpecialButtonOnTopOfAllWindows.Raise(isOnTop); }

    Signal<bool> OnSitButtonAnimate, OnMakeSpecialButtonOnTopOfAllWindows, OnHudActiveSet, OnAlienTabletActiveSet;

private:
    bool _isHudActive = true, _isAlienTabletActive = true;
};
