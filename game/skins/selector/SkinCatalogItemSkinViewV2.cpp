/*
 * Draws one skin as a catalogue cell: background by rarity, icon, and marks read from the entry it
 * holds. SetSelectSkin has to come before ShowMarks or a click can use that entry. The icon
 * arrives later than the rest, as its sprite is awaited.
 */
#include "game/skins/selector/SkinCatalogItemSkinViewV2.h"

#include "engine/base/Random.h"
#include "game/shop/StoreSpriteHolder.h"

using namespace SelectSkinDataHelper;

REGISTER_COMPONENT(SkinCatalogItemSkinViewV2)

void SkinCatalogItemSkinViewV2::OnWake()
{
    View::OnWake();
    selectionButton->clicked.Add(this,
        [this]
        {
            OnSkinDataClick.Raise(_selectSkinData);
            // The listeners run first and may have switched this cell off.
            if (GetObject().IsActive())
                animation->Play("HouseCatalogItemButtonPush");
        });
}

void SkinCatalogItemSkinViewV2::OnPop()
{
    fade->SetAlpha(0);
    View::OnPop();
}

void SkinCatalogItemSkinViewV2::OnPush()
{
    animation->Stop();
    StopRoutine(std::exchange(_shaking, nullptr));
    View::OnPush();
}

void SkinCatalogItemSkinViewV2::SetSelectSkin(SelectSkinPointer data)
{
    _selectSkinData = std::move(data);
    const SkinRarity rarity = _selectSkinData->Rarity;
    // A rarity other than epic or rare gets the common background.
    backgroundImage->SetSprite(rarity == SkinRarity::EPIC ? epicBackground
            : rarity == SkinRarity::RARE                  ? rareBackground
                                                          : commonBackground);
    UpdateHouseIcon(_selectSkinData->Icon);
    ShowMarks();
}

void SkinCatalogItemSkinViewV2::ShowMarks()
{
    lockImage->SetEnabled(HasAttribute(*_selectSkinData, SelectSkinAttribute::Locked));
    equippedImage->SetEnabled(HasAttribute(*_selectSkinData, SelectSkinAttribute::IsEquipped));
    focusImage->SetEnabled(HasAttribute(*_selectSkinData, SelectSkinAttribute::IsFocused));
    const bool isNew = HasAttribute(*_selectSkinData, SelectSkinAttribute::IsNew);
    newImage->GetObject().SetActive(isNew);
    // ShowMarks runs again with every change of marks, so the old loop is stopped first to keep
    // two from shaking one cell.
    StopRoutine(std::exchange(_shaking, nullptr));
    if (isNew)
        _shaking = StartRoutine(ShakeAnim());
}

// The name is taken by value, as the coroutine may go on after SetSelectSkin has returned.
Task<> SkinCatalogItemSkinViewV2::UpdateHouseIcon(std::string icon)
{
    std::shared_ptr<Sprite> sprite = co_await _storeSpriteHolder->Find(icon);
    if (icon != _selectSkinData->Icon) // it shows another one by now
        co_return;
    houseImage->SetEnabled(sprite != nullptr);
    houseImage->SetSprite(std::move(sprite));
}

Routine SkinCatalogItemSkinViewV2::ShakeAnim()
{
    while (true)
    {
        // A draw of 2500 waits 2.5 seconds.
        co_await Seconds(Random::Range(1000, 10000) / 1000.0);
        animation->Play("HouseCatalogItemShake");
    }
}
