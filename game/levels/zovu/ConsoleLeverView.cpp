/*
 * Lets the player fill two sockets from the inventory and then play the lever game. Each use of
 * the console goes through HandleInteract, which fills sockets or, when both are full, starts the
 * game. What is filled is kept as a quest property and read back in OnEnable, while the flow's
 * state tells how far the console has come and turns the lever.
 */
#include "game/levels/zovu/ConsoleLeverView.h"

#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"

REGISTER_COMPONENT(ConsoleLeverView)

static const std::string property = "RoviZav_ConsoleLevelProperty";

void ConsoleLeverView::Inject(std::vector<IMinigameFacade*> facades)
{
    // With no Lever facade among them the pointer stays null, and PlayLever then does nothing;
    // with several, the last one counts.
    for (IMinigameFacade* each : facades)
        if (each->Type() == FacadeMinigame::Lever)
            _minigameLeverFacade = each;
}

void ConsoleLeverView::OnEnable()
{
    _consoleItem = _questPropertyDataHolder->GetProperty<ConsoleItem>(property);
    ShowItems();
    if (Has(ConsoleItem::Left))
        _levelSpawner->Remove(needLeftItem);
    if (Has(ConsoleItem::Right))
        _levelSpawner->Remove(needRightItem);
    interactableFlow->OnStateChange.Add(this, &ConsoleLeverView::HandleStateChange);
    interactableFlow->OnInteracted.Add(this, &ConsoleLeverView::HandleInteract);
}

void ConsoleLeverView::OnDisable()
{
    interactableFlow->OnStateChange.Remove(this, &ConsoleLeverView::HandleStateChange);
    interactableFlow->OnInteracted.Remove(this, &ConsoleLeverView::HandleInteract);
    if (_minigameLeverFacade != nullptr)
        _minigameLeverFacade->EndGameEvent.Remove(this, &ConsoleLeverView::HandleGameEnd);
}

void ConsoleLeverView::ShowItems() const
{
    dummyLeftItem->GetObject().SetActive(Has(ConsoleItem::Left));
    dummyRightItem->GetObject().SetActive(Has(ConsoleItem::Right));
}

void ConsoleLeverView::HandleStateChange()
{
    // The two item states match neither branch and leave the lever as it is.
    const std::string& state = interactableFlow->State();
    if (state == "Disabled" || state == "Active")
        lever->SetLocalEulerAngles({0, 0, 0});
    else if (state == "Complete")
        lever->SetLocalEulerAngles({-145, 0, 0});
}

void ConsoleLeverView::HandleInteract()
{
    if (interactableFlow->State() == "Complete")
        return;
    // Tested before filling, so the use that puts in the last item doesn't start the game; that
    // takes one more.
    if (_consoleItem == ConsoleItem::Both)
    {
        PlayLever();
        return;
    }
    if (_consoleItem != ConsoleItem::Left && TryTake(needLeftItem))
        Fill(ConsoleItem::Left);
    if (!Has(ConsoleItem::Right) && TryTake(needRightItem))
        Fill(ConsoleItem::Right);
}

bool ConsoleLeverView::TryTake(ItemType type)
{
    if (!_itemsHolder->IsInInventory(type))
        return false;
    _itemsReferencesMediator->TryRemoveItemsFromInventory(type, 1);
    return true;
}

void ConsoleLeverView::Fill(ConsoleItem socket)
{
    // The sockets are bits: Left 1 with Right 2 gives 3, Both.
    _consoleItem = ConsoleItem(int(_consoleItem) | int(socket));
    _questPropertyDataHolder->SetProperty(property, _consoleItem);
    ShowItems();
    // Names the socket filled last. When one use fills both, the state ends as HasRightItem, so it
    // can't tell that both are in; _consoleItem can.
    interactableFlow->SetState(socket == ConsoleItem::Left ? "HasLeftItem" : "HasRightItem");
}

Task<> ConsoleLeverView::PlayLever()
{
    if (_minigameLeverFacade == nullptr)
        co_return;
    // Removed first, so that a second use before the game has ended doesn't subscribe the handler
    // twice.
    _minigameLeverFacade->EndGameEvent.Remove(this, &ConsoleLeverView::HandleGameEnd);
    _minigameLeverFacade->EndGameEvent.Add(this, &ConsoleLeverView::HandleGameEnd);
    if (!co_await _minigameLeverFacade->StartGame()) // the player is caught: another's game mustn't count here
        _minigameLeverFacade->EndGameEvent.Remove(this, &ConsoleLeverView::HandleGameEnd);
}

void ConsoleLeverView::HandleGameEnd(EndGameReason reason)
{
    _minigameLeverFacade->EndGameEvent.Remove(this, &ConsoleLeverView::HandleGameEnd);
    if (reason == EndGameReason::Win)
        interactableFlow->SetState("Complete");
}
