#pragma once

#include "engine/scene/Template.h"
#include "game/core/assets/AssetCatalogProvider.h"
#include "game/ui/framework/View.h"

struct ISceneController;

// Hands out views by the key of their template and takes them back for reuse, the longest waiting first. One per scene.
class ViewPool : public Implements<IDisposable>
{
public:
    ViewPool(AssetCatalogProvider& assets, ISceneController& sceneController);

    // Null when the view is no T; throws when there is no such template or it has no view.
    template <class T>
    Task<T*> PopAsync(std::string name, Vector3 position, Quaternion rotation, Transform* parent = nullptr,
        std::string additionalData = {})
    {
        return As<T>(*this, Pop(std::move(name), position, rotation, parent, std::move(additionalData)));
    }
    template <class T>
    Task<T*> PopAsync(std::string name, Transform* parent = nullptr, std::string additionalData = {})
    {
        return PopAsync<T>(std::move(name), {}, {}, parent, std::move(additionalData));
    }
    Task<View*> Pop(
        std::string name, Vector3 position, Quaternion rotation, Ref<Transform> parent, std::string additionalData);
    void Push(View& view, Transform* parent = nullptr); // also one that was placed in the scene

    // The component of the template itself: to read, never to change.
    template <class T>
    Task<T*> GetFromTemplate(std::string name)
    {
        const std::shared_ptr<Template> stored = co_await _assets.Get<Template>(_requestor, std::move(name));
        co_return stored->Find<T>();
    }

    void Dispose() override; // with the next scene load

private:
    using Views = std::map<std::string, std::vector<Ref<View>>>;
    template <class T>
    static Task<T*> As(ViewPool&, Task<View*> popping)
    {
        co_return dynamic_cast<T*>(co_await popping);
    }
    Task<View*> Create(std::string name, Vector3 position, Quaternion rotation, Ref<Transform> parent);
    Transform& ParentOr(const Ref<Transform>& parent);

    AssetCatalogProvider& _assets;
    ISceneController& _sceneController;
    Scene& _scene;
    IAssetRequestor _requestor;
    Views _pushedObjects, _openObjects;
    Ref<SceneObject> _root;
};
