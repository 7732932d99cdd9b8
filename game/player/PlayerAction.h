#pragma once

#include "engine/container/Container.h"

class BackpackItem;
class LockBase;

// Moments of the player's life, for quests, the HUD and levels.
class PlayerAction : public Implements<IDisposable>
{
public:
    Signal<> Jump;
    Signal<LockBase&> OnLockOpened;
    Signal<> WalkedThroughDoor, DoorClick;
    Signal<> TakeRegularItem; // a plain thing, into the hands
    Signal<> Take; // anything
    Signal<BackpackItem&> TakeBackpackItem;
    Signal<> PushPullHint; // something takeable is looked at
    Signal<float> OnThrowHold; // the force reached, in every frame
    Signal<> OnInventoryUpdate, ExitFromSaveZone;

    void Dispose() override
    {
        for (Signal<>* each : {&DoorClick, &TakeRegularItem, &Take, &PushPullHint, &ExitFromSaveZone})
            *each = {};
        TakeBackpackItem = {};
        OnThrowHold = {};
    }
};
