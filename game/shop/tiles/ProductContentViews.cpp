/*
 * Fills the small views on a shop tile: pictures, discounts, countdowns, texts and live skin
 * models. CreateView pops a view from the pool, and Place puts it at the configured offset and
 * scale. The views are pooled, so a timer or a popped model left by one use is let go in OnPush,
 * before View::OnPush runs.
 */
#include "game/shop/tiles/ProductContentViews.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/skins/DifficultyNeighbour.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/shell/feedback/UiTimerController.h"

REGISTER_COMPONENT(ImageView)
REGISTER_COMPONENT(LabelDiscountView)
REGISTER_COMPONENT(LabelTimer)
REGISTER_COMPONENT(TextLocalizedView)
REGISTER_COMPONENT(RidazizuSkinRenderedTexture)

void ProductContentExtention::Place(View& view, const ProductContent& content)
{
    // A scale of zero or less counts as 1, so a 0 doesn't shrink the view to nothing; 0.5 stays
    // 0.5.
    const float scale = content.scale > 0 ? content.scale : 1;
    RectTransform::Of(view.GetObject())->SetAnchoredPosition({content.offsetX, content.offsetY});
    view.GetTransform().SetLocalScale({scale, scale, 1});
}

Task<View*> ProductContentExtention::CreateView(ViewPool& viewPool, ProductContent content, Ref<Transform> parent)
{
    View* view = co_await viewPool.Pop(content.view, {}, {}, parent, {});
    Place(*view, content);
    co_return view;
}

void ImageView::SetImage(const ProductContent& content, std::shared_ptr<Sprite> sprite)
{
    // Asked before the move below, which leaves sprite empty.
    _image->SetEnabled(sprite != nullptr);
    _image->SetSprite(std::move(sprite));
    ProductContentExtention::Place(*this, content);
}

void LabelDiscountView::SetDiscountPrice(const std::shared_ptr<ProductConcrete>& product)
{
    const bool hasDiscount = product != nullptr && product->discount > 0;
    // Switched both ways, so a label hidden for one product comes back for the next that has a
    // discount.
    GetObject().SetActive(hasDiscount);
    if (!hasDiscount)
        return;
    _discountPriceText->SetText(product->GetOriginalPriceString());
    _discountPecentageText->SetText(Localisation::Format("-{0} %", {product->discount}));
}

void LabelTimer::StartTimer(const std::string& endTime)
{
    _timerController = std::make_unique<UiTimerController>(
        *_timerText, _timeFormat.empty() ? std::string(UiTimerController::DefaultFormat) : _timeFormat);
    // Added before the start, so a time-out raised during StartTimer would be passed on too.
    _timerController->OnTimeOut.Add(this, [this] { TimeOut.Raise(); });
    _timerController->StartTimer(endTime, 1);
}

void LabelTimer::OnPush()
{
    _timerController.reset();
    View::OnPush();
}

void TextLocalizedView::SetTranslationKey(const std::string& term) { _text->SetTerm(term); }

Task<> RidazizuSkinRenderedTexture::Show(std::shared_ptr<Skin> skin)
{
    auto* renderer = co_await GetObject().GetScene().GetContainer().Resolve<ViewPool>().PopAsync<DifficultyNeighbour>(
        "DifficultyNeighbour");
    // Kept before the skin is awaited, so that OnPush can give the stage back while the model
    // still loads.
    _renderer = renderer;
    renderer->ShowIn(*_rawImage);
    co_await renderer->CreateSkin(std::move(skin));
    renderer->PlayAnim(Const::NeighbourDifficultyAnimationIdle);
}

void RidazizuSkinRenderedTexture::OnFrame()
{
    if (!_renderer)
        return;
    const bool isVisible = RendererExtensions::IsVisible(_rawImage->GetRectTransform());
    // SetActive is called only when the visibility changes, not on each frame.
    if (_renderer->GetObject().IsActiveSelf() != isVisible)
        _renderer->GetObject().SetActive(isVisible);
}

void RidazizuSkinRenderedTexture::OnPush()
{
    if (_renderer)
        _renderer->Push.Raise();
    _renderer = nullptr;
    View::OnPush();
}
