/*
 * Turns an item's state changes into what the player sees and hears: filling, painting, the fall
 * and the explosion. BottleConveyorItemFactory builds the bottle at once and gives it a view when
 * one has been loaded, so a bottle may ride for a while without one. A collision and the fall's
 * timer both end in Break, which tells the game through the event aggregator, while Dispose takes
 * a bottle off without that event.
 */
#include "game/minigames/conveyor/Bottle.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/ui/framework/ViewPool.h"

namespace MiniGameConveyor
{
    static constexpr float longestFall = 3; // seconds; who has hit nothing by then counts as broken, too

    Bottle::Bottle(
        ::EventAggregator& eventAggregator, MiniGameDataHolder& dataHolder, ConveyorItemInfrastructure& infrastructure)
        : _eventAggregator(eventAggregator)
        , _dataHolder(dataHolder)
        , _infrastructure(infrastructure)
    {
    }

    void Bottle::Init() { StateMachine.ChangeStateEvent.Add(this, &Bottle::OnChangeState); }

    void Bottle::OnSetView()
    {
        // The bottle may have moved before it had a view, so the view catches up with the stored
        // pose here.
        ConcreteView()->GetTransform().SetPose(_position, _rotation);
        ConcreteView()->Collision.Add(this, &Bottle::Break);
    }

    void Bottle::OnChangePosition(const Vector3& position)
    {
        // Without a view only the stored position changes, and OnSetView applies it later.
        if (ConcreteView() != nullptr)
            ConcreteView()->GetTransform().SetPosition(position);
    }

    void Bottle::OnChangeRotation(const Quaternion& rotation)
    {
        if (ConcreteView() != nullptr)
            ConcreteView()->GetTransform().SetRotation(rotation);
    }

    void Bottle::OnChangeState(ItemStateType state)
    {
        // MoveProcess has set CurrentPathSegment to the segment whose checkpoint now handles the
        // bottle, so its type tells what to show.
        if (state == ItemStateType::CheckPoint)
            HandleCheckPoint(CurrentPathSegment->CheckPoint->Type);
        else if (state == ItemStateType::InvalidZone)
            HandleInvalidZone();
    }

    void Bottle::HandleCheckPoint(const std::string& type)
    {
        BottleView* view = ConcreteView();
        if (view == nullptr)
            return;
        if (type == "Fill")
        {
            view->SetViewObject(view->FillObject());
            // Fills from 0 to 1 over the configured wait. The view is looked up again at each
            // step, as it may be gone before the tween ends.
            Tween::To(
                *this, [] { return 0.0f; },
                [this](float value)
                {
                    if (ConcreteView() != nullptr && !ConcreteView()->IsDestroyed)
                        ConcreteView()->FillBottle(value);
                },
                1.0f, _dataHolder.Config().waitCheckPoint);
        }
        else if (type == "Paint")
            view->Paint();
    }

    void Bottle::HandleInvalidZone()
    {
        if (ConcreteView() != nullptr)
            ConcreteView()->Fall();
        _infrastructure.AudioSystem.PlaySound3DAtPosition(
            "event:/VevoDozoVavar/MiniGameCrabCola/JumpBottle", _position);
        BreakLater();
    }

    Task<> Bottle::BreakLater()
    {
        // Breaks a bottle that has hit nothing; after a collision the flag in Break makes this
        // late call do nothing.
        co_await Seconds(longestFall);
        Break();
    }

    void Bottle::Break()
    {
        if (std::exchange(_isBroken, true))
            return;
        if (BottleView* view = ConcreteView())
        {
            view->Collision.Remove(this, &Bottle::Break);
            const Vector3 position = view->GetTransform().GetPosition();
            _infrastructure.ViewPool.PopAsync<View>(view->ExplosionTemplateName(), position, {});
            if (const std::string sound = AudioEventExtensions::GetPath(view->EventAudioExplosion()); !sound.empty())
                _infrastructure.AudioSystem.PlaySound3DAtPosition(sound, position);
            view->Push.Raise();
        }
        // Comes last, as a listener may answer by destroying the bottle. It is sent for a bottle
        // without a view, too.
        _eventAggregator.Publish<IBottleBroken>(*this);
    }

    void Bottle::Dispose()
    {
        // Set first, so that a timer still running in BreakLater can't break a bottle that has
        // been taken off.
        _isBroken = true;
        if (BottleView* view = ConcreteView(); view != nullptr && !view->IsDestroyed)
            view->Push.Raise();
        ConveyorItem::Dispose();
    }

    BottleConveyorItemFactory::BottleConveyorItemFactory(
        PathSegmentList& pathSegmentList, ConveyorItemInfrastructure& infrastructure, Factory<Bottle()> createInstance)
        : _pathSegmentList(pathSegmentList)
        , _infrastructure(infrastructure)
        , _createInstance(std::move(createInstance))
    {
    }

    Task<> BottleConveyorItemFactory::LoadNextView()
    {
        auto* view = co_await _infrastructure.ViewPool.PopAsync<BottleView>("BottleConveyorItem");
        view->GetObject().SetActive(false);
        _preloadView = view;
    }

    std::unique_ptr<IConveyorItem> BottleConveyorItemFactory::Create(const Vector3& spawnPosition)
    {
        auto bottle = _createInstance();
        bottle->SetPosition(spawnPosition);
        bottle->CurrentPathSegment = _pathSegmentList.Head();
        bottle->StateMachine.AddState(ItemStateType::Move, std::make_unique<MoveState>(*bottle));
        // These states have no code, but they must be there, since ChangeState throws for a type
        // that was never added.
        for (const auto type : {ItemStateType::ReadyToMove, ItemStateType::CheckPoint, ItemStateType::InvalidZone})
            bottle->StateMachine.AddState(type, std::make_unique<EmptyState>());
        bottle->Init();
        // Not awaited: the bottle is returned and may move before its view arrives.
        GiveView(*bottle);
        return bottle;
    }

    // At once, unless bottles come faster than views can be loaded.
    Task<> BottleConveyorItemFactory::GiveView(Ref<Bottle> bottle)
    {
        co_await Until([this] { return bool(_preloadView); });
        // If the bottle was destroyed during the wait, the spare view stays for the next one.
        if (!bottle)
            co_return;
        // Emptying the slot keeps other waiting bottles waiting until LoadNextView has filled it
        // again, so no two get the same view.
        BottleView& view = *std::exchange(_preloadView, nullptr);
        view.GetObject().SetActive(true);
        view.Init(*bottle);
        bottle->SetConcreteView(view);
        LoadNextView();
    }
}
