#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Humanoid.h"
#include "engine/render/Material.h"

// Dresses the human figure below: other materials and movements in place of its own, and things on its bones. Written
// before the CharacterSkin of the same object, which takes what it finds for the normal look.
class Outfit : public Component
{
public:
    struct WornThing
    {
        HumanBone bone = HumanBone::Head;
        Ref<SceneObject> object; // its place is that on the bone
    };
    void OnWake() override;

private:
    std::map<std::string, std::shared_ptr<Material>> _materials; // by the name of the one they replace
    std::map<std::string, std::shared_ptr<AnimationClip>> _clips; // by the name of the one they replace
    std::vector<WornThing> _worn;
    BOOST_DESCRIBE_CLASS(Outfit, (), (), (), (_materials, _clips, _worn))
};
BOOST_DESCRIBE_STRUCT(Outfit::WornThing, (), (bone, object))
