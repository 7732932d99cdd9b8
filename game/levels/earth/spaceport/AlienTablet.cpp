#include "game/levels/earth/spaceport/AlienTablet.h"

#include "engine/base/Random.h"
#include "game/core/constants/Layers.h"
#include "game/core/text/Base32.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/levels/earth/spaceport/ShipChargingStationDataHolder.h"
#include "game/player/PlayerControllerNew.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

#include <fmt/format.h>

using namespace AlienTabletEvents;

REGISTER_COMPONENT(AlienTabletView)
REGISTER_COMPONENT(AlienTabletHudView)

namespace
{
    constexpr int SixHour = 21600, OneDay = 86400; // seconds
    constexpr int lowestTemperature = -175, highestTemperature = 184;
    constexpr int shortestDescription = 10; // letters
}

Task<> AlienTabletView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_closeButton, [this] { Event1(BtnType::Close); });
    OnClick(_findButton, [this] { Event1(BtnType::Find); });
    _speedometerText = _speedometerDescription->GetText();
    _timerText = _timerDescription->GetText();
}

void AlienTabletView::SetEnergyCells(int current, int maximum)
{
    const float part = maximum > 0 ? float(current) / float(maximum) : 0;
    _energyFill->SetFillAmount(part);
    _speedFill->SetFillAmount(0.1f + 0.8f * part);
    _arrow->GetTransform().SetLocalEulerAngles({0, 0, 120 - 240 * part});
    _energyCounter->SetText(std::to_string(current) + "/" + std::to_string(maximum));
}

void AlienTabletView::SetDescriptions(int time)
{
    EncodeDescription(*_speedometerDescription, _speedometerText);
    EncodeDescription(
        *_timerDescription, fmt::format("{} {:02}:{:02}:{:02}", _timerText, time / 3600, time / 60 % 60, time % 60));
}

void AlienTabletView::EncodeDescription(Text& label, const std::string& text) const
{
    const std::string encoded = Base32::EncodeAsBase32String(text, false);
    const int length = Random::Range(shortestDescription, std::max(shortestDescription + 1, int(text.size())));
    label.SetFont(_encodedFont);
    label.SetText(encoded.substr(0, std::size_t(length)));
}

AlienTablet::AlienTablet(AlienTabletView& view, ::IWindowHandler& windowHandler,
    ShipChargingStationDataHolder& chargingStation, RewardedAdvert& rewardedAdvert,
    InternetCheckerController& internetChecker, EnergyCellModel& energyCellModel, AnalyticProvider& analyticProvider,
    AlienTabletController& alienTabletController, PlayerControllerNew& playerController)
    : Extends(view, windowHandler)
    , _chargingStation(chargingStation)
    , _rewardedAdvert(rewardedAdvert)
    , _internetChecker(internetChecker)
    , _energyCellModel(energyCellModel)
    , _analyticProvider(analyticProvider)
    , _alienTabletController(alienTabletController)
    , _worldCamera(playerController.playerControllerSettings.playerViewCamera)
    , _randTemperature(Random::Range(lowestTemperature, highestTemperature + 1))
    , _randTime(Random::Range(SixHour, OneDay))
{
}

void AlienTablet::Open(const std::any& openData)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    const auto* data = std::any_cast<AlienTabletData>(&openData);
    SetViewInAlienTabletObject(data == nullptr ? nullptr : data->AlienTabletGO.Get());
    SetDataView();
    Opening.Listen(_chargingStation.OnChargeInfoUpdated, this, &AlienTablet::SetDataView);
    Opening.Listen(_internetChecker.OnNoInternetTimeOutEvent, [this] { Close(); });
}

void AlienTablet::SetViewInAlienTabletObject(Transform* tablet)
{
    Canvas& canvas = ConcreteView.GetCanvas();
    canvas.SetCamera(_worldCamera);
    Transform& place = canvas.GetTransform();
    place.SetParent(tablet, false);
    canvas.GetObject().SetLayer(Layers::ItemInHands(), true);
    RectTransform& rect = *RectTransform::Of(canvas.GetObject());
    rect.SetSize({1920, 1080});
    place.SetLocalPosition({0, 0.03f, 0});
    place.SetLocalEulerAngles({90, -90, 0});
    place.SetLocalScale(Vector3::one * 0.00029f);
}

void AlienTablet::SetDataView()
{
    ConcreteView.SetViewTemperature(float(_randTemperature));
    ConcreteView.SetEnergyCells(_chargingStation.CurrentChargeValue(), _chargingStation.MaxChargeValue());
    ConcreteView.SetDescriptions(_randTime);
    ConcreteView.SetHintsActive(!_chargingStation.IsStationChargeFilled());
}

void AlienTablet::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    const ButtonId id = button == BtnType::Find ? ButtonId::Find : ButtonId::Close;
    TellButton(_analyticProvider, Type(), id);
    if (button == BtnType::Find)
        Find();
    else
        Close();
}

Task<> AlienTablet::Find()
{
    const bool isPaid
        = co_await _rewardedAdvert.Watch(*this, AdPlacement::find_energy_cells, RewardedState::FindEnergyCells);
    if (isPaid)
        _energyCellModel.ShowHighlightEnergyCells();
    if (Opening.IsOpen())
        isPaid ? Close() : WindowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::TRY_LATER());
}

Task<> AlienTabletHudView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_alienTabletHudBtn, [this] { Event1(); });
}

AlienTabletHud::AlienTabletHud(AlienTabletHudView& view, ::IWindowHandler& windowHandler,
    AlienTabletController& alienTabletController, HudHandler& hudHandler)
    : Extends(view, windowHandler)
    , _alienTabletController(alienTabletController)
    , _hudHandler(hudHandler)
{
}

void AlienTabletHud::Open(const std::any&)
{
    OnHudActiveSet({});
    Opening.Listen(
        _alienTabletController.OnAlienTabletActivated, this, &AlienTabletHud::SetInteractedAlienTabletHudBtn);
    Opening.Listen(_hudHandler.OnHudActiveSet, this, &AlienTabletHud::OnHudActiveSet);
    Opening.Listen(_hudHandler.OnAlienTabletActiveSet, this, &AlienTabletHud::OnHudActiveSet);
}

void AlienTabletHud::OnHudActiveSet(bool)
{
    ConcreteView.SetActive(_hudHandler.IsHudActive() && _hudHandler.IsAlienTabletActive());
}

void AlienTabletHud::OnEvent(EventTag<AlienTabletHudEvents::IOpenBtnClick>) { _alienTabletController.ShowCharge(); }
