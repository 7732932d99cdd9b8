#pragma once

#include "engine/base/Signal.h"

// Tells the HUD's windows whether to show, and more that gameplay wants of them. One per scene.
class HudHandler : public Object
{
public:
    bool IsHudActive() const { return _isHudActive && !_isHidden; }
    bool IsAlienTabletActive() const { return _isAlienTabletActive; }
    void SetHudActive(bool isActive)
    {
        _isHudActive = isActive;
        OnHudActiveSet.Raise(IsHudActive());
    }
    // A mini-game covers it: what others set meanwhile shows afterwards.
    void SetHidden(bool isHidden)
    {
        _isHidden = isHidden;
        OnHudActiveSet.Raise(IsHudActive());
    }
    void AlienTabletActiveSet(bool isActive) { OnAlienTabletActiveSet.Raise(_isAlienTabletActive = isActive); }
    void SitAnimate(bool isAnimated) { OnSitButtonAnimate.Raise(isAnimated); }
    void MakeSpecialButtonOnTopOfAllWindows(bool isOnTop) { OnMakeSpecialButtonOnTopOfAllWindows.Raise(isOnTop); }

    Signal<bool> OnSitButtonAnimate, OnMakeSpecialButtonOnTopOfAllWindows, OnHudActiveSet, OnAlienTabletActiveSet;

private:
    bool _isHudActive = true, _isHidden = false, _isAlienTabletActive = true;
};
