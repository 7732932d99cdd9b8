/*
 * Keeps the list of signs, at most one for each target, while their views come from a pool.
 * ShowHint enters the target, awaits a view and fills it; HideHint takes the entry out and hides
 * the view if there is one already. An entry can vanish during the wait, so ShowHint looks for its
 * own number afterwards.
 */
#include "game/level/markers/HintModel.h"

#include "game/level/markers/Hint.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/shell/OutlineToggler.h"

HintSettings::HintSettings(Ref<Transform> target, ::HintType hintType, ::HintAxis hintAxis,
    Ref<OutlineToggler> outlineToggler, std::shared_ptr<Sprite> customSprite, std::string infoTextLocalizationKey)
    : Target(std::move(target))
    , HintType(hintType)
    , HintAxis(hintAxis)
    , _outlineTogglerBacklight(std::move(outlineToggler))
    , CutomSprite(std::move(customSprite))
    , InfoTextLocalizationKey(std::move(infoTextLocalizationKey))
{
}

// Both are held by reference and have to outlive the model.
HintModel::HintModel(ViewPool& viewPool, PlayerControllerNew& playerController)
    : _viewPool(viewPool)
    , _playerController(playerController)
{
}

HintModel::Shown* HintModel::Find(int number)
{
    const auto found
        = std::find_if(_hints.begin(), _hints.end(), [&](const Shown& each) { return each.number == number; });
    return found == _hints.end() ? nullptr : &*found;
}

Task<> HintModel::ShowHint(HintSettings hintSettings)
{
    std::erase_if(_hints, [](const Shown& each) { return !each.target; });
    const auto isShown = [&](const Shown& each) { return each.target == hintSettings.Target; };
    if (!hintSettings.Target || std::any_of(_hints.begin(), _hints.end(), isShown))
        co_return;
    const int number = ++_count;
    // Entered before the wait, so that a second call for the same target returns early and
    // HideHint has something to remove.
    _hints.push_back({hintSettings.Target, nullptr, number});
    Ref<Hint> hint;
    try
    {
        hint = co_await _viewPool.PopAsync<Hint>("Level3Hint");
    }
    catch (...)
    {
        // Left in the list, the entry would block further signs for this target.
        Forget(number);
        throw;
    }
    // Looked up anew, as _hints may have changed during the wait. If the target was hidden and
    // asked for again meanwhile, number 1 is gone and number 2 belongs to the later call, so the
    // first view isn't used.
    Shown* shown = Find(number);
    if (hint && shown != nullptr && hintSettings.Target)
    {
        shown->hint = hint;
        hint->Show(std::move(hintSettings), _playerController);
        co_return;
    }
    Forget(number);
    if (hint) // nobody wants it any more
        hint->Push.Raise();
}

void HintModel::Forget(int number)
{
    std::erase_if(_hints, [number](const Shown& each) { return each.number == number; });
}

void HintModel::HideHint(const Transform* target)
{
    const auto found = std::find_if(
        _hints.begin(), _hints.end(), [&](const Shown& each) { return target != nullptr && each.target == target; });
    if (found == _hints.end())
        return;
    // Copied out, since erase ends the entry. It is none while the view is loading; ShowHint then
    // finds no entry and gives the view back.
    const Ref<Hint> hint = found->hint;
    _hints.erase(found);
    if (hint)
        hint->Hide();
}
