#include "game/shop/Promocodes.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/TextField.h"
#include "game/services/analytics/ShopEvents.h"
#include "game/services/analytics/WindowEvents.h"
#include "game/shop/PayoutProvider.h"
#include "game/ui/shell/SimpleRewardPanel.h"

using namespace WindowPromocodeEnterEvents;
using namespace WindowPromocodeRewardEvents;

REGISTER_COMPONENT(WindowPromocodeEnterView)
REGISTER_COMPONENT(WindowPromocodeRewardView)

static std::vector<ProductPayout> PayoutsOf(const PromocodeRewardItem& reward)
{
    if (reward.RewardType == RewardType::Apples)
        return {{PayoutId::GoldenApple, {}, reward.count, {}}};
    if (reward.RewardType == RewardType::Skinbox)
        return {{PayoutId::SkinBox, {}, reward.count, {}}};
    std::vector<ProductPayout> payouts;
    for (const PromocodeRewardSubItem& each : reward.items)
        payouts.push_back({PayoutId::BackPackItem, Records::EnumToText(each.itemType), each.count, {}});
    return payouts;
}

bool PromocodeController::IsPromocodeUsed()
{
    for (const PromocodeSaveData& each : _saveData.Data().SaveData)
        if (each.promocode == _promocode)
            return each.isUsed;
    return false;
}

bool PromocodeController::ApplyPromocode()
{
    if (IsPromocodeUsed())
        return false;
    _saveData.Data().SaveData.push_back({_promocode, true});
    std::vector<ProductPayout> payouts;
    for (const PromocodeRewardItem& each : _promocodesRewards)
        for (const ProductPayout& payout : PayoutsOf(each))
            payouts.push_back(payout);
    _payoutProvider.GivePayout("Promocode", payouts);
    return true;
}

Task<> WindowPromocodeEnterView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_buttonClose, [this] { Event1(); });
    OnClick(_buttonTake, [this] { Event2(_textFieldCode->GetText()); });
}

Task<> WindowPromocodeEnterView::OnPop()
{
    co_await ScenarioView::OnPop();
    SetEnterErrorActive(false);
    _textFieldCode->SetText({});
}

void WindowPromocodeEnterView::SetEnterErrorActive(bool isActive)
{
    const float light = isActive ? 0.5f : 1;
    _textEnterError->SetActive(isActive);
    _imageGift->SetColor({light, light, light, 1});
}

WindowPromocodeEnter::WindowPromocodeEnter(WindowPromocodeEnterView& view, ::IWindowHandler& windowHandler,
    AnalyticProvider& analyticProvider, DataHolder<PromocodesSaveData>& saveData, IPayoutProvider& payoutProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _promocodeController(view.Promocode(), view.PromocodesRewards(), saveData, payoutProvider)
{
}

void WindowPromocodeEnter::OnEvent(EventTag<ICloseClick>)
{
    _analyticProvider.GetEvent<IWindowButtonDesignAe>().Publish(WindowType::PromocodeReward, ButtonId::Close);
    Close();
}

void WindowPromocodeEnter::OnEvent(EventTag<ICodeSubmit>, std::string code)
{
    const bool isValid = _promocodeController.IsPromocodeValid(code);
    ConcreteView.SetEnterErrorActive(!isValid);
    if (isValid)
    {
        WindowHandler.OpenWindow(WindowType::PromocodeReward, &_promocodeController);
        Close();
    }
    _analyticProvider.GetEvent<IWindowButtonDesignAe>().Publish(WindowType::PromocodeReward, ButtonId::Submit);
}

Task<> WindowPromocodeRewardView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_buttonClose, [this] { Event1(BtnType::Close); });
    OnClick(_buttonOk, [this] { Event1(BtnType::Ok); });
}

WindowPromocodeReward::WindowPromocodeReward(
    WindowPromocodeRewardView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void WindowPromocodeReward::Open(const std::any& openData)
{
    auto* const* controller = std::any_cast<PromocodeController*>(&openData);
    _isRewardReceived = false;
    _promocodeController = controller == nullptr ? nullptr : *controller;
    if (!_promocodeController)
        return Close();
    _rewards.Show(ConcreteView.RewardHolder(), "PromocodeRewardItemView", _promocodeController->PromocodesRewards(),
        [](PromocodeRewardItemView& row, const PromocodeRewardItem& reward)
        { row.Setup(Localisation::Get(reward.titleKey), reward.count, reward.sprite); });
}

void WindowPromocodeReward::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    _analyticProvider.GetEvent<IWindowButtonDesignAe>().Publish(
        Type(), button == BtnType::Ok ? ButtonId::Ok : ButtonId::Close);
    _isRewardReceived = _promocodeController && _promocodeController->ApplyPromocode();
    Close();
}

void WindowPromocodeReward::OnClose()
{
    _analyticProvider.GetEvent<IPromoCodeRewardDesignAe>().Publish(Type(), _isRewardReceived);
}
