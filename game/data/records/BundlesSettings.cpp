#include "game/data/records/BundlesSettings.h"

REGISTER_ASSET(BundlesSettings, "settings/bundles")
