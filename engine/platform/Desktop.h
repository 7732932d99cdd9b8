#pragma once

#include <string>

// What the game shares with other programs.
namespace Clipboard
{
    void SetText(const std::string& text);
    std::string GetText();
}

// For whoever started the game from a desktop and sees no terminal. Waits until it is closed.
namespace MessageBox
{
    void ShowError(const std::string& text);
}

namespace Links
{
    // Shows a web page in the player's browser; only https addresses. Without a window it is only remembered.
    bool Open(const std::string& address);
    const std::string& GetLastOpened();
}
