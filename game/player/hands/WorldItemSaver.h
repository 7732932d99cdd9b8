#pragma once

#include "engine/scene/Component.h"

class ItemDataSaverHolder;

// Keeps the pose of a movable thing from one visit to the next.
class WorldItemSaver : public Component
{
public:
    void Inject();
    void RandomUid(); // for a new one
    void OnStart() override;
    void OnDestroy() override;

private:
    std::string _uid;
    Service<ItemDataSaverHolder> _itemDataSaverHolder{this};
    int _resets = 0; // of the store, when this one came to life
    bool _isStarted = false;
    BOOST_DESCRIBE_CLASS(WorldItemSaver, (), (), (), (_uid))
};
