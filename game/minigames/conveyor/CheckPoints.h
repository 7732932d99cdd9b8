/*
 * Declares the checkpoints that end path segments and the factory that makes them by name. They
 * share the hold in WaitCheckPoint: a subclass either adds an effect in Handle and then calls the
 * base, or overrides OnWait to change what follows the hold. Holds run as routines of the async
 * processor, and Dispose stops those still pending.
 */
#pragma once

#include "game/minigames/conveyor/Bottle.h"
#include "game/minigames/conveyor/Zones.h"

class AsyncProcessor;

namespace MiniGameConveyor
{
    // Seconds of the belt's time.
    Wait WaitForSecondsCustom(float time);

    // Holds a bottle for some time of the belt, then sends it on.
    class WaitCheckPoint : public ICheckPoint
    {
    public:
        WaitCheckPoint(float waitTime, AsyncProcessor& asyncProcessor);
        void Handle(IConveyorItem& item) override;
        void Dispose() override;

    protected:
        // Called when a hold is over, for an item still in the CheckPoint state; the default
        // releases it.
        virtual void OnWait(IConveyorItem& item);

    private:
        // Takes a Ref, as the item may be destroyed during the wait.
        Routine Hold(Ref<IConveyorItem> item);

        float _waitTime;
        AsyncProcessor& _asyncProcessor;
        // One entry for each hold, as several items may stand here at once; finished ones stay
        // until the next Handle.
        std::vector<std::shared_ptr<Work>> _waitRoutines;
    };

    // Shows the stream of cola, while the bottle fills itself on the change of state.
    class FillCheckPoint : public WaitCheckPoint
    {
    public:
        FillCheckPoint(float waitTime, AsyncProcessor& asyncProcessor, MiniGameConveyorDataView& dataView,
            MiniGameDataHolder& dataHolder, IAudioSystem& audioSystem);
        void Handle(IConveyorItem& item) override;

    private:
        MiniGameConveyorDataView& _dataView;
        // Gives the length of the stream's tween; the hold uses the time passed to the
        // constructor.
        MiniGameDataHolder& _dataHolder;
        IAudioSystem& _audioSystem;
    };

    class PaintCheckPoint : public WaitCheckPoint
    {
    public:
        PaintCheckPoint(float waitTime, AsyncProcessor& asyncProcessor, IAudioSystem& audioSystem);
        void Handle(IConveyorItem& item) override;

    private:
        IAudioSystem& _audioSystem;
    };

    // Packs what comes in its zone's time; the rest jumps off.
    class PackCheckPoint : public WaitCheckPoint
    {
    public:
        PackCheckPoint(float waitTime, AsyncProcessor& asyncProcessor, IZonesHolder& zonesHolder,
            ::EventAggregator& eventAggregator, IAudioSystem& audioSystem);

    private:
        void OnWait(IConveyorItem& item) override;

        // Asked at the end of each hold, since the zones are handed over anew for every run.
        IZonesHolder& _zonesHolder;
        ::EventAggregator& _eventAggregator;
        IAudioSystem& _audioSystem;
    };

    class CheckPointFactory : public Object
    {
    public:
        CheckPointFactory(Factory<WaitCheckPoint(float)> wait, Factory<FillCheckPoint(float)> fill,
            Factory<PaintCheckPoint(float)> paint, Factory<PackCheckPoint(float)> pack);
        std::unique_ptr<ICheckPoint> Create(const std::string& type, float waitTime) const; // an unknown one is plain

    private:
        Factory<WaitCheckPoint(float)> _waitCheckPointFactory;
        Factory<FillCheckPoint(float)> _fillCheckPointFactory;
        Factory<PaintCheckPoint(float)> _paintCheckPointFactory;
        Factory<PackCheckPoint(float)> _packCheckPointFactory;
    };
}
