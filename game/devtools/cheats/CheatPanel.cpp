/*
 * Joins the panel's view, its controller and the back key. The view begins with its body hidden,
 * and its two buttons raise an event that the controller answers by showing or hiding that body.
 * The pages are built once, at the first Open, and after the loader is done if there is one.
 */
#include "game/devtools/cheats/CheatPanel.h"

#include "engine/scene/SceneManager.h"
#include "game/core/flow/ILoader.h"
#include "game/core/flow/SceneController.h"
#include "game/devtools/cheats/TabController.h"

using namespace CheatPanelEvents;

REGISTER_COMPONENT(CheatPanelView)

Task<> CheatPanelView::Initialize()
{
    co_await ScenarioView::Initialize();
    closeBtn->clicked.Add(this, [this] { OnButtonClick(BtnType::Close); });
    openBtn->clicked.Add(this, [this] { OnButtonClick(BtnType::Open); });
    HideWindow();
}

void CheatPanelView::OnButtonClick(BtnType kind)
{
    PlayButtonSound();
    Event1(kind);
}

CheatPanel::CheatPanel(CheatPanelView& view, ::IWindowHandler& windowHandler, TabController& tabController,
    ILoader* loader, SceneController& sceneController)
    : Extends(view, windowHandler)
    , _tabController(tabController)
    , _loader(loader)
    , _sceneController(sceneController)
{
}

void CheatPanel::Open(const std::any&)
{
    // The flag is set before CreateTabs begins, not when it ends: a second Open while the loader
    // is still awaited builds no second set.
    if (!std::exchange(_hasTabs, true))
        CreateTabs();
}

Task<> CheatPanel::CreateTabs()
{
    if (_loader != nullptr)
        co_await Until([this] { return _loader->IsLoaded(); });
    struct Tab
    {
        const char *text, *name;
        // True for a page that is made in the main menu only.
        bool isOfMenu = false;
    };
    constexpr Tab tabs[] = {
        {"DailyBonus", "CheaDailyBonusTabView", true},
        {"Items", "CheatItemsTabView"},
        {"FPS", "CheatFpsTabView"},
        {"Logs", "CheatLogsTabView"},
        {"Skins", "CheatSkinsTabView"},
        {"Wheel", "CheatWheelTabView", true},
        {"Settings", "CheatSettingsTabView"},
        {"TimeManager", "CheatTimeManagerTabView"},
        {"LoadScene", "CheatLoadSceneTabView"},
        {"Quests", "CheatQuestsTabView"},
        {"MiniGames", "CheatMiniGamesTabView"},
    };
    // CreateTab is not awaited, so a later page need not wait for an earlier one, and they may be
    // finished in another order than listed. Outside the main menu two of the eleven entries are
    // skipped and nine pages are made.
    for (const Tab& tab : tabs)
        if (!tab.isOfMenu || _sceneController.IsMainMenu())
            _tabController.CreateTab(tab.text, tab.name, ConcreteView.TabButtonsRoot().GetTransform(),
                ConcreteView.TabsRoot().GetTransform());
}

void CheatPanel::OnEvent(EventTag<IPanelBtnClick>, BtnType value)
{
    switch (value)
    {
        case BtnType::Open:
            return ConcreteView.ShowWindow();
        case BtnType::Close:
            return ConcreteView.HideWindow();
    }
    // Both enumerators return above, so only a value outside the enum gets here.
    throw std::out_of_range("value");
}

// True tells the caller that the key was used up. With no panel in the active scene, or with its
// body already hidden, the key is left untaken.
bool CheatPanelActivator::TakeBackKey()
{
    auto* panel = SceneManager::Current().GetActive()->Find<CheatPanelView>();
    if (panel == nullptr || !panel->IsShown())
        return false;
    panel->HideWindow();
    return true;
}
