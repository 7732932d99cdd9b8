#pragma once

// Prepares a scene behind the loading window.
struct ILoader
{
    virtual ~ILoader() = default;
    virtual bool IsLoaded() const = 0;
    virtual bool HasFailed() const { return false; } // it never will be
    virtual void HandleCloseLoadingPopup() = 0; // the player has tapped through the window
};
