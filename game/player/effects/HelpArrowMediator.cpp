/*
 * Keeps the wanted targets in lists by priority and chooses anew after a hint is added or taken
 * away. The player may have no arrow just then; the lists are kept all the same.
 */
#include "game/player/effects/HelpArrowMediator.h"

#include "game/player/PlayerControllerNew.h"
#include "game/player/effects/HelpArrow.h"

void HelpArrowMediator::ShowArrowHint(Transform& target, int priority)
{
    _arrowPriorityDict[priority].push_back(target);
    if (auto* arrow = _playerController.HelpArrow())
        arrow->SetVisible(true);
    Select();
}

void HelpArrowMediator::HideArrowHint(const Ref<Transform>& target)
{
    for (auto entry = _arrowPriorityDict.begin(); entry != _arrowPriorityDict.end(); ++entry)
    {
        auto& targets = entry->second;
        const auto found = std::find(targets.begin(), targets.end(), target);
        if (found == targets.end())
            continue;
        targets.erase(found);
        if (targets.empty())
            _arrowPriorityDict.erase(entry);
        // The map entry may be gone by now, so the loop must not go on.
        return Select();
    }
}

void HelpArrowMediator::Select()
{
    Transform* target = nullptr;
    // The highest priority comes first. With two live targets at 2 and one at 1, the second
    // replaces the first and the third is passed over.
    for (const auto& [priority, targets] : _arrowPriorityDict)
        for (const Ref<Transform>& each : targets)
            if (each && (target == nullptr || &targets == &_arrowPriorityDict.begin()->second))
                target = each.Get();
    if (auto* arrow = _playerController.HelpArrow())
        arrow->SetTarget(target);
}
