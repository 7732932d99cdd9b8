#include "engine/scene/RegisterComponent.h"

// Marks the parts of a scene that were prepared by hand; it does nothing.
class DummyPartsPrepare : public Component
{
};

REGISTER_COMPONENT(DummyPartsPrepare)
