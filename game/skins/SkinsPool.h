#pragma once

#include "game/ai/ICharacterSkin.h"
#include "game/core/assets/AssetCatalogProvider.h"
#include "game/skins/Skin.h"

class Scene;
class SceneObject;

// Lends animated models of the Ridazizu, one kind for each skin, and keeps those that come back as they were.
class SkinsPool : public Implements<IDisposable, IAssetRequestor>
{
public:
    explicit SkinsPool(AssetCatalogProvider& assets);

    Task<ICharacterSkin*> Pop(std::shared_ptr<Skin> skin); // active; throws when the skin has no model
    void Push(ICharacterSkin* model);
    void Dispose() override;

private:
    AssetCatalogProvider& _assets;
    Scene& _scene;
    std::vector<Ref<ICharacterSkin>> _poolSkins;
    std::map<std::string, std::shared_ptr<AnimatorController>> _controllers; // by skin: what its model walks with
    Ref<SceneObject> _poolParent;
};
