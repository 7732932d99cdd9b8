#pragma once

#include "engine/scene/RegisterComponent.h"
#include "game/ui/framework/IWindowController.h"

class Button;
class ScenarioViewPool;

// Base of every window's view; windows derive from ViewUi below.
class ScenarioView : public Component, public IWindowView
{
public:
    static constexpr bool needsReferences = true; // a window without one of its buttons is a mistake
    void CheckAuthored(const JsonIn& in) const override;
    WindowType Type() const { return _type; }
    Canvas& GetCanvas() const override { return *_canvas; }
    const WindowAttributes& Attributes() const override { return _attributes; }
    const WindowCanvasConfig& CanvasConfig() const override { return _canvasConfig; }
    RectTransform& GetRectTransform() const override { return *RectTransform::Of(GetObject()); }
    void Block() override {}
    void Unblock() override {}
    Task<> Initialize() override { co_return; }
    Task<IWindowController*> Install(Container& container) override;
    void Uninstall() override;
    void SetData(WindowInfrastructure& infrastructure, Canvas& canvas) override;
    Task<> OnPop() override { co_return; }
    void OnPush() override {}
    void Push(); // back to the pool it came from

    Ref<ScenarioViewPool> OwnerPool;

protected:
    WindowInfrastructure& Infrastructure() const { return *_infrastructure; }
    void PlayButtonSound() const;
    // The button's sound, then the reaction.
    void OnClick(const Ref<Button>& button, std::function<void()> reaction);
    // Binds the controller under the events it handles, and this view.
    virtual bool IsInstalledIn(Container& container) const = 0; // a window of its class
    virtual void InstallBindings(Container& container) = 0;
    virtual void RemoveBindings(Container& container) = 0;
    virtual IWindowController& MakeController(Container& container) = 0;

private:
    Container& GetContainer() const { return _ownContainer ? *_ownContainer : *_sceneContainer; }

    WindowType _type = WindowType::Undefined;
    WindowAttributes _attributes;
    WindowCanvasConfig _canvasConfig;
    Ref<Canvas> _canvas;
    Ref<WindowInfrastructure> _infrastructure;
    std::unique_ptr<::EventAggregator> _bus;
    Ref<Container> _sceneContainer, _ownContainer; // the second one only when there may be several
    BOOST_DESCRIBE_CLASS(ScenarioView, (), (), (), (_type, _attributes, _canvasConfig))
};

// A window's view: its controller's class, which may be declared only, and the events that its buttons publish there:
//     class PauseView : public ViewUi<PauseController, IResumePressed, ILeavePressed> { … Event1();
//         BOOST_DESCRIBE_CLASS(PauseView, (ScenarioView), (), (), (_resume, _leave)) };
//     class PauseController : public Extends<Controller<PauseView>, IResumePressed, ILeavePressed> { … };
template <class TController, class... TEvents>
class ViewUi;
template <class TController>
class ViewUi<TController> : public ScenarioView
{
protected:
    bool IsInstalledIn(Container& container) const override { return container.Has<TController>(); }
    virtual void BindController(Container& container) { container.Bind<TController>().template To<TController>(); }
    void InstallBindings(Container& container) override
    {
        BindController(container);
        using View = typename TController::ViewType;
        container.Bind<View>().Instance(static_cast<View&>(*this));
    }
    void RemoveBindings(Container& container) override
    {
        container.Unbind<TController>();
        container.Unbind<typename TController::ViewType>();
    }
    IWindowController& MakeController(Container& container) override { return container.Resolve<TController>(); }
};
template <class TController, class TEvent, class... TEvents>
class ViewUi<TController, TEvent, TEvents...> : public ViewUi<TController>, public IPublisher<TEvent, TEvents...>
{
protected:
    void BindController(Container& container) override
    {
        container.Bind<TEvent, TEvents..., TController>().template To<TController>();
    }
};
