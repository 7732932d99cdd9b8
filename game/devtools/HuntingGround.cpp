/*
 * Binds what characters need to live in a scene that is started by itself: events, processes, view
 * and skin pools, input, HUD, the player, music and the state AI. Services marked eager are made
 * without anyone asking; the others wait until they are resolved. The player and the elevator are
 * looked up in the scene, so they have to exist in it before Install runs.
 */
#include "game/devtools/HuntingGround.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/ChaseSoundController.h"
#include "game/ai/StateAiInstaller.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/flow/ConfigurationProcess.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/levels/zovu/IElevatorHandler.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerInstaller.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsPool.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(HuntingGround)

void HuntingGround::Install(Container& container)
{
    container.Install<EventAggregatorInstaller>();
    container.BindWithInterfaces<ProcessController>();
    container.Bind<ConfigurationProcess>().To<ConfigurationProcess>().Eager();
    // Bound as IDisposable too, so that whoever collects the disposables finds the pool among
    // them. SkinsPool below does the same.
    container.Bind<IDisposable, ViewPool>().To<ViewPool>();
    container.Bind<CrossSceneObjectsHolder>().To<CrossSceneObjectsHolder>();
    // A component can't live without a scene object, so it gets one of its own here and is bound
    // as a ready instance.
    container.Bind<AsyncProcessor>().Instance(GetScene().Add("AsyncProcessor").Add<AsyncProcessor>());
    container.Bind<InputSystem>().To<InputSystem>();
    container.Bind<HudHandler>().To<HudHandler>();
    container.Bind<ItemsReferencesMediator>().To<ItemsReferencesMediator>();
    container.Install<PlayerInstaller>(GetScene().Find<PlayerControllerNew>(true));
    container.Bind<SkinsControllerData>().Instance(Assets::Load<SkinsControllerData>("SkinsControllerData"));
    container.Bind<SkinsController>().To<SkinsController>();
    container.Bind<IDisposable, SkinsPool>().To<SkinsPool>();
    container.Bind<ThemeManager>().To<ThemeManager>();
    container.Bind<INpcLevelSpawnEvent, ChaseSoundController>().To<ChaseSoundController>().Eager();
    container.Install<StateAiInstallerLevel1>();
    // The elevator is optional and sought only below this object. Without one IElevatorHandler
    // stays unbound, so users must cope with its absence.
    if (auto* elevator = GetObject().FindInChildren<IElevatorHandler>(true))
        container.Bind<IElevatorHandler>().Instance(*elevator);
}
