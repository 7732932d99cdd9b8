/*
 * Takes a typed code, compares it with the one that the entry view carries, and on a match opens a
 * second window that shows the gift and credits it once. The entry window owns the
 * PromocodeController and passes its address on; the reward window calls ApplyPromocode, which
 * marks the code as used in the saved data and then pays out. Checking a code changes nothing: it
 * is used up only when a button of the reward window is pressed.
 */
#include "game/shop/Promocodes.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/TextField.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/ShopEvents.h"
#include "game/skins/SimpleRewardPanel.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

using namespace WindowPromocodeEnterEvents;
using namespace WindowPromocodeRewardEvents;

REGISTER_COMPONENT(WindowPromocodeEnterView)
REGISTER_COMPONENT(WindowPromocodeRewardView)

using Analytics::ItemId;
using Analytics::ResourceCurrency;

bool PromocodeController::IsPromocodeUsed()
{
    // The first entry with this code decides; a code without an entry has not been used.
    for (const PromocodeSaveData& each : _saveData.Data().SaveData)
        if (each.promocode == _promocode)
            return each.isUsed;
    return false;
}

bool PromocodeController::ApplyPromocode()
{
    if (IsPromocodeUsed())
        return false;
    // The mark comes before the gift and in the same call, as IPayoutProvider asks of those who
    // give, so that neither is saved without the other.
    _saveData.Data().SaveData.push_back({_promocode, true});
    std::vector<ProductPayout> payouts;
    // Apples go straight to their holder, with their own source for the analytics; boxes and items
    // are gathered and credited together below. A box reward uses its own count, an item reward
    // the counts of its sub-items.
    for (const PromocodeRewardItem& each : _promocodesRewards)
        if (each.RewardType == RewardType::Apples)
            _applesHolder.AddGoldenApples(each.count, Analytics::ItemType::MainMenu, ItemId::HuaweiGift);
        else if (each.RewardType == RewardType::Skinbox)
            payouts.push_back({PayoutId::SkinBox, {}, each.count, {}});
        else
            for (const PromocodeRewardSubItem& item : each.items)
            {
                payouts.push_back({PayoutId::BackPackItem, Records::EnumToText(item.itemType), item.count, {}});
                if (item.itemType == ItemType::Battery)
                    _analyticProvider.GetEvent<IEventSourceItemResourceAe>().Publish(
                        ResourceCurrency::Batteries, item.count, Analytics::ItemType::MainMenu, ItemId::HuaweiGift);
            }
    _payoutProvider.GivePayout("Promocode", payouts);
    return true;
}

Task<> WindowPromocodeEnterView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_buttonClose, [this] { Event1(); });
    OnClick(_buttonTake, [this] { Event2(_textFieldCode->GetText()); });
    // Submitting from the text field goes the same way as the button.
    _textFieldCode->submitted.Add(this, [this](const std::string& code) { Event2(code); });
}

Task<> WindowPromocodeEnterView::OnPop()
{
    co_await ScenarioView::OnPop();
    // Without these two steps an error or a code from the last opening would still be shown.
    SetEnterErrorActive(false);
    _textFieldCode->SetText({});
}

void WindowPromocodeEnterView::SetEnterErrorActive(bool isActive)
{
    // An error halves the brightness of the picture; its alpha stays 1.
    const float light = isActive ? 0.5f : 1;
    _textEnterError->SetActive(isActive);
    _imageGift->SetColor({light, light, light, 1});
}

WindowPromocodeEnter::WindowPromocodeEnter(WindowPromocodeEnterView& view, ::IWindowHandler& windowHandler,
    AnalyticProvider& analyticProvider, DataHolder<PromocodesSaveData>& saveData, IPayoutProvider& payoutProvider,
    IApplesHolder& applesHolder)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _promocodeController(
          view.Promocode(), view.PromocodesRewards(), saveData, payoutProvider, applesHolder, analyticProvider)
{
}

void WindowPromocodeEnter::OnEvent(EventTag<ICloseClick>)
{
    TellButton(_analyticProvider, WindowType::PromocodeReward, ButtonId::Close);
    Close();
}

void WindowPromocodeEnter::OnEvent(EventTag<ICodeSubmit>, std::string code)
{
    const bool isValid = _promocodeController.IsPromocodeValid(code);
    // A used code gets the same error as a wrong one, and a good code clears an earlier error.
    ConcreteView.SetEnterErrorActive(!isValid);
    if (isValid)
    {
        WindowHandler.OpenWindow(WindowType::PromocodeReward, &_promocodeController);
        Close();
    }
    TellButton(_analyticProvider, WindowType::PromocodeReward, ButtonId::Submit);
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
    // any_cast needs exactly the type PromocodeController*; with anything else it gives null, and
    // the window closes at once.
    auto* const* controller = std::any_cast<PromocodeController*>(&openData);
    // Set back at each opening, so that OnClose doesn't report the gift of an earlier one.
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
    TellButton(_analyticProvider, Type(), button == BtnType::Ok ? ButtonId::Ok : ButtonId::Close);
    // False if there is no controller or the code was used already; OnClose publishes the result.
    _isRewardReceived = _promocodeController && _promocodeController->ApplyPromocode();
    Close();
}

void WindowPromocodeReward::OnClose()
{
    _analyticProvider.GetEvent<IPromoCodeRewardDesignAe>().Publish(Type(), _isRewardReceived);
}
