#pragma once

// The lid of a chest, as the window shows what lies in it.
struct IChest
{
    virtual ~IChest() = default;
    virtual void AnimateOpen() = 0;
    virtual void AnimateClose() = 0;
};
