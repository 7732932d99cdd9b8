#pragma once

#include "engine/base/Records.h"
#include "engine/scene/Component.h"

// An opening, usually a doorway, that hides what is behind it while it is closed.
class OcclusionPortal : public Component
{
public:
    bool isOpen = true;
    Vector3 center, size = Vector3::one;

    static const std::vector<OcclusionPortal*>& All(); // running ones
    void OnEnable() override;
    void OnDisable() override;

private:
    BOOST_DESCRIBE_CLASS(OcclusionPortal, (), (isOpen, center, size), (), ())
};
