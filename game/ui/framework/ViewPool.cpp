/*
 * Keeps the views of a scene in two tables by name, the waiting and the open ones. Pop takes the
 * longest waiting view or instantiates the template, then hands it its data and shows it. Push
 * hides it and files it for the next Pop, whether called directly or through the view's own
 * signal.
 */
#include "game/ui/framework/ViewPool.h"

#include "engine/scene/SceneManager.h"
#include "game/core/flow/SceneController.h"

ViewPool::ViewPool(AssetCatalogProvider& assets, ISceneController& sceneController)
    : _assets(assets)
    , _sceneController(sceneController)
    , _scene(*SceneManager::Current().GetActive())
    , _root(_scene.Add("ViewPool"))
{
    _sceneController.LoadSceneEvent.Add(this, &ViewPool::Dispose);
}

Task<View*> ViewPool::Pop(
    std::string name, Vector3 position, Quaternion rotation, Ref<Transform> parent, std::string additionalData)
{
    if (name.empty())
        throw std::invalid_argument("a view without a name");
    auto& waiting = _pushedObjects[name];
    std::erase_if(waiting, [](const Ref<View>& each) { return !each; });
    View* view = nullptr;
    if (!waiting.empty())
    {
        view = waiting.front().Get();
        waiting.erase(waiting.begin());
        view->GetTransform().SetParent(&ParentOr(parent), false);
        view->GetTransform().SetPose(position, rotation);
    }
    else
        view = co_await Create(name, position, rotation, parent);
    // Data comes before OnPop, which shows the view. An empty text is passed on too, since it
    // resets the record that a ViewOf kept from its last use.
    view->ParseAdditionalData(additionalData);
    view->OnPop();
    _openObjects[name].push_back(view);
    co_return view;
}

Task<View*> ViewPool::Create(std::string name, Vector3 position, Quaternion rotation, Ref<Transform> parent)
{
    const std::shared_ptr<Template> stored = co_await _assets.Get<Template>(_requestor, name);
    if (stored->Find<View>() == nullptr)
        throw std::runtime_error("the template " + name + " has no view");
    View* view
        = stored->Instantiate(_scene, &ParentOr(parent), [&](SceneObject& made) { made.SetPose(position, rotation); })
              .Find<View>();
    if (!view->IsComplete())
    {
        view->GetObject().Destroy();
        throw std::runtime_error("the view " + name + " lacks a service here");
    }
    // Added once per instance: this signal is not among those that Clear forgets, so a reused view
    // stays connected.
    view->Push.Add(this, [this, view = Ref(view)] { Push(*view); });
    co_return view;
}

void ViewPool::Push(View& view, Transform* parent)
{
    if (!_root) // the scene ends, and the view with it
        return;
    // Filed by the object's name, which has to equal the key given to Pop, or the view isn't found
    // for reuse.
    std::erase(_openObjects[view.Name()], Ref(view));
    view.Disable();
    view.OnPush();
    view.GetTransform().SetParent(&ParentOr(parent), false);
    auto& waiting = _pushedObjects[view.Name()];
    // A view pushed twice must wait only once, or two later pops would share it.
    if (std::find(waiting.begin(), waiting.end(), Ref(view)) == waiting.end())
        waiting.push_back(view);
}

Transform& ViewPool::ParentOr(const Ref<Transform>& parent)
{
    if (parent)
        return *parent;
    return *_root;
}

void ViewPool::Dispose()
{
    _sceneController.LoadSceneEvent.Remove(this, &ViewPool::Dispose);
    // Iterates over a copy, because an OnPush that pushes other views changes _openObjects.
    const Views open = _openObjects;
    for (const auto& [name, views] : open)
        for (const Ref<View>& view : views)
            if (view)
                view->OnPush();
    _requestor.Disposed.Raise(_requestor);
}
