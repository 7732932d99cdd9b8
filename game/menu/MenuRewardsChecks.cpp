/*
 * Checks authored reward data and reports what the menu couldn't show or pay. The calendar and the
 * reel are read from their JSON records by functions registered at start-up; the television and
 * the wheel are checked by their own components, against a record and against their sector assets.
 * Where a mistake doesn't rule out the rest, the check goes on, so one run can name several.
 */
#include "engine/scene/ContentCheck.h"
#include "game/inventory/ItemType.h"
#include "game/menu/MenuRewardsInstaller.h"
#include "game/menu/dailybonus/DailyBonusWindows.h"
#include "game/menu/prizereel/PopupRandomGiftSpinner.h"
#include "game/menu/tv/QuillonTv.h"

namespace
{
    void CheckCalendar(const JsonIn& in)
    {
        constexpr std::size_t daysOfWeek = 7;
        DailyBonusConfig calendar;
        if (!Records::Read(in, calendar))
            return;
        const auto& days = calendar.itemConfigs;
        // Emptiness needs its own test: 0 % 7 is 0, so no days at all would pass as whole weeks.
        if (days.empty() || days.size() % daysOfWeek != 0)
            in.Report("wants whole weeks, not " + std::to_string(days.size()) + " days");
        for (std::size_t i = 0; i < days.size(); ++i)
        {
            // Days count from 0 in list order. DailyBonusProvider::FindDay returns the first
            // match, so a number used twice would hide its second entry.
            if (days[i].day != int(i))
                in.Report("has day " + std::to_string(days[i].day) + " in place " + std::to_string(i));
            // FindDay treats a day without payouts as missing, so it could never be claimed and
            // the calendar would stop there.
            if (days[i].payouts.empty())
                in.Report("gives nothing on day " + std::to_string(i));
            for (const ProductPayout& payout : days[i].payouts)
                if (!payout.view.empty() && !Assets::Has<Sprite>(payout.view))
                    in.Report("shows day " + std::to_string(i) + " with \"" + payout.view + "\", which isn't a sprite");
        }
    }

    void CheckReel(const JsonIn& in)
    {
        GiftSpinnerConfig reel;
        if (!Records::Read(in, reel))
            return;
        if (reel.rewardItems.size() != GiftScrollingPanel::CardCount)
            in.Report("wants " + std::to_string(GiftScrollingPanel::CardCount) + " cards");
        // With no cards the loop doesn't run, so front() is never asked of an empty list. The
        // first bad card ends the check.
        for (const RewardItem& card : reel.rewardItems)
            if (card.weight != reel.rewardItems.front().weight || card.weight <= 0)
                return in.Report("has cards of unequal weight: repeat a card that shall come more often");
    }

    [[maybe_unused]] const bool areChecked[]
        = {ContentCheck::Add("resources/RemoteConfigs/DailyBonusConfig.json", &CheckCalendar),
            ContentCheck::Add("resources/RemoteConfigs/GiftSpinnerConfig.json", &CheckReel)};
}

void QuillonTvView::CheckAuthored(const JsonIn& in) const
{
    ScenarioView::CheckAuthored(in);
    QuillonTvSettings settings;
    Assets::ReadRecord("resources/RemoteConfigs/QuillonTvSettings.json", settings);
    if (settings.items.size() != _itemsView.size())
        in.Report("has " + std::to_string(_itemsView.size()) + " places for the "
            + std::to_string(settings.items.size()) + " gifts of QuillonTvSettings");
}

void MenuRewardsInstaller::CheckAuthored(const JsonIn& in) const
{
    const auto& sectors = _wheelOfFortune.FortuneSectorsInfo;
    if (sectors.size() != WheelOfFortuneModel::CountFortuneSector)
        in.Report("wants a list of bundles for each sector of the wheel");
    for (std::size_t i = 0; i < sectors.size(); ++i)
    {
        if (sectors[i] == nullptr)
            continue; // its asset is at fault, and reported
        const auto& lists = sectors[i]->Bundles();
        // Neither apples nor an item: such a bundle is a further spin.
        const auto isSpin = [](const BundleData& each) { return !each.isApples && each.rewardItem == nullptr; };
        if (lists.empty() || lists[0].bundles.empty())
            in.Report("has nothing to win in sector " + std::to_string(i));
        else if (std::any_of(lists[0].bundles.begin(), lists[0].bundles.end(), isSpin)
            && (i != 0 || lists.size() < 2 || lists[1].bundles.empty()))
            in.Report("has further spins in sector " + std::to_string(i)
                + ": they belong to the first, with a second list that takes their place");
    }
}
