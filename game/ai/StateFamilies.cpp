#include "game/ai/StateFamilies.h"

#include "engine/animation/Animator.h"
#include "game/ai/ICharacterSkin.h"

void EndParalysis(BaseAI& baseAI)
{
    baseAI.SetParalyzedInfo(StunType::None, 0);
    if (ICharacterSkin* skin = baseAI.CharacterSkin())
    {
        skin->SetBaseTexture();
        skin->AnimatorController().SetEnabled(true);
    }
}
