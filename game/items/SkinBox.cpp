#include "game/items/SkinBox.h"

#include "engine/animation/Tween.h"
#include "engine/scene/Template.h"
#include "game/inventory/ItemType.h"
#include "game/player/hands/WorldItem.h"
#include "game/skins/SkinboxOpenController.h"

REGISTER_COMPONENT(SkinBox)
REGISTER_COMPONENT(FreeSkinboxController)

void FreeSkinboxController::OnStart()
{
    if (_easyLight && !_currBox)
        _easyLight->SetActive(false);
}

void FreeSkinboxController::SpawnFreeSkinBox()
{
    SceneObject& box = _template->Instantiate(GetScene(), _spawnPoint.Get());
    _currBox = box.Find<SkinBox>();
    _top = box.GetPosition() + Vector3::up * _levitateResonance;
    _bottom = box.GetPosition() - Vector3::up * _levitateResonance;
    if (_easyLight)
        _easyLight->SetActive(true);
    _currBox->MakeKinematic();
    if (_levitateCor != nullptr)
        StopRoutine(_levitateCor);
    _levitateCor = StartRoutine(Levitate());
    _currBox->GetWorldItem()->OnInteracted.Add(this, &FreeSkinboxController::StopProcessing);
}

Routine FreeSkinboxController::Levitate()
{
    while (_currBox)
    {
        Transform& box = _currBox->GetTransform();
        box.Rotate({0, _rotateSpeed, 0});
        if (_percent < 1)
        {
            _percent += float(FrameLoop::Current().GetClock().step) * _levitateSpeed;
            const float part = std::min(_percent, 1.0f);
            const bool isFalling = _direction == Direction::UP;
            const Vector3 &from = isFalling ? _top : _bottom, &to = isFalling ? _bottom : _top;
            box.SetPosition(from + (to - from) * part);
        }
        if (_percent >= 1)
        {
            _percent = 0;
            _direction = _direction == Direction::UP ? Direction::DOWN : Direction::UP;
        }
        co_await NextFrame();
    }
}

void FreeSkinboxController::StopProcessing()
{
    if (_skinboxOpenController)
        _skinboxOpenController->OpenSkinbox();
    StopRoutines();
    if (_easyLight)
        _easyLight->SetActive(false);
    Tween::Kill(*this);
    if (_currBox)
    {
        _currBox->GetWorldItem()->OnInteracted.Remove(this, &FreeSkinboxController::StopProcessing);
        _currBox->GetObject().SetActive(false);
    }
    OnSkinBoxOpened.Raise();
}

void FreeSkinboxController::OnDestroy()
{
    if (_currBox)
        _currBox->GetObject().Destroy();
}
