#pragma once

#include "engine/base/Signal.h"

class Skin;

// Opens skin boxes: draws a skin and announces it.
class SkinboxOpenController : public Object
{
public:
    virtual Skin* OpenSkinbox() = 0;
    Signal<Skin&> OnSkinboxOpened;
};
