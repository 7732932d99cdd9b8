#pragma once

#include "game/inventory/Damageable.h"
#include "game/level/locks/LockBase.h"

enum class ItemType;

class Item;
class Rigidbody;

// Opens with a thing of one type from belt or backpack.
class LockKey : public LockBase, public IBulletDamageable
{
public:
    void UpdateHud() override;
    bool CheckCanInteractWithLock() const override;
    void Open() override;
    void SetUnlocked() override;
    void SetLocked() override; // what had hidden or come apart is back
    void HandleBulletHit(BulletAttribute attributes) override;

protected:
    virtual Task<> AnimationSequence();
    virtual void HideOpenedLock();
    virtual void ShowClosedLock();
    virtual void HandleBulletInteraction();
    void MakeWay(); // what is left of it neither stops anybody nor can be used

    ItemType _keyType{}; // none: no key needed
    bool _consumeKey = false; // otherwise it comes into the hands
    bool _hideOpenedLock = true; // otherwise it stays to be seen, out of reach
    bool _openWithShocker = false;

private:
    Task<> OpenWithKey();
    Task<> ShowKey(Ref<Item> key);
    BOOST_DESCRIBE_CLASS(LockKey, (LockBase), (), (_keyType, _consumeKey, _hideOpenedLock, _openWithShocker), ())
};

struct RotatingPart
{
    Ref<Transform> target;
    Vector3 endRotation; // local, degrees
};
BOOST_DESCRIBE_STRUCT(RotatingPart, (), (target, endRotation))

// Comes apart as it opens: some of it falls, some of it swings aside.
class LockKeyWithPhysics : public LockKey
{
protected:
    Task<> AnimationSequence() override;
    void HideOpenedLock() override;
    void ShowClosedLock() override;

private:
    struct ClosedPart
    {
        Ref<Transform> part;
        Vector3 position; // local
        Quaternion rotation;
    };
    void RememberClosedParts();
    void HidePhysicsParts();

    std::vector<Ref<Rigidbody>> _physicsParts;
    std::vector<RotatingPart> _rotatingParts;
    std::vector<ClosedPart> _closedParts; // as they were before they first moved
    BOOST_DESCRIBE_CLASS(LockKeyWithPhysics, (LockKey), (), (), (_physicsParts, _rotatingParts))
};
