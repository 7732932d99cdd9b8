#include "game/player/effects/ScreenEffects.h"

#include "engine/ui/Graphic.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"

REGISTER_COMPONENT(FreezeEffect)
REGISTER_COMPONENT(SpawnEffect)
REGISTER_COMPONENT(WaterEffect)

namespace
{
    constexpr float fullFrost = 0.6f, fadeInSeconds = 1, fadeOutSeconds = 0.95f;
    float FrameStep() { return float(FrameLoop::Current().GetClock().step); }
}

void FreezeEffect::StartFreezingEffect(float time)
{
    DisableFreezeEffect();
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

void SpawnEffect::Inject(IWindowHandler& windowHandler, IAudioSystem& audioSystem)
{
    _windowHandler = &windowHandler;
    _audioSystem = &audioSystem;
}

void SpawnEffect::StartEffect()
{
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::SOMEONE_IN_LABORATORY());
    _audioSystem->PlaySound("event:/RoviZav/RidazizuAppear");
    StartRoutine(Show());
}

Routine SpawnEffect::Show()
{
    _effectGO->GetObject().SetActive(true);
    for (float shown = 0; shown <= _fadeInTime; shown += FrameStep())
    {
        _effectGO->SetAlpha(shown);
        co_await NextFrame();
    }
    co_await Seconds(_time);
    for (float shown = _fadeInTime; shown >= 0; shown -= FrameStep())
    {
        _effectGO->SetAlpha(shown);
        co_await NextFrame();
    }
    _effectGO->GetObject().SetActive(false);
}

void SpawnEffect::OnDisable()
{
    StopRoutines();
    if (_effectGO)
        _effectGO->GetObject().SetActive(false);
}

void WaterEffect::SetIsUnderWater(bool isUnderWater)
{
    if (waterEffectImage)
        waterEffectImage->SetActive(isUnderWater);
}
