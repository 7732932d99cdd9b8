#include "engine/render/Screen.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ElementFinder.h"
#include "game/core/events/EventAggregator.h"
#include "game/data/records/ApplesHolder.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/HudMinimapBar.h"
#include "game/ui/hud/HudSettingsBar.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct HudJourney : PlayerJourney
    {
        HudJourney() { Begin(); }
        bool IsLit(const std::string& name)
        {
            for (Image* image : GetScene().FindAll<Image>())
                if (image->GetObject().name == name)
                    return image->IsEnabled() && image->GetObject().IsActive();
            return false;
        }
        void MakeNoise(NoiseSource source) { Get<PlayerControllerNew>().SetNoise(source); }
    };

    TEST(Hud, ShowsApplesNoiseAndChases)
    {
        HudJourney journey;
        journey.Step(40);
        journey.TakePicture("Hud");
        auto& apples = journey.Get<IApplesHolder>();
        apples.AddGoldenApples(1234, Analytics::ItemType::Play, Analytics::ItemId::StopNeighbour);
        journey.WaitFor(std::to_string(apples.GetGoldenApplesCount()));

        journey.MakeNoise(NoiseSource::Crouch);
        EXPECT_FALSE(journey.IsLit("Quiet"));
        journey.MakeNoise(NoiseSource::Landing);
        EXPECT_TRUE(journey.IsLit("Loud"));
        journey.MakeNoise(NoiseSource::BreakGlass); // while the other one is shown
        EXPECT_FALSE(journey.IsLit("Loudest"));
        journey.Get<EventAggregator>().Publish<IAlertEvent>(Vector3(), true);
        journey.Step(2);
        journey.TakePicture("HudChase");
        EXPECT_TRUE(journey.IsLit("Vignette"));
        journey.Get<EventAggregator>().Publish<IAlertEvent>(Vector3(), false);
        EXPECT_FALSE(journey.IsLit("Vignette"));

        journey.Get<HudHandler>().SetHudActive(false);
        journey.Step(2);
        journey.Get<HudHandler>().SetHudActive(true);
        EXPECT_FALSE(journey.IsLit("Loud"));
        journey.MakeNoise(NoiseSource::BreakGlass);
        EXPECT_TRUE(journey.IsLit("Loudest"));
    }

    TEST(Hud, SettingsStayInReachOfAFrozenPlayer)
    {
        HudJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        const auto order = [&] { return journey.Find<HudSettingsBarView>().GetCanvas().GetSortingOrder(); };
        const int atRest = order();
        journey.Get<PlayerStateHolder>().SetState(PlayerState::IsFrozen, true);
        EXPECT_EQ(order(), atRest);
        windows.OpenWindow(WindowType::ScreenBlocker);
        journey.Until("the settings lie above the blocker", [&] { return order() > atRest; });
        journey.Get<PlayerStateHolder>().SetState(PlayerState::IsFrozen, false);
        EXPECT_EQ(order(), atRest);
    }

    TEST(Hud, NoButtonCoversAnother)
    {
        HudJourney journey;
        journey.Step(40);
        for (const auto& [width, height] : {std::pair(1024, 768), {1280, 720}, {2340, 1080}, {3840, 2160}})
        {
            Screen::SetSize(width, height);
            journey.Step(3);
            const std::string size = std::to_string(width) + "x" + std::to_string(height);
            journey.TakePicture("Hud" + size);
            std::vector<std::pair<std::string, Rect>> buttons;
            for (const Button* button : journey.GetScene().FindAll<Button>())
                if (const auto area = ElementFinder::GetVisiblePart(button->GetRectTransform()))
                    buttons.emplace_back(button->GetObject().name, *area);
            EXPECT_GE(buttons.size(), 8u);
            for (std::size_t i = 0; i < buttons.size(); ++i)
                for (std::size_t k = i + 1; k < buttons.size(); ++k)
                {
                    const Rect &a = buttons[i].second, &b = buttons[k].second;
                    EXPECT_FALSE(a.x + a.width > b.x + 1 && b.x + b.width > a.x + 1 && a.y + a.height > b.y + 1
                        && b.y + b.height > a.y + 1)
                        << size << ": " << buttons[i].first << " and " << buttons[k].first;
                }
        }
        Screen::SetSize(1280, 720);
    }
}
