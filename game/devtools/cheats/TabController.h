#pragma once

#include "engine/frame/Frame.h"
#include "engine/scene/Transform.h"

class ViewPool;
struct ITab;

// Builds the pages of one panel with a button for each, and shows one of them at a time.
class TabController : public Object
{
public:
    explicit TabController(ViewPool& viewPool)
        : _viewPool(viewPool)
    {
    }
    Task<> CreateTab(
        std::string buttonText, std::string tabName, Ref<Transform> buttonsParent, Ref<Transform> tabsParent);
    void ShowTab(ITab& tab);
    template <class TTab>
    bool ShowTab() // the first page of that kind; false: there is none
    {
        for (const Ref<ITab>& each : _tabs)
            if (auto* tab = dynamic_cast<TTab*>(each.Get()))
                return ShowTab(*tab), true;
        return false;
    }

private:
    ViewPool& _viewPool;
    std::vector<Ref<ITab>> _tabs; // in the order in which they were finished
    Ref<ITab> _currentTab;
};
