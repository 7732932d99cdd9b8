/*
 * Takes a view from the pool, fills it and lets it rise and fade on the real clock. At the end it
 * raises Push, so a caller of ShowEffect shouldn't count on the view for longer than that.
 */
#include "game/ui/shell/feedback/AddedEffect.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(AddedEffectView)

void AddedEffectView::Init(int amount, std::shared_ptr<Sprite> sprite)
{
    counter->SetText("<b>+</b>" + std::to_string(amount));
    image->SetSprite(std::move(sprite));
    // A reused view ended its last rise at alpha 0 and would stay invisible.
    counter->SetAlpha(1);
    image->SetAlpha(1);
}

void AddedEffectView::Rise()
{
    RectTransform* place = RectTransform::Of(GetObject());
    place->SetAnchoredPosition({});
    // An unfinished rise would otherwise move the view as well.
    Tween::Kill(*this);
    Tween::Make(
        *this, DurationMove, [] {},
        [this, place](float part)
        {
            // After a quarter of the way the view is 50 units up at alpha 0.75.
            place->SetAnchoredPosition({0, OffsetY * part});
            counter->SetAlpha(1 - part);
            image->SetAlpha(1 - part);
        })
        .SetEase(Ease::Linear)
        .SetDelay(Delay)
        .SetClock(TweenClock::Real)
        .OnComplete([this] { Push.Raise(); });
}

Task<AddedEffectView*> AddedEffectManager::ShowEffect(
    int amount, std::shared_ptr<Sprite> sprite, Ref<RectTransform> parent)
{
    auto* view = co_await _viewPool.PopAsync<AddedEffectView>("AddedEffectView", &parent->GetTransform());
    view->Init(amount, std::move(sprite));
    view->Rise();
    co_return view;
}
