#pragma once

#include "game/items/BackpackItem.h"

class ViewPool;

// Bursts when it hits something hard enough.
class Apple : public BackpackItem
{
public:
    void OnContact(const Contact& contact) override;

private:
    float _crashSpeed = 17; // metres per second that it still stands
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(Apple, (BackpackItem), (), (), (_crashSpeed))
};
