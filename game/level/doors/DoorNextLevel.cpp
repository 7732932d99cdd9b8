#include "game/level/doors/DoorNextLevel.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

REGISTER_COMPONENT(DoorNextLevel)

void DoorNextLevel::OnWake()
{
    if (_door)
        _door->DoorOpen.Add(this, &DoorNextLevel::Leave);
}

void DoorNextLevel::Leave()
{
    _door->DoorOpen.Remove(this, &DoorNextLevel::Leave);
    LeaveOnceFree();
}

// Whoever is caught on the threshold may still buy himself free.
Task<> DoorNextLevel::LeaveOnceFree()
{
    co_await Until([this] { return !_playerStateHolder->HasState(PlayerState::IsCaught); });
    _playerDataHolder->Data().rememberedSpawnPoint = rememberSpawnPoint;
    _playerController->EndLevel();
    if (_playerInteractSystem->InventoryItemInHands())
        _playerInteractSystem->HideInventoryItem(nullptr);
    _windowHandler->OpenWindow(WindowType::ScreenBlocker,
        ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn,
            [self = Ref(this)]
            {
                if (self)
                    self->Continue();
            }});
}

void DoorNextLevel::Continue() { _gameProgressCtrl->ContinueLevel(_nextLevelName); }
