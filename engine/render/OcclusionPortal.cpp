#include "engine/render/OcclusionPortal.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(OcclusionPortal)

static std::vector<OcclusionPortal*> running;

const std::vector<OcclusionPortal*>& OcclusionPortal::All() { return running; }
void OcclusionPortal::OnEnable() { running.push_back(this); }
void OcclusionPortal::OnDisable() { std::erase(running, this); }
