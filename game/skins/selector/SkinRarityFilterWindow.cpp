/*
 * Lets the player pick a rarity in a panel that slides in and out. The rarity buttons change only
 * the view's own choice; the controller reads it on Apply, hands it to the callback and closes the
 * window once the panel has slid out. The tweens and the wait run on real time.
 */
#include "game/skins/selector/SkinRarityFilterWindow.h"

#include "engine/animation/Tween.h"

using namespace SkinRarityFilterWindowEvents;

REGISTER_COMPONENT(SkinRarityFilterWindowView)

namespace
{
    constexpr float sizeSeconds = 0.3f, fadeAlpha = 0.8f;
}

Task<> SkinRarityFilterWindowView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeButton, [this] { Event1(ButtonType::Close); });
    OnClick(applyButton, [this] { Event1(ButtonType::Apply); });
    // Each listener holds its own copy of the filter, since it is called long after this function
    // has ended.
    const auto choose = [this](const Ref<Button>& button, ::SkinRarityFilter filter)
    { button->clicked.Add(this, [this, filter] { SetSkinRarityFilter(filter); }); };
    choose(allButton, ::SkinRarityFilter::All);
    choose(commonButton, ::SkinRarityFilter::Common);
    choose(rareButton, ::SkinRarityFilter::Rare);
    choose(epicButton, ::SkinRarityFilter::Epic);
}

// Tweens still running on the bar and the fade are killed first, so that closing during the
// opening does not leave two pulling at one target. The bar is put at its start, while the fade
// goes on from its present alpha.
void SkinRarityFilterWindowView::Slide(float from, float to, float alpha)
{
    Tween::Kill(*leftBar);
    Tween::Kill(*_fade);
    leftBar->SetAnchoredPosition({from, leftBar->GetAnchoredPosition().y});
    Tween::To(
        *leftBar, [this] { return leftBar->GetAnchoredPosition().x; },
        [this](float x) {
            leftBar->SetAnchoredPosition({x, leftBar->GetAnchoredPosition().y});
        },
        to, DurationAnimation)
        .SetClock(TweenClock::Real);
    Tween::To(
        *_fade, [this] { return _fade->GetColor().a; }, [this](float a) { _fade->SetAlpha(a); }, alpha,
        DurationAnimation)
        .SetClock(TweenClock::Real);
}

void SkinRarityFilterWindowView::AnimationOpen() { Slide(leftBar->GetSize().x, 0, fadeAlpha); }

Task<> SkinRarityFilterWindowView::AnimationClose()
{
    // Starts where the bar is now, so that closing halfway through the opening makes no jump.
    Slide(leftBar->GetAnchoredPosition().x, leftBar->GetSize().x, 0);
    co_await RealSeconds(DurationAnimation);
}

void SkinRarityFilterWindowView::SetSkinRarityFilter(::SkinRarityFilter filter)
{
    _filter = filter;
    const std::pair<Text*, ::SkinRarityFilter> labels[]
        = {{allText.Get(), ::SkinRarityFilter::All}, {commonText.Get(), ::SkinRarityFilter::Common},
            {rareText.Get(), ::SkinRarityFilter::Rare}, {epicText.Get(), ::SkinRarityFilter::Epic}};
    for (const auto& [text, each] : labels)
    {
        const bool isChosen = each == filter;
        text->SetColor(isChosen ? selectedVertexColor : defaultVertexColor);
        // Without this, a quick second choice would leave the old tween fighting over the size.
        Tween::Kill(*text);
        Tween::To(
            *text, [text = text] { return text->GetSize(); }, [text = text](float size) { text->SetSize(size); },
            float(isChosen ? selectedFontSize : defaultFontSize), sizeSeconds)
            .SetClock(TweenClock::Real);
    }
}

void SkinRarityFilterWindow::Open(const std::any& openData)
{
    const auto* data = std::any_cast<SkinRarityFilterPopupData>(&openData);
    // Empty data or another type gives the defaults: all rarities and no callback.
    _data = data == nullptr ? SkinRarityFilterPopupData() : *data;
    ConcreteView.AnimationOpen();
    ConcreteView.SetSkinRarityFilter(_data.SkinRarityFilter);
}

void SkinRarityFilterWindow::OnEvent(EventTag<IBtnClick>, ButtonType button)
{
    // The callback is taken out first, so a second press during the closing slide finds none.
    // Opened with Rare and switched to Epic, Apply passes Epic and Close passes Rare.
    if (const auto complete = std::exchange(_data.OnComplete, nullptr))
        complete(button == ButtonType::Apply ? ConcreteView.SkinRarityFilter() : _data.SkinRarityFilter);
    Opening.Run(CloseSlowly());
}

Task<> SkinRarityFilterWindow::CloseSlowly()
{
    co_await ConcreteView.AnimationClose();
    Close();
}
