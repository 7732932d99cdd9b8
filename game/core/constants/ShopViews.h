/*
 * Collects the string keys for shop views in one place, as inline constants that need no
 * definition in a source file. The constants come in two spellings: the first group is in
 * capitals, the later ones are spelled exactly like their text. What identifies a view is the
 * text, so renaming a constant is harmless while changing its string changes the key. Several keys
 * begin with another whole key, so they must be compared in full.
 */
#pragma once

// Keys under which the view pool hands out the parts of the shop's windows.
namespace Const
{
    // Many keys come in a Big and a Small form, and the size is part of the text.
    inline constexpr const char* SHOP_ITEMS_LAYOUT_BIG = "ShopItemsLayoutBig";
    inline constexpr const char* SHOP_ITEMS_LAYOUT_SMALL = "ShopItemsLayoutSmall";
    // This text also begins the next three keys, so a search by prefix would confuse them.
    inline constexpr const char* SHOP_PAGE = "ShopPage";
    inline constexpr const char* SHOP_PAGE_DOT = "ShopPageDot";
    inline constexpr const char* SHOP_PAGE_BUTTON = "ShopPageButton";
    inline constexpr const char* SHOP_PAGE_BUTTON_SEPARATOR = "ShopPageButtonSeparator";
    // Here and in the next key the text lacks the Shop that the constant's name begins with.
    inline constexpr const char* SHOP_RESTORE_BUTTON = "RestoreButton";
    inline constexpr const char* SHOP_SEE_MORE_BUTTON = "SeeMoreButton";
    inline constexpr const char* PAYOUT_ITEM = "PayoutItem";
    inline constexpr const char* PAYOUT_ITEM_INFO = "PayoutItemInfo";
    inline constexpr const char* BUY_BUTTON_BIG = "BuyButtonBig";
    inline constexpr const char* BUY_BUTTON_SMALL = "BuyButtonSmall";
    inline constexpr const char* BUY_BUTTON_APPLES_BIG = "BuyButtonApplesBig";
    inline constexpr const char* BUY_BUTTON_APPLES_SMALL = "BuyButtonApplesSmall";
    inline constexpr const char* ADS_BUTTON_BIG = "AdsButtonBig";
    inline constexpr const char* ADS_BUTTON_SMALL = "AdsButtonSmall";
    inline constexpr const char* SPECIAL_LABEL_BIG = "SpecialLabelBig";
    inline constexpr const char* DEFAULT_PRODUCT_TEXT = "DefaultProductText";
    // From here on a constant's name and its text are the same and should stay so.
    inline constexpr const char* AdsButtonBigGreen = "AdsButtonBigGreen";
    inline constexpr const char* TimerButtonBigGreen = "TimerButtonBigGreen";
    inline constexpr const char* AdsButtonSmallRed = "AdsButtonSmallRed";
    inline constexpr const char* BuyButtonSmallGreen = "BuyButtonSmallGreen";
    // Apples stands at the end here but before the size in BuyButtonApplesSmall, so keys can't be
    // put together by one rule.
    inline constexpr const char* BuyButtonSmallGreenApples = "BuyButtonSmallGreenApples";
    inline constexpr const char* BuyButtonBigBlue = "BuyButtonBigBlue";
    inline constexpr const char* BuyButtonBigGreen = "BuyButtonBigGreen";
    inline constexpr const char* BuyButtonBigPurple = "BuyButtonBigPurple";
    inline constexpr const char* ShopItemBigNew = "ShopItemBigNew";
    // The golden pass keys end with the size, while the plain and timer items add New after it.
    inline constexpr const char* GoldenPassShopItemBig = "GoldenPassShopItemBig";
    inline constexpr const char* TimerShopItemBigNew = "TimerShopItemBigNew";
    inline constexpr const char* TimerButtonSmallRed = "TimerButtonSmallRed";
    inline constexpr const char* ShopItemSmallNew = "ShopItemSmallNew";
    inline constexpr const char* GoldenPassShopItemSmall = "GoldenPassShopItemSmall";
    inline constexpr const char* TimerShopItemSmallNew = "TimerShopItemSmallNew";
    inline constexpr const char* LabelTimer = "LabelTimer";
    inline constexpr const char* InfoButton = "InfoButton";
    // This key and the next differ only in their endings, RenderedTexture and Renderer.
    inline constexpr const char* RidazizuSkinRenderedTexture = "RidazizuSkinRenderedTexture";
    inline constexpr const char* RidazizuSkinRenderer = "RidazizuSkinRenderer";
    inline constexpr const char* TextLocalizedView = "TextLocalizedView";
    inline constexpr const char* ImageView = "ImageView";
    inline constexpr const char* LabelDiscountView = "LabelDiscountView";
    inline constexpr const char* BuyButtonSmallRed = "BuyButtonSmallRed";
}
