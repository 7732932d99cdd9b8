#pragma once

#include "game/items/BackpackItem.h"

class InteractableFlow;
class KingToyDuckSpawnHolder;
struct IAudioSystem;

// Squeaks, and tells the washstand that it has been taken.
class Duck : public BackpackItem
{
public:
    Signal<Duck&> OnTookItem;

    void OnTookInHands() override;
    void OnRemoveFromHands() override;
    void OnPush() override; // also taken: straight into the inventory

private:
    void TellTaken();

    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(Duck, (BackpackItem), (), (), ())
};

// Stays for good where its flow has set it down. The flow stands before it on the object, so that it starts first.
class KingDuck : public Duck
{
public:
    ::InteractableFlow* InteractableFlow() const { return _interactable.Get(); }
    void StateChanged();

    void OnWake() override;
    void OnStart() override;
    void CheckAuthored(const JsonIn& in) const override;

private:
    Ref<::InteractableFlow> _interactable;
    Service<KingToyDuckSpawnHolder> _spawnHolder{this};
    BOOST_DESCRIBE_CLASS(KingDuck, (Duck), (), (), (_interactable))
};
