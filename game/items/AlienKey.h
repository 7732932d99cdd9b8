#pragma once

#include "game/items/CarryableItems.h"

// Glows once a panel has activated it.
class AlienKey : public Key
{
public:
    void SetState(bool isActivated);

protected:
    bool IsRemembered() const override { return true; }
    void OnItemRead(Item& item) override;

private:
    Ref<SceneObject> glowParticles;
    BOOST_DESCRIBE_CLASS(AlienKey, (Key), (), (), (glowParticles))
};
