/*
 * Runs the sections of the belt that work only while their lever is active. A lever change updates
 * the indicator and the zone's validity, and a rotatable zone also turns its object. The base
 * class tracks the items inside and raises ItemMoveInInvalidZone for those that enter, or start to
 * move again, while the zone is invalid. Zones subscribe in their constructors and must be
 * disposed to let go of the scene's levers and triggers.
 */
#include "game/minigames/conveyor/Zones.h"

#include "game/core/audio/AudioEventSystem.h"

namespace MiniGameConveyor
{
    // Entries whose reference has become empty are skipped, so callers get no null pointers.
    std::vector<IConveyorItem*> BaseZone::Items() const
    {
        std::vector<IConveyorItem*> items;
        for (const ItemContainer& each : _items)
            if (each.item)
                items.push_back(each.item.Get());
        return items;
    }

    void BaseZone::SetValid(bool isValid)
    {
        // Raises the signal only on a real change, and after the new value is stored, so listeners
        // that ask IsValid() get the new answer.
        if (std::exchange(_isValid, isValid) != isValid)
            ChangeValid.Raise(*this);
    }

    void BaseZone::ItemEntered(IConveyorItem& item)
    {
        // An item may be reported again while it is inside; a second entry would subscribe twice.
        if (std::any_of(_items.begin(), _items.end(), [&](const auto& each) { return each.item == &item; }))
            return;
        ItemContainer container{item, 0};
        // Only an item that enters a valid zone is watched for later state changes. In an invalid
        // zone it is reported at once below, and its subscription stays 0.
        if (_isValid)
            container.subscription = item.StateMachine.ChangeStateEvent.Add(
                this, [this, &item](ItemStateType state) { OnChangeStateItem(item, state); });
        _items.push_back(container);
        item.Destroy.Add(this, &BaseZone::ItemExited);
        // Comes last, when the item is listed and its Destroy signal connected: a listener may
        // destroy it right here, and ItemExited must then find it.
        if (!_isValid)
            ItemMoveInInvalidZone.Raise(item);
    }

    // Reached both from the trigger and from the item's destruction, so an item that is no longer
    // listed is simply ignored.
    void BaseZone::ItemExited(IConveyorItem& item)
    {
        item.Destroy.Remove(this, &BaseZone::ItemExited);
        const auto found
            = std::find_if(_items.begin(), _items.end(), [&](const auto& each) { return each.item == &item; });
        if (found == _items.end())
            return;
        item.StateMachine.ChangeStateEvent.Remove(this, found->subscription);
        _items.erase(found);
    }

    // Who waited at a checkpoint here falls as soon as he is sent on.
    void BaseZone::OnChangeStateItem(IConveyorItem& item, ItemStateType state)
    {
        if (state == ItemStateType::Move && !_isValid)
            ItemMoveInInvalidZone.Raise(item);
    }

    RotatableZone::RotatableZone(RotatableZoneDataView data, float waitTime, IAudioSystem& audioSystem)
        : _data(std::move(data))
        , _audioSystem(audioSystem)
    {
        _data.zoneTriggerHandler->ObjectTrigger.Add(this, &RotatableZone::OnObjectTrigger);
        _data.conveyorLeverView->ChangeActive.Add(this, &RotatableZone::OnChangeActiveLever);
        _data.conveyorLeverView->Init(waitTime);
        // Sets the object to match the lever at once, without the sound and tween of a real turn.
        RotateObject(_data.conveyorLeverView->IsActive(), true);
    }

    void RotatableZone::Init() { _data.indicatorZoneView->SetActive(false, false); }

    void RotatableZone::OnObjectTrigger(SceneObject& object, bool isEntered)
    {
        const auto* view = object.Find<IConveyorItemView>();
        // Other objects pass the trigger too, and a view may have no controller at the moment;
        // neither counts as an item.
        if (view == nullptr || view->Controller() == nullptr)
            return;
        if (isEntered)
            ItemEntered(*view->Controller());
        else
            ItemExited(*view->Controller());
    }

    void RotatableZone::OnChangeActiveLever(bool isActive)
    {
        _data.indicatorZoneView->SetActive(isActive, false);
        RotateObject(isActive, false);
        SetValid(isActive);
    }

    void RotatableZone::RotateObject(bool isActive, bool isInstant)
    {
        // A lever change can come during the half second of the last turn; two tweens would pull
        // the object to different angles.
        _rotateTween.Kill();
        Transform& object = *_data.rotatableObject.rotatableObject;
        const Vector3& target = isActive ? _data.rotatableObject.activeAngle : _data.rotatableObject.inActiveAngle;
        if (isInstant)
            return object.SetLocalEulerAngles(target);
        _audioSystem.PlaySound3DAtTransform("event:/VevoDozoVavar/MiniGameCrabCola/ConveyorTurn", object);
        _rotateTween = Tween::Rotate(object, target, 0.5f, true);
    }

    void RotatableZone::Dispose()
    {
        _data.indicatorZoneView->StopBlinking();
        _data.indicatorZoneView->SetActive(false, true);
        _data.conveyorLeverView->DeActivate();
        // Follows the lever's deactivation so that it ends a turn which that may have started, and
        // leaves the object at its inactive angle for the next run.
        RotateObject(false, true);
        _data.zoneTriggerHandler->ObjectTrigger.Remove(this, &RotatableZone::OnObjectTrigger);
        _data.conveyorLeverView->ChangeActive.Remove(this, &RotatableZone::OnChangeActiveLever);
    }

    // Unlike the rotatable zone it has no trigger and adds no items; what it offers is its
    // validity, which follows the lever.
    PackableZone::PackableZone(PackableZoneDataView data, float waitTime)
        : _data(std::move(data))
    {
        _data.conveyorLeverView->ChangeActive.Add(this, &PackableZone::OnChangeActiveLever);
        _data.conveyorLeverView->Init(waitTime);
    }

    void PackableZone::Init() { _data.indicatorZoneView->SetActive(false, false); }

    void PackableZone::OnChangeActiveLever(bool isActive)
    {
        _data.indicatorZoneView->SetActive(isActive, false);
        SetValid(isActive);
    }

    void PackableZone::Dispose()
    {
        _data.indicatorZoneView->StopBlinking();
        _data.indicatorZoneView->SetActive(false, true);
        _data.conveyorLeverView->DeActivate();
        _data.conveyorLeverView->ChangeActive.Remove(this, &PackableZone::OnChangeActiveLever);
    }
}
