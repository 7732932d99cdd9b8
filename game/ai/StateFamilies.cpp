#include "game/ai/StateFamilies.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Rigidbody.h"
#include "game/ai/ICharacterSkin.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

void ShowEffect(IWindowHandler& windowHandler, StunType type, float seconds)
{
    const std::string text = type == StunType::Freeze ? LocalizationTerms::HIT_ENEMY_FROZEN_P1()
        : type == StunType::Shocked                   ? LocalizationTerms::HIT_ENEMY_STUN_P1()
                                                      : LocalizationTerms::HIT_ENEMY_P1();
    windowHandler.OpenWindow(WindowType::PopupText, Localisation::Format(text, {seconds}));
}

void EndParalysis(BaseAI& baseAI)
{
    baseAI.SetParalyzedInfo(StunType::None, 0);
    if (ICharacterSkin* skin = baseAI.CharacterSkin())
    {
        skin->SetBaseTexture();
        skin->AnimatorController().SetEnabled(true);
    }
}

void Confrontation::Begin(const BaseAI& catcher)
{
    constexpr float faceHeight = 1.5f; // above his feet
    constexpr float closest = 1.2f; // nearer than that he stops dead
    Transform& body = catcher.PlayerController->GetTransform();
    // He brakes straight towards the player: past him or aslant, and they would look by each other.
    const Vector3 way = body.GetPosition() - catcher.GetTransform().GetPosition();
    NavigationAgent& agent = catcher.NavAgent();
    agent.SetVelocity(way.Length() < closest ? Vector3() : way.Normalized() * agent.GetVelocity().Length());
    Transform& eyes = catcher.PlayerController->View().MainCamera();
    const Vector3 face = catcher.GetTransform().GetPosition() + Vector3::up * faceHeight;
    const Quaternion view = Quaternion::LookRotation(face - eyes.GetPosition());
    const float seconds = Angle(view, eyes.GetRotation()) * PlayerRotationTimePerDegree;
    _nod = Tween::Rotate(eyes, {view.EulerAngles().x, 0, 0}, seconds, true);
    _turn = Tween::Rotate(body, {0, view.EulerAngles().y, 0}, seconds);
}

bool Confrontation::IsOver(BaseAI& catcher) const
{
    if (catcher.PlayerController)
        catcher.TurnTo(catcher.PlayerController->GetTransform().GetPosition()); // a wall may have turned him off
    return !_turn.IsActive();
}

void Confrontation::Break()
{
    _turn.Kill();
    _nod.Kill();
}

void Flight::Begin(BaseAI& baseAI)
{
    _body = baseAI.GetObject().Find<Rigidbody>();
    if (!_body)
        return;
    _previousMass = _body->GetMass();
    baseAI.NavAgent().SetEnabled(false); // or it would hold him on the ground
    baseAI.GetTransform().SetEulerAngles({0, baseAI.GetTransform().GetEulerAngles().y, 0});
    _body->SetVelocity({});
    _body->SetGravity(true);
    _body->SetKinematic(false);
    _body->SetFrozenRotation(true, true, true);
    _body->SetMass(throwMass);
}

bool Flight::HasLanded()
{
    constexpr float landedSpeed = 0.01f;
    const float speed = _body ? _body->GetVelocity().Length() : 0;
    _hasMoved = _hasMoved || speed > 0;
    return !_body || (_hasMoved && speed <= landedSpeed);
}

void Flight::End(BaseAI& baseAI)
{
    if (_body)
    {
        _body->SetGravity(false);
        _body->SetKinematic(true);
        _body->SetFrozenRotation(false, false, false);
        _body->SetMass(_previousMass);
    }
    baseAI.NavAgent().SetEnabled(true);
}
