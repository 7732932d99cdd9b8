/*
 * Turns a fixed list of layer names into a bit mask on the first call and keeps it.
 */
#include "game/core/constants/Layers.h"

unsigned Layers::PlayerRaycasterDefaultLayerMask()
{
    static const unsigned mask
        = ObjectLayers::Mask({"Default", "TransparentFX", "Ignore Raycast", "Water", "UI", "GUILayer", "HandLayer",
            "PuzzleLayer", "Glass", "StickyBullet", "EnemyLayer", "InteriorStuff", "InteriorCull", "RaycastOnly"});
    return mask;
}
