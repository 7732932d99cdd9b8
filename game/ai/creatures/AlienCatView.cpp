#include "game/ai/creatures/AlienCatView.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/ICharacterSkin.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/player/InputSystem.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/shell/Clipping.h"

REGISTER_COMPONENT(AlienCatView)

namespace
{
    constexpr float eyeHeight = 1, sightRange = 100;
    constexpr double meowDelay = 2; // seconds
    constexpr double strokingPart = 0.83; // of the cinematic, before the screen is covered again
}

AlienCatView::AlienCatView()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &AlienCatView::Enter);
    _player.Left.Add(this, &AlienCatView::Exit);
}

void AlienCatView::Init(
    ::InputSystem& inputSystem, float detectRange, HudHandler& hudHandler, IAudioSystem& audioSystem)
{
    _inputSystem = &inputSystem;
    detectTrigger->SetRadius(detectRange);
    _hudHandler = &hudHandler;
    _audioSystem = &audioSystem;
}

void AlienCatView::OnStart()
{
    AnimateSit();
    UnFreezeCat();
}

void AlienCatView::Enter(::SceneObject& player)
{
    const Vector3 position = GetTransform().GetPosition();
    const Vector3 way = player.GetPosition() - position;
    const RayHit hit = Physics::Raycast(position + Vector3::up * eyeHeight, way, sightRange, detectionMask.bits);
    if (hit.object == &player)
        OnPlayerEntered.Raise();
}

void AlienCatView::Exit(::SceneObject&)
{
    if (!PlayerDetectionEnabled()) // it has only stopped looking
        return;
    OnPlayerExited.Raise();
    AnimateSit();
}

void AlienCatView::Interact()
{
    if (std::exchange(_isInteracting, true))
        return;
    OnInteracted.Raise();
}

void AlienCatView::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void AlienCatView::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        OnCatFrozen.Raise();
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        OnCatStunned.Raise();
}

bool AlienCatView::PlayerDetectionEnabled() const { return detectTrigger->IsEnabled(); }
void AlienCatView::SetPlayerDetectionEnabled(bool isEnabled) { detectTrigger->SetEnabled(isEnabled); }

void AlienCatView::AnimateStand() { catAnimator->SetTrigger("Idle"); }
void AlienCatView::AnimateSit() { catAnimator->SetTrigger("Sit"); }

void AlienCatView::AnimatePounce()
{
    Meow();
    catAnimator->SetTrigger("Pounce");
}

Task<> AlienCatView::Meow()
{
    co_await Seconds(meowDelay);
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/Cat/CatMeow", GetTransform());
}

void AlienCatView::StunCat()
{
    catAnimator->speed = 0;
    stunPs->SetActive(true);
    SetPlayerDetectionEnabled(false);
    _audioSystem->PlaySound3DAtTransform("event:/General/MechanicElectroEffect", GetTransform());
}

void AlienCatView::UnStunCat()
{
    AnimateSit();
    catAnimator->speed = 1;
    stunPs->SetActive(false);
    DetectAgain();
}

Task<> AlienCatView::DetectAgain()
{
    co_await EndOfFrame();
    SetPlayerDetectionEnabled(true);
}

void AlienCatView::FreezeCat()
{
    catAnimator->speed = 0;
    SetPlayerDetectionEnabled(false);
    catSkin->SetFreezeTexture();
}

void AlienCatView::UnFreezeCat()
{
    catSkin->SetBaseTexture();
    catAnimator->speed = 1;
    SetPlayerDetectionEnabled(true);
}

Task<> AlienCatView::PetCat()
{
    SetPlayerDetectionEnabled(false);
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/Cat/CatMur", GetTransform());
    _hudHandler->SetHudActive(false);
    co_await CoverScreen();
    catAvatar->SetActive(false);
    playableDirector->GetObject().SetActive(true);
    playableDirector->Play();
    co_await Seconds(strokingPart * playableDirector->GetDuration());
    _hudHandler->SetHudActive(true);
    co_await CoverScreen();
    catAvatar->SetActive(true);
    playableDirector->GetObject().SetActive(false);
    AnimateSit();
    _isInteracting = false;
    OnInteractionComplete.Raise();
}

Task<> AlienCatView::CoverScreen()
{
    bool isCovered = false;
    const std::size_t listener = clipping->HalfFade.Add(this, [&isCovered] { isCovered = true; });
    clipping->Clip(TypeClipping::Clipping);
    co_await Until([&isCovered] { return isCovered; });
    clipping->HalfFade.Remove(this, listener);
}
