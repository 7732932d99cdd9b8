/*
 * Decides at the start of a run whether the developers' tools exist in it. With tools, the cheat
 * data, log receiver, window list and timing displays are bound; without them, only a plain clock
 * and a validator that refuses the cheat panel. CheatPanelInstaller relies on that choice, so
 * DeveloperToolsInstaller has to run first.
 */
#include "game/devtools/DeveloperTools.h"

#include "engine/platform/Application.h"
#include "engine/scene/Template.h"
#include "game/devtools/cheats/CheatData.h"
#include "game/devtools/cheats/CheatPanel.h"
#include "game/devtools/cheats/DebugLogReceiverHolder.h"
#include "game/devtools/cheats/TabController.h"
#include "game/devtools/overlays/FrameTimingDisplay.h"
#include "game/ui/framework/OpenWindowValidators.h"
#include "game/ui/framework/WindowType.h"

namespace
{
    // Nobody opens the panel in a player's run, whatever the game is told from outside.
    class NoCheatPanelValidator : public Implements<IOpenWindowValidator>
    {
    public:
        Task<WindowVerdict> Validate(WindowType type, std::any) override
        {
            co_return type == WindowType::CheatPanel ? WindowVerdict::Refused : WindowVerdict::Open;
        }
    };
}

void DeveloperToolsInstaller::Install(Container& container)
{
    const auto* game = container.Find<Application>();
    // A container without an Application counts as a run without tools.
    if (game == nullptr || !game->GetOptions().isWithTools)
    {
        container.Bind<TimeHelper>().To<TimeHelper>();
        container.Bind<IOpenWindowValidator>().To<NoCheatPanelValidator>();
        return;
    }
    BindDataHolder<CheatsSaveDataHolder, CheatData>(container);
    // Bound under the same type as the plain clock, so whoever asks for TimeHelper needn't know
    // which run this is.
    container.Bind<TimeHelper>().To<TimeHelperWrapper>();
    container.Bind<DebugLogReceiverHolder>().To<DebugLogReceiverHolder>(); // made with the first page of logs
    container.Bind<IWindowConfigHolder>().Instance(Assets::Load<WindowPoolConfig>("DeveloperWindows"));
    SceneObject& displays = Assets::Load<Template>("DeveloperTools")->Instantiate(SceneManager::Current().GetKept());
    container.Bind<FPSDisplay>().Instance(*displays.FindInChildren<FPSDisplay>(true));
    container.Bind<FrameTimingDisplay>().Instance(*displays.FindInChildren<FrameTimingDisplay>(true));
}

void CheatPanelInstaller::Install(Container& container)
{
    // The cheat data is bound only in a run with tools, so its absence stands for a player's run.
    if (container.Find<CheatsSaveDataHolder>() == nullptr)
        return;
    container.Bind<TabController>().To<TabController>().Transient();
    container.BindWithInterfaces<CheatPanelActivator>().Eager();
}
