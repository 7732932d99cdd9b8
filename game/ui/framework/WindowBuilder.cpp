/*
 * Turns a window type into a shown window. Create takes a waiting controller or calls Build, which
 * gets one from the factory, puts its view on a canvas, initializes it and joins it to the scene.
 * Transient windows leave the pool while they are open and return on closing; others stay in it,
 * so the same one is shown again. ScenarioViewPool makes the views from the template configured
 * for their type.
 */
#include "game/ui/framework/WindowBuilder.h"

#include "engine/scene/SceneManager.h"

ScenarioViewPool::ScenarioViewPool(std::vector<IWindowConfigHolder*> configHolders, AssetCatalogProvider& assets)
    : _assets(assets)
{
    // emplace keeps the first name found for a type, so an earlier holder wins over a later one.
    for (const IWindowConfigHolder* holder : configHolders)
        for (const WindowConfig& config : holder->WindowConfigs())
            _templates.emplace(config.Type, config.Name);
}

Task<ScenarioView*> ScenarioViewPool::Pop(WindowType type)
{
    const auto found = _templates.find(type);
    if (found == _templates.end())
        throw std::runtime_error("You have not added window config " + ToString(type) + ".");
    const std::shared_ptr<Template> stored = co_await _assets.Get<Template>(_requestor, found->second);
    ScenarioView* view = stored->Instantiate(*SceneManager::Current().GetActive()).Find<ScenarioView>();
    if (RectTransform::Of(view->GetObject()) == nullptr)
        throw std::runtime_error("the window " + found->second + " has no RectTransform");
    view->OwnerPool = *this;
    co_return view;
}

void ScenarioViewPool::Push(ScenarioView& view)
{
    view.GetCanvas().GetObject().SetActive(false);
    view.OnPush();
}

WindowBuilder::WindowBuilder(IWindowControllerFactory& controllerFactory, WindowCanvasBuilder& canvasBuilder,
    WindowInfrastructure& windowInfrastructure, SetCanvasBounds& setCanvasBounds)
    : _controllerFactory(controllerFactory)
    , _canvasBuilder(canvasBuilder)
    , _windowInfrastructure(windowInfrastructure)
    , _setCanvasBounds(setCanvasBounds)
{
}

Task<IWindowController*> WindowBuilder::Create(WindowType type, int topOrder)
{
    auto& waiting = GetControllerArray(type);
    std::erase_if(waiting, [](const Ref<IWindowController>& each) { return !each; });
    IWindowController* controller = nullptr;
    if (waiting.empty())
        controller = co_await Build(type, topOrder);
    else
    {
        controller = waiting.front().Get();
        controller->View().GetCanvas().SetSortingOrder(OrderOf(controller->View(), topOrder));
        // With a transient window taken out, a second Create while it is open gets a different
        // one.
        if (::Contains(controller->View().Attributes(), WindowAttribute::AsTransient))
            waiting.erase(waiting.begin());
    }
    if (controller == nullptr) // the scene has ended meanwhile
        co_return nullptr;
    controller->View().GetCanvas().GetObject().SetActive(true);
    controller->View().Opening.Begin();
    try
    {
        co_await controller->View().OnPop();
    }
    catch (...)
    {
        controller->Close(); // nobody else could
        controller->View().Opening.End();
        throw;
    }
    co_return controller;
}

Task<IWindowController*> WindowBuilder::Build(WindowType type, int topOrder)
{
    IWindowController* controller = co_await _controllerFactory.CreateWindowController(type);
    if (controller == nullptr)
        co_return nullptr;
    IWindowView& view = controller->View();
    try
    {
        Canvas& canvas = _canvasBuilder.Create(OrderOf(view, topOrder), view.CanvasConfig());
        view.GetRectTransform().GetTransform().SetParent(&canvas.GetTransform(), false);
        if (::Contains(view.Attributes(), WindowAttribute::IphoneXAdapt))
            _setCanvasBounds.Add(view.GetRectTransform());
        view.SetData(_windowInfrastructure, canvas);
        co_await view.Initialize();
    }
    catch (...)
    {
        view.Uninstall();
        throw;
    }
    // Dispose may have run while this was waiting. It has emptied _all by then, so the new window
    // has to be ended here.
    if (_isDisposed)
    {
        controller->Dispose();
        co_return nullptr;
    }
    // Joined only after initialization succeeded, so the scene gets no bindings to a window that
    // failed halfway.
    view.Join();
    _all.push_back(controller);
    // A transient window enters the pool when it closes, any other right away, although it is
    // about to be shown.
    if (::Contains(view.Attributes(), WindowAttribute::AsTransient))
        controller->Closed.Add(this, [this, type](IWindowController& closed) { TakeBack(type, closed); });
    else
        TakeBack(type, *controller);
    co_return controller;
}

void WindowBuilder::TakeBack(WindowType type, IWindowController& controller)
{
    auto& waiting = GetControllerArray(type);
    if (std::find(waiting.begin(), waiting.end(), &controller) == waiting.end()) // it may close twice
        waiting.push_back(controller);
}

// With a topOrder of 100 and an OrderRange of 10 the canvas gets 110; with IgnoreSort it gets 10,
// whatever else is open.
int WindowBuilder::OrderOf(IWindowView& view, int topOrder)
{
    const int range = view.CanvasConfig().OrderRange;
    return ::Contains(view.Attributes(), WindowAttribute::IgnoreSort) ? range : topOrder + range;
}

Task<bool> WindowBuilder::HasAttribute(WindowType type, WindowAttribute attribute)
{
    co_return ::Contains(co_await _controllerFactory.GetAttributes(type), attribute);
}

void WindowBuilder::Dispose()
{
    // Set first, so that a Build still waiting sees it when it resumes. Swapping the list out
    // keeps the loop unaffected by changes to _all.
    _isDisposed = true;
    for (const Ref<IWindowController>& each : std::exchange(_all, {}))
        if (each)
            each->Dispose();
}
