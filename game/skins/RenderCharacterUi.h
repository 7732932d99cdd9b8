#pragma once

#include "engine/animation/AnimationClock.h"
#include "game/skins/ModelStage.h"

class AnimatorController;
class Texture;

struct RenderCharacterUiSetting
{
    std::shared_ptr<Texture> RenderTexture; // the model is drawn into it; none: see ShowIn
    std::shared_ptr<::AnimatorController> AnimatorController; // none: the skin's own for menus
    Vector3 RootRotation; // Euler angles, in the world
};

// One model in a chosen skin, drawn into any texture.
class RenderCharacterUi : public ModelStage
{
public:
    Task<> CreateSkin(std::shared_ptr<Skin> skin, RenderCharacterUiSetting setting); // the last wish counts
    void PlayAnim(const std::string& trigger);
    void PushSkin() { _character.Clear(); }
    ICharacterSkin* CurrentCharacterSkin() const { return _character.Model(); }
    void OnPush() override;

private:
    Ref<SceneObject> _root;
    AnimationClock _updateMode = AnimationClock::Real;
    ModelPlace _character{this};
    BOOST_DESCRIBE_CLASS(RenderCharacterUi, (ModelStage), (), (), (_root, _updateMode))
};
