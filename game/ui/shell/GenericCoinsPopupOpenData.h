#pragma once

#include <functional>
#include <string>

// What `GenericCoinsPopup` opens with; the keys are terms.
struct GenericCoinsPopupOpenData
{
    std::string GreenButtonKey = "POP_BUT_YES";
    std::function<void()> GreenButtonAction;
    std::string BlueButtonKey = "POP_BUT_NO";
    std::function<void()> BlueButtonAction;
    bool HasBlueButton = false;
    std::string HeaderKey = "ATTENTION_!";
    std::string BodyKey;
    int Coins = 0;
    bool PauseGame = false;

    static GenericCoinsPopupOpenData SentToChest() // what was given found no room in the pockets
    {
        GenericCoinsPopupOpenData notice;
        notice.GreenButtonKey = "POP_BUT_GOT_IT";
        notice.BodyKey = "POP_TEXT_SENT_TO_CHEST";
        return notice;
    }
};
