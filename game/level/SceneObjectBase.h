#pragma once

#include "engine/container/Container.h"

// An authored reference to something in a scene that is known by kind and name.
class SceneObjectBase
{
public:
    virtual ~SceneObjectBase() = default;
    virtual const TypeId& ObjectType() const = 0;
};
