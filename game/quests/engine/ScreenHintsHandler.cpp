#include "game/quests/engine/ScreenHintsHandler.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/OpenWindowValidators.h"

REGISTER_COMPONENT(ScreenHint)

bool ScreenHint::IsShowed() const { return hintBody && hintBody->IsActiveSelf(); }

void ScreenHint::ShowHideHint(bool isShown)
{
    if (canvasGroup)
        canvasGroup->SetAlpha(1);
    if (IsShowed() != isShown)
        OnStateChanged.Raise(isShown);
    hintBody->SetActive(isShown);
}

void ScreenHint::ShowHint(const std::string& text)
{
    ShowHideHint(true);
    hintText->SetText(text);
}

ScreenHintsHandler::ScreenHintsHandler(PromptMessageWindowValidator* promptMessageWindowValidator)
    : _promptMessageWindowValidator(promptMessageWindowValidator)
{
}

void ScreenHintsHandler::SetScreenHints(const std::vector<Ref<ScreenHint>>& hints)
{
    for (const Ref<ScreenHint>& hint : hints)
    {
        hint->HideHint();
        ScreenHints[hint->HintType()] = hint;
        if (hint->HintType() == ScreenHintType::Main && _promptMessageWindowValidator != nullptr)
            hint->OnStateChanged.Add(this,
                [this](bool isShown) {
                    isShown ? _promptMessageWindowValidator->Block(this) : _promptMessageWindowValidator->Unblock(this);
                });
        OnHintAdded.Raise(hint->HintType());
    }
}

ScreenHint* ScreenHintsHandler::Find(ScreenHintType type) const
{
    const auto found = ScreenHints.find(type);
    return found == ScreenHints.end() ? nullptr : found->second.Get();
}
