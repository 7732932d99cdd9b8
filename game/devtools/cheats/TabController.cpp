/*
 * Fetches a page and then its button from the pool, and keeps one page in sight. A finished page
 * is shown at once, so after several the last one finished stays.
 */
#include "game/devtools/cheats/TabController.h"

#include "game/devtools/cheats/TabView.h"
#include "game/ui/framework/ViewPool.h"

Task<> TabController::CreateTab(
    std::string buttonText, std::string tabName, Ref<Transform> buttonsParent, Ref<Transform> tabsParent)
{
    const Ref<TabView> tab = co_await _viewPool.PopAsync<TabView>(tabName, tabsParent.Get());
    tab->GetTransform().SetLocalPosition({});
    const Ref<TabButtonView> button = co_await _viewPool.PopAsync<TabButtonView>("TabButtonView", buttonsParent.Get());
    button->Init(buttonText,
        [this, tab]
        {
            // The page may be gone by the time of the click.
            if (tab)
                ShowTab(*tab);
        });
    _tabs.push_back(*tab);
    ShowTab(*tab);
}

void TabController::ShowTab(ITab& tab)
{
    // Choosing the current page again hides it and shows it anew.
    if (_currentTab)
        _currentTab->Hide();
    _currentTab = tab;
    tab.Show();
}
