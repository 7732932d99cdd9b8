/*
 * Registers AdMobConfigs as an asset under the path "settings/adverts".
 */
#include "game/services/ads/AdMobConfigs.h"

REGISTER_ASSET(AdMobConfigs, "settings/adverts")
