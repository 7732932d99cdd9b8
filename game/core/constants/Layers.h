/*
 * Looks up a layer's index by name on each call, and joins a list of such indices into one bit
 * mask.
 */
#pragma once

#include "engine/scene/ObjectLayers.h"

#include <vector>

// The layers that the game's rules name.
namespace Layers
{
    inline int Default() { return ObjectLayers::Find("Default"); }
    inline int Player() { return ObjectLayers::Find("PlayerLayer"); }
    inline int Enemy() { return ObjectLayers::Find("EnemyLayer"); }
    inline int DoorProcessingInteracting() { return ObjectLayers::Find("DoorProcessingInteractingLayer"); }
    inline int MiniMapRender() { return ObjectLayers::Find("MiniMapRenderLayer"); }
    inline int Hand() { return ObjectLayers::Find("HandLayer"); }
    inline int ItemInHands() { return ObjectLayers::Find("ItemInHands"); }
    inline int StickyBullet() { return ObjectLayers::Find("StickyBullet"); }
    inline int BillboardText() { return ObjectLayers::Find("BillboardText"); }
    inline int ThrownItem() { return ObjectLayers::Find("ThrownItem"); }

    unsigned PlayerRaycasterDefaultLayerMask();

    inline unsigned ToMask(const std::vector<int>& layers)
    {
        // Each index must lie in 0 to 31, as a shift outside that range is undefined; {0, 3} gives
        // 1 | 8 = 9, and an empty list gives 0.
        unsigned mask = 0;
        for (const int layer : layers)
            mask |= 1u << layer;
        return mask;
    }
}
