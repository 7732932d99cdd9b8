/*
 * Declares the top bar's view and its controller. The view remembers which tab is marked and
 * reports presses; the controller decides what they do and keeps the open data until the bar
 * closes.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/skins/selector/SkinSelectorTopBarPopupData.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class SkinSelectorTopBar;
struct IApplesHolder;

namespace SkinSelectorTopBarEvents
{
    enum class BtnType
    {
        Back = 0,
        Balance = 1,
        NeighbourSkin = 2,
        HouseSkin = 3
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class SkinSelectorTopBarView : public ViewUi<SkinSelectorTopBar, SkinSelectorTopBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // Marks and remembers the tab only; opening its catalogue is up to the controller.
    void SetSelectedTab(SelectSkinTab tab);
    SelectSkinTab SelectedTab() const { return _selectedTab; }
    void UpdateBalance(int balance) { balanceText->SetText(std::to_string(balance)); }

private:
    Ref<Button> backButton, balanceBtn, neighbourSkinsBtn, houseSkinsBtn;
    Ref<Text> balanceText;
    Ref<SceneObject> houseSkinSelectedTab, neighbourSkinSelectedTab;
    // Compared when a tab is pressed. Open sets the start tab without comparing, so this default
    // does not keep the first catalogue from opening.
    SelectSkinTab _selectedTab = SelectSkinTab::NeighbourSkin;
    BOOST_DESCRIBE_CLASS(SkinSelectorTopBarView, (ScenarioView), (), (),
        (backButton, balanceBtn, neighbourSkinsBtn, houseSkinsBtn, balanceText, houseSkinSelectedTab,
            neighbourSkinSelectedTab))
};

// Stands above the skin catalogues and leads them: opened with SkinSelectorTopBarPopupData or nothing, it opens the one
// of its tab, and closes it with itself.
class SkinSelectorTopBar : public Extends<Controller<SkinSelectorTopBarView>, SkinSelectorTopBarEvents::IBtnClick>
{
public:
    SkinSelectorTopBar(SkinSelectorTopBarView& view, IWindowHandler& windowHandler, IApplesHolder& applesHolder,
        AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<SkinSelectorTopBarEvents::IBtnClick>, SkinSelectorTopBarEvents::BtnType button) override;

private:
    // Closes whichever catalogue is open, then opens the one for the tab.
    void SetActiveTab(SelectSkinTab tab);
    void CloseSkinSelectors();
    void CurrencyOnApplesChange();
    void OnWindowClosed(WindowType type);

    // Held by reference, so both services must outlive the controller.
    IApplesHolder& _applesHolder;
    AnalyticProvider& _analyticProvider;
    SkinSelectorTopBarPopupData _skinSelectorTopBarPopupData;
    // True only while SetActiveTab closes the old catalogue.
    bool _isChangingTab = false;
};
