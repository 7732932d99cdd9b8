/*
 * Plays a full-screen transition through animator triggers, or covers the screen at once.
 */
#include "game/ui/shell/Clipping.h"

#include "engine/animation/Animator.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(Clipping)

void Clipping::Clip(TypeClipping type)
{
    auto* animator = GetObject().Find<Animator>();
    animator->Restart();
    animator->SetTrigger(type == TypeClipping::Clipping ? "Anim" : type == TypeClipping::FadeIn ? "FadeIn" : "FadeOut");
}

void Clipping::EnableInstantly()
{
    GetObject().Find<Image>()->SetAlpha(1);
    // No clip is started here that would call OnHalfFade, so the signal is raised by hand.
    HalfFade.Raise();
}
