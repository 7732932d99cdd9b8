#include "game/skins/ModelStage.h"

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"
#include "game/skins/SkinsPool.h"

namespace
{
    constexpr float below = -700, between = 60; // metres: no level is there, and no map's camera looks
    constexpr int mostStages = 32;
    constexpr float scanScale = 40; // stripes a metre
}

Task<ICharacterSkin*> ModelPlace::Show(std::shared_ptr<Skin> skin, Ref<SceneObject> root)
{
    Clear();
    const int wish = _wishes;
    SkinsPool& pool = _host.GetObject().GetScene().GetContainer().Resolve<SkinsPool>();
    _pool = pool;
    ICharacterSkin* model = co_await pool.Pop(std::move(skin));
    if (wish != _wishes || !root)
    {
        pool.Push(model);
        co_return nullptr;
    }
    _model = model;
    SceneObject& object = dynamic_cast<Component&>(*model).GetObject();
    object.SetParent(root.Get(), false);
    object.SetLocalPosition({});
    object.SetLocalRotation({});
    object.SetLocalScale(Vector3::one);
    model->SetLayer(Layers::MiniMapRender());
    model->AnimatorController().clock = AnimationClock::Real;
    co_return model;
}

void ModelPlace::Clear()
{
    ++_wishes;
    if (_model && _pool)
        _pool->Push(_model.Get());
    _model = nullptr;
}

void ModelStage::OnPop()
{
    View::OnPop();
    static int count = 0;
    if (_place == Vector3())
        _place = {between * float(count++ % mostStages), below, 0};
    GetTransform().SetPosition(_place);
}

void ModelStage::ShowIn(RawImage& image) { image.ShowCamera(_camera); }

void Holograms::Dress(ICharacterSkin& model, const Color& rim)
{
    for (const std::shared_ptr<Material>& material : model.SetShader({Const::AlphatestHologramShader}))
    {
        material->SetFloat(Const::ScanScale, scanScale);
        material->SetColor(Const::RimColor, rim);
    }
    model.AnimatorController().speed = 0;
}
