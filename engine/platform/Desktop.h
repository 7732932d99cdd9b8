#pragma once

#include <string>

// What the game shares with other programs.
namespace Clipboard
{
    void SetText(const std::string& text);
    std::string GetText();
}

namespace Links
{
    // Shows a web page in the player's browser; only https addresses. Without a window it is only remembered.
    bool Open(const std::string& address);
    const std::string& GetLastOpened();
}
