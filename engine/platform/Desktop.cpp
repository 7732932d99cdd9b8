/*
 * Hands copied text, error messages and web addresses to the desktop through SDL. Clipboard and
 * Links ask for a window first; without one they work from `copied` and `lastOpened` alone, so
 * callers needn't care.
 */
#include "engine/platform/Desktop.h"

#include "engine/base/Log.h"
#include "engine/platform/Window.h"

#include <SDL.h>
#include <algorithm>
#include <string_view>

namespace
{
    std::string copied, lastOpened;
}

void Clipboard::SetText(const std::string& text)
{
    copied = text;
    if (Window::Current() != nullptr && SDL_SetClipboardText(text.c_str()) != 0)
        Log::Warning(std::string("the clipboard takes no text: ") + SDL_GetError());
}

std::string Clipboard::GetText()
{
    // With a window the system is asked instead of `copied`, since another program may have copied
    // something later.
    if (Window::Current() == nullptr)
        return copied;
    char* text = SDL_GetClipboardText();
    const std::string result = text == nullptr ? "" : text;
    SDL_free(text);
    return result;
}

void MessageBox::ShowError(const std::string& text)
{
    std::string lines = text; // one a sentence: the box breaks none
    // Turns the space behind a full stop into a line break: "No file. Try again." becomes two
    // lines of the same total length.
    for (std::size_t end = 0; (end = lines.find(". ", end)) != lines.npos;)
        lines[++end] = '\n';
    if (SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Zanthor", lines.c_str(), nullptr) != 0)
        Log::Information(std::string("no message box: ") + SDL_GetError());
}

bool Links::Open(const std::string& address)
{
    constexpr std::string_view scheme = "https://";
    // The cast keeps bytes above 127, negative where char is signed, from counting as control
    // characters.
    const bool isPlain = std::none_of(address.begin(), address.end(),
        [](char letter) { return letter == '"' || letter == '\\' || static_cast<unsigned char>(letter) <= ' '; });
    if (!address.starts_with(scheme) || address.size() == scheme.size() || !isPlain)
        return Log::Warning("no web address: " + address), false;
    lastOpened = address;
    if (Window::Current() == nullptr)
        return true;
    if (SDL_OpenURL(address.c_str()) == 0) // starts the browser itself, no shell
        return true;
    Log::Warning(std::string("no browser: ") + SDL_GetError());
    return false;
}

const std::string& Links::GetLastOpened() { return lastOpened; }
