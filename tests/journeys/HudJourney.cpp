/*
 * Checks that the hud follows the game: noise, chases, apples, the map, timers and the layout of
 * its buttons. State is changed directly through services, events or the player's controller, and
 * the result is read from the scene's images, texts and anchors. Where a check follows a change
 * without a Step between them, the hud has to react in the same call; where it animates, the test
 * steps or waits first. Screen size and online state are shared beyond a journey, so the tests
 * that change them set them back.
 */
#include "engine/platform/CloudPlatform.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ElementFinder.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/events/EventAggregator.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"
#include "game/quests/journal/DetectiveHud.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/GameEventHudVariantView.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/HudMinimapBar.h"
#include "game/ui/hud/HudSettingsBar.h"
#include "game/ui/hud/SpaceArcadeHudScoreView.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    struct HudJourney : PlayerJourney
    {
        HudJourney() { Begin(); }
        // The first image of that name decides, and it counts as lit only if both the component
        // and its object are on. A name that no image bears counts as unlit, so names must match
        // the scene exactly.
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
        // Waits for the new total, not for 1234, since the player may have had apples before.
        journey.WaitFor(std::to_string(apples.GetGoldenApplesCount()));

        journey.MakeNoise(NoiseSource::Crouch);
        EXPECT_FALSE(journey.IsLit("Quiet"));
        journey.MakeNoise(NoiseSource::Landing);
        EXPECT_TRUE(journey.IsLit("Loud"));
        // While one noise is shown, another doesn't replace it, even a louder one. The display has
        // to be cleared first, as is done further down.
        journey.MakeNoise(NoiseSource::BreakGlass); // while the other one is shown
        EXPECT_FALSE(journey.IsLit("Loudest"));
        const Transform& eyes = Camera::Main()->GetTransform();
        // The point lies 4 to the right of the camera, so the sign of the threat belongs at the
        // right edge, where the anchor's x is 1.
        journey.Get<EventAggregator>().Publish<IAlertEvent>(eyes.GetPosition() + eyes.GetRight() * 4, true);
        journey.Step(2);
        journey.TakePicture("HudChase");
        EXPECT_TRUE(journey.IsLit("Vignette"));
        EXPECT_NEAR(ElementFinder::Find("Threat")->GetAnchorMin().x, 1, 0.01); // he comes from the right
        journey.Get<EventAggregator>().Publish<IAlertEvent>(Vector3(), false);
        EXPECT_FALSE(journey.IsLit("Vignette"));

        // Hiding the hud and showing it again clears the noise on display. That is why the
        // breaking glass, ignored above, lights up now.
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
        // Looked up and read anew on each call, so the lambda gives the present order and not the
        // one at its creation.
        const auto order = [&] { return journey.Find<HudSettingsBarView>().GetCanvas().GetSortingOrder(); };
        const int atRest = order();
        journey.Get<PlayerStateHolder>().SetState(PlayerState::IsFrozen, true);
        // Being frozen alone changes nothing; it takes the blocker as well to raise the settings.
        // Unfreezing alone brings them back, although the blocker is never closed here.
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
        // From the narrow 4:3 over 16:9 to the wide 19.5:9, and 16:9 once more at a much higher
        // resolution.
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
            // Guards the loops below: with an empty list they would find no overlap and pass.
            EXPECT_GE(buttons.size(), 8u);
            for (std::size_t i = 0; i < buttons.size(); ++i)
                for (std::size_t k = i + 1; k < buttons.size(); ++k)
                {
                    const Rect &a = buttons[i].second, &b = buttons[k].second;
                    // Two areas overlap only if they do so along both axes by more than 1. If a
                    // ends at 100 and b begins at 99, then 100 > 100 is false and they pass; if b
                    // begins at 98, that side counts as overlapping.
                    EXPECT_FALSE(a.x + a.width > b.x + 1 && b.x + b.width > a.x + 1 && a.y + a.height > b.y + 1
                        && b.y + b.height > a.y + 1)
                        << size << ": " << buttons[i].first << " and " << buttons[k].first;
                }
        }
        // The size belongs to the screen and not to the journey, so later tests would otherwise
        // run at the last one of the list.
        Screen::SetSize(1280, 720);
    }

    TEST(Hud, SwipesFollowHowThePlayerStands)
    {
        HudJourney journey;
        const auto isSitting = [&] { return journey.Get<PlayerStateHolder>().HasState(PlayerState::IsSitting); };
        journey.Key("C");
        journey.Until("he crouches", isSitting);
        journey.Step(30);
        // A swipe down must not work as a toggle. If it did, he would stand up here and the check
        // after half a second would fail.
        journey.Drag("Jump", Vector2{0, -90}); // he is down already
        journey.Step(30);
        EXPECT_TRUE(isSitting());
        journey.Drag("Jump", Vector2{0, 90});
        journey.Until("he stands", [&] { return !isSitting(); });
        journey.Step(30);
        journey.Drag("Jump", Vector2{0, -90});
        journey.Until("he crouches again", isSitting);
    }

    TEST(Hud, TheMapGoesWithTheInternetAndComesBack)
    {
        HudJourney journey;
        auto& checker = journey.game.GetContainer().Resolve<InternetCheckerController>();
        // Several images may be called Map, so the search goes on until one of them is active.
        const auto isMapShown = [&]
        {
            for (const RawImage* each : journey.GetScene().FindAll<RawImage>())
                if (each->GetObject().name == "Map" && each->GetObject().IsActive())
                    return true;
            return false;
        };
        // The test has to begin online, or the map might be missing from the start and its
        // disappearance prove nothing.
        journey.Until("the game is online", [&] { return checker.HasInternet(); });
        EXPECT_TRUE(isMapShown());
        CloudPlatform::Current().isOnline = false;
        checker.StartInternetChecking();
        journey.Step(120);
        // Two seconds after the connection is lost the map is still there; it goes later, which
        // the next wait allows for with a longer limit.
        EXPECT_TRUE(isMapShown());
        journey.TakePicture("HudGoesOffline");
        journey.Until(
            "the map is gone", [&] { return !isMapShown(); }, 900);
        journey.Step(150);
        journey.TakePicture("HudOffline");
        CloudPlatform::Current().isOnline = true;
        checker.StartInternetChecking();
        journey.Until("the map is back", isMapShown);
    }

    TEST(Hud, AWindowThatFailsHoldsNoOtherBack)
    {
        ContentFolder content;
        // The journey runs on this folder's copy of the game, so the broken template can be
        // written there without touching the real content.
        content.TakeGame();
        content.Write("templates/windows/HudTopBar.json", R"({"components": [{"RectTransform": {}}]})");
        // A plain Journey is used because HudJourney would call Begin, and here the message has to
        // come up before there is a game to begin.
        Journey journey("TestScene");
        journey.WaitFor("Something went wrong. Please restart the game");
    }

    TEST(Hud, ScoresCountToTheirNewValue)
    {
        ContentFolder content;
        content.TakeGame();
        // A small stand-alone template: the view's text and effect name the ids of its own text
        // and of the child with the particles, by which the two are tied to it.
        content.Write("templates/ui/Score.json", R"({"id": "score", "components": [{"RectTransform": {}}, {"Text": {}},
            {"SpaceArcadeHudScoreView": {"text": "score", "effect": "burst"}}],
            "children": [{"id": "burst", "components": [{"ParticleSystem": {}}]}]})");
        HudJourney journey;
        const auto popping = journey.Get<ViewPool>().PopAsync<SpaceArcadeHudScoreView>("Score");
        journey.Until("it is there", [&] { return popping.IsDone(); });
        auto& score = journey.Find<SpaceArcadeHudScoreView>();
        const auto shown = [&] { return score.GetObject().Find<Text>()->GetPlainText(); };
        score.AnimateValue(120);
        // The first value appears at once, without a step; counting only begins when there is an
        // earlier value to count from.
        EXPECT_EQ(shown(), "120");
        score.AnimateValue(150);
        // Nine steps are meant to fall into the middle of the count, so the number must lie
        // strictly between 120 and 150.
        journey.Step(9);
        EXPECT_GT(std::stoi(shown()), 120);
        EXPECT_LT(std::stoi(shown()), 150);
        // Set while the count to 150 is still running. The new goal has to replace the old one and
        // be reached downwards as well, ending at exactly 90.
        score.AnimateValue(90);
        journey.Step(30);
        EXPECT_EQ(shown(), "90");
    }

    TEST(Hud, TheRedEdgeFollowsWhoComesToLook)
    {
        LevelJourney journey("Level3");
        journey.LeaveInPeace();
        Ridazizu& gardener = *journey.Get<NpcLevelSpawner>().Ridazizu();
        // With his ai off he stays where the test puts him.
        gardener.SetActiveAi(false);
        const Transform& eyes = Camera::Main()->GetTransform();
        gardener.GetTransform().SetPosition(eyes.GetPosition() - eyes.GetRight() * 4);
        journey.Get<EventAggregator>().Publish<IAlertEvent>(gardener.GetTransform().GetPosition(), true);
        // He is moved from the left to the right without a second event. An edge that kept to the
        // published position would stay on the left, so x at 1 shows that it follows him.
        gardener.GetTransform().SetPosition(eyes.GetPosition() + eyes.GetRight() * 4);
        journey.Step(2);
        EXPECT_NEAR(ElementFinder::Find("Threat")->GetAnchorMin().x, 1, 0.01) << "he has come round";
    }

    TEST(Hud, AnEventsIconCountsDownToItsEnd)
    {
        HudJourney journey;
        auto& place = journey.Find<DetectiveHudVariantView>().GetTransform();
        const auto popping
            = journey.Get<ViewPool>().PopAsync<GameEventHudVariantView>("GameEventHudVariantView", &place);
        journey.Until("it is there", [&] { return popping.IsDone(); });
        auto& icon = journey.Find<GameEventHudVariantView>();
        auto& time = journey.game.GetContainer().Resolve<TimeHelper>();
        // 25 * 60 + 7 = 1507 minutes are one day, one hour and seven minutes. The 30 seconds on
        // top keep the text at 07M while the test waits for it; without them it would drop to 06M
        // at once.
        icon.SetEndTimer(time.NowDateTime() + std::chrono::minutes(25 * 60 + 7) + std::chrono::seconds(30));
        journey.WaitFor("01D 01H 07M");
        journey.Step(5);
        journey.TakePicture("EventIcon");
        icon.Push.Raise();
        journey.WaitUntilGone("01D 01H 07M");
    }
}
