#pragma once

#include "engine/base/Implements.h"
#include "engine/base/Math.h"
#include "engine/frame/Frame.h"

#include <boost/describe/enum.hpp>

#include <map>

// The conveyor model knows nothing of bottles: items are spawned, ride along path segments, stop at the checkpoint that
// ends each of them, and fall where a zone is switched off.
namespace MiniGameConveyor
{
    struct PathSegment;
    struct IConveyorItem;

    // The belt's own clock, which stands still while the belt does. Levers, tweens and turrets run on the game's.
    struct ConveyorTime
    {
        inline static float Scale = 1;
        static float DeltaTime() { return float(FrameLoop::Current().GetClock().step) * Scale; }
    };

    enum class ItemStateType
    {
        None = 0,
        Move = 1,
        ReadyToMove = 2, // released by a checkpoint
        CheckPoint = 3,
        InvalidZone = 4 // fell off; it never moves again
    };

    struct IState
    {
        virtual ~IState() = default;
        virtual void Active() {}
        virtual void Disable() {}
    };
    // What happens in such a state is the business of those who hear of the change.
    struct EmptyState : IState
    {
    };

    // Carries an item from the start of a segment to its checkpoint.
    class MoveState : public Implements<IState>
    {
    public:
        explicit MoveState(IConveyorItem& conveyorItem)
            : _conveyorItem(conveyorItem)
        {
        }
        void MoveToNextCheckPoint(float speed, PathSegment* segment);
        void Disable() override { _moveCancellation.Cancel(); }

    private:
        Task<> MoveProcess(float speed, PathSegment* segment, Cancellation cancellation);

        IConveyorItem& _conveyorItem;
        Cancellation _moveCancellation;
    };

    class ItemStateMachine : public Object
    {
    public:
        void AddState(ItemStateType type, std::unique_ptr<IState> state) { _states.emplace(type, std::move(state)); }
        void ChangeState(ItemStateType type); // told, unless it is the current one; listeners may change it again
        ItemStateType CurrentState() const { return _currentState; }
        template <class TState>
        TState* TryGetCurrentState() const
        {
            const auto found = _states.find(_currentState);
            return found == _states.end() ? nullptr : dynamic_cast<TState*>(found->second.get());
        }
        void Dispose(); // the states' own code may still be running: they are freed with the machine

        Signal<ItemStateType> ChangeStateEvent;

    private:
        std::map<ItemStateType, std::unique_ptr<IState>> _states;
        ItemStateType _currentState = ItemStateType::None;
    };

    struct IConveyorItem : Object
    {
        virtual const Vector3& Position() const = 0;
        virtual void SetPosition(const Vector3& position) = 0;
        virtual void SetRotation(const Quaternion& rotation) = 0;
        virtual void Init() {}
        virtual void Dispose() = 0;

        Signal<IConveyorItem&> Destroy;
        PathSegment* CurrentPathSegment = nullptr;
        ItemStateMachine StateMachine;
    };

    // An item with a view in the scene, which it gets once.
    template <class TView>
    class ConveyorItem : public IConveyorItem
    {
    public:
        const Vector3& Position() const override { return _position; }
        void SetPosition(const Vector3& position) override { OnChangePosition(_position = position); }
        void SetRotation(const Quaternion& rotation) override { OnChangeRotation(_rotation = rotation); }
        TView* ConcreteView() const { return _concreteView.Get(); }
        void SetConcreteView(TView& view)
        {
            if (_concreteView.Identity() != nullptr)
                return;
            _concreteView = view;
            OnSetView();
        }
        void Dispose() override
        {
            StateMachine.Dispose();
            const auto destroy = std::exchange(Destroy, {});
            destroy.Raise(*this);
        }

    protected:
        virtual void OnSetView() {}
        virtual void OnChangePosition(const Vector3&) {}
        virtual void OnChangeRotation(const Quaternion&) {}

        Vector3 _position;
        Quaternion _rotation;

    private:
        Ref<TView> _concreteView;
    };

    struct IConveyorItemFactory
    {
        virtual ~IConveyorItemFactory() = default;
        // At that place, at the beginning of the belt, ready to move.
        virtual std::unique_ptr<IConveyorItem> Create(const Vector3& spawnPosition) = 0;
    };
}
