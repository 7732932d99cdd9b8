#pragma once

#include "engine/platform/AdvertPlatform.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/inventory/ItemConfigs.h"

class ItemSprites;
namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

// An advert on the screen: AdvertFullScreen, or the strip AdvertBanner, which has neither rays nor a countdown.
class AdvertView : public Component
{
public:
    void Advertise(const ItemConf& item, std::shared_ptr<Sprite> picture);
    void SetRewarded(bool isRewarded); // it pays when the countdown is over
    void ShowTime(double passed, double total);
    RectTransform& GetStrip() const { return *strip; }

    Ref<Button> closeBtn, pictureBtn;

private:
    Ref<RectTransform> strip, rays, picture;
    Ref<Graphic> background;
    Ref<Image> icon, countdown;
    Ref<Text> title, description, seconds, closeText;
    std::vector<Color> colors; // of backgrounds
    BOOST_DESCRIBE_CLASS(AdvertView, (), (closeBtn, pictureBtn), (),
        (strip, rays, picture, background, icon, countdown, title, description, seconds, closeText, colors))
};

// The game advertises its own things, and what they are good for. A rewarded advert closes by itself when it has paid;
// closed earlier, it doesn't pay. The others stay until they are closed.
class AdvertPicture : public Implements<IAdvertPicture>
{
public:
    AdvertPicture(ZelkGroup::Configs::IConfigHolder& configHolder, AdvertPlatform& platform);

    void Open(AdvertKind kind) override;
    bool Advance(double seconds) override;
    bool Close() override;
    void ShowBanner(bool isVisible) override;

    std::optional<ItemType> advertised; // for tests: always this one
    static constexpr double SecondsToReward = 10;

private:
    AdvertView& Show(const std::string& templateName, AdvertKind kind);
    ItemConf ChooseItem();

    ZelkGroup::Configs::IConfigHolder& _configHolder;
    AdvertPlatform& _platform;
    std::vector<ItemConf> _waiting; // each item once, before any comes again
    Ref<AdvertView> _view, _banner;
    double _passed = 0;
    bool _isRewarded = false, _isClosed = false;
};
