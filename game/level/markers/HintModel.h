#pragma once

#include "engine/scene/SceneReader.h"

class Hint;
class OutlineToggler;
class PlayerControllerNew;
class Sprite;
class ViewPool;

enum class HintType
{
    AttentionIcon = 0,
    InfoText = 1,
    AttentionIconWithInfoText = 2
};
BOOST_DESCRIBE_ENUM(HintType, AttentionIcon, InfoText, AttentionIconWithInfoText)

enum class HintAxis // the side of the target, along the axes of the world
{
    Top = 0,
    Down = 1,
    Left = 2,
    Right = 3
};
BOOST_DESCRIBE_ENUM(HintAxis, Top, Down, Left, Right)

// A sign that floats beside something in the level: look here, use this next.
struct HintSettings
{
    HintSettings(Ref<Transform> target, ::HintType hintType, ::HintAxis hintAxis, Ref<OutlineToggler> outlineToggler,
        std::shared_ptr<Sprite> customSprite, std::string infoTextLocalizationKey);

    Ref<Transform> Target;
    ::HintType HintType;
    ::HintAxis HintAxis;
    Ref<OutlineToggler> _outlineTogglerBacklight; // shines while the sign is there; may be none
    std::shared_ptr<Sprite> CutomSprite; // may be none
    std::string InfoTextLocalizationKey;
};

// Shows and hides the signs, one for each target. Whoever wants another sign hides the first.
class HintModel : public Object
{
public:
    HintModel(ViewPool& viewPool, PlayerControllerNew& playerController);
    Task<> ShowHint(HintSettings hintSettings);
    void HideHint(const Transform* target);

private:
    struct Shown
    {
        Ref<Transform> target;
        Ref<Hint> hint; // none while its view is being made
        int number;
    };
    Shown* Find(int number);
    void Forget(int number);

    ViewPool& _viewPool;
    PlayerControllerNew& _playerController;
    std::vector<Shown> _hints;
    int _count = 0;
};
