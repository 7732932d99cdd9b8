/*
 * Turns a tap into a ray from the main camera and uses the object that it hits, or hands the tap
 * on to it, and settles whether the mouse belongs to the LookPad or is a cursor. The controller
 * keeps a list of the open windows that have buttons and tells the view through SetCursorWanted.
 * The view joins this with the key's own toggle in UpdateMouse. Open gives the view its player
 * services before it activates the pad, since the tap handler uses them unchecked.
 */
#include "game/ui/hud/HudTouchpad.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Joystick.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/HudLoader.h"

REGISTER_COMPONENT(HudTouchpadView)

void HudTouchpadView::Initialize(PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem)
{
    _playerRaycaster = &playerRaycaster;
    _playerInteractSystem = &playerInteractSystem;
}

// Each call also drops what the key asked for, so after a window has come or gone the mouse
// follows the windows alone until the key is pressed again.
void HudTouchpadView::SetCursorWanted(bool isWanted)
{
    _isCursorWanted = isWanted;
    _isCursorAsked = false;
    UpdateMouse();
}

void HudTouchpadView::OnFrame()
{
    // The key counts for nothing while a window wants the cursor, or while pointers can't reach
    // this pad.
    if (!Input::IsButtonPressed("Cursor") || _isCursorWanted || !Pointers::Current().IsReachable(GetObject()))
        return;
    _isCursorAsked = !_isCursorAsked;
    UpdateMouse();
}

void HudTouchpadView::UpdateMouse() { GetObject().Find<LookPad>()->SetTakesMouse(!_isCursorWanted && !_isCursorAsked); }

void HudTouchpadView::OnPointerClick(const PointerEvent& event)
{
    const Camera* camera = Camera::Main();
    // The limit grows with the canvas: at a scale factor of 2 a finger may slip 10 pixels between
    // press and release and it is still a tap. Anything longer was a drag.
    const float longestTap = _longestTap * GetCanvas().GetScaleFactor();
    if (camera == nullptr || (event.position - event.pressPosition).Length() > longestTap)
        return;
    GetObject().Find<LookPad>()->Rest();
    const Ray ray = camera->ScreenToRay(event.position);
    const RayHit hit = Physics::Raycast(
        ray.origin, ray.direction, Const::PlayerRaycastLength, Layers::PlayerRaycasterDefaultLayerMask());
    if (!hit)
        return;
    // Things that the player can't use may still answer a tap themselves, if they have an
    // IPointerClick.
    if (PlayerInteractSystem::FindUsable(&hit.collider->GetObject()) == nullptr)
    {
        if (auto* tapped = hit.collider->GetObject().Find<IPointerClick>())
            tapped->OnPointerClick(event);
        return;
    }
    // Replaces whatever target was found before, and has to come before the interaction is
    // started.
    _playerRaycaster->FoundTarget = hit.collider->GetObject();
    _playerInteractSystem->InteractWithItem();
}

// Without a loader the list of HUD windows starts empty and holds just the two added below.
HudTouchpad::HudTouchpad(HudTouchpadView& view, ::IWindowHandler& windowHandler, HudHandler& hudHandler,
    PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem, HudLoaderBase* hudLoader)
    : Extends(view, windowHandler)
    , _hudHandler(hudHandler)
    , _playerRaycaster(playerRaycaster)
    , _playerInteractSystem(playerInteractSystem)
    , _hudWindows(hudLoader == nullptr ? std::vector<WindowType>() : hudLoader->Windows())
{
    _hudWindows.push_back(WindowType::DetectiveHud); // opened by the levels themselves
    _hudWindows.push_back(WindowType::CheatPanel);
}

void HudTouchpad::Open(const std::any&)
{
    Opening.Listen(_hudHandler.OnHudActiveSet, this, &HudTouchpad::OnHudActiveSet);
    Opening.Listen(WindowHandler.OpenWindowEvent(), this, &HudTouchpad::OnWindowOpened);
    Opening.Listen(WindowHandler.CloseWindowEvent(), this, &HudTouchpad::OnWindowClosed);
    // Windows may have closed while nobody listened here, so entries of an earlier opening can't
    // be relied on.
    _windowsWithButtons.clear();
    ConcreteView.Initialize(_playerRaycaster, _playerInteractSystem);
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    ConcreteView.SetCursorWanted(false);
}

void HudTouchpad::OnWindowOpened(WindowType type)
{
    const bool isOfHud = std::find(_hudWindows.begin(), _hudWindows.end(), type) != _hudWindows.end();
    if (isOfHud || !WindowHandler.IsOpen(type)) // it may have closed while it opened
        return;
    SceneObject& window = WindowHandler.GetTopWindow()->View().GetRectTransform().GetObject();
    // A window without buttons leaves the mouse to the LookPad.
    if (window.FindInChildren<Button>() == nullptr)
        return;
    _windowsWithButtons.push_back(type);
    ConcreteView.SetCursorWanted(true);
}

void HudTouchpad::OnWindowClosed(WindowType type)
{
    // Windows that were never listed return early, so that their closing doesn't undo the key's
    // toggle.
    const auto found = std::find(_windowsWithButtons.begin(), _windowsWithButtons.end(), type);
    if (found == _windowsWithButtons.end())
        return;
    _windowsWithButtons.erase(found);
    // With two listed windows open, closing one leaves one entry and the cursor stays; closing the
    // second gives the mouse back.
    ConcreteView.SetCursorWanted(!_windowsWithButtons.empty());
}
