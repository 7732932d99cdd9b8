#include "game/ui/hud/HudTouchpad.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(HudTouchpadView)

void HudTouchpadView::Initialize(PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem)
{
    _playerRaycaster = &playerRaycaster;
    _playerInteractSystem = &playerInteractSystem;
}

void HudTouchpadView::OnPointerClick(const PointerEvent& event)
{
    const Camera* camera = Camera::Main();
    if (camera == nullptr || (event.position - event.pressPosition).Length() > _longestTap)
        return;
    const Ray ray = camera->ScreenToRay(event.position);
    const RayHit hit = Physics::Raycast(
        ray.origin, ray.direction, Const::PlayerRaycastLength, Layers::PlayerRaycasterDefaultLayerMask());
    if (!hit || PlayerInteractSystem::FindUsable(&hit.collider->GetObject()) == nullptr)
        return;
    _playerRaycaster->FoundTarget = hit.collider->GetObject();
    _playerInteractSystem->InteractWithItem();
}

HudTouchpad::HudTouchpad(HudTouchpadView& view, ::IWindowHandler& windowHandler, HudHandler& hudHandler,
    PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem)
    : Extends(view, windowHandler)
    , _hudHandler(hudHandler)
    , _playerRaycaster(playerRaycaster)
    , _playerInteractSystem(playerInteractSystem)
{
}

void HudTouchpad::Open(const std::any&)
{
    _hudHandler.OnHudActiveSet.Add(this, &HudTouchpad::OnHudActiveSet);
    ConcreteView.Initialize(_playerRaycaster, _playerInteractSystem);
}

void HudTouchpad::OnClose() { _hudHandler.OnHudActiveSet.Remove(this, &HudTouchpad::OnHudActiveSet); }
