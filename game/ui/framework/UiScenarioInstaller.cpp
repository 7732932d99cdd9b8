/*
 * Sets up the windows of a scene: binds the services that build them, indexes the configured
 * windows by type, and makes a controller on request from the template its configuration names.
 * The wrapper adds the window handler and the validators, and replaces some types by others from
 * the AB configuration. Install has to run first, as it stores the container and fills the index
 * that the later calls depend on.
 */
#include "game/ui/framework/UiScenarioInstaller.h"

#include "engine/render/Camera.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"

REGISTER_ASSET(WindowPoolConfig, "settings/windows")
REGISTER_COMPONENT(UiScenarioInstaller)
REGISTER_COMPONENT(UiScenarioInstallerWrapper)

void UiScenarioInstaller::Install(Container& container)
{
    // Kept for the templates and controllers made long after Install has returned, so the
    // container must outlive their creation.
    _container = &container;
    container.Bind<SetCanvasBounds>().To<SetCanvasBounds>();
    container.Bind<IWindowControllerFactory>().Instance(*this);
    for (const auto& config : _windowPoolConfigs)
        container.Bind<IWindowConfigHolder>().Instance(config);
    container.Bind<WindowBuilder>().To<WindowBuilder>();
    container.Bind<WindowCanvasBuilder>().To<WindowCanvasBuilder>().With(defaultCanvas);
    if (camera)
        container.Bind<Camera>().Instance(*camera).Id("UiCamera");
    container.Install<EventAggregatorInstaller>();
    container.Bind<ViewPool>().To<ViewPool>();
    container.Bind<NoInternetDisablerFactory>().To<NoInternetDisablerFactory>();
    container.Bind<ScenarioViewPool>().To<ScenarioViewPool>();
    container.Bind<WindowInfrastructure>().To<WindowInfrastructure>();
    // Asks the container for the holders, so it must follow the bindings above. For a type that is
    // already indexed emplace returns false, and the installation fails instead of letting one
    // configuration win by chance.
    for (const IWindowConfigHolder* holder : container.ResolveAll<IWindowConfigHolder>())
        for (const WindowConfig& config : holder->WindowConfigs())
            if (!_windowConfigs.emplace(config.Type, config.Name).second)
                throw std::invalid_argument("two window configurations for " + ToString(config.Type));
}

void UiScenarioInstaller::OnDestroy()
{
    // Ended goes out first, so that users of this factory learn that its scene is over before
    // Disposed is raised.
    Ended.Raise();
    Disposed.Raise(*this);
}

std::string UiScenarioInstaller::Describe(WindowType type) const
{
    const auto found = _windowConfigs.find(type);
    // Answers for unknown types as well instead of throwing, because it is used for log messages.
    return ToString(type) + (found == _windowConfigs.end() ? " (not in this scene)" : " (" + found->second + ")");
}

Task<IWindowController*> UiScenarioInstaller::CreateWindowController(WindowType type)
{
    // An unknown type is logged here and then makes at() in LoadTemplate throw, so the caller gets
    // an exception and not a null controller.
    if (!Contains(type))
        Log::Error("You have not bound controller: " + ToString(type));
    IWindowView* stored = co_await LoadTemplate(type);
    co_return co_await stored->Install(*_container);
}

Task<IWindowView*> UiScenarioInstaller::LoadTemplate(WindowType type)
{
    // A copy, so the name stays valid across the wait below and for the error message.
    const std::string name = _windowConfigs.at(type);
    std::shared_ptr<Template> stored = co_await _container->Resolve<AssetCatalogProvider>().Get<Template>(*this, name);
    auto* view = stored->Find<IWindowView>();
    if (view == nullptr)
        throw std::runtime_error("the template " + name + " has no window view");
    // The view returned is a plain pointer into the template. Storing the shared pointer keeps the
    // template alive after this coroutine has ended.
    _templates.push_back(std::move(stored));
    co_return view;
}

Task<WindowAttributes> UiScenarioInstaller::GetAttributes(WindowType type)
{
    if (!Contains(type))
    {
        Log::Error("You have not bound controller: " + ToString(type));
        co_return WindowAttributes();
    }
    // Attributes are read from the template's view, so no window has to be built for them. The
    // template is loaded for the first question about a type, and later ones are answered from the
    // map.
    if (_windowAttributes.count(type) == 0)
    {
        const IWindowView* view = co_await LoadTemplate(type);
        _windowAttributes[type] = view->Attributes();
    }
    co_return _windowAttributes[type];
}

void UiScenarioInstallerWrapper::Install(Container& container)
{
    // Comes first: it stores the container and reads the window configurations, which the
    // overrides are checked against.
    UiScenarioInstaller::Install(container);
    container.Bind<WindowHandlerWrapper, WindowHandler>()
        .To<WindowHandlerWrapper>()
        .With(windowQueueSettings, multiTouchBlocked)
        .Eager();
    container.BindWithInterfaces<InternetDependableWindowValidator>();
    container.BindWithInterfaces<ShopReadyWindowValidator>();
    container.Bind<PromptMessageWindowValidator, IOpenWindowValidator>().To<PromptMessageWindowValidator>();
    container.BindWithInterfaces<HudDependentWindowValidator>();
    _configHolder = &container.Resolve<GameScripts::Configs::IConfigHolder>();
    // The task isn't awaited, so installing doesn't wait for the configuration. Until an override
    // is entered, ReplacementOf returns the type it was given and the original window is made.
    LoadOverrides();
    _isInitialized = true;
}

Task<> UiScenarioInstallerWrapper::LoadOverrides()
{
    if (!_configHolder->IsInit())
        co_await Until([this] { return _configHolder->IsInit(); });
    for (const WindowTypeOverride& each : _configHolder->AbConfig().windowTypeOverride)
    {
        const auto original = WindowType(each.original), replacement = WindowType(each.override);
        if (!Contains(original)) // not a window of this scene
            continue;
        // A refused pair is logged and skipped, and the rest of the list still counts. A second
        // accepted pair for the same original, such as A to B and then A to C, throws and ends the
        // loop; the pairs entered before it stay.
        if (!MayReplace(original, replacement))
            Log::Error("refused: " + ToString(replacement) + " in place of " + ToString(original));
        else if (!_windowTypeOverride.emplace(original, replacement).second)
            throw std::invalid_argument("two replacements for " + ToString(original));
    }
}

// The list comes from outside: it may vary the look of windows, not open doors.
bool UiScenarioInstallerWrapper::MayReplace(WindowType original, WindowType replacement) const
{
    // Windows in this list can neither be replaced nor take the place of another, as both sides of
    // a pair are tested.
    static const std::vector<WindowType> untouchable = {WindowType::PrivacyPolicy, WindowType::CheatPanel,
        WindowType::RewardPanel, WindowType::SimpleRewardPanel, WindowType::QuestRewardWindow, WindowType::SeasonReward,
        WindowType::EventInfoReward, WindowType::PromocodeReward, WindowType::MinigamePoliceCamerasReward};
    // The replacement must belong to this scene as well, since its template is looked up among the
    // scene's configurations.
    const auto isOrdinary = [&](WindowType type)
    { return Contains(type) && std::find(untouchable.begin(), untouchable.end(), type) == untouchable.end(); };
    return isOrdinary(original) && isOrdinary(replacement);
}

Task<IWindowController*> UiScenarioInstallerWrapper::CreateWindowController(WindowType type)
{
    return UiScenarioInstaller::CreateWindowController(ReplacementOf(type));
}

WindowType UiScenarioInstallerWrapper::ReplacementOf(WindowType type) const
{
    // Replaces one step only: with A to B and B to C, a request for A makes B.
    const auto found = _windowTypeOverride.find(type);
    return found == _windowTypeOverride.end() ? type : found->second;
}

bool UiScenarioExtensions::HasModalWindows(const IWindowHandler& windowHandler)
{
    // Looks at the top window alone, so a modal window beneath one that isn't modal doesn't count.
    // With no window open the answer is false.
    const IWindowController* top = windowHandler.GetTopWindow();
    return top != nullptr && ::Contains(top->View().Attributes(), WindowAttribute::Modal);
}
