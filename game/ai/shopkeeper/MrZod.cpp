#include "game/ai/shopkeeper/MrZod.h"

#include "engine/animation/Animator.h"
#include "engine/audio/SoundCheck.h"
#include "game/ai/BillboardTextView.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/items/StickyBullet.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/level/zones/ZoneTrigger.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(MrZod)

static constexpr const char *helloSound = "event:/Characters/MrZod/MrZodHello",
                            *angrySound = "event:/Characters/MrZod/MrZodAngry";

void MrZod::CheckAuthored(const JsonIn& in) const
{
    for (const char* sound : {helloSound, angrySound})
        SoundCheck::Report(in, sound);
}

void MrZod::Inject() { _inputSystem->OnMrZodShop.Add(this, &MrZod::AnswerShopButton); }

void MrZod::OnEnable() { _greedingsZone->OnPlayerInZone.Add(this, &MrZod::GreedPlayer); }

void MrZod::OnDisable()
{
    if (_greedingsZone)
        _greedingsZone->OnPlayerInZone.Remove(this, &MrZod::GreedPlayer);
    if (std::exchange(isFreezed, false)) // the routines that would thaw him have ended
        _skin->SetBaseTexture();
    if (animator)
        animator->SetEnabled(true);
    isShocked = false;
}

void MrZod::OnDestroy()
{
    if (_billboardText)
        _billboardText->Push.Raise();
}

void MrZod::SetBillboardText(BillboardTextView* view) { _billboardText = view; }

// The button also stands for the level's shop terminals: only who is looked at answers.
void MrZod::AnswerShopButton()
{
    if (_playerRaycaster->FoundTarget == &GetObject())
        Interact();
}

void MrZod::Interact()
{
    if (IsOutOfAction())
        return;
    OnInteracted.Raise();
    if (_difficultyDataHolder->GetCurrentDifficultyMode() == DifficultyMode::Ghost)
        return;
    _windowHandler->OpenWindow(WindowType::Shop);
    isFirstIteration = true;
}

void MrZod::UpdateHud()
{
    if (!IsOutOfAction())
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Shop);
}

void MrZod::GreedPlayer()
{
    if (IsOutOfAction())
        return;
    animator->SetTrigger("Greed");
    _audioSystem->PlaySound3DAtTransform(helloSound, GetTransform());
}

void MrZod::AngryOnPlayer()
{
    animator->SetTrigger("Angry");
    _audioSystem->PlaySound3DAtTransform(angrySound, GetTransform());
}

void MrZod::DisbeliefOnPlayer()
{
    animator->SetTrigger("Disbelief");
    _audioSystem->PlaySound3DAtTransform(angrySound, GetTransform());
}

void MrZod::HandleWorldItemHit(WorldItem& item)
{
    if (item.GetObject().Find<StickyBullet>() != nullptr)
        DisbeliefOnPlayer();
    else
        AngryOnPlayer();
    TryAlertPoliceman();
}

void MrZod::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
    {
        StartRoutine(Freeze());
        TryAlertPoliceman();
    }
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
    {
        StartRoutine(Shock());
        TryAlertPoliceman();
    }
}

void MrZod::TryAlertPoliceman()
{
    if (!_difficultyDataHolder->GetCurrentDifficultySettings().aggroPolicemanProtectZod)
        return;
    if (Policeman* policeman = _npcLevelSpawner->Policeman())
        policeman->SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, *_playerController);
}

Routine MrZod::Freeze()
{
    animator->SetEnabled(false);
    _skin->SetFreezeTexture();
    isFreezed = true;
    co_await Seconds(_freezedDuration);
    _skin->SetBaseTexture();
    animator->SetEnabled(true);
    animator->SetTrigger("Angry");
    isFreezed = false;
}

Routine MrZod::Shock()
{
    isShocked = true;
    _skin->SetBaseTexture();
    DisbeliefOnPlayer();
    co_await Seconds(_shockedDuration);
    isShocked = false;
}
