#include "engine/base/Random.h"
#include "engine/platform/AdvertPlatform.h"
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
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewUi.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/inventory/InventoryViewCell.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/SaveGamePopupOpenData.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // Somebody who presses whatever he sees.
    class Storm : public PlayerJourney
    {
    public:
        explicit Storm(std::uint64_t seed)
            : PlayerJourney("TestScene", seed)
        {
            Log::Written().Add(this, &Storm::Hear);
            Apples().OnApplesReduce.Add(this, [this](int price) { _paid += price == 50 ? 1 : 0; });
            _steps = {&Storm::PressAnything, &Storm::PressAnything, &Storm::PressAnything, &Storm::PressTwice,
                &Storm::DragAnything, &Storm::PressKey, &Storm::PressKey, &Storm::OpenAnything, &Storm::ChangeScreen,
                &Storm::ChangeAdverts};
        }
        ~Storm() override
        {
            AdvertPlatform::Current().showing = ServiceAnswer::Success;
            AdvertPlatform::Current().framesToAnswer = 2;
            Localisation::SetLanguage("English");
            Screen::SetSize(1280, 720);
        }
        void Rage()
        {
            (this->*_steps[std::size_t(Random::Range(0, int(_steps.size())))])();
            Step(Random::Range(1, 25));
        }
        // Caught, the player starts the level again.
        void ComeBack()
        {
            Localisation::SetLanguage("English");
            Until(
                "he is in the level",
                [&]
                {
                    TapToContinue();
                    return IsAway()
                        || (IsInLevel() && !Get<IWindowHandler>().IsOpenOrOpening(WindowType::ScreenBlocker));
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
            AdvertPlatform::Current().framesToAnswer = 2;
            int quietFrames = 0; // what had to wait may open now
            Until(
                "nothing covers the level",
                [&]
                {
                    bool isQuiet = !TapToContinue() && !Time().IsPause()
                        && !(IsInLevel() && Get<PlayerStateHolder>().HasState(PlayerState::IsFrozen)); // he thaws
                    for (ScenarioView* view : GetScene().FindAll<ScenarioView>())
                        if (Contains(view->Attributes(), WindowAttribute::Modal) && windows.IsOpen(view->Type()))
                        {
                            windows.CloseWindow(view->Type());
                            isQuiet = false;
                        }
                    quietFrames = isQuiet ? quietFrames + 1 : 0;
                    return quietFrames > 90;
                },
                2400);
            if (!IsInLevel()) // he has just left
                return;
            EXPECT_FALSE(Time().IsPause());
            for (const PlayerState state : {PlayerState::IsCaught, PlayerState::IsControlDisabled})
                EXPECT_FALSE(Get<PlayerStateHolder>().HasState(state)) << int(state);
            auto& items = Get<InventoryDependencyHolder>().ItemsHolder;
            for (InventoryViewCell* cell : GetScene().FindAll<InventoryViewCell>())
                EXPECT_EQ(cell->CurrentItem(), items.GetItem(cell->Coord())) << cell->GetObject().name;
            int opened = 0;
            for (const auto& quest : game.GetContainer().Resolve<QuestHintHolder>().Data().containers)
                for (const HintState& state : quest.data.hintStates)
                    opened += state.boughtCount - 1; // the first one is free
            EXPECT_LE(_paid, opened);
            EXPECT_TRUE(_faults.empty()) << _faults;
        }

    private:
        bool IsInLevel() { return GetScene().GetName() == "TestScene" && GetScene().FindById("player") != nullptr; }
        TimeManager& Time() { return game.GetContainer().Resolve<TimeManager>(); }
        IApplesHolder& Apples() { return game.GetContainer().Resolve<IApplesHolder>(); }
        void Hear(const Log::Message& message)
        {
            const bool isKnown = message.text.find("not bound controller") != std::string::npos; // a shop to come
            if (message.level >= Log::Level::Error && !isKnown && _faults.size() < 2000)
                _faults += message.text + "\n";
        }
        std::vector<Vector2> ListButtons()
        {
            static const std::vector<std::string> waysOut{"Menu", "Yes"};
            std::vector<Vector2> places;
            for (const Selectable* each : GetScene().FindAll<Selectable>())
                if (const auto area = ElementFinder::GetVisiblePart(each->GetRectTransform());
                    area && std::find(waysOut.begin(), waysOut.end(), each->GetObject().name) == waysOut.end())
                    places.push_back(area->GetCenter());
            return places;
        }
        Vector2 AnyPlace()
        {
            const std::vector<Vector2> places = ListButtons();
            return places.empty() || Random::Range(0, 5) == 0
                ? Vector2{Random::Range(0.0f, float(Screen::GetWidth())),
                    Random::Range(0.0f, float(Screen::GetHeight()))}
                : places[std::size_t(Random::Range(0, int(places.size())))];
        }
        void PressAnything() { Tap(AnyPlace()); }
        void PressTwice()
        {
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
            if (!IsInLevel())
                return;
            auto& windows = Get<IWindowHandler>();
            Apples().AddGoldenApples(30, nullptr);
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
            const auto& size = sizes[Random::Range(0, 4)];
            Screen::SetSize(size[0], size[1]);
            const auto& languages = Localisation::GetLanguages();
            Localisation::SetLanguage(languages[std::size_t(Random::Range(0, int(languages.size())))].first);
        }
        void ChangeAdverts()
        {
            static constexpr ServiceAnswer answers[]
                = {ServiceAnswer::Success, ServiceAnswer::Success, ServiceAnswer::Refusal, ServiceAnswer::Failure};
            AdvertPlatform::Current().showing = answers[Random::Range(0, 4)];
            AdvertPlatform::Current().framesToAnswer = Random::Range(1, 90);
        }

        std::vector<void (Storm::*)()> _steps;
        std::string _faults;
        int _paid = 0; // hints
    };

    // An hour: STAY_SECONDS=3600
    TEST(WindowStorm, LeavesTheLevelAsItWas)
    {
        const char* given = std::getenv("STAY_SECONDS");
        double left = given == nullptr ? 30 : std::atof(given);
        const auto now = [] { return FrameLoop::Current().GetClock().realTime; };
        for (std::uint64_t seed = 1; left > 0 && !testing::Test::HasFailure(); ++seed)
        {
            Storm storm(seed);
            const double start = now();
            while (now() < start + left && !storm.IsAway() && !testing::Test::HasFailure())
            {
                for (int i = 0; i < 25; ++i)
                    storm.Rage();
                storm.CalmDown();
            }
            left -= now() - start;
        }
    }
}
