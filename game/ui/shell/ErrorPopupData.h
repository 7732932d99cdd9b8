#pragma once

#include <functional>
#include <string>

// What `ErrorPopup` opens with.
struct ErrorPopupData
{
    std::string ErrorMessage;
    std::function<void()> CallBack = {}; // when it is dismissed
};
