/*
 * Each frame compares the remaining wait and the advert state with what was last shown, and
 * touches the button and its label only when one of them changed.
 */
#include "game/ui/level/AdvertButton.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Text.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/shell/NoInternetDisabler.h"

#include <fmt/format.h>

REGISTER_COMPONENT(AdvertButton)

AdvertButton::AdvertButton() = default;
// Defined here, where NoInternetDisabler is a complete type, as the unique_ptr member needs to
// destroy it.
AdvertButton::~AdvertButton() = default;

void AdvertButton::OnEnable()
{
    _button = GetObject().Find<Button>();
    _noInternetDisabler = _noInternetDisablerFactory->Create(GetObject(), *_button, 2, false);
    _shown.reset();
    OnFrame();
}

void AdvertButton::OnDisable() { _noInternetDisabler.reset(); }

void AdvertButton::OnFrame()
{
    // Rounded up, so 0.2 seconds left still counts as 1 and keeps the button disabled.
    const int seconds = int(std::ceil(_rewardedAdvert->SecondsToWait(placement)));
    const bool isBusy = _advertisementHandler->IsShowRewarded();
    if (_shown == std::pair(seconds, isBusy))
        return;
    _shown.emplace(seconds, isBusy);
    _button->SetInteractable(seconds == 0 && !isBusy);
    auto& label = *GetObject().Find<Text>();
    if (seconds > 0)
        label.SetText(fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60));
    else
        label.SetTerm(term);
}
