#pragma once

// Buttons of the windows in which one sets something right.
enum class VisualPasswordBtn
{
    Close = 0,
    CodeChanged = 1,
    RandomizeCode = 2
};
