/*
 * Runs the panel that switches the portal on: two keys in either order, then a hand on the red
 * button. A button that finds its key saves its lock and raises OnActivated; the controller then
 * plays a cinematic or sets the key in at once. With both keys in, the glass over the red button
 * opens, and pressing that button switches on the portal's trigger, raises OnPortalActivated,
 * starts the alarm and calls Ridazizu. Init brings a saved state back by the same steps, without
 * cinematics.
 */
#include "game/levels/earth/basement/PortalPanel.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/ObjectLayers.h"
#include "game/ai/ridazizu/Level2RidazizuCaller.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/items/AlienKey.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/markers/HintModel.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/basement/PanelLights.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(PortalBtn)
REGISTER_COMPONENT(PortalPanelController)

namespace
{
    const char *const alienKeyCinematic = "CinematicAlienKeyActivate",
                      *const cardRedCinematic = "CinematicCardRedActivate";

    bool IsActivatedKey(const Item* item)
    {
        // The cast of a null item gives null, so a key that isn't in the inventory counts as not
        // activated.
        const auto* key = dynamic_cast<const ActivatedKeyItem*>(item);
        return key != nullptr && key->AdditionalData().isActivated;
    }
}

void PortalBtn::Interact()
{
    // A disabled button is silent: no text and no OnInteracted, unlike one that lacks its key or
    // was used before.
    if (IsDisabled)
        return;
    if (_isActivated)
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::VALVE_DENIED());
    else if (CheckAvailabilityKey())
    {
        _isActivated = true;
        _lockDataHolder->SaveOpenAtOnce(_uid); // before its key is gone
        OnActivated.Raise(*this);
    }
    else
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::USE_LOCKED());
    OnInteracted.Raise();
}

void PortalBtn::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

bool PortalBtn::Restore()
{
    // A button already activated stays so whatever the lock says, and one without a uid is never
    // looked up.
    _isActivated |= !_uid.empty() && _lockDataHolder->IsUnlocked(_uid);
    return _isActivated;
}

bool PortalBtn::CheckAvailabilityKey() const
{
    switch (_portalKey)
    {
        case ::PortalKey::CardRed:
            return _itemsHolder->IsInInventory(ItemType::CardRed);
        case ::PortalKey::AlienKeyActivated:
            return IsActivatedKey(_itemsHolder->FindInInventory(ItemType::AlienKey));
        case ::PortalKey::Hand:
            return true; // its glass opens above two keys only
    }
    return false;
}

void PortalPanelController::OnEnable()
{
    for (const Ref<PortalBtn>& each : _portalBtns)
        each->OnActivated.Add(this, &PortalPanelController::HandleUsedButton);
}

void PortalPanelController::OnDisable()
{
    if (_alarmSound != nullptr)
        std::exchange(_alarmSound, nullptr)->Stop();
    // If the panel is switched off in the middle of a cinematic, this resumes the game and frees
    // the player.
    _keyCinematic.End();
    for (const Ref<PortalBtn>& each : _portalBtns)
        if (each)
            each->OnActivated.Remove(this, &PortalPanelController::HandleUsedButton);
}

void PortalPanelController::CheckAuthored(const JsonIn& in) const
{
    // The order matters as much as the number, for the code below takes button 0 for the alien
    // key's and button 1 for the card's. The size is tested first, so the loop can't run past the
    // end.
    static constexpr PortalKey wanted[] = {PortalKey::AlienKeyActivated, PortalKey::CardRed, PortalKey::Hand};
    bool isRight = _portalBtns.size() == std::size(wanted);
    for (std::size_t i = 0; isRight && i < std::size(wanted); ++i)
        isRight = _portalBtns[i] && _portalBtns[i]->PortalKey() == wanted[i];
    if (!isRight)
        in.Report("wants three \"portalBtns\": the alien key's, the red card's, the hand's");
}

void PortalPanelController::Init(bool isActivated)
{
    _isPortalActivated = isActivated;
    // Stays locked until GlassOpening has run to its end, on a restored portal too.
    RedButton().IsDisabled = true;
    if (!isActivated)
        return RestoreKeys();
    // Must come before PlaceUsedKeys, which sets in only the keys whose buttons are activated.
    for (const Ref<PortalBtn>& each : _portalBtns)
        each->SetBtnToActivated();
    PlaceUsedKeys();
    ActivateAllKey();
    _portalLadderAnimatorController->SetTrigger("UpLadder");
    _portalBodyAnimatorController->SetTrigger("ActivatePortal");
    _audioSystem->PlaySound3DAtTransform("event:/Level2/PortalSound", _portalBodyAnimatorController->GetTransform());
    ClickPortalButton(true);
}

void PortalPanelController::RestoreKeys()
{
    // Both are restored before either is acted on, since the two together open the glass. The
    // hand's button is not asked: had the portal been on, Init would have taken the other way.
    const bool hasAlienKey = _portalBtns[0]->Restore(), hasCard = _portalBtns[1]->Restore();
    if (hasAlienKey)
    {
        _portalBodyAnimatorController->SetTrigger("ActivatePortal");
        PanelLights::SetColor(_rightMonitor, PanelLights::Go);
        PanelLights::SetColor(_alienKeyElectrityLamps, PanelLights::Alert);
    }
    if (hasCard)
    {
        _portalLadderAnimatorController->SetTrigger("UpLadder");
        PanelLights::SetColor(_leftMonitor, PanelLights::Go);
        PanelLights::SetColor(_redCardElectrityLamps, PanelLights::Alert);
    }
    if (hasAlienKey && hasCard)
        ActivateAllKey();
    PlaceUsedKeys();
}

// The level has laid them out where they were once found.
Task<> PortalPanelController::PlaceUsedKeys()
{
    co_await Until([this] { return _levelSpawner->IsInit(); });
    // A key still in the inventory is left there, even if its button is already used.
    if (_portalBtns[0]->IsActivated() && !_itemsHolder->IsInInventory(ItemType::AlienKey))
        co_await PlaceAlienKey();
    if (_portalBtns[1]->IsActivated() && !_itemsHolder->IsInInventory(ItemType::CardRed))
        co_await PlaceRedCard();
}

void PortalPanelController::HandleUsedButton(PortalBtn& button)
{
    // The button has done its work, so its marker goes. The hand leads straight to the portal; a
    // key goes in by way of a cinematic or, where the angle test below fails, directly.
    _hintModel->HideHint(&button.GetTransform());
    const bool isAlienKey = button.PortalKey() == PortalKey::AlienKeyActivated;
    if (button.PortalKey() == PortalKey::Hand)
        ClickPortalButton(false);
    else if (CheckDistanceBetweenPanelAndPlayer())
        StartCinematicById(
            isAlienKey ? alienKeyCinematic : cardRedCinematic, isAlienKey ? ItemType::AlienKey : ItemType::CardRed);
    else
        isAlienKey ? UseAlienKey() : UseRedCardKey();
}

// An angle, in truth: between the way to the panel and the player's place as seen from the middle of the world.
bool PortalPanelController::CheckDistanceBetweenPanelAndPlayer() const
{
    const Vector3 player = _playerController->GetTransform().GetPosition();
    // With the player at (10, 0, 0) and this raised point at (10, 1, 0) the way is (0, 1, 0), the
    // angle 90 degrees and the answer true. With the point at (12, 0, 0) the way runs along the
    // player's own position, the angle is 0 and the answer false.
    const Vector3 way = RedButton().GetTransform().GetPosition() + Vector3{0, 0.75f, 0} - player;
    const double lengths = double(way.Length()) * double(player.Length());
    // If the player stands in the middle of the world or on the point itself there is no angle,
    // and the division below would be by zero.
    if (lengths < 1e-15)
        return false;
    // The clamp keeps a quotient that rounding has pushed just past 1 from turning acos into NaN.
    // The factor makes degrees of radians.
    return std::acos(std::clamp(double(Dot(way, player)) / lengths, -1.0, 1.0)) * 57.29578 > 0.5;
}

Task<> PortalPanelController::StartCinematicById(std::string id, ItemType type)
{
    _isInteracting = true;
    // StartCinematicAudio and CinematicAnimationEnd learn from this which of the two scenes is
    // playing.
    _currentCinematicId = id;
    _keyCinematic.Begin(_cinematic, id);
    CalmRidazizu();
    const Ref<BackpackItem> key
        = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->FindInInventory(type));
    if (!key)
        co_return;
    // The key leaves the inventory and is hidden while the scene runs; TakeKey later finds the
    // same item and shows it again.
    _itemsReferencesMediator->RemoveFromInventory(*key, true);
    key->GetObject().SetActive(false);
}

void PortalPanelController::CalmRidazizu()
{
    if (Ridazizu* ridazizu = _npcLevelSpawner->Ridazizu(); ridazizu != nullptr && ridazizu->GetObject().IsActive())
        ridazizu->SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

void PortalPanelController::StartCinematicAudio()
{
    _audioSystem->PlaySound(_currentCinematicId == alienKeyCinematic ? "event:/Level2/BasementFirstCinematic"
                                                                     : "event:/Level2/BasementSecondCinematic");
}

void PortalPanelController::CinematicAnimationEnd()
{
    // After OnDisable has ended the scene, a late call must not set the key in or move the player.
    if (!_keyCinematic.IsPlaying())
        return;
    _keyCinematic.End();
    EndCinematic(_currentCinematicId == alienKeyCinematic);
}

Task<> PortalPanelController::EndCinematic(bool isAlienKey)
{
    CalmRidazizu();
    const Transform& place = isAlienKey ? *_cinematicEndAlienKeyPlayerPosition : *_cinematicEndCardRedPlayerPosition;
    // The player is put at the place meant for this scene before the key is set in, so he stands
    // there when control is his again.
    _playerController->SetPositionAndRotation(place.GetPosition(), place.GetRotation());
    if (isAlienKey)
        co_await UseAlienKey();
    else
        co_await UseRedCardKey();
    // Cleared only once the key is in its place, and the markers follow, so they already count
    // this button as used.
    _isInteracting = false;
    co_await UpdateHelpMarkers();
}

// The key's object, out of the inventory if it is still there.
Task<Ref<BackpackItem>> PortalPanelController::TakeKey(ItemType type)
{
    const Ref<BackpackItem> key = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->GetItem(type));
    if (!key)
        co_return key;
    // After a cinematic the key is out already; without one it is still in the inventory and is
    // removed here.
    if (_itemsReferencesMediator->IsConcreteItemInInventory(*key))
        _itemsReferencesMediator->RemoveFromInventory(*key, true);
    SceneObject& object = key->GetObject();
    object.SetActive(true);
    object.SetLayer(ObjectLayers::Find("Default"));
    // Kinematic, so that gravity doesn't pull the key off the pivot it is about to be put on.
    if (auto* body = object.Find<Rigidbody>())
        body->SetKinematic(true);
    co_return key;
}

Task<> PortalPanelController::PlaceAlienKey()
{
    const Ref<BackpackItem> key = co_await TakeKey(ItemType::AlienKey);
    if (!key)
        co_return;
    key->GetTransform().SetPosition(_pivotForActivatedAlienKey->GetPosition());
    key->GetTransform().SetRotation(_pivotForActivatedAlienKey->GetRotation());
    // The key is shown glowing also after a restore, when its object has just been laid out by the
    // level.
    if (auto* glowing = dynamic_cast<AlienKey*>(key.Get()))
        glowing->SetState(true);
}

Task<> PortalPanelController::PlaceRedCard()
{
    const Ref<BackpackItem> card = co_await TakeKey(ItemType::CardRed);
    if (!card)
        co_return;
    card->GetTransform().SetPosition(_pivotForActivatedCardRed->GetPosition());
    // Only the position comes from the pivot; the rotation is fixed. The 360 is a full turn and
    // changes nothing, which leaves -90 about y and -16 about z.
    card->GetTransform().SetRotation(Quaternion::Euler({360, -90, -16}));
    card->GetTransform().SetLocalScale({0.7f, 0.7f, 0.7f});
}

Task<> PortalPanelController::UseAlienKey()
{
    // The key is in place before the portal moves and the lamps change. Both ways of using a key,
    // with and without a cinematic, meet here.
    co_await PlaceAlienKey();
    _portalBodyAnimatorController->SetTrigger("ActivatePortal");
    _audioSystem->PlaySound3DAtTransform("event:/Level2/PortalSound", _portalBodyAnimatorController->GetTransform());
    ActivateLightAlienKeyLamps();
}

Task<> PortalPanelController::UseRedCardKey()
{
    co_await PlaceRedCard();
    _portalLadderAnimatorController->SetTrigger("UpLadder");
    ActivateLightCardRedElectricalLamps();
}

void PortalPanelController::ActivateLightAlienKeyLamps()
{
    // The button sets its own mark before it raises OnActivated, so the key just used counts here.
    // The second key therefore goes on to the glass, whichever of the two it is.
    if (_portalBtns[0]->IsActivated() && _portalBtns[1]->IsActivated())
        return ActivateAllKey();
    PanelLights::SetColor(_rightMonitor, PanelLights::Go);
    PanelLights::SetColor(_alienKeyElectrityLamps, PanelLights::Alert);
}

void PortalPanelController::ActivateLightCardRedElectricalLamps()
{
    _audioSystem->PlaySound("event:/General/AlienLock");
    if (_portalBtns[0]->IsActivated() && _portalBtns[1]->IsActivated())
        return ActivateAllKey();
    PanelLights::SetColor(_leftMonitor, PanelLights::Go);
    PanelLights::SetColor(_redCardElectrityLamps, PanelLights::Alert);
}

void PortalPanelController::ActivateAllKey()
{
    // Stops an opening that is still running, so that two routines never turn the glass at once. A
    // new one starts from the closed position.
    StopRoutines();
    for (const Ref<Renderer>& each : {_redCardElectrityLamps, _alienKeyElectrityLamps})
        PanelLights::SetColor(each, PanelLights::Alert);
    for (const Ref<Renderer>& each : {_leftMonitor, _rightMonitor})
        PanelLights::SetColor(each, PanelLights::Go);
    if (!_isActivateButtonOpen)
        StartRoutine(GlassOpening());
}

Routine PortalPanelController::GlassOpening()
{
    for (float timer = 1; timer > 0; timer -= float(FrameLoop::Current().GetClock().step))
    {
        // The timer runs from 1 to 0 in a second and takes the angle from 270 degrees towards 180;
        // halfway, at 0.5, it is 225.
        _redButtonGlass->SetRotation(Quaternion::Euler({180 + 90 * std::min(timer, 1.0f), 0, 0}));
        co_await NextFrame();
    }
    // Reached only if the routine wasn't stopped, so the button can't be pressed through glass
    // that is still turning.
    _isActivateButtonOpen = true;
    RedButton().IsDisabled = false;
}

void PortalPanelController::ClickPortalButton(bool isInstant)
{
    // Being instant only spares the click's sound; the button still travels down, and the signal
    // and alarm wait for it.
    if (!isInstant)
        _audioSystem->PlaySound3DAtTransform("event:/Level2/BasementActivatePortalButton", GetTransform());
    _portalEngGameTrigger->SetActive(true);
    _portalEffect->SetActive(true);
    Transform& button = _activatePortalRedButton->GetTransform();
    // The button sinks by 0.1 along y: from a height of 1.2 to 1.1.
    Tween::MoveAxis(button, 1, button.GetPosition().y - 0.1f, 1)
        .OnComplete(
            [self = Ref(this)]
            {
                // The tween may end after the panel is gone.
                if (!self)
                    return;
                self->_isPortalActivated = true;
                self->OnPortalActivated.Raise();
                self->StartTheAlarm();
                self->CallRidazizu();
            });
}

void PortalPanelController::StartTheAlarm()
{
    // The handle is about to be replaced, and without this the old alarm could no longer be
    // stopped from here.
    if (_alarmSound != nullptr)
        _alarmSound->Stop();
    _alarmSound = _audioSystem->PlaySound("event:/Level2/BasementAlarm");
    PanelLights::SetColor(_allarmLamps, PanelLights::Danger);
}

// A portal that was left on calls him while the level still begins: not before he is there and the player can see.
Task<> PortalPanelController::CallRidazizu()
{
    co_await Until(
        [this] { return _npcLevelSpawner->IsInit() && !_windowHandler->IsOpenOrOpening(WindowType::LoadingWindow); });
    const Ref<Ridazizu> ridazizu(_npcLevelSpawner->Ridazizu());
    if (!ridazizu)
        co_return;
    // An inactive Ridazizu is brought in first, and his states are set only after he has
    // initialized. He may vanish during that wait, so the reference is tested again.
    if (!ridazizu->GetObject().IsActive())
    {
        Level2RidazizuCaller::BringIn(*ridazizu, *_playerController, *_windowHandler);
        co_await Until([ridazizu] { return !ridazizu || ridazizu->IsInitialized(); });
        if (!ridazizu)
            co_return;
    }
    const float distance
        = Distance(ridazizu->GetTransform().GetPosition(), _playerController->GetTransform().GetPosition());
    // With a detection distance of 15, a player 15 away sends him to the destination, and one 14.9
    // away is chased, unless he is ignoring the player.
    if (ridazizu->IsIgnoringPlayer() || distance >= ridazizu->DistToDetect()) // he would give up at once
        ridazizu->SetState<RidazizuWalkToDestinationState>(
            EnemyState::MoveToPosition, ridazizuDestination->GetPosition());
    else
        ridazizu->SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, &*_playerController);
}

Task<> PortalPanelController::UpdateHelpMarkers()
{
    const bool areKeysIn = _portalBtns[0]->IsActivated() && _portalBtns[1]->IsActivated();
    // Goes through a copy, since the loop is suspended at each hint and the member could change
    // meanwhile. With only the alien key in, the card's button gets a marker; the hand's gets one
    // when both keys are in.
    for (const Ref<PortalBtn>& each : std::vector(_portalBtns))
        if (each && !each->IsActivated() && (each->PortalKey() != PortalKey::Hand || areKeysIn))
            co_await _hintModel->ShowHint(
                {each->GetTransform(), HintType::AttentionIcon, HintAxis::Top, {}, nullptr, {}});
}

void PortalPanelController::StopWork()
{
    // Takes the markers off used and unused buttons alike.
    for (const Ref<PortalBtn>& each : _portalBtns)
        if (each)
            _hintModel->HideHint(&each->GetTransform());
}
