/*
 * Drives pictures over the player's view, mostly by their alpha. Frost and flashes run as routines
 * that step it frame by frame; daze is told from outside how much time is left; the gas cloud
 * moves towards its goal in OnFrame. Disabling frost or a flash stops its routine and hides the
 * picture, so that it isn't left half faded.
 */
#include "game/player/effects/ScreenEffects.h"

#include "engine/ui/Graphic.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/player/effects/ScreenHintsHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(FreezeEffect)
REGISTER_COMPONENT(DazeEffect)
REGISTER_COMPONENT(SpawnEffect)
REGISTER_COMPONENT(HackedEffect)
REGISTER_COMPONENT(WaterEffect)
REGISTER_COMPONENT(PoisonedEffect)

namespace
{
    constexpr float fullFrost = 0.6f, fadeInSeconds = 1, fadeOutSeconds = 0.95f, fullDaze = 0.6f;
    constexpr float thickestCloud = 0.6f, cloudingSpeed = 0.5f; // per second
    constexpr const char* alarmSound = "event:/RoviZav/RidazizuAppear";
    float FrameStep() { return float(FrameLoop::Current().GetClock().step); }
}

void FreezeEffect::StartFreezingEffect(float time)
{
    // Ends an earlier frost first, or two routines would write the same alpha.
    DisableFreezeEffect();
    // The two seconds go to the fades: for a time of 5 the frost comes in 1, stays 3 and goes in
    // 0.95. Below 2 the stay is left out and the fades keep their length.
    freezingTime = time - 2;
    freezingEffectImage->GetObject().SetActive(true);
    StartRoutine(Freeze());
}

Routine FreezeEffect::Freeze()
{
    for (float timer = fadeInSeconds; timer >= 0; timer -= FrameStep())
    {
        SetStrength(fullFrost * (1 - timer));
        co_await NextFrame();
    }
    SetStrength(fullFrost);
    if (freezingTime > 0)
        co_await Seconds(freezingTime);
    for (float timer = fadeOutSeconds; timer >= 0; timer -= FrameStep())
    {
        SetStrength(fullFrost * timer);
        co_await NextFrame();
    }
    freezingEffectImage->GetObject().SetActive(false);
}

void FreezeEffect::SetStrength(float strength) { freezingEffectImage->SetAlpha(strength); }

void FreezeEffect::DisableFreezeEffect()
{
    StopRoutines();
    if (freezingEffectImage)
        freezingEffectImage->GetObject().SetActive(false);
}

void DazeEffect::SetTimeLeft(float seconds)
{
    if (!dazeEffectImage)
        return;
    dazeEffectImage->GetObject().SetActive(seconds > 0);
    // With 3 seconds left the alpha is 0.6, with half a second 0.3.
    dazeEffectImage->SetAlpha(fullDaze * std::min(seconds, 1.0f));
}

Routine ScreenFlash::FadeIn()
{
    _effectGO->GetObject().SetActive(true);
    // The alpha is the time shown in seconds, so the fade time is also its peak: 0.5 gives a
    // picture that is half opaque.
    for (float shown = 0; shown <= _fadeInTime; shown += FrameStep())
    {
        _effectGO->SetAlpha(shown);
        co_await NextFrame();
    }
}

void ScreenFlash::OnDisable()
{
    StopRoutines();
    if (_effectGO)
        _effectGO->GetObject().SetActive(false);
}

void SpawnEffect::StartEffect()
{
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::SOMEONE_IN_LABORATORY());
    _audioSystem->PlaySound(alarmSound);
    StartRoutine(Show());
}

Routine SpawnEffect::Show()
{
    co_await FadeIn();
    co_await Seconds(_time);
    // Starts from the peak of FadeIn, so that the picture doesn't jump.
    for (float shown = _fadeInTime; shown >= 0; shown -= FrameStep())
    {
        _effectGO->SetAlpha(shown);
        co_await NextFrame();
    }
    _effectGO->GetObject().SetActive(false);
}

void HackedEffect::StartEffect()
{
    ShowHint();
    _audioSystem->PlaySound(alarmSound);
    StartRoutine(FadeIn());
}

Task<> HackedEffect::ShowHint()
{
    const Ref<ScreenHint> hint
        = _screenHintsHandler == nullptr ? nullptr : _screenHintsHandler->Find(ScreenHintType::Main);
    if (!hint)
        co_return;
    hint->ShowHint(LocalizationTerms::ZOVU_LAB_HACKED());
    const Cancellation cancellation = _cancellationTokenSource = {};
    co_await Seconds(Const::ShowPanelDelay / 1000.0).Unless(cancellation);
    // The hint may have died during the wait, and after a cancellation it is left as it is.
    if (!cancellation.IsCancelled() && hint)
        hint->HideHint();
}

void HackedEffect::OnDisable()
{
    ScreenFlash::OnDisable();
    _cancellationTokenSource.Cancel();
}

void WaterEffect::SetIsUnderWater(bool isUnderWater)
{
    if (waterEffectImage)
        waterEffectImage->SetActive(isUnderWater);
    SetEnabled(isUnderWater);
}

void PoisonedEffect::OnWake() { poisoningEffectImage->GetObject().SetActive(false); }

void PoisonedEffect::OnFrame()
{
    // From clear to thickest takes 0.6 / 0.5 = 1.2 seconds, and the way back as long.
    effectRange = MoveTowards(effectRange, isPoisoned ? thickestCloud : 0, cloudingSpeed * FrameStep());
    poisoningEffectImage->SetAlpha(effectRange);
    poisoningEffectImage->GetObject().SetActive(effectRange > 0);
    if (effectRange <= 0)
        SetEnabled(false);
}
