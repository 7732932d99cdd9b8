#include "game/devtools/TestLevelServices.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/events/Publisher.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerInstaller.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(TestLevelServices)

namespace
{
    class NoWindows : public Implements<IWindowHandler>
    {
        bool IsOpen(WindowType) const override { return false; }
        bool IsOpenOrOpening(WindowType) const override { return false; }
        void OpenWindow(WindowType type, std::any) override { Log::Information("window " + ToString(type)); }
        Task<> OpenWindowAsync(WindowType type, std::any) override { co_return OpenWindow(type, {}); }
        Task<bool> OpenWindowAndWait(WindowType, std::any) override { co_return false; }
        void CloseWindow(WindowType) override {}
        IWindowController* GetTopWindow() const override { return nullptr; }
        Signal<WindowType>& OpenWindowEvent() override { return _opened; }
        Signal<WindowType>& CloseWindowEvent() override { return _closed; }
        Signal<WindowType> _opened, _closed;
    };
}

void TestLevelServices::Install(Container& container)
{
    container.Bind<IWindowHandler>().To<NoWindows>();
    container.Bind<AsyncProcessor>().Instance(GetScene().Add("AsyncProcessor").Add<AsyncProcessor>());
    container.Install<EventAggregatorInstaller>();
    container.Bind<ViewPool, IDisposable>().To<ViewPool>();
    container.Bind<InputSystem>().To<InputSystem>();
    container.Bind<HudHandler>().To<HudHandler>();
    container.Bind<ItemsReferencesMediator>().To<ItemsReferencesMediator>();
    container.Install<PlayerInstaller>(GetScene().Find<PlayerControllerNew>(true));
}
