#pragma once

#include "game/ui/framework/View.h"

class Animator;
class Collider;
class EggGun;
class Item;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
class TriggerEnter;

// A plant that holds a gun in its mouth and gives it up for a butterfly.
class VenusTrap : public View
{
public:
    void OnStart() override;

private:
    Task<> Prepare();
    void Enter(Collider& other);
    Task<> Eat(Ref<SceneObject> butterfly);

    Ref<Animator> animator;
    Ref<TriggerEnter> triggerEnter;
    Ref<Collider> trigger;
    Ref<Item> _eggGun;

    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<ItemsHolder> _itemsHolder{this};
    OptionalService<LevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(VenusTrap, (View), (), (), (animator, triggerEnter, trigger))
};
