#pragma once

// The graphics context that everything in this folder draws with.
namespace GlContext
{
    void SetWindow(bool hasWindow); // the window's own context is there; or gone
    bool HasWindow();
    bool MakeOffScreen(); // without any display; false, with a line in the log, when it can't be had
    void EndOffScreen();
    // Frees everything on the graphics card. What is drawn next brings it back.
    void End();
    void Abandon(); // the same when the context is gone already
}
