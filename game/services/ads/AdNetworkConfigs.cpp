/*
 * Registers AdNetworkConfigs, with its advert unit names, under "settings/adverts".
 */
#include "game/services/ads/AdNetworkConfigs.h"

REGISTER_ASSET(AdNetworkConfigs, "settings/adverts")
