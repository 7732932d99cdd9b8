/*
 * Shows hints by switching their body on and off, either until told otherwise or for a timed fade
 * in and out, and files them by type for others to find. ShowHideHint is the common way through:
 * it ends a running fade and tells listeners of a change. Through such a listener the main hint
 * blocks and unblocks the prompt message validator.
 */
#include "game/player/effects/ScreenHintsHandler.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/OpenWindowValidators.h"

REGISTER_COMPONENT(ScreenHint)

bool ScreenHint::IsShowed() const { return hintBody && hintBody->IsActiveSelf(); }

bool ScreenHint::Shows(const std::string& text) const { return IsShowed() && hintText->GetText() == text; }

void ScreenHint::OnWake() { Localisation::LanguageChanged().Add(this, &ScreenHint::UpdateLocalization); }

void ScreenHint::UpdateLocalization()
{
    if (!_textKey.empty())
        SetTextKey(_textKey);
}

void ScreenHint::SetText(const std::string& text)
{
    // Plain text has no key; an old one would bring its own text back when the language changes.
    _textKey.clear();
    hintText->SetText(text);
}

void ScreenHint::SetTextKey(const std::string& key)
{
    SetText(Localisation::Get(key));
    _textKey = key;
}

void ScreenHint::ShowHideHint(bool isShown)
{
    // A fade still running would hide the new hint at its end, and could leave it half
    // transparent.
    _fading.Kill();
    if (canvasGroup)
        canvasGroup->SetAlpha(1);
    // Told before the body is switched, and not when it is already as wanted.
    if (IsShowed() != isShown)
        OnStateChanged.Raise(isShown);
    hintBody->SetActive(isShown);
}

void ScreenHint::ShowHint(const std::string& text)
{
    ShowHideHint(true);
    SetText(text);
}

void ScreenHint::ShowHint(const std::string& text, float duration, float fadeDuration, bool useTextKey)
{
    useTextKey ? SetTextKey(text) : SetText(text);
    ShowHideHint(true);
    const auto fade = [&](float from, float to)
    {
        return Tween::Make(
            *this, fadeDuration, [] {},
            [this, from, to](float part)
            {
                if (canvasGroup)
                    canvasGroup->SetAlpha(from + (to - from) * part);
            });
    };
    // Has to follow ShowHideHint, which sets the alpha to 1. With a fade of 0.5 and a duration of
    // 3 the hint is gone after 4 seconds.
    if (canvasGroup)
        canvasGroup->SetAlpha(0);
    Sequence sequence(*this);
    sequence.Append(fade(0, 1)).AppendInterval(duration).Append(fade(1, 0)).AppendCallback([this] { HideHint(); });
    _fading = sequence;
}

ScreenHintsHandler::ScreenHintsHandler(PromptMessageWindowValidator* promptMessageWindowValidator)
    : _promptMessageWindowValidator(promptMessageWindowValidator)
{
}

void ScreenHintsHandler::SetScreenHints(const std::vector<Ref<ScreenHint>>& hints)
{
    for (const Ref<ScreenHint>& hint : hints)
    {
        // Hidden before the listener below is added, so that one doesn't hear of it.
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
