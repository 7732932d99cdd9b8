#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/menu/MenuConfigs.h"
#include "game/menu/notifications/PushNotifications.h"

namespace GameScripts::Configs
{
    struct IConfigHolder;
}

struct QuillonTvDto
{
    int amountWatchedVideos = 0; // today
    std::int64_t lastWatchedVideoAds = 0; // milliseconds of the game's clock
    bool operator==(const QuillonTvDto&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuillonTvDto, (), (amountWatchedVideos, lastWatchedVideoAds))

// How far the player has come on the television's track. Each day begins anew.
class QuillonTvDataHolder : public Extends<DataHolder<QuillonTvDto>>
{
public:
    QuillonTvDataHolder(GameScripts::Configs::IConfigHolder& configHolder, ILocalDataProvider& localDataProvider,
        TimeHelper& timeHelper, RegistryHolder& registryHolder);
    void Inject() { UpdateSettings(); }

    const std::vector<ItemData>& Items() const { return _settings.items; } // none before the configuration has come
    int AmountWatchedVideos() { return IsNewDay() ? 0 : Data().amountWatchedVideos; }
    bool IsMaxAmountRewards() { return AmountWatchedVideos() >= int(Items().size()); }
    int TimeToEnable(); // seconds until the next video
    void WatchedVideos(); // one more

    Signal<> QuillonTvSettingsChanged, QuillonTvDataChanged;

private:
    bool IsNewDay();
    Task<> UpdateSettings();
    void OnQuillonTvSettingsChanged(const QuillonTvSettings& settings);

    GameScripts::Configs::IConfigHolder& _configHolder;
    TimeHelper& _timeHelper;
    QuillonTvSettings _settings; // with its traps drawn
};

// Holds back the television's note while there is nothing left to get.
class QuillonTvNotificationValidator : public Implements<INotificationValidator>
{
public:
    QuillonTvNotificationValidator(
        QuillonTvDataHolder& quillonTvDataHolder, ZelkGroup::Configs::IConfigHolder& configHolder);
    bool ValidateNotification(const Notification& notification) override;

private:
    QuillonTvDataHolder& _quillonTvDataHolder;
    ZelkGroup::Configs::IConfigHolder& _configHolder;
};
