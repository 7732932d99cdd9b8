/*
 * Declares a console that is filled from the inventory. The view keeps its two sockets as a
 * ConsoleItem, shows them through the dummy objects and reports progress as states of
 * interactableFlow, which also brings in the player's use. Handlers are subscribed in OnEnable and
 * removed in OnDisable.
 */
#pragma once

#include "game/minigames/IMinigameFacade.h"
#include "game/ui/framework/View.h"

class InteractableFlow;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
class QuestPropertyDataHolder;
enum class ItemType;

// A console with two sockets. With both things in, its use starts the lever game; a win completes it.
class ConsoleLeverView : public View
{
public:
    // Used as bits: Both must stay Left | Right, 1 | 2 = 3, for Has and Fill to work.
    enum class ConsoleItem
    {
        None = 0,
        Left = 1,
        Right = 2,
        Both = 3
    };
    BOOST_DESCRIBE_NESTED_ENUM(ConsoleItem, None, Left, Right, Both)

    void Inject(std::vector<IMinigameFacade*> facades);
    void OnEnable() override;
    void OnDisable() override;

private:
    bool Has(ConsoleItem socket) const { return (int(_consoleItem) & int(socket)) != 0; }
    void ShowItems() const;
    void HandleStateChange();
    void HandleInteract();
    bool TryTake(ItemType type);
    void Fill(ConsoleItem socket);
    Task<> PlayLever();
    void HandleGameEnd(EndGameReason reason);

    ItemType needLeftItem{}, needRightItem{};
    Ref<Transform> dummyLeftItem, dummyRightItem, lever;
    Ref<InteractableFlow> interactableFlow; // "Disabled", "Active", "Complete", "HasRightItem", "HasLeftItem"
    // Copy of the quest property, read in OnEnable; Fill changes both.
    ConsoleItem _consoleItem = ConsoleItem::None;
    // Not owned; null until Inject finds a Lever facade.
    IMinigameFacade* _minigameLeverFacade = nullptr;
    Service<QuestPropertyDataHolder> _questPropertyDataHolder{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<LevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(ConsoleLeverView, (View), (), (),
        (needLeftItem, needRightItem, dummyLeftItem, dummyRightItem, interactableFlow, lever))
};
