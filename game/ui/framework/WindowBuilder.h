#pragma once

#include "game/core/assets/AssetCatalogProvider.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/ViewUi.h"
#include "game/ui/framework/WindowCanvas.h"

// What every window's view shares.
class WindowInfrastructure : public Object
{
public:
    WindowInfrastructure(IAudioSystem& audioSystem, ::ViewPool& viewPool)
        : AudioSystem(audioSystem)
        , ViewPool(viewPool)
    {
    }
    IAudioSystem& AudioSystem;
    ::ViewPool& ViewPool;
};

// Makes views and hides those that closed. A view is never handed on: it belongs to its controller, which the builder
// keeps.
class ScenarioViewPool : public Object
{
public:
    ScenarioViewPool(std::vector<IWindowConfigHolder*> configHolders, AssetCatalogProvider& assets);
    Task<ScenarioView*> Pop(WindowType type);
    void Push(ScenarioView& view);

private:
    std::map<WindowType, std::string> _templates;
    AssetCatalogProvider& _assets;
    IAssetRequestor _requestor;
};

// Turns a window type into a window that is shown, new or used before.
class WindowBuilder : public Object
{
public:
    WindowBuilder(IWindowControllerFactory& controllerFactory, WindowCanvasBuilder& canvasBuilder,
        WindowInfrastructure& windowInfrastructure, SetCanvasBounds& setCanvasBounds);

    Task<IWindowController*> Create(WindowType type, int topOrder);
    Task<bool> HasAttribute(WindowType type, WindowAttribute attribute);
    bool Contains(WindowType type) const { return _controllerFactory.Contains(type); }
    std::string Describe(WindowType type) const { return _controllerFactory.Describe(type); }
    // The windows of a type that are built and free to be shown again; one that can't be open twice is always there.
    std::vector<Ref<IWindowController>>& GetControllerArray(WindowType type) { return _controllerPool[type]; }
    void Dispose();

private:
    Task<IWindowController*> Build(WindowType type, int topOrder);
    void TakeBack(WindowType type, IWindowController& controller);
    static int OrderOf(IWindowView& view, int topOrder);

    IWindowControllerFactory& _controllerFactory;
    WindowCanvasBuilder& _canvasBuilder;
    WindowInfrastructure& _windowInfrastructure;
    SetCanvasBounds& _setCanvasBounds;
    std::map<WindowType, std::vector<Ref<IWindowController>>> _controllerPool;
    std::vector<Ref<IWindowController>> _all;
    bool _isDisposed = false;
};
