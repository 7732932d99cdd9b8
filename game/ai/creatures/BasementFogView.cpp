#include "game/ai/creatures/BasementFogView.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/ICharacterSkin.h"
#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(BasementFogView)

BasementFogView::BasementFogView()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &BasementFogView::Enter);
    _player.Left.Add(this, &BasementFogView::Exit);
}

void BasementFogView::Enter(SceneObject&) { OnPlayerEntered.Raise(); }

void BasementFogView::Exit(SceneObject&)
{
    if (_detectTrigger->IsEnabled()) // stunned, it has only shut its eyes: its alarm is still to come
        OnPlayerExited.Raise();
}

void BasementFogView::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        OnFrogFrozen.Raise();
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        OnFrogStunned.Raise();
}

float BasementFogView::RadiusDetectTrigger() const { return _detectTrigger->GetRadius(); }
void BasementFogView::SetRadiusDetectTrigger(float radius) { _detectTrigger->SetRadius(radius); }
void BasementFogView::ShowAnimation() { _animator->SetTrigger("FogTrigger"); }
void BasementFogView::ShowFreeze() { _fogSkin->SetFreezeTexture(); }
void BasementFogView::HideFreeze() { _fogSkin->SetBaseTexture(); }

void BasementFogView::ShowStun()
{
    _animator->speed = 0;
    _stunParticle->SetActive(true);
    _detectTrigger->SetEnabled(false);
}

Routine BasementFogView::HideStun()
{
    _animator->speed = 1;
    _stunParticle->SetActive(false);
    co_await NextFrame();
    _detectTrigger->SetEnabled(true);
}
