#include "game/level/NoiseGenerator.h"

#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(NoiseGenerator)

namespace
{
    constexpr float weakSpeed = 1, mediumSpeed = 3.5f, strongSpeed = 7;
}

void NoiseGenerator::Inject(NpcLevelSpawner* npcLevelSpawner, PlayerControllerNew& playerController)
{
    _npcLevelSpawner = npcLevelSpawner;
    _playerController = playerController;
}

void NoiseGenerator::OnWake() { _rBody = GetObject().Find<Rigidbody>(); }

void NoiseGenerator::OnContact(const Contact& contact)
{
    Ridazizu* ridazizu = _npcLevelSpawner == nullptr ? nullptr : _npcLevelSpawner->Ridazizu();
    if (!_rBody || !_playerController || ridazizu == nullptr || &contact.object == &ridazizu->GetObject())
        return;
    const float speed = _rBody->GetVelocity().Length();
    if (speed < weakSpeed)
        return;
    const NoiseSource source = speed < mediumSpeed ? NoiseSource::WeakThrow
        : speed < strongSpeed                      ? NoiseSource::MediumThrow
                                                   : NoiseSource::StrongThrow;
    _playerController->SetNoise(source);
    ridazizu->StartWalkToNoise(GetTransform().GetPosition(), source);
}
