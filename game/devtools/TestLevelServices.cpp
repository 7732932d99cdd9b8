/*
 * Fills a level's container with the services that play needs, and lays out test items with two of
 * them. Install makes the bindings; Inject later hands the mediator and the pool to TestItems,
 * which must have them before OnStart, as Place uses both without asking. The items are placed by
 * coroutines that run side by side, so their order of arrival isn't fixed.
 */
#include "game/devtools/TestLevelServices.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/events/EventAggregator.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerInstaller.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(TestLevelServices)
REGISTER_COMPONENT(TestItems)

void TestLevelServices::Install(Container& container)
{
    // Bound as an instance because it is a component: it needs an object in the scene to live on.
    container.Bind<AsyncProcessor>().Instance(GetScene().Add("AsyncProcessor").Add<AsyncProcessor>());
    container.Install<EventAggregatorInstaller>();
    container.Bind<ViewPool, IDisposable>().To<ViewPool>();
    container.Bind<InputSystem>().To<InputSystem>();
    container.Bind<HudHandler>().To<HudHandler>();
    container.Bind<ItemsReferencesMediator>().To<ItemsReferencesMediator>();
    container.Install<PlayerInstaller>(GetScene().Find<PlayerControllerNew>(true));
}

void TestItems::Inject(ItemsReferencesMediator& referencesMediator, ViewPool& viewPool)
{
    _referencesMediator = &referencesMediator;
    _viewPool = &viewPool;
}

void TestItems::OnStart()
{
    for (const TestItem& item : _items)
        Place(item);
}

// Takes the item by value, so that the coroutine has its own copy while it waits for the pool.
Task<> TestItems::Place(TestItem item)
{
    BackpackItemAdditionalData data;
    data.uid = item.uid;
    auto* object = co_await _viewPool->PopAsync<BackpackItem>(boost::describe::enum_to_string(item.type, ""),
        GetTransform().TransformPoint(item.position), GetTransform().GetRotation(), nullptr, Records::ToText(data));
    // The mediator judges a finished object, so one has to be taken from the pool even for an item
    // the player already has; Push then gives it up again before it is entered in the scene.
    if (_referencesMediator->IsConcreteItemInInventory(*object))
    {
        object->Push.Raise();
        co_return;
    }
    _referencesMediator->CreateItemWithUid(*object);
    _referencesMediator->AddToScene(*object);
}
