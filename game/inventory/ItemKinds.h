/*
 * Defines small records for what an item remembers and the classes that put them under several
 * kinds through ItemOf. Each record compares by value and is described to Boost.Describe, so a new
 * field must also be named in its macro to be seen by reflection. The wrapper templates of the
 * catalogue derive from these classes.
 */
#pragma once

#include "game/inventory/Item.h"

// What the kinds of items remember, and the bases that several kinds share.

struct ItemTriggers
{
    // References, so the triggers must outlive this struct, and it can be copied but not assigned.
    Trigger &stackable, &swap, &beltShift;
};

enum class AlienParcelReceiver
{
    Zida = 0,
    Razad = 1,
    Rovere = 2,
    Brancy = 3,
    MrZod = 4,
    Ridazizu = 5,
    Kid = 6
};
BOOST_DESCRIBE_ENUM(AlienParcelReceiver, Zida, Razad, Rovere, Brancy, MrZod, Ridazizu, Kid)

struct AlienKeyAdditionalData
{
    bool isActivated = false;
    bool operator==(const AlienKeyAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(AlienKeyAdditionalData, (), (isActivated))

struct AlienParcelItemAdditionalData
{
    // Empty braces give the value 0, so a fresh record has Zida at both ends.
    AlienParcelReceiver sender{}, receiver{};
    bool operator==(const AlienParcelItemAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(AlienParcelItemAdditionalData, (), (sender, receiver))

struct EnergyCellAdditionalData
{
    int cellIndex = 0;
    bool isCollected = false;
    bool operator==(const EnergyCellAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(EnergyCellAdditionalData, (), (cellIndex, isCollected))

struct GunAdditionalData
{
    int shotsLeft = 0; // before it must be charged again
    bool operator==(const GunAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(GunAdditionalData, (), (shotsLeft))

struct SkinBoxAdditionalData
{
    std::vector<std::string> skins;
    bool operator==(const SkinBoxAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SkinBoxAdditionalData, (), (skins))

struct TrapAdditionalData
{
    bool isDischarged = false; // it has gone off and wants charging
    bool operator==(const TrapAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(TrapAdditionalData, (), (isDischarged))

class GunItem : public ItemOf<GunAdditionalData>
{
protected:
    using ItemOf::ItemOf;

private:
    bool IsEquipment() const override { return true; }
};

class TrapItem : public ItemOf<TrapAdditionalData>
{
public:
    // One battery would charge them all.
    bool CanStackWith(const Item& other) const override
    {
        // Tests this trap's own state first; the state of the other is left to
        // ItemOf::CanStackWith.
        return !AdditionalData().isDischarged && ItemOf::CanStackWith(other);
    }

protected:
    using ItemOf::ItemOf;

private:
    bool IsEquipment() const override { return true; }
};

class ParcelItem : public ItemOf<AlienParcelItemAdditionalData>
{
protected:
    using ItemOf::ItemOf;
};

class ActivatedKeyItem : public ItemOf<AlienKeyAdditionalData>
{
public:
    // Replaces the whole record, so a field added to it later would be reset here unless it is
    // passed too.
    void SetActivated() { SetAdditionalData({true}); }

protected:
    using ItemOf::ItemOf;
};
