/*
 * Declares the notice that lists sold skins with the apples they brought. The controller hands
 * plain values to the view, which owns the texts; the view's single event comes back when the
 * button is clicked and does no more than close the window.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/skins/boxes/SellSimilarSkinsPopupData.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class HouseSkinSettingsSO;
class SellSimilarSkinsPopup;

namespace SellSimilarSkinsPopupEvents
{
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class SellSimilarSkinsPopupView : public ViewUi<SellSimilarSkinsPopup, SellSimilarSkinsPopupEvents::IBtnClick>
{
public:
    // Being inline, it has one definition for all files that include this header.
    inline static const std::string SkinNameSeparator = ", ";

    Task<> Initialize() override;
    // Shows the bare number, without a sign.
    void SetPrice(int amount) { rewardAmount->SetText(std::to_string(amount)); }
    void AddSkinName(const std::vector<std::string>& terms);

private:
    Ref<Button> sellButton;
    Ref<Text> listOfSkins, rewardAmount;
    // Lists the private controls by name so that reflection can reach them.
    BOOST_DESCRIBE_CLASS(SellSimilarSkinsPopupView, (ScenarioView), (), (), (sellButton, listOfSkins, rewardAmount))
};

// Tells that skins which he had already came back as apples. Opened with SellSimilarSkinsPopupData.
class SellSimilarSkinsPopup
    : public Extends<Controller<SellSimilarSkinsPopupView>, SellSimilarSkinsPopupEvents::IBtnClick>
{
public:
    SellSimilarSkinsPopup(SellSimilarSkinsPopupView& view, IWindowHandler& windowHandler,
        AnalyticProvider& analyticProvider, HouseSkinSettingsSO& houseSkinSettings);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SellSimilarSkinsPopupEvents::IBtnClick>) override { Close(); }

private:
    AnalyticProvider& _analyticProvider;
    HouseSkinSettingsSO& _houseSkinSettings;
};
