/*
 * Runs the belt from spawning to removal. Controller's Init lays the path segments, hands over the
 * zones and listens to Spawn; Start then makes items one by one, each kept in ItemsHolder, set in
 * motion by MovementConveyorItemProcessor and announced by Publisher. The item's state machine
 * ties the parts together: a release at a checkpoint starts the next segment, and a zone that is
 * switched off makes a moving item fall.
 */
#include "game/minigames/conveyor/Controller.h"

namespace MiniGameConveyor
{
    IConveyorItem& ItemsHolder::Add(std::unique_ptr<IConveyorItem> item)
    {
        // The vector may move its pointers as it grows, but the item itself stays where it is, so
        // the reference holds.
        return *_items.emplace_back(std::move(item));
    }

    void ItemsHolder::Remove(IConveyorItem& item)
    {
        const auto found
            = std::find_if(_items.begin(), _items.end(), [&](const auto& each) { return each.get() == &item; });
        if (found == _items.end())
            return;
        FrameLoop::Current().Retire(std::move(*found));
        _items.erase(found);
    }

    void ItemsHolder::Dispose()
    {
        // Taken out first, as disposing an item raises Destroy, and a listener that calls Remove
        // would otherwise change the list during the loop.
        auto items = std::exchange(_items, {});
        for (auto& item : items)
        {
            item->Dispose();
            FrameLoop::Current().Retire(std::move(item));
        }
    }

    void SpawnConveyorItemProcessor::Init(float interval, int amount, const Vector3& position)
    {
        _intervalSpawn = interval;
        _amountSpawn = amount;
        _spawnPos = position;
    }

    void SpawnConveyorItemProcessor::Start()
    {
        _cancellation.Cancel();
        // A fresh one is needed, since a run given the cancelled one would stop after its first
        // wait.
        _cancellation = {};
        SpawnItems(_cancellation);
    }

    Task<> SpawnConveyorItemProcessor::SpawnItems(Cancellation cancellation)
    {
        for (int i = 0; i < _amountSpawn; ++i)
        {
            // With no listener the turn still counts towards the amount.
            if (Spawn.Size() > 0)
                Spawn.Raise(_itemsHolder.Add(_conveyorItemFactory.Create(_spawnPos)));
            // Waits whole frames and drops what runs over: an interval of 1 with steps of 0.3
            // takes four frames, or 1.2 seconds. An interval of 0 makes all the items in one go.
            for (float elapsed = 0; elapsed < _intervalSpawn; elapsed += ConveyorTime::DeltaTime())
            {
                co_await NextFrame();
                if (cancellation.IsCancelled())
                    co_return;
            }
        }
    }

    void MovementConveyorItemProcessor::AddItem(IConveyorItem& item)
    {
        // Subscribed before the first Move, so that no release is missed. The id is kept because
        // the lambda can't be named again when it has to be removed.
        const std::size_t subscription = item.StateMachine.ChangeStateEvent.Add(this,
            [this, &item](ItemStateType state)
            {
                if (state == ItemStateType::ReadyToMove)
                    Move(item, item.CurrentPathSegment->NextPathSegment);
            });
        _moveItems.emplace_back(item, subscription);
        Move(item, item.CurrentPathSegment);
    }

    // In a zone that is switched off the change alone has made it fall.
    void MovementConveyorItemProcessor::Move(IConveyorItem& item, PathSegment* segment)
    {
        item.StateMachine.ChangeState(ItemStateType::Move);
        // The listeners have run by now and may have changed the state again, so it is read anew.
        // An item left in Move without a segment stands still and is logged.
        if (auto* state = item.StateMachine.TryGetCurrentState<MoveState>(); state != nullptr && segment != nullptr)
            state->MoveToNextCheckPoint(_speed, segment);
        else if (item.StateMachine.CurrentState() == ItemStateType::Move)
            Log::Error("Can not find move state!");
    }

    void MovementConveyorItemProcessor::RemoveItem(IConveyorItem& item)
    {
        const auto found
            = std::find_if(_moveItems.begin(), _moveItems.end(), [&](const auto& each) { return each.first == &item; });
        if (found == _moveItems.end())
            return;
        item.StateMachine.ChangeStateEvent.Remove(this, found->second);
        _moveItems.erase(found);
    }

    void MovementConveyorItemProcessor::Stop()
    {
        // Refs to items destroyed meanwhile are empty and skipped. A move under way goes on until
        // the item leaves its state or is disposed.
        for (const auto& [item, subscription] : std::exchange(_moveItems, {}))
            if (item)
                item->StateMachine.ChangeStateEvent.Remove(this, subscription);
    }

    void ZoneHandleProcessor::Init(std::vector<std::unique_ptr<IZone>> zones)
    {
        _zones = std::move(zones);
        for (const auto& zone : _zones)
        {
            zone->Init();
            zone->ChangeValid.Add(this, &ZoneHandleProcessor::OnChangeValidZone);
            zone->ItemMoveInInvalidZone.Add(this, &ZoneHandleProcessor::OnItemTriggerInvalidZone);
        }
    }

    // Who waits at a checkpoint stays there.
    void ZoneHandleProcessor::OnChangeValidZone(IZone& zone)
    {
        // Switching a zone on needs nothing here, as who has fallen stays fallen.
        if (zone.IsValid())
            return;
        for (IConveyorItem* item : zone.Items())
            if (item->StateMachine.CurrentState() == ItemStateType::Move)
                item->StateMachine.ChangeState(ItemStateType::InvalidZone);
    }

    void ZoneHandleProcessor::OnItemTriggerInvalidZone(IConveyorItem& item)
    {
        // Hearing of the same item twice does no harm, as ChangeState ignores the state it is
        // already in.
        item.StateMachine.ChangeState(ItemStateType::InvalidZone);
    }

    void ZoneHandleProcessor::Stop()
    {
        for (auto& zone : std::exchange(_zones, {}))
        {
            // Cleared before Dispose, so that nothing a zone does while it is taken down can make
            // items fall.
            zone->ChangeValid = {};
            zone->ItemMoveInInvalidZone = {};
            zone->Dispose();
            FrameLoop::Current().Retire(std::move(zone));
        }
    }

    Controller::Controller(SpawnConveyorItemProcessor& spawnConveyorItemProcessor,
        MovementConveyorItemProcessor& movementConveyorItemProcessor, ZoneHandleProcessor& zoneHandleProcessor,
        PathSegmentList& pathSegmentList, Publisher& publisher, ItemsHolder& itemsHolder)
        : _spawnConveyorItemProcessor(spawnConveyorItemProcessor)
        , _movementConveyorItemProcessor(movementConveyorItemProcessor)
        , _zoneHandleProcessor(zoneHandleProcessor)
        , _pathSegmentList(pathSegmentList)
        , _publisher(publisher)
        , _itemsHolder(itemsHolder)
    {
    }

    void Controller::Init(InitData data)
    {
        // The order of the data becomes the order along the belt, and bottles start at the head of
        // that list.
        for (auto& [pathSmoother, checkPoint] : data.PathSegments)
        {
            auto segment = std::make_unique<PathSegment>();
            segment->PathSmoother = std::move(pathSmoother);
            segment->CheckPoint = std::move(checkPoint);
            _pathSegmentList.AddLast(std::move(segment));
        }
        // The scale is static and would still be 0 if the last run had ended paused.
        Pause(false);
        _zoneHandleProcessor.Init(std::move(data.Zones));
        _spawnConveyorItemProcessor.Init(data.SpawnInterval, data.AmountSpawn, data.SpawnPos);
        _movementConveyorItemProcessor.Init(data.Speed);
        _spawnConveyorItemProcessor.Spawn.Add(this, &Controller::OnSpawnConveyorItem);
    }

    void Controller::OnSpawnConveyorItem(IConveyorItem& item)
    {
        _movementConveyorItemProcessor.AddItem(item);
        _publisher.CreateConveyorItem.Raise(item);
    }

    void Controller::Dispose()
    {
        // What makes, moves or drops items is stopped first, then the items go, and the segments
        // last, as items point to them without owning them.
        _spawnConveyorItemProcessor.Stop();
        _movementConveyorItemProcessor.Stop();
        _zoneHandleProcessor.Stop();
        _spawnConveyorItemProcessor.Spawn.Remove(this, &Controller::OnSpawnConveyorItem);
        _itemsHolder.Dispose();
        _pathSegmentList.Dispose();
    }

    void Controller::DestroyItem(IConveyorItem& item)
    {
        // Unsubscribed first, then disposed. The listeners of DestroyConveyorItem still get a
        // whole object, since Remove comes after them and retires it until the end of the frame.
        _movementConveyorItemProcessor.RemoveItem(item);
        item.Dispose();
        _publisher.DestroyConveyorItem.Raise(item);
        _itemsHolder.Remove(item);
    }
}
