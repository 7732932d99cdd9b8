#pragma once

#include "engine/scene/Component.h"

class Camera;
class DrunkEffect;
class GrayScaleImage;
class OutlineTogglerText;
class RawImage;
class RenderCharacterUi;
class SkinsController;
class ViewPool;

// A board with effects that no level uses yet. They show while the player stands before it.
class TestEffects : public Component
{
public:
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void Show(bool isOn);
    Task<> ShowCharacter();

    Ref<OutlineTogglerText> _sign;
    Ref<GrayScaleImage> _picture;
    Ref<SceneObject> _camera; // a drunk one
    Ref<RawImage> _view, _characterView;
    Ref<RenderCharacterUi> _character;
    Service<ViewPool> _viewPool{this};
    Service<SkinsController> _skinsController{this};
    BOOST_DESCRIBE_CLASS(TestEffects, (), (), (), (_sign, _picture, _camera, _view, _characterView))
};
