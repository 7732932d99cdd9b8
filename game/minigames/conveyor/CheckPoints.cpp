/*
 * Decides what happens to an item that has reached the end of a path segment. MoveState calls
 * Handle, which puts the item in the CheckPoint state, holds it for a time on the belt's clock and
 * then calls OnWait. By default that changes it to ReadyToMove, on which the movement processor
 * sends it along the next segment; PackCheckPoint instead publishes it for packing or makes it
 * fall.
 */
#include "game/minigames/conveyor/CheckPoints.h"

#include "engine/render/MeshRenderer.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultySettings.h"

namespace MiniGameConveyor
{
    Wait WaitForSecondsCustom(float time)
    {
        // Each check adds the frame's belt time, so nothing adds up while the belt is paused. A
        // wait of 1 with steps of 0.25 ends at the fourth check.
        return Until([time, elapsed = 0.0f]() mutable { return (elapsed += ConveyorTime::DeltaTime()) >= time; });
    }

    WaitCheckPoint::WaitCheckPoint(float waitTime, AsyncProcessor& asyncProcessor)
        : _waitTime(waitTime)
        , _asyncProcessor(asyncProcessor)
    {
    }

    void WaitCheckPoint::Handle(IConveyorItem& item)
    {
        // Comes before the routine, as Hold releases only an item that is in this state when the
        // time is up. A bottle hears of the change here and starts its own effect.
        item.StateMachine.ChangeState(ItemStateType::CheckPoint);
        // Drops finished holds, or the list would grow with every item that comes by.
        std::erase_if(_waitRoutines, [](const auto& each) { return each == nullptr || each->isDone; });
        _waitRoutines.push_back(_asyncProcessor.StartRoutine(Hold(item)));
    }

    // Who has fallen meanwhile isn't put back on the belt.
    Routine WaitCheckPoint::Hold(Ref<IConveyorItem> item)
    {
        co_await WaitForSecondsCustom(_waitTime);
        // The Ref is empty if the item is gone, and a disposed item has the state None, so neither
        // is released.
        if (item && item->StateMachine.CurrentState() == ItemStateType::CheckPoint)
            OnWait(*item);
    }

    void WaitCheckPoint::OnWait(IConveyorItem& item) { item.StateMachine.ChangeState(ItemStateType::ReadyToMove); }

    void WaitCheckPoint::Dispose()
    {
        for (const auto& routine : std::exchange(_waitRoutines, {}))
            _asyncProcessor.StopRoutine(routine);
    }

    FillCheckPoint::FillCheckPoint(float waitTime, AsyncProcessor& asyncProcessor, MiniGameConveyorDataView& dataView,
        MiniGameDataHolder& dataHolder, IAudioSystem& audioSystem)
        : WaitCheckPoint(waitTime, asyncProcessor)
        , _dataView(dataView)
        , _dataHolder(dataHolder)
        , _audioSystem(audioSystem)
    {
    }

    // The cola runs as long as the bottle stands below it.
    void FillCheckPoint::Handle(IConveyorItem& item)
    {
        MeshRenderer& sink = *_dataView.sinkColaMeshRenderer;
        // A tween left from the bottle before could otherwise go on scaling the stream and hide it
        // in the middle of this filling.
        Tween::Kill(sink);
        sink.GetObject().SetActive(true);
        const auto setLength = [&sink](float value)
        {
            const Vector3 scale = sink.GetTransform().GetLocalScale();
            // The value runs to 2 but is cut at 1: if it rises evenly over 4 seconds, the stream
            // grows for 2 and keeps its full length for 2. The lower bound keeps the scale above
            // zero.
            sink.GetTransform().SetLocalScale({scale.x, std::clamp(value, 0.01f, 1.0f), scale.z});
        };
        Tween::To(
            sink, [] { return 0.0f; }, setLength, 2.0f, _dataHolder.Config().waitCheckPoint)
            .OnComplete([&sink] { sink.GetObject().SetActive(false); });
        _audioSystem.PlaySound3DAtTransform("event:/VevoDozoVavar/MiniGameCrabCola/FillBottle", sink.GetTransform());
        WaitCheckPoint::Handle(item);
    }

    PaintCheckPoint::PaintCheckPoint(float waitTime, AsyncProcessor& asyncProcessor, IAudioSystem& audioSystem)
        : WaitCheckPoint(waitTime, asyncProcessor)
        , _audioSystem(audioSystem)
    {
    }

    void PaintCheckPoint::Handle(IConveyorItem& item)
    {
        // Only the sound is made here; the bottle paints itself when the base changes its state.
        _audioSystem.PlaySound3DAtPosition("event:/VevoDozoVavar/MiniGameCrabCola/PaintBottle", PointPosition);
        WaitCheckPoint::Handle(item);
    }

    PackCheckPoint::PackCheckPoint(float waitTime, AsyncProcessor& asyncProcessor, IZonesHolder& zonesHolder,
        ::EventAggregator& eventAggregator, IAudioSystem& audioSystem)
        : WaitCheckPoint(waitTime, asyncProcessor)
        , _zonesHolder(zonesHolder)
        , _eventAggregator(eventAggregator)
        , _audioSystem(audioSystem)
    {
    }

    void PackCheckPoint::OnWait(IConveyorItem& item)
    {
        const auto& zones = _zonesHolder.Zones();
        // The zone is found by its type and the first match counts, so a belt with this checkpoint
        // needs at least one.
        const auto found = std::find_if(zones.begin(), zones.end(),
            [](const auto& each) { return dynamic_cast<PackableZone*>(each.get()) != nullptr; });
        if (found == zones.end())
            throw std::runtime_error("Not found pack zone!");
        // Asked when the hold ends, not when the item arrives, so a zone switched on during the
        // wait still packs it.
        if (!(*found)->IsValid())
            return item.StateMachine.ChangeState(ItemStateType::InvalidZone);
        _audioSystem.PlaySound3DAtPosition("event:/VevoDozoVavar/MiniGameCrabCola/PackBottle", PointPosition);
        // The item stays in the CheckPoint state, so the movement processor leaves it alone and
        // the listeners decide what becomes of it.
        _eventAggregator.Publish<IReadyPackItem>(item);
    }

    CheckPointFactory::CheckPointFactory(Factory<WaitCheckPoint(float)> wait, Factory<FillCheckPoint(float)> fill,
        Factory<PaintCheckPoint(float)> paint, Factory<PackCheckPoint(float)> pack)
        : _waitCheckPointFactory(std::move(wait))
        , _fillCheckPointFactory(std::move(fill))
        , _paintCheckPointFactory(std::move(paint))
        , _packCheckPointFactory(std::move(pack))
    {
    }

    std::unique_ptr<ICheckPoint> CheckPointFactory::Create(const std::string& type, float waitTime) const
    {
        std::unique_ptr<ICheckPoint> checkPoint;
        if (type == "Wait")
            checkPoint = _waitCheckPointFactory(waitTime);
        else if (type == "Fill")
            checkPoint = _fillCheckPointFactory(waitTime);
        else if (type == "Paint")
            checkPoint = _paintCheckPointFactory(waitTime);
        else if (type == "Pack")
            checkPoint = _packCheckPointFactory(waitTime);
        else
            checkPoint = std::make_unique<CheckPoint>();
        // Bottle compares this with "Fill" and "Paint" to choose its effect, so the names have to
        // match there.
        checkPoint->Type = type;
        return checkPoint;
    }
}
