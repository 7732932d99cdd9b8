/*
 * Declares the bottle, the events that report its end, and the factory that makes it. A bottle
 * reacts to its own state machine and never chooses its path; the factory sets up that machine and
 * supplies the view from a spare loaded ahead.
 */
#pragma once

#include "game/core/events/EventAggregator.h"
#include "game/minigames/conveyor/MiniGameConveyorData.h"
#include "game/minigames/conveyor/PathSegmentList.h"

class ViewPool;

namespace MiniGameConveyor
{
    struct IReadyPackItem : IEvent<IReadyPackItem, IConveyorItem&> // packed
    {
    };
    // Sent at most once for a bottle, whether it hit something or the fall's time ran out.
    struct IBottleBroken : IEvent<IBottleBroken, IConveyorItem&> // it fell off the belt
    {
    };

    // What bottles need beyond their own.
    class ConveyorItemInfrastructure : public Object
    {
    public:
        // Inside the class ViewPool names the member, so the type needs the leading colons.
        ConveyorItemInfrastructure(::ViewPool& viewPool, IAudioSystem& audioSystem)
            : ViewPool(viewPool)
            , AudioSystem(audioSystem)
        {
        }
        ::ViewPool& ViewPool;
        IAudioSystem& AudioSystem;
    };

    class Bottle : public ConveyorItem<BottleView>
    {
    public:
        Bottle(::EventAggregator& eventAggregator, MiniGameDataHolder& dataHolder,
            ConveyorItemInfrastructure& infrastructure);
        void Init() override;
        void Dispose() override;

    private:
        void OnSetView() override;
        void OnChangePosition(const Vector3& position) override;
        void OnChangeRotation(const Quaternion& rotation) override;
        void OnChangeState(ItemStateType state);
        void HandleCheckPoint(const std::string& type);
        void HandleInvalidZone();
        Task<> BreakLater();
        void Break();

        ::EventAggregator& _eventAggregator;
        MiniGameDataHolder& _dataHolder;
        ConveyorItemInfrastructure& _infrastructure;
        // Set by Break and by Dispose; whichever comes first rules out a later break.
        bool _isBroken = false;
    };

    // Keeps one view ready for the next bottle.
    class BottleConveyorItemFactory : public Implements<IConveyorItemFactory, IInitializable>
    {
    public:
        BottleConveyorItemFactory(PathSegmentList& pathSegmentList, ConveyorItemInfrastructure& infrastructure,
            Factory<Bottle()> createInstance);
        // Has to run before bottles can get views: GiveView loads a new one only after it has
        // taken one, so nothing else starts the chain.
        void Initialize() override { LoadNextView(); }
        std::unique_ptr<IConveyorItem> Create(const Vector3& spawnPosition) override;

    private:
        Task<> LoadNextView();
        Task<> GiveView(Ref<Bottle> bottle);

        PathSegmentList& _pathSegmentList;
        ConveyorItemInfrastructure& _infrastructure;
        Factory<Bottle()> _createInstance;
        // Empty while the next view is loading, which is what GiveView waits on.
        Ref<BottleView> _preloadView;
    };
}
