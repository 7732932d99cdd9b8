/*
 * Runs the bar above the skin catalogues: it shows the golden apples, opens the catalogue of the
 * chosen tab and closes together with it. Button presses travel from the view through Event1 to
 * OnEvent, and a tab switch goes through SetActiveTab, which closes the old catalogue before
 * opening the new one.
 */
#include "game/skins/selector/SkinSelectorTopBar.h"

#include "engine/input/Input.h"
#include "game/data/records/ApplesHolder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

using namespace SkinSelectorTopBarEvents;

REGISTER_COMPONENT(SkinSelectorTopBarView)

Task<> SkinSelectorTopBarView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(backButton, [this] { Event1(BtnType::Back); });
    OnClick(balanceBtn, [this] { Event1(BtnType::Balance); });
    OnClick(neighbourSkinsBtn, [this] { Event1(BtnType::NeighbourSkin); });
    OnClick(houseSkinsBtn, [this] { Event1(BtnType::HouseSkin); });
}

void SkinSelectorTopBarView::SetSelectedTab(SelectSkinTab tab)
{
    _selectedTab = tab;
    neighbourSkinSelectedTab->SetActive(tab == SelectSkinTab::NeighbourSkin);
    houseSkinSelectedTab->SetActive(tab == SelectSkinTab::HouseSkin);
}

SkinSelectorTopBar::SkinSelectorTopBar(SkinSelectorTopBarView& view, ::IWindowHandler& windowHandler,
    IApplesHolder& applesHolder, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _applesHolder(applesHolder)
    , _analyticProvider(analyticProvider)
{
}

void SkinSelectorTopBar::Open(const std::any& openData)
{
    Opening.Listen(_applesHolder.OnApplesChange, this, &SkinSelectorTopBar::CurrencyOnApplesChange);
    // Fills in the balance now, as the event tells only of later changes.
    CurrencyOnApplesChange();
    const auto* data = std::any_cast<SkinSelectorTopBarPopupData>(&openData);
    _skinSelectorTopBarPopupData = data == nullptr ? SkinSelectorTopBarPopupData() : *data;
    Opening.Listen(WindowHandler.CloseWindowEvent(), this, &SkinSelectorTopBar::OnWindowClosed);
    SetActiveTab(_skinSelectorTopBarPopupData.StartTab);
}

void SkinSelectorTopBar::CurrencyOnApplesChange() { ConcreteView.UpdateBalance(_applesHolder.GetGoldenApplesCount()); }

void SkinSelectorTopBar::SetActiveTab(SelectSkinTab tab)
{
    ConcreteView.SetSelectedTab(tab);
    // Closing the old catalogue also reaches OnWindowClosed, which would take it for the player
    // leaving and close the bar in the middle of a switch.
    _isChangingTab = true;
    CloseSkinSelectors();
    _isChangingTab = false;
    WindowHandler.OpenWindow(tab == SelectSkinTab::NeighbourSkin ? WindowType::SkinsCatalog : WindowType::HouseSkin);
}

void SkinSelectorTopBar::CloseSkinSelectors()
{
    for (const WindowType catalogue : {WindowType::SkinsCatalog, WindowType::HouseSkin})
        if (WindowHandler.IsOpen(catalogue))
            WindowHandler.CloseWindow(catalogue);
}

// Escape closes the catalogue, which lies above: nothing is left to choose a tab for.
void SkinSelectorTopBar::OnWindowClosed(WindowType type)
{
    // If the neighbour's catalogue closes while the house one is open or opening, the bar stays;
    // if neither is left, it closes too.
    if (!_isChangingTab && (type == WindowType::SkinsCatalog || type == WindowType::HouseSkin)
        && !WindowHandler.IsOpenOrOpening(WindowType::SkinsCatalog)
        && !WindowHandler.IsOpenOrOpening(WindowType::HouseSkin))
        Close();
}

void SkinSelectorTopBar::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    const auto choose = [this](SelectSkinTab tab)
    {
        // A press on the selected tab would only close and reopen the same catalogue; with several
        // fingers down, presses on both tabs could arrive together.
        if (Input::GetTouchCount() <= 1 && ConcreteView.SelectedTab() != tab)
            SetActiveTab(tab);
    };
    switch (button)
    {
        case BtnType::Back:
            return Close();
        case BtnType::Balance:
            WindowHandler.OpenWindow(WindowType::Shop);
            return TellButton(_analyticProvider, Type(), ButtonId::ApplesBalance);
        case BtnType::NeighbourSkin:
            return choose(SelectSkinTab::NeighbourSkin);
        case BtnType::HouseSkin:
            return choose(SelectSkinTab::HouseSkin);
    }
}

void SkinSelectorTopBar::OnClose()
{
    CloseSkinSelectors();
    // Taken out before the call, so it runs at most once for each opening.
    if (const auto close = std::exchange(_skinSelectorTopBarPopupData.OnCLose, nullptr))
        close();
}
