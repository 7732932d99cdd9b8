#include "game/items/StickyGun.h"

#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/StickyBullet.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(StickyGun)
REGISTER_COMPONENT(StickyBullet)

bool StickyGun::ReadyToShoot() const
{
    return ReferencesMediator->GetItemByTypeFromInventory(ItemType::StickyBullet) != nullptr;
}

void StickyGun::Reload() { WindowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::OUT_OF_BULLETS()); }

Task<> StickyGun::PerformShot()
{
    Item* bullets
        = ReferencesMediator->GetItemByTypeFromInventory(ItemType::StickyBullet, Const::DefaultInventoryTypes());
    if (bullets == nullptr)
    {
        Reload();
        co_return;
    }
    NextShot();
    if (_fireEffect)
        _fireEffect->Play();
    const std::string uid = bullets->UId().back();
    _batteriesSpawnHolder->RegisterDestroyed(uid); // the spawned ones are kept there, too
    bullets->RemoveUid({uid});
    Ref<BackpackItem> bullet;
    try
    {
        bullet = co_await _viewPool->PopAsync<BackpackItem>("StickyBullet");
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
    }
    if (!bullet)
    {
        _inventoryProvider->PlaceInInventory(_inventoryProvider->CreateItem(ItemType::StickyBullet), true);
        co_return;
    }
    bullet->RandomUid();
    ReferencesMediator->CreateItemWithUid(*bullet);
    ReferencesMediator->AddToScene(*bullet);
    SceneObject& object = bullet->GetObject();
    const Vector3 direction = BulletFireDirection();
    object.SetParent(nullptr);
    object.SetPosition(BulletFirePosition());
    object.LookAt(BulletFirePosition() + direction);
    object.SetActive(true);
    bullet->SetKinematic(false);
    if (auto* collider = object.Find<Collider>())
        collider->SetTrigger(false);
    object.SetLayer(Layers::StickyBullet());
    Launch(*bullet->Rigidbody(), direction * stickybulletSpeed);
    if (_fireSound)
        AudioSystem->PlaySound(_fireSound.path);
    HandleItem();
    TellShot();
}

// Whether there is anything to shoot.

void StickyGun::UpdateIndicator()
{
    if (_indicator && _loadMaterial != nullptr && _notLoadMaterial != nullptr)
        _indicator->SetSharedMaterial(ReadyToShoot() ? _loadMaterial : _notLoadMaterial);
}

void StickyGun::HandleItem()
{
    UpdateIndicator();
    UpdateHud();
}

void StickyGun::OnTookInHands()
{
    Gun::OnTookInHands();
    UpdateIndicator();
}

void StickyGun::OnPop()
{
    _inventoryProvider->OnPlaceItem.Add(this, &StickyGun::OnPickUpItem);
    ReferencesMediator->OnDropItem.Add(this, &StickyGun::OnDropItem);
    Gun::OnPop();
}

void StickyGun::OnPush()
{
    _inventoryProvider->OnPlaceItem.Remove(this, &StickyGun::OnPickUpItem);
    ReferencesMediator->OnDropItem.Remove(this, &StickyGun::OnDropItem);
    Gun::OnPush();
}
