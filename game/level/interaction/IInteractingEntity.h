#pragma once

class Component;

// A character that comes to doors and other level objects.
struct IInteractingEntity
{
    virtual ~IInteractingEntity() = default;
    virtual Component& GetInfo() = 0; // tells the player from an enemy
};
