#pragma once

#include "engine/scene/RegisterComponent.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/WindowTypeName.h"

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
    void Join() override;
    void Uninstall() override;
    void SetData(WindowInfrastructure& infrastructure, Canvas& canvas) override;
    Task<> OnPop() override { co_return; }
    void OnPush() override {}
    void Push(); // back to the pool it came from
    WindowInfrastructure& Infrastructure() const { return *_infrastructure; }

    Ref<ScenarioViewPool> OwnerPool;

protected:
    void PlayButtonSound() const;
    // The button's sound, then the reaction.
    void OnClick(const Ref<Button>& button, std::function<void()> reaction);
    virtual IWindowController& MakeController(Container& container) = 0; // with this view
    // Binds this view, and the controller under the events it handles, unless there is a window of this class already.
    virtual void BindInto(Container& scene, Container& own) = 0;

private:
    WindowType _type{};
    WindowAttributes _attributes;
    WindowCanvasConfig _canvasConfig;
    Ref<Canvas> _canvas;
    Ref<WindowInfrastructure> _infrastructure;
    std::unique_ptr<::EventAggregator> _bus;
    Ref<Container> _sceneContainer, _ownContainer; // the second one is the scene's child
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
    IWindowController& MakeController(Container& container) override
    {
        using View = typename TController::ViewType;
        container.Bind<View>().Instance(static_cast<View&>(*this));
        container.Bind<TController>().template To<TController>();
        return container.Resolve<TController>();
    }
    void BindInto(Container& scene, Container& own) override
    {
        if (scene.Has<TController>())
            return;
        BindController(scene, own.Resolve<TController>());
        using View = typename TController::ViewType;
        scene.Bind<View>().Instance(static_cast<View&>(*this));
    }
    virtual void BindController(Container& scene, TController& controller)
    {
        scene.Bind<TController>().Instance(controller);
    }
};
template <class TController, class TEvent, class... TEvents>
class ViewUi<TController, TEvent, TEvents...> : public ViewUi<TController>, public IPublisher<TEvent, TEvents...>
{
protected:
    void BindController(Container& scene, TController& controller) override
    {
        scene.Bind<TEvent, TEvents..., TController>().Instance(controller);
    }
};
