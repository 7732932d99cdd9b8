#pragma once

#include "game/items/BackpackItem.h"

// Hangs where it was put until something thrown knocks it down.
class Rocket : public BackpackItem
{
public:
    void OnContact(const Contact& contact) override;
    BOOST_DESCRIBE_CLASS(Rocket, (BackpackItem), (), (), ())
};
