#pragma once

#include "engine/base/Records.h"

// What reads, writes and hands on the type of a window does without the list of them all: a new one compiles less.
enum class WindowType : int;

// By its exact name, or by its number.
std::optional<WindowType> ParseWindowType(const std::string& text);
std::string ToString(WindowType type);
// Those that a notification may open: what the main menu's own buttons open.
std::optional<WindowType> ParseNotificationWindow(const std::string& text);

template <>
struct Records::Custom<WindowType>
{
    static bool Read(const JsonIn& in, WindowType& type);
    static void Write(const JsonOut& out, const WindowType& type);
};
