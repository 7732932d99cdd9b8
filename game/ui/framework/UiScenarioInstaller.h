#pragma once

#include "game/ui/framework/WindowHandlerWrapper.h"

// Sets up the windows of a scene: which there are, how their canvases look, the handler, the validators. It is the
// scene's window factory, too.
class UiScenarioInstaller : public Component, public IInstaller, public IWindowControllerFactory, public IAssetRequestor
{
public:
    void Install(Container& container) override;
    void OnDestroy() override;
    void CheckAuthored(const JsonIn& in) const override;
    static void CheckOpened(const JsonIn& in, WindowType type); // reports one that the scene being read doesn't have

    Task<IWindowController*> CreateWindowController(WindowType type) override;
    bool Contains(WindowType type) const override { return _windowConfigs.count(type) > 0; }
    Task<WindowAttributes> GetAttributes(WindowType type) override;
    bool IsInitialized() const override { return true; }
    std::string Describe(WindowType type) const override;

protected:
private:
    Task<IWindowView*> LoadTemplate(WindowType type);

    Ref<Camera> camera; // the one that shows the user interface; may be empty
    std::shared_ptr<Template> defaultCanvas;
    std::vector<std::shared_ptr<WindowPoolConfig>> _windowPoolConfigs;
    std::map<WindowType, std::string> _windowConfigs;
    std::map<WindowType, WindowAttributes> _windowAttributes;
    std::vector<std::shared_ptr<Template>> _templates; // their views are asked for installs
    Container* _container = nullptr;
    BOOST_DESCRIBE_CLASS(UiScenarioInstaller, (), (), (), (camera, defaultCanvas, _windowPoolConfigs))
};

// With the game's handler, its start-up popups, and window types that the remote configuration replaces by others.
class UiScenarioInstallerWrapper : public UiScenarioInstaller
{
public:
    void Install(Container& container) override;
    Task<IWindowController*> CreateWindowController(WindowType type) override;
    bool IsInitialized() const override { return _isInitialized; }
    std::string Describe(WindowType type) const override { return UiScenarioInstaller::Describe(ReplacementOf(type)); }

private:
    Task<> LoadOverrides();
    bool MayReplace(WindowType original, WindowType replacement) const;
    WindowType ReplacementOf(WindowType type) const;

    std::vector<WindowQueueSettings> windowQueueSettings;
    bool multiTouchBlocked = false;
    std::map<WindowType, WindowType> _windowTypeOverride;
    GameScripts::Configs::IConfigHolder* _configHolder = nullptr;
    bool _isInitialized = false;
    BOOST_DESCRIBE_CLASS(
        UiScenarioInstallerWrapper, (UiScenarioInstaller), (), (), (windowQueueSettings, multiTouchBlocked))
};

namespace UiScenarioExtensions
{
    bool HasModalWindows(const IWindowHandler& windowHandler); // on top
}
