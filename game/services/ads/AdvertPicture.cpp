/*
 * Draws the game's own adverts, full-screen or as a banner, each showing an item from the
 * configuration. For a full-screen one, Open builds the view and resets the state, Advance adds
 * the time it is given and answers false once the advert is over, and Close removes the view and
 * tells whether the reward time was reached. The banner has a view of its own and no clock. Both
 * are built by Show, which takes its item from ChooseItem and passes clicks on to the platform.
 */
#include "game/services/ads/AdvertPicture.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/Template.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/SpritesHolder.h"

REGISTER_COMPONENT(AdvertView)

namespace
{
    constexpr float raysSpeed = 6, swing = 4, swingSpeed = 1.6f; // degrees, and degrees or radians a second
    constexpr int finest = 6; // times the pixels of an item's usual picture: more would hold up the advert

    RectTransform::Anchor AnchorOf(AdvertPlatform::BannerPosition position)
    {
        using Anchor = RectTransform::Anchor;
        constexpr Anchor anchors[] = {Anchor::Bottom, Anchor::Top, Anchor::TopLeft, Anchor::TopRight, Anchor::Bottom,
            Anchor::BottomLeft, Anchor::BottomRight, Anchor::Center};
        return anchors[int(position)];
    }
}

void AdvertView::Advertise(const ItemConf& item, std::shared_ptr<Sprite> picture)
{
    // Layout heights count against a screen 1080 high. An icon of 300 on a screen of 2160 covers
    // 600 pixels; for a picture 128 high that is 4.7, so the picture five times finer is taken.
    const float pixels = RectTransform::Of(icon->GetObject())->GetSize().y * float(Screen::GetHeight()) / 1080;
    icon->SetSprite(picture->GetFiner(std::clamp(int(std::lround(pixels / picture->GetHeight())), 1, finest)));
    title->SetTerm(item.name);
    description->SetTerm(item.description);
    // The same item type keeps its colour, and types beyond the list start over. The list needs at
    // least one colour, or the remainder divides by zero.
    background->SetColor(colors[std::size_t(item.type) % colors.size()]);
}

void AdvertView::SetRewarded(bool isRewarded)
{
    closeText->SetTerm(isRewarded ? "ADVERT_CLOSE_UNPAID" : "ADVERT_CLOSE");
    countdown->GetObject().GetParent()->SetActive(isRewarded); // with its track
}

void AdvertView::ShowTime(double passed, double total)
{
    rays->GetTransform().SetLocalEulerAngles({0, 0, float(passed) * raysSpeed});
    picture->GetTransform().SetLocalEulerAngles({0, 0, std::sin(float(passed) * swingSpeed) * swing});
    // After 2.5 of 10 seconds the ring is three quarters full and the text says 8, as 7.5 is
    // rounded up; 0 appears only when the time is over.
    countdown->SetFillAmount(float(1 - passed / total));
    seconds->SetText(std::to_string(int(std::ceil(total - passed))));
}

AdvertPicture::AdvertPicture(ZelkGroup::Configs::IConfigHolder& configHolder, AdvertPlatform& platform)
    : _configHolder(configHolder)
    , _platform(platform)
{
    if (Window::Current() != nullptr) // where nobody looks, the time just passes
        platform.ShowOn(*this);
}

void AdvertPicture::Open(AdvertKind kind)
{
    _isRewarded = kind == AdvertKind::Rewarded;
    _isClosed = false;
    _passed = 0;
    _view = Show("AdvertFullScreen", kind);
    _view->SetRewarded(_isRewarded);
    _view->closeBtn->clicked.Add(this, [this] { _isClosed = true; });
    // Draws the full countdown at once, without moving the clock.
    Advance(0);
}

bool AdvertPicture::Advance(double seconds)
{
    // The back key counts only after some time has passed, so the press that is still down as the
    // advert opens can't close it.
    _isClosed |= _passed > 0 && Input::IsKeyPressed(Input::backKey);
    // Leaves before the time is added: a rewarded advert closed at 9.9 seconds stays unpaid,
    // however long this step was.
    if (_isClosed)
        return false;
    _passed += seconds;
    _view->ShowTime(_passed, SecondsToReward);
    return !_isRewarded || _passed < SecondsToReward;
}

bool AdvertPicture::Close()
{
    if (_view)
        _view->GetObject().Destroy();
    // Goes by time alone, whatever the kind of advert.
    return _passed >= SecondsToReward;
}

void AdvertPicture::ShowBanner(bool isVisible)
{
    // The old strip goes first, so showing twice replaces it, with a new item and the platform's
    // present position.
    if (_banner)
        _banner->GetObject().Destroy();
    if (!isVisible)
        return;
    _banner = Show("AdvertBanner", AdvertKind::Banner);
    _banner->GetStrip().SetAnchor(AnchorOf(_platform.bannerPosition));
}

AdvertView& AdvertPicture::Show(const std::string& templateName, AdvertKind kind)
{
    SceneObject& object = Assets::Load<Template>(templateName)->Instantiate(SceneManager::Current().GetKept());
    AdvertView& view = *object.Find<AdvertView>();
    view.pictureBtn->clicked.Add(this, [this, kind] { _platform.clicked.Raise(kind); });
    const ItemConf item = ChooseItem();
    const auto icons = Assets::Load<ItemSprites>("ItemSprites");
    const auto& sprites = icons->itemSprites;
    const auto sprite = std::find_if(sprites.begin(), sprites.end(),
        [&](const ItemSprites::ItemSprite& each) { return each.itemType == item.type; });
    // An item type without an entry in ItemSprites gets the picture "Advert".
    view.Advertise(item, Assets::Load<Sprite>(sprite == sprites.end() ? "Advert" : sprite->spriteName));
    return view;
}

// What belongs to a quest would tell its end.
ItemConf AdvertPicture::ChooseItem()
{
    ItemsConfig config;
    _configHolder.Get(config);
    // A fixed item takes nothing from _waiting, so the round goes on where it was.
    if (advertised)
        return config.GetConfByItemType(*advertised);
    // Refilled only when used up, so a changed configuration shows in the next round. The last
    // item of one round may open the next.
    if (_waiting.empty())
        std::copy_if(config.items.begin(), config.items.end(), std::back_inserter(_waiting),
            [](const ItemConf& item) {
                return std::find(item.attributes.begin(), item.attributes.end(), ItemAttribute::Special)
                    == item.attributes.end();
            });
    // Still empty when the configuration has no item but special ones; the advert then shows a
    // default ItemConf.
    if (_waiting.empty())
        return {};
    const auto chosen = _waiting.begin() + Random::Range(0, int(_waiting.size()));
    // Copied before the erase, which makes the iterator invalid.
    const ItemConf item = *chosen;
    _waiting.erase(chosen);
    return item;
}
