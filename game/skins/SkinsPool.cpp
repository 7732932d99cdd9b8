/*
 * Lends character models by skin id and takes them back. Pop looks for an idle model first and
 * instantiates the skin's template only when there is none. A new model goes through Push before
 * it is lent, so it gets the same reset as a returned one.
 */
#include "game/skins/SkinsPool.h"

#include "engine/animation/Animator.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/Template.h"
#include "game/core/constants/Layers.h"

SkinsPool::SkinsPool(AssetCatalogProvider& assets)
    : _assets(assets)
    , _scene(*SceneManager::Current().GetActive())
    , _poolParent(_scene.Add("SkinsPool"))
{
}

Task<ICharacterSkin*> SkinsPool::Pop(std::shared_ptr<Skin> skin)
{
    const auto find = [&]
    {
        // A model can be destroyed while it waits, so dead refs go before an id is read through
        // them.
        std::erase_if(_poolSkins, [](const Ref<ICharacterSkin>& each) { return !each; });
        return std::find_if(_poolSkins.begin(), _poolSkins.end(),
            [&](const Ref<ICharacterSkin>& each) { return each->CurrSkin()->Id() == skin->Id(); });
    };
    if (find() == _poolSkins.end())
    {
        const std::shared_ptr<Template> stored = co_await _assets.Get<Template>(*this, skin->Id());
        SceneObject& object = stored->Instantiate(_scene, _poolParent.Get());
        auto* model = object.Find<ICharacterSkin>();
        if (model == nullptr)
            throw std::runtime_error("No such skin prefab: " + skin->Id());
        model->Init(skin);
        // Recorded before Push, which looks it up; try_emplace keeps the first entry when the same
        // skin gets a second model.
        _controllers.try_emplace(skin->Id(), model->AnimatorController().GetController());
        Push(model);
    }
    // Searched anew, because Push may have moved the vector's storage.
    const auto found = find();
    ICharacterSkin* model = found->Get();
    _poolSkins.erase(found);
    dynamic_cast<Component&>(*model).GetObject().SetActive(true);
    co_return model;
}

void SkinsPool::Push(ICharacterSkin* model)
{
    if (model == nullptr)
        return;
    _poolSkins.emplace_back(model);
    SceneObject& object = dynamic_cast<Component&>(*model).GetObject();
    object.SetActive(false);
    object.SetParent(_poolParent.Get(), false);
    model->SetBaseTexture();
    model->SetLayer(Layers::Default());
    Animator& animator = model->AnimatorController();
    animator.speed = 1;
    animator.clock = AnimationClock::Game;
    // A borrower may have swapped the controller; the recorded one goes back.
    if (const auto& own = _controllers[model->CurrSkin()->Id()]; own != animator.GetController())
        model->SetAnimator(own);
}

void SkinsPool::Dispose() { Disposed.Raise(*this); }
