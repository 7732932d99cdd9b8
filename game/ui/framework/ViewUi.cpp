/*
 * Ties a window's view to its controller and to the containers of both. Install makes the view, a
 * child container and the controller; SetData adds the canvas; Join then makes the window known to
 * the scene. Uninstall ends the child container and destroys the objects.
 */
#include "game/ui/framework/ViewUi.h"

#include "engine/ui/Controls.h"
#include "game/ui/framework/WindowBuilder.h"

Task<IWindowController*> ScenarioView::Install(Container& sceneContainer)
{
    const Ref<Container> scene(sceneContainer);
    // This instance only lends its type; everything below happens to the newly made view.
    ScenarioView* view = co_await sceneContainer.Resolve<ScenarioViewPool>().Pop(_type);
    if (!scene)
        co_return nullptr;
    view->_sceneContainer = scene;
    view->_ownContainer = scene->AddChild();
    try
    {
        IWindowController& controller = view->MakeController(*view->_ownContainer);
        view->_bus = std::make_unique<::EventAggregator>(*ObjectOf(&controller));
        view->_bus->Bind(*view);
        co_return &controller;
    }
    catch (...)
    {
        view->Uninstall();
        throw;
    }
}

void ScenarioView::Join()
{
    // A transient window stays known to its own container only.
    if (!::Contains(_attributes, WindowAttribute::AsTransient))
        BindInto(*_sceneContainer, *_ownContainer);
}

// May run before SetData; without a canvas, just the view's own object is destroyed.
void ScenarioView::Uninstall()
{
    Opening.End();
    if (_sceneContainer && _ownContainer)
        _sceneContainer->EndChild(*_ownContainer);
    (_canvas ? _canvas->GetObject() : GetObject()).Destroy();
}

void ScenarioView::SetData(WindowInfrastructure& infrastructure, Canvas& canvas)
{
    _infrastructure = infrastructure;
    _canvas = canvas;
}

void ScenarioView::Push()
{
    if (OwnerPool)
        OwnerPool->Push(*this);
}

void ScenarioView::PlayButtonSound() const { Infrastructure().AudioSystem.PlaySound("event:/UI/Button"); }

void ScenarioView::OnClick(const Ref<Button>& button, std::function<void()> reaction)
{
    button->clicked.Add(this,
        [this, reaction = std::move(reaction)]
        {
            PlayButtonSound();
            reaction();
        });
}
