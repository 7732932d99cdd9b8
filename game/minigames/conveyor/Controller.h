#pragma once

#include "game/minigames/conveyor/PathSegmentList.h"
#include "game/minigames/conveyor/Zones.h"

namespace MiniGameConveyor
{
    // What a run begins with.
    struct InitData
    {
        std::vector<std::unique_ptr<IZone>> Zones;
        std::vector<std::pair<std::unique_ptr<IPathSmoother>, std::unique_ptr<ICheckPoint>>> PathSegments;
        Vector3 SpawnPos;
        float SpawnInterval = 0; // seconds of the belt's time
        float Speed = 0; // metres per second of it
        int AmountSpawn = 0;
    };

    class Publisher : public Object
    {
    public:
        Signal<IConveyorItem&> CreateConveyorItem; // it already moves
        Signal<IConveyorItem&> DestroyConveyorItem; // by the game, not by the end of the run
    };

    // Owns what is on the belt.
    class ItemsHolder : public Object
    {
    public:
        IConveyorItem& Add(std::unique_ptr<IConveyorItem> item);
        void Remove(IConveyorItem& item); // freed at the end of the frame, as its own code may be running
        void Dispose();

    private:
        std::vector<std::unique_ptr<IConveyorItem>> _items;
    };

    class SpawnConveyorItemProcessor : public Object
    {
    public:
        SpawnConveyorItemProcessor(IConveyorItemFactory& conveyorItemFactory, ItemsHolder& itemsHolder)
            : _conveyorItemFactory(conveyorItemFactory)
            , _itemsHolder(itemsHolder)
        {
        }
        void Init(float interval, int amount, const Vector3& position);
        void Start(); // the first one at once
        void Stop() { _cancellation.Cancel(); }

        Signal<IConveyorItem&> Spawn; // nobody listens: nothing is made

    private:
        Task<> SpawnItems(Cancellation cancellation);

        IConveyorItemFactory& _conveyorItemFactory;
        ItemsHolder& _itemsHolder;
        Cancellation _cancellation;
        float _intervalSpawn = 0;
        int _amountSpawn = 0;
        Vector3 _spawnPos;
    };

    class MovementConveyorItemProcessor : public Object
    {
    public:
        void Init(float speed) { _speed = speed; }
        void AddItem(IConveyorItem& item);
        void RemoveItem(IConveyorItem& item);
        void Stop();

    private:
        void Move(IConveyorItem& item, PathSegment* segment);

        std::vector<std::pair<Ref<IConveyorItem>, std::size_t>> _moveItems; // with the subscription
        float _speed = 0;
    };

    class ZoneHandleProcessor : public Implements<IZonesHolder>
    {
    public:
        const std::vector<std::unique_ptr<IZone>>& Zones() const override { return _zones; }
        void Init(std::vector<std::unique_ptr<IZone>> zones);
        void Stop();

    private:
        void OnChangeValidZone(IZone& zone);
        void OnItemTriggerInvalidZone(IConveyorItem& item);

        std::vector<std::unique_ptr<IZone>> _zones;
    };

    // Runs the belt. Init comes before every run; Dispose ends one and takes everything off it.
    class Controller : public Implements<IDisposable>
    {
    public:
        Controller(SpawnConveyorItemProcessor& spawnConveyorItemProcessor,
            MovementConveyorItemProcessor& movementConveyorItemProcessor, ZoneHandleProcessor& zoneHandleProcessor,
            PathSegmentList& pathSegmentList, Publisher& publisher, ItemsHolder& itemsHolder);
        void Init(InitData data);
        void Start() { _spawnConveyorItemProcessor.Start(); }
        void Dispose() override;
        void Pause(bool isPaused) { ConveyorTime::Scale = isPaused ? 0 : 1; }
        void DestroyItem(IConveyorItem& item);

    private:
        void OnSpawnConveyorItem(IConveyorItem& item);

        SpawnConveyorItemProcessor& _spawnConveyorItemProcessor;
        MovementConveyorItemProcessor& _movementConveyorItemProcessor;
        ZoneHandleProcessor& _zoneHandleProcessor;
        PathSegmentList& _pathSegmentList;
        Publisher& _publisher;
        ItemsHolder& _itemsHolder;
    };
}
