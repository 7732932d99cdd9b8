#pragma once

#include "game/minigames/conveyor/ConveyorItem.h"
#include "game/minigames/conveyor/ZoneData.h"

struct IAudioSystem;

namespace MiniGameConveyor
{
    // A stretch of the belt that a lever switches on and off. Each run makes its own.
    struct IZone : Object
    {
        virtual bool IsValid() const = 0;
        virtual std::vector<IConveyorItem*> Items() const = 0;
        virtual void Init() {} // the run begins
        virtual void Dispose() {} // and is over

        Signal<IConveyorItem&> ItemMoveInInvalidZone; // it falls
        Signal<IZone&> ChangeValid;
    };

    struct IZonesHolder
    {
        virtual ~IZonesHolder() = default;
        virtual const std::vector<std::unique_ptr<IZone>>& Zones() const = 0;
    };

    class BaseZone : public IZone
    {
    public:
        bool IsValid() const override { return _isValid; }
        std::vector<IConveyorItem*> Items() const override;

    protected:
        void SetValid(bool isValid);
        void ItemEntered(IConveyorItem& item);
        void ItemExited(IConveyorItem& item);

    private:
        void OnChangeStateItem(IConveyorItem& item, ItemStateType state);

        struct ItemContainer
        {
            Ref<IConveyorItem> item;
            std::size_t subscription; // to its changes of state; 0: none
        };
        std::vector<ItemContainer> _items;
        bool _isValid = false;
    };

    // Turns with its lever, and carries only in the lever's time.
    class RotatableZone : public BaseZone
    {
    public:
        RotatableZone(RotatableZoneDataView data, float waitTime, IAudioSystem& audioSystem);
        void Init() override;
        void Dispose() override;

    private:
        void OnObjectTrigger(SceneObject& object, bool isEntered);
        void OnChangeActiveLever(bool isActive);
        void RotateObject(bool isActive, bool isInstant);

        RotatableZoneDataView _data;
        IAudioSystem& _audioSystem;
        Tween _rotateTween;
    };

    // The packing station takes bottles only in its lever's time.
    class PackableZone : public BaseZone
    {
    public:
        PackableZone(PackableZoneDataView data, float waitTime);
        void Init() override;
        void Dispose() override;

    private:
        void OnChangeActiveLever(bool isActive);

        PackableZoneDataView _data;
    };
}
