#pragma once

#include "engine/render/Camera.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ui/framework/View.h"

class RawImage;
class SkinsPool;

// Where one model of the Ridazizu stands. Whoever was asked for last stays; who comes too late goes back unseen.
class ModelPlace : public Object
{
public:
    explicit ModelPlace(Component* host) // it belongs to
        : _host(*host)
    {
    }
    ~ModelPlace() override { Vanish(); } // while it still has what its tasks use
    // Null when another one was asked for meanwhile, or none any more.
    Task<ICharacterSkin*> Show(std::shared_ptr<Skin> skin, Ref<SceneObject> root);
    void Clear();
    ICharacterSkin* Model() const { return _model.Get(); }

private:
    Component& _host;
    Ref<SkinsPool> _pool;
    Ref<ICharacterSkin> _model;
    int _wishes = 0;
};

// Base of the small stages on which windows show models: a place far from the level, with a camera that sees only it.
// The template has the camera below the view, and the window shows it in a picture.
class ModelStage : public View
{
public:
    void OnPop() override;
    void ShowIn(RawImage& image);

protected:
    Camera& StageCamera() const { return *_camera; }

private:
    Ref<Camera> _camera;
    Vector3 _place; // no two stages see each other
    BOOST_DESCRIBE_CLASS(ModelStage, (View), (), (), (_camera))
};

namespace Holograms
{
    void Dress(ICharacterSkin& model, const Color& rim); // frozen in its pose
}
