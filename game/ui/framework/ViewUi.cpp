#include "game/ui/framework/ViewUi.h"

#include "engine/ui/Controls.h"
#include "game/ui/framework/WindowBuilder.h"

Task<IWindowController*> ScenarioView::Install(Container& sceneContainer)
{
    const Ref<Container> scene(sceneContainer);
    ScenarioView* view = co_await sceneContainer.Resolve<ScenarioViewPool>().Pop(_type);
    if (!scene)
        co_return nullptr;
    view->_sceneContainer = scene;
    if (::Contains(_attributes, WindowAttribute::AsTransient) || IsInstalledIn(*scene))
        view->_ownContainer = scene->AddChild();
    Container& container = view->GetContainer();
    try
    {
        view->InstallBindings(container);
        view->_bus = std::make_unique<::EventAggregator>(container);
        view->_bus->Bind(*view);
        co_return &view->MakeController(container);
    }
    catch (...)
    {
        view->Uninstall();
        throw;
    }
}

void ScenarioView::Uninstall()
{
    if (_ownContainer)
        _sceneContainer->EndChild(*_ownContainer);
    else if (_sceneContainer)
        RemoveBindings(*_sceneContainer);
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
