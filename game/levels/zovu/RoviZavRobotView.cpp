/*
 * Runs a robot that takes one item, completes a quest and stays charged. The string state of
 * interactableFlow drives it: HandleStateChange answers each change by swapping screens, enabling
 * interaction or starting the Charging routine. HandleInteract completes the quest, and Charge
 * follows at once or, when the config lists a reward for the quest, after the reward's window has
 * closed. Charge takes the item and sets the state that starts the animation, which ends in
 * ShowFull. A quest already completed at the start leads straight to ShowFull.
 */
#include "game/levels/zovu/RoviZavRobotView.h"

#include "engine/animation/Animator.h"
#include "engine/audio/SoundCheck.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/player/effects/ScreenHintsHandler.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(RoviZavRobotView)

static constexpr const char *idleSound = "event:/RoviZav/RobotIdle", *chargingSound = "event:/RoviZav/RobotTakeOff";

void RoviZavRobotView::CheckAuthored(const JsonIn& in) const
{
    for (const char* sound : {idleSound, chargingSound})
        SoundCheck::Report(in, sound);
}

void RoviZavRobotView::Show(const Ref<SceneObject>& face, bool isShown)
{
    if (face)
        face->SetActive(isShown);
}

bool RoviZavRobotView::IsQuestCompleted() const
{
    // Contains is asked first, so GetData is not called for a quest that has no record yet.
    return _questStatusHolder->Contains(_questId) && _questStatusHolder->GetData(_questId) == QuestStatus::Completed;
}

void RoviZavRobotView::OnStart()
{
    interactableFlow->OnInteracted.Add(this, &RoviZavRobotView::HandleInteract);
    _configHolder->Attach(*this);
    // Only an open quest listens to state changes. For a completed one the SetState below does not
    // reach HandleStateChange, which is why ShowFull is called directly.
    if (!IsQuestCompleted())
        return interactableFlow->OnStateChange.Add(this, &RoviZavRobotView::HandleStateChange);
    _levelSpawner->Remove(needItemType);
    interactableFlow->SetState("Full");
    ShowFull();
}

void RoviZavRobotView::OnDestroy()
{
    // The holder is looked up again because the service may no longer be there when the robot is
    // destroyed.
    if (_configHolder.Get() != nullptr)
        _configHolder->Detach(*this);
}

void RoviZavRobotView::HandleStateChange()
{
    const std::string& state = interactableFlow->State();
    if (state == "Disabled")
        Show(_disabledScreen, true);
    else if (state == "Empty")
    {
        Show(_disabledScreen, false);
        Show(_emptyScreen, true);
        interactableFlow->SetEnabled(true);
    }
    else if (state == "Charging")
        StartRoutine(Charging());
    else if (state == "Full")
        ShowFull();
}

void RoviZavRobotView::ShowFull()
{
    _animator->SetTrigger("FullIdle");
    // The robot can arrive here from a fresh start or from charging, so all the other screens are
    // switched off, whichever was on.
    for (const Ref<SceneObject>& face : {_disabledScreen, _chargingScreen, _emptyScreen})
        Show(face, false);
    Show(_fullScreen, true);
    // There is no clip when the robot was full from the start.
    if (_chargingClip != nullptr)
        _chargingClip->Stop();
    _audioSystem->PlaySound3DAtTransform(idleSound, GetTransform());
    interactableFlow->SetEnabled(false);
}

bool RoviZavRobotView::CanTakeReward() const
{
    // The quest check keeps a second item from being taken while the reward window is still open,
    // since the state is "Empty" until Charge runs.
    return _inventoryProvider->GetInventoryItemsCount(needItemType) > 0 && !IsQuestCompleted()
        && interactableFlow->State() == "Empty";
}

void RoviZavRobotView::HandleInteract()
{
    // No return is needed after the message: CanTakeReward fails in any state but "Empty".
    if (interactableFlow->State() == "Disabled")
        ShowMessage(LocalizationTerms::TRY_LATER());
    if (!CanTakeReward())
        return;
    const bool isPaid = std::any_of(_config.questRewards.begin(), _config.questRewards.end(),
        [this](const QuestRewardData& each) { return each.questId == _questId; });
    // Subscribed before the quest is marked completed, so that a window closing as a result cannot
    // be missed.
    if (isPaid)
        _windowHandler->CloseWindowEvent().Add(this, &RoviZavRobotView::HandleCloseWindow);
    _questStatusHolder->SetData(_questId, QuestStatus::Completed);
    if (!isPaid) // no window will open
        Charge();
}

void RoviZavRobotView::HandleCloseWindow(WindowType type)
{
    // The window to wait for depends on the payouts: a reward with a "Skinbox" ends in the skin
    // box panel, others in the plain reward window.
    bool isSkinBox = false;
    for (const QuestRewardData& each : _config.questRewards)
        if (each.questId == _questId)
            isSkinBox = std::any_of(each.payouts.begin(), each.payouts.end(),
                [](const ProductPayout& payout) { return payout.name == "Skinbox"; });
    // Other windows may close in the meantime; the subscription stays until the right one does.
    if (type != (isSkinBox ? WindowType::OpeningSkinBoxPanel : WindowType::QuestRewardWindow))
        return;
    // Removed before charging, so a later reward window does not charge the robot again.
    _windowHandler->CloseWindowEvent().Remove(this, &RoviZavRobotView::HandleCloseWindow);
    Charge();
}

void RoviZavRobotView::Charge()
{
    _playerInteractSystem->HideItemInHands();
    _itemsReferencesMediator->TryRemoveItemsFromInventory(needItemType, 1);
    // Comes last because the change of state starts the Charging routine through
    // HandleStateChange.
    interactableFlow->SetState("Charging");
}

Routine RoviZavRobotView::Charging()
{
    _animator->SetTrigger("Charge");
    Show(_disabledScreen, false);
    Show(_emptyScreen, false);
    Show(_chargingScreen, true);
    // The trigger does not change the animator's state at once, so the routine looks every frame
    // until "TakeOff" has begun.
    while (!_animator->GetState().IsName("TakeOff"))
        co_await EndOfFrame();
    _chargingClip = _audioSystem->PlaySound3DAtPosition(chargingSound, GetTransform().GetPosition());
    // A normalizedTime of 1 is one full play. Leaving "TakeOff" early ends the wait as well.
    while (_animator->GetState().IsName("TakeOff") && _animator->GetState().normalizedTime < 1)
        co_await EndOfFrame();
    ShowFull();
}

Task<> RoviZavRobotView::ShowMessage(std::string text)
{
    ScreenHint* panel = _screenHintsHandler->Find(ScreenHintType::Main);
    if (panel == nullptr)
        co_return;
    // If message 2 appears while message 1 is waiting, message 1 finds 1 != 2 and leaves the panel
    // alone; message 2 hides it later.
    const int number = ++_messages;
    panel->HideHint();
    panel->ShowHint(text);
    // The constant is in milliseconds; the cast comes before the division, so 2500 gives 2.5 and
    // not 2.
    co_await Seconds(float(Const::ShowPanelDelay) / 1000);
    // Looked up anew, since the panel found before the wait may be gone by now.
    panel = _screenHintsHandler->Find(ScreenHintType::Main);
    if (number == _messages && panel != nullptr && panel->IsValid())
        panel->HideHint();
}
