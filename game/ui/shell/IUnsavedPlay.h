#pragma once

// What begins anew when the player leaves in its midst: he is told so when he is about to.
struct IUnsavedPlay
{
    virtual ~IUnsavedPlay() = default;
    virtual bool IsUnsaved() const = 0;
};
