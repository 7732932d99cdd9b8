/*
 * Acts at random for a set time and checks that the game comes through it in order. Both tests run
 * the same loop: a round of up to 25 calls of Rage, then a check, until the time is up, something
 * fails or the player has left the scene; with time left, the next seed starts a new journey.
 * Storm rages in a level, listening to the log and to apples being spent, and CalmDown then closes
 * all and compares the state. Customer shops in the menu and keeps its own books from the
 * analytics events, which CheckBooks holds against the real balance and goods.
 */
#include "engine/base/Random.h"
#include "engine/platform/AdvertPlatform.h"
#include "engine/platform/AnalyticsPlatform.h"
#include "engine/render/Screen.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ElementFinder.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryDependencyHolder.h"
#include "game/player/AlienTabletController.h"
#include "game/player/PlayerStateHolder.h"
#include "game/quests/engine/QuestHintHolder.h"
#include "game/quests/journal/QuestRewardPopupData.h"
#include "game/shop/IStoreProvider.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/skins/city/CitySkinProductHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewUi.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/inventory/InventoryViewCell.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/SaveGamePopupOpenData.h"
#include "tests/journeys/PlayerJourney.h"

#include <fmt/format.h>

#include <set>

namespace
{
    // A button that isn't spared, or any place now and then.
    Vector2 AnyPlace(Scene& scene, const std::set<std::string>& spared)
    {
        // Each button counts once whatever its size, so small ones are pressed as often as large
        // ones. The centre is that of the visible part, which keeps a half covered button
        // reachable.
        std::vector<Vector2> places;
        for (const Selectable* each : scene.FindAll<Selectable>())
            if (const auto area = ElementFinder::GetVisiblePart(each->GetRectTransform());
                area && !spared.contains(each->GetObject().name))
                places.push_back(area->GetCenter());
        // Range leaves out its upper end for integers, which the index below depends on. One press
        // in five thus goes anywhere on the screen, and with no button in sight all of them do.
        return places.empty() || Random::Range(0, 5) == 0
            ? Vector2{Random::Range(0.0f, float(Screen::GetWidth())), Random::Range(0.0f, float(Screen::GetHeight()))}
            : places[std::size_t(Random::Range(0, int(places.size())))];
    }

    std::string LevelToStay() // STAY_LEVEL=Level1: one of the story's
    {
        // Read on each call, as IsInLevel also compares the scene's name with it.
        const char* given = std::getenv("STAY_LEVEL");
        return given == nullptr ? "TestScene" : given;
    }

    // Somebody who presses whatever he sees.
    class Storm : public PlayerJourney
    {
    public:
        explicit Storm(std::uint64_t seed)
            : PlayerJourney(LevelToStay(), seed)
        {
            Log::Written().Add(&_ears, [this](const Log::Message& message) { Hear(message); });
            // A price of exactly 50 counts as one hint paid for, any other as none. CalmDown
            // compares the sum with the hints opened.
            Apples().OnApplesReduce.Add(&_ears, [this](int price) { _paid += price == 50 ? 1 : 0; });
            // Repetition is the weight: of ten entries, three press anything and two press a key,
            // and the other five kinds have one each.
            _steps = {&Storm::PressAnything, &Storm::PressAnything, &Storm::PressAnything, &Storm::PressTwice,
                &Storm::DragAnything, &Storm::PressKey, &Storm::PressKey, &Storm::OpenAnything, &Storm::ChangeScreen,
                &Storm::ChangeAdverts};
        }
        ~Storm() override
        {
            // Undoes what ChangeAdverts and ChangeScreen have set, as these settings outlast the
            // journey.
            AdvertPlatform::Current().showing = ServiceAnswer::Success;
            AdvertPlatform::Current().framesToAnswer = 2;
            Localisation::SetLanguage("English");
            Screen::SetSize(1280, 720);
        }
        // The pause of 1 to 24 steps is often shorter than what the action has begun, so the next
        // one can come in the middle of it.
        void Rage()
        {
            (this->*_steps[std::size_t(Random::Range(0, int(_steps.size())))])();
            Step(Random::Range(1, 25));
        }
        // Caught, the player starts the level again.
        void ComeBack()
        {
            // First of all, because TapToContinue looks for the English words and ChangeScreen may
            // have left any language.
            Localisation::SetLanguage("English");
            Until(
                "he is in the level",
                [&]
                {
                    // Tapping is part of the waiting: it is tried again on each round until the
                    // level is back.
                    TapToContinue();
                    // Being in the menu ends the wait too, or a journey that has left the level
                    // would run into the limit. A screen blocker is waited out, except while the
                    // player is frozen or caught.
                    return IsAway()
                        || (IsInLevel()
                            && (!Get<IWindowHandler>().IsOpenOrOpening(WindowType::ScreenBlocker) || IsStill()));
                },
                1800);
        }
        bool TapToContinue()
        {
            if (!Sees("Tap to continue"))
                return false;
            Tap({float(Screen::GetWidth()) / 2, float(Screen::GetHeight()) / 2});
            return true;
        }
        bool IsAway() { return GetScene().GetName() == "DuziZireVaro"; } // in the menu
        // Closes everything, then all is as if nothing had been.
        void CalmDown()
        {
            ComeBack();
            if (IsAway())
                return;
            auto& windows = Get<IWindowHandler>();
            // ChangeAdverts may have left an answer time of up to 89 frames, which would eat into
            // the limits below.
            AdvertPlatform::Current().framesToAnswer = 2;
            int quietFrames = 0; // what had to wait may open now
            Until(
                "nothing covers the level",
                [&]
                {
                    // TapToContinue comes first and acts as well as asks, so it runs on each
                    // round, whatever the other conditions say.
                    bool isQuiet = !TapToContinue() && !Time().IsPause()
                        && !(IsInLevel() && IsStill()); // he thaws, or begins again
                    // Windows that aren't modal may stay open. Closing one makes the round a loud
                    // one, since another window may have waited behind it.
                    for (ScenarioView* view : GetScene().FindAll<ScenarioView>())
                        if (Contains(view->Attributes(), WindowAttribute::Modal) && windows.IsOpen(view->Type()))
                        {
                            windows.CloseWindow(view->Type());
                            isQuiet = false;
                        }
                    // One loud round starts the count again. It takes 91 quiet ones in a row to
                    // pass.
                    quietFrames = isQuiet ? quietFrames + 1 : 0;
                    return quietFrames > 90;
                },
                2400);
            // The checks below need the level and its player; without them there is nothing to
            // compare.
            if (!IsInLevel()) // he has just left
                return;
            EXPECT_FALSE(Time().IsPause());
            for (const PlayerState state : {PlayerState::IsCaught, PlayerState::IsControlDisabled})
                EXPECT_FALSE(Get<PlayerStateHolder>().HasState(state)) << int(state);
            // What a cell shows must be what the inventory holds at its place, or a drag was left
            // half done.
            auto& items = Get<InventoryDependencyHolder>().ItemsHolder;
            for (InventoryViewCell* cell : GetScene().FindAll<InventoryViewCell>())
                EXPECT_EQ(cell->CurrentItem(), items.GetItem(cell->Coord())) << cell->GetObject().name;
            // Hints with counts of 1, 3 and 2 give 0 + 2 + 1 = 3 opened ones, so up to 3 payments
            // are in order. A fourth would have bought nothing.
            int opened = 0;
            for (const auto& quest : game.GetContainer().Resolve<QuestHintHolder>().Data().containers)
                for (const HintState& state : quest.data.hintStates)
                    opened += state.boughtCount - 1; // the first one is free
            EXPECT_LE(_paid, opened);
            // Errors gather over the whole journey, so one logged in an earlier round still shows
            // here.
            EXPECT_TRUE(_faults.empty()) << _faults;
        }

    private:
        // The name alone isn't enough: the scene can be there before its player is.
        bool IsInLevel() { return GetScene().GetName() == LevelToStay() && GetScene().FindById("player") != nullptr; }
        bool IsStill() // frozen, or just caught
        {
            const auto& states = Get<PlayerStateHolder>();
            return states.HasState(PlayerState::IsFrozen) || states.HasState(PlayerState::IsCaught);
        }
        TimeManager& Time() { return game.GetContainer().Resolve<TimeManager>(); }
        IApplesHolder& Apples() { return game.GetContainer().Resolve<IApplesHolder>(); }
        // Gathers errors for CalmDown instead of failing at once. From 2000 characters on nothing
        // is added, which keeps the first errors, the likely cause of the rest.
        void Hear(const Log::Message& message)
        {
            const bool isKnown = message.text.find("not bound controller") != std::string::npos; // a shop to come
            if (message.level >= Log::Level::Error && !isKnown && _faults.size() < 2000)
                _faults += message.text + "\n";
        }
        // The two spared buttons can still be hit by a press at a random place, so the callers
        // have to ask IsAway all the same. The :: is needed because this method hides the function
        // of the same name.
        Vector2 AnyPlace() { return ::AnyPlace(GetScene(), {"Menu", "Yes"}); }
        void PressAnything() { Tap(AnyPlace()); }
        void PressTwice()
        {
            // Chosen once for both taps: the second hits the same spot, whatever the first has
            // brought up there.
            const Vector2 place = AnyPlace();
            Tap(place);
            Tap(place);
        }
        void DragAnything() { Slide(AnyPlace(), AnyPlace(), 8); }
        void PressKey()
        {
            static const char* const keys[] = {"Escape", "Escape", "B", "J", "P", "E", "F", "1", "Space", "Tab"};
            Key(keys[Random::Range(0, int(std::size(keys)))]);
        }
        void OpenAnything()
        {
            // After a way out into the menu the rest of the round goes on, and these windows
            // belong to the level.
            if (!IsInLevel())
                return;
            auto& windows = Get<IWindowHandler>();
            // Comes with each call, so that the presses that follow find something to spend.
            Apples().AddGoldenApples(30, nullptr);
            // Gives 0 to 7, and 7 falls to the default.
            switch (Random::Range(0, 8))
            {
                case 0:
                    return windows.OpenWindow(WindowType::PopupReborn, RebornOpenData());
                case 1:
                    return windows.OpenWindow(
                        WindowType::SaveGamePopup, SaveGamePopupOpenData{AdsType::Rewarded, 20, 20, 15, {}});
                case 2:
                    return windows.OpenWindow(WindowType::ChestView, false);
                case 3:
                    return windows.OpenWindow(WindowType::QuestHintPopup);
                case 4:
                    return windows.OpenWindow(WindowType::DetectiveTutorialWindow);
                case 5:
                    return windows.OpenWindow(WindowType::SchemaPortalActivation);
                case 6:
                    return windows.OpenWindow(WindowType::QuestRewardWindow,
                        QuestRewardPopupData{
                            {{PayoutId::GoldenApple, "", 1, ""}, {PayoutId::Skin, "SKIN_NEIGHBOUR_POSTMAN", 1, ""}},
                            {}});
                default:
                    return windows.OpenWindow(WindowType::PopupText, std::string("Storm"));
            }
        }
        void ChangeScreen()
        {
            static constexpr int sizes[][2] = {{1024, 768}, {1280, 720}, {2340, 1080}, {960, 540}};
            // The bound has to follow the length of the list above.
            const auto& size = sizes[Random::Range(0, 4)];
            Screen::SetSize(size[0], size[1]);
            const auto& languages = Localisation::GetLanguages();
            Localisation::SetLanguage(languages[std::size_t(Random::Range(0, int(languages.size())))].first);
        }
        void ChangeAdverts()
        {
            // Success stands twice, so half of the draws let an advert succeed and a quarter each
            // refuse it or fail.
            static constexpr ServiceAnswer answers[]
                = {ServiceAnswer::Success, ServiceAnswer::Success, ServiceAnswer::Refusal, ServiceAnswer::Failure};
            AdvertPlatform::Current().showing = answers[Random::Range(0, 4)];
            AdvertPlatform::Current().framesToAnswer = Random::Range(1, 90);
        }

        Object _ears; // a journey is none
        std::vector<void (Storm::*)()> _steps;
        std::string _faults;
        int _paid = 0; // hints
    };

    double Now() { return FrameLoop::Current().GetClock().realTime; }
    double SecondsToStay() // an hour: STAY_SECONDS=3600
    {
        const char* given = std::getenv("STAY_SECONDS");
        // Text that is no number gives 0; then neither loop starts, and the test of the purchases
        // fails for want of any.
        return given == nullptr ? 30 : std::atof(given);
    }

    // The same player with money, in the menu: all of it goes where the books say, and nothing is bought by the second
    // press of a double click.
    class Customer : public Journey
    {
    public:
        explicit Customer(std::uint64_t seed)
            : Journey("StartScene", seed)
        {
            WaitFor("Play", 900);
            Step(60);
            // Read in the same step as the listener is added. A step in between could change the
            // apples without the books hearing of it.
            _balance = Apples().GetGoldenApplesCount();
            AnalyticsPlatform::Current().logged.Add(
                &_ears, [this](const auto& name, const auto& parameters) { Write(name, parameters); });
        }
        // The reverse of Storm's: here the menu is the place to stay in.
        bool IsAway() { return GetScene().GetName() != "DuziZireVaro"; }
        void Rage()
        {
            // These names start or resume a game. They are spared as long as a button is aimed at,
            // though not by a random place.
            static const std::set<std::string> waysOut{
                "Yes", "Go", "New game", "Continue", "Play as a ghost", "Start anew", "Story"};
            const Vector2 place = AnyPlace(GetScene(), waysOut);
            // Of eight draws, two press Escape, three tap twice on one place, one opens a window
            // and the last two tap once.
            switch (Random::Range(0, 8))
            {
                case 0:
                case 1:
                    Key("Escape");
                    break;
                case 2:
                case 3:
                case 4:
                    Tap(place);
                    Tap(place);
                    break;
                case 5:
                    // The gift has to reach Write as an event like any other income, or CheckBooks
                    // would find more apples than the books have.
                    if (Apples().GetGoldenApplesCount() < 300)
                        Apples().AddGoldenApples(1000, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
                    OpenAnything();
                    break;
                default:
                    Tap(place);
            }
            Step(Random::Range(1, 40));
        }
        // Goes through all purchases since the start each time, so goods that vanish later are
        // noticed too.
        void CheckBooks()
        {
            EXPECT_EQ(Apples().GetGoldenApplesCount(), _balance);
            std::map<ItemType, int> items;
            std::map<std::string, int> prices;
            for (const std::string& id : _bought)
            {
                const IStoreProvider::Product product = Get<IStoreProvider>().GetProduct(id);
                // Summed by product: one bought twice at 40 must show 80 spent. A double charge
                // for a single purchase would show 80 against 40.
                prices[id] += product->price;
                // The second condition fills in the type, and it runs only for backpack items. A
                // payout of a kind not named here is passed over.
                for (const ProductPayout& each : product->payouts)
                    if (ItemType type{}; each.id == PayoutId::BackPackItem && Records::EnumFromText(each.name, type))
                        items[type] += each.count;
                    else if (each.id == PayoutId::Skin)
                        EXPECT_FALSE(Get<SkinsController>().IsSkinLocked(each.name)) << id;
                    else if (each.id == PayoutId::HouseSkin)
                        EXPECT_TRUE(Get<HouseSkinSavesHolder>().IsSkinBought(each.name)) << id;
                    else if (each.id == PayoutId::CitySkinElement || each.id == PayoutId::CitySkinBundle)
                        EXPECT_TRUE(Get<CitySkinProductHolder>().IsBought(id)) << id;
            }
            // At least, not exactly: the player may have owned some before or got them in other
            // ways.
            for (const auto& [type, count] : items)
                EXPECT_GE(Get<IInventoryProvider>().GetInventoryItemsCount(type), count) << int(type);
            // A product bought without any spending on record reads as 0 here and fails unless it
            // was free.
            for (const auto& [id, price] : prices)
                EXPECT_EQ(_spent[id], price) << id;
        }
        int purchases() const { return int(_bought.size()); }

    private:
        template <class T>
        T& Get()
        {
            return game.GetContainer().Resolve<T>();
        }
        IApplesHolder& Apples() { return Get<IApplesHolder>(); }
        void OpenAnything()
        {
            static constexpr WindowType types[]
                = {WindowType::Shop, WindowType::SkinSelectorTopBar, WindowType::WheelOfFortune, WindowType::QuillonTV,
                    WindowType::DailyBonusPopup, WindowType::OfferEntrancePopup, WindowType::PopupNotEnoughApples};
            // The window handler is fetched from the scene, so the scene must still be the menu.
            if (!IsAway())
                GetScene().GetContainer().Resolve<IWindowHandler>().OpenWindow(types[Random::Range(0, 7)]);
        }
        void Write(const std::string& name, const std::vector<AnalyticsPlatform::Parameter>& parameters)
        {
            std::map<std::string, std::string> values;
            // All values become text, whatever type they were sent as, so that the lookups below
            // can treat them alike.
            for (const AnalyticsPlatform::Parameter& each : parameters)
                std::visit([&](const auto& value) { values[each.name] = fmt::format("{}", value); }, each.value);
            if (name == "BuyItem")
            {
                // Checked before the new time is stored. The start value of -1 lets the first
                // purchase pass, and the message, which reads the last entry of a list still empty
                // then, is put together only on failure.
                EXPECT_GT(Now(), _lastPurchase + 0.2) << values["Id"] << " after " << _bought.back();
                _lastPurchase = Now();
                _bought.push_back(values["Id"]);
            }
            // An event without a currency reads as empty text and ends here.
            if (values["currency"] != "Apples")
                return;
            const int amount = std::stoi(values["quantity"]);
            // Any other event in apples counts as income: 1000 received and 300 spent move the
            // balance by 700.
            _balance += name == "spend_virtual_currency" ? -amount : amount;
            if (name == "spend_virtual_currency")
                _spent[values["item_id"]] += amount;
        }

        Object _ears; // a journey is none
        int _balance = 0;
        double _lastPurchase = -1;
        std::vector<std::string> _bought;
        std::map<std::string, int> _spent; // by product
    };

    TEST(WindowStorm, SpendsNoAppleInVain)
    {
        int purchases = 0;
        // One budget for all seeds: each journey uses up a part of it, and the last one gets what
        // is left.
        double left = SecondsToStay();
        for (std::uint64_t seed = 1; left > 0 && !testing::Test::HasFailure(); ++seed)
        {
            Customer customer(seed);
            // Taken once the journey stands, so loading the scene doesn't use up the time.
            const double start = Now();
            while (Now() < start + left && !customer.IsAway() && !testing::Test::HasFailure())
            {
                for (int i = 0; i < 25 && !customer.IsAway(); ++i)
                    customer.Rage();
                // Runs even if the player has just left the menu, so the last purchases are
                // checked too.
                customer.CheckBooks();
            }
            purchases += customer.purchases();
            left -= Now() - start;
        }
        // Without a single purchase the books would agree and prove nothing.
        EXPECT_GT(purchases, 0);
        RecordProperty("purchases", purchases);
    }

    TEST(WindowStorm, LeavesTheLevelAsItWas)
    {
        double left = SecondsToStay();
        for (std::uint64_t seed = 1; left > 0 && !testing::Test::HasFailure(); ++seed)
        {
            Storm storm(seed);
            const double start = Now();
            while (Now() < start + left && !storm.IsAway() && !testing::Test::HasFailure())
            {
                // Has no stop for a player who has left: Storm can go on pressing in the menu, and
                // CalmDown returns early there.
                for (int i = 0; i < 25; ++i)
                    storm.Rage();
                storm.CalmDown();
            }
            left -= Now() - start;
        }
    }
}
