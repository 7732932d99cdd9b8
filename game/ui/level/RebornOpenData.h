#pragma once

#include "engine/base/Object.h"

struct IRebornPopupSource;

// What the reborn popup is opened with.
struct RebornOpenData
{
    std::function<void()> OnOpenAdditional;
    std::function<void()> OnTimeOutReplaceBase; // instead of the level's restart
    std::function<void()> OnTimeOutCanceledAdditional; // the player revives
    Ref<IRebornPopupSource> Source;
    bool IsMinigameReborn = false;
    std::string TitleTerm = "REBORN_TITLE", QuestionTerm = "REBORN_TEXT", LeaveTerm = "REBORN_AGAIN";
};
