#include "game/ai/ridazizu/Ridazizu.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/menu/GiftSpinnerController.h"
#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"
#include "game/services/ads/AdMediationManager.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/levels/space/PilotJourney.h"
#include "tests/game/services/analytics/AnalyticsLog.h"
#include "tests/journeys/MainRoad.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    using testing::IsSupersetOf;

    struct ReportedMenu : Journey
    {
        AnalyticsLog log;
        ReportedMenu()
            : Journey("StartScene")
        {
            WaitFor("Play", 900);
            Step(60);
        }
        void PressEach(const std::vector<std::string>& buttons, Place place = Here::current())
        {
            for (const std::string& each : buttons)
            {
                Press(each, place);
                Step(60);
            }
        }
        void Open(WindowType type)
        {
            windows.OpenWindow(type);
            Until(ToString(type) + " is open", [&] { return windows.IsOpen(type); });
            Step(40);
        }
        void Close(WindowType type)
        {
            windows.CloseWindow(type);
            Step(40);
        }
        void LetHoursPass()
        {
            for (int i = 0; i < 1300; ++i)
                game.Step(0.25);
        }
        IWindowHandler& windows = GetScene().GetContainer().Resolve<IWindowHandler>();
    };

    TEST(Analytics, HearsWhatIsDoneInTheMenu)
    {
        ReportedMenu menu;
        EXPECT_THAT(menu.log.Take(),
            testing::ElementsAre("SceneLoaded Scene=DuziZireVaro", "SceneTransition From=StartScene To=DuziZireVaro",
                "LaunchGame SubEventId=Game SubEventId=All", "LaunchGame SubEventId=Game SubEventId=First",
                "earn_virtual_currency ResourceFlowType=Source currency=Apples quantity=300 item_category=Play "
                "item_id=StartReward"));
        menu.game.GetContainer().Resolve<AdMediationManager>().SetConfig1({.analyticsEnabled = true});

        menu.PressEach({"Settings", "Screen", "Close", "Balance", "Tools", "45 "});
        menu.Close(WindowType::Shop);
        EXPECT_THAT(menu.log.Take(),
            IsSupersetOf({"ShowPopup WindowType=SettingsPopup",
                "SwipeTapButton WindowType=SettingsPopup ButtonId=ToOpacity",
                "TapButton WindowType=SettingsPopup ButtonId=Close", "SettingsSet CardName=Language Language=English",
                "TapButton WindowType=MainMenuTopBar ButtonId=ApplesBalance",
                "TapButton WindowType=Shop ButtonId=SHOP_TOOLS", "BuyItem Id=shop_cracker",
                "spend_virtual_currency ResourceFlowType=Sink currency=Apples quantity=45 item_category=Shop "
                "item_id=shop_cracker"}));

        menu.PressEach({"Wheel of fortune", "Refresh", "Spin"});
        for (int turn = 0; turn < 3; ++turn) // one may win further ones
        {
            menu.Step(450);
            if (menu.Sees("Take it"))
                menu.Press("Take it");
        }
        menu.LetHoursPass();
        menu.PressEach({"Sooner"});
        menu.Step(200);
        menu.PressEach({"Close"});
        const auto wheel = menu.log.Take();
        EXPECT_THAT(wheel,
            IsSupersetOf({"TapButton WindowType=MainMenuBottomBar ButtonId=Spin",
                "TapButton WindowType=WheelOfFortune ButtonId=Refresh",
                "spend_virtual_currency ResourceFlowType=Sink currency=Apples quantity=100 item_category=Play "
                "item_id=Wheel",
                "TapButton WindowType=WheelOfFortune ButtonId=Spin", "ShowPopup WindowType=RewardPanel",
                "TapButton WindowType=WheelOfFortune ButtonId=Claim",
                "TapButton WindowType=WheelOfFortune ButtonId=AdsSpeedUp", "AdClimed SubEventId=Reward",
                "AdCountSession SubEventId=Reward SubEventId=1", "AdCountSession SubEventId=Any SubEventId=1",
                "Ads AdAction=Show AdType=RewardedVideo AdSdkName=inhouse AdPlacement=wheel_speedup",
                "TapButton WindowType=WheelOfFortune ButtonId=Back"}));
        EXPECT_THAT(wheel, testing::Contains(testing::StartsWith("WheelOfFortune SubEventId=Get ItemName=")));

        menu.PressEach({"Television", "Watch"});
        menu.Step(200);
        menu.PressEach({"Take"});
        menu.Close(WindowType::QuillonTV);
        EXPECT_THAT(menu.log.Take(),
            IsSupersetOf({"ShowPopup WindowType=QuillonTV", "TapButton WindowType=QuillonTV ButtonId=Tap SubEventId=1",
                "QuillonTv SubEventId=Get ItemName=Apples Amount=20"}));

        menu.Open(WindowType::PromocodeEnter);
        menu.PressEach({"Code"});
        menu.Type("ACORN 1987");
        menu.PressEach({"Take it", "Take it"});
        menu.WaitFor("Wear it", 900);
        menu.PressEach({"Wear it", "Fine", "Skins", "Balance"});
        menu.Close(WindowType::Shop);
        menu.Close(WindowType::SkinSelectorTopBar);
        EXPECT_THAT(menu.log.Take(),
            IsSupersetOf({"TapButton WindowType=PromocodeReward ButtonId=Submit",
                "TapButton WindowType=PromocodeReward ButtonId=Ok",
                "GetPresent WindowType=PromocodeReward Value=Success",
                "earn_virtual_currency ResourceFlowType=Source currency=Apples quantity=150 item_category=MainMenu "
                "item_id=HuaweiGift",
                "earn_virtual_currency ResourceFlowType=Source currency=Batteries quantity=3 item_category=MainMenu "
                "item_id=HuaweiGift",
                "TapButton WindowType=OpeningSkinBoxPanel ButtonId=Equip", "ShowPopup WindowType=EquippedSkinView",
                "TapButton WindowType=EquippedSkinView ButtonId=Ok",
                "TapButton WindowType=SkinSelectorTopBar ButtonId=ApplesBalance"}));

        menu.Open(WindowType::OfferEntrancePopup);
        menu.PressEach({"Free"});
        menu.Close(WindowType::OfferEntrancePopup);
        menu.Open(WindowType::RateUs);
        menu.PressEach({"Later"});
        menu.Open(WindowType::Requirements);
        menu.PressEach({"GotIt"});
        menu.Open(WindowType::SimplePopupText);
        menu.PressEach({"Ok"});
        menu.PressEach({"Daily gift", "Day 1", "Close"});
        EXPECT_THAT(menu.log.Take(),
            IsSupersetOf({"ShowPopup WindowType=OfferEntrancePopup",
                "TapButton WindowType=OfferEntrancePopup ButtonId=Claim", "ShowPopup WindowType=RateUs",
                "TapButton WindowType=RateUs ButtonId=Later", "TapButton WindowType=Requirements ButtonId=GotIt",
                "TapButton WindowType=SimplePopupText ButtonId=Close", "DailyBonusClaimReward Day=0",
                "ClosePopup WindowType=DailyBonusPopup"}));

        menu.PressEach({"Play", "Hard", "New game"});
        menu.WaitFor("Tap to continue", 900);
        TapToContinue(menu);
        menu.PressEach({"Settings", "Leave level"});
        menu.WaitFor("Tap to continue", 900);
        TapToContinue(menu);
        menu.WaitFor("Play");
        const auto game = menu.log.Take();
        EXPECT_THAT(game,
            IsSupersetOf({"TapButton WindowType=MainMenuCenterBar ButtonId=Play",
                "ShowPopup WindowType=Difficulty Value=Normal", "TapButton WindowType=Difficulty ButtonId=Hard",
                "TapButton WindowType=Difficulty ButtonId=NewGame", "SceneTransition From=DuziZireVaro To=TestScene",
                "SceneTransition From=TestScene To=DuziZireVaro"}));
        EXPECT_THAT(game, testing::Contains(testing::StartsWith("SkinPlay SkinTier=")));
        EXPECT_THAT(game, testing::Not(testing::Contains(testing::StartsWith("LaunchGame")))) << "it goes on";
    }

    TEST(Analytics, HearsWhatIsDoneInALevel)
    {
        PlayerJourney level("Level1");
        AnalyticsLog log;
        level.Press("Settings");
        level.WaitFor("Leave level");
        level.Step(30);
        level.Press("Close");
        level.WaitUntilGone("Leave level");

        level.Get<PlayerControllerNew>().Stun(StunType::Freeze, 0.5f, false);
        level.Step(90);
        auto& inventory = level.Get<IInventoryProvider>();
        inventory.PlaceInInventory(inventory.CreateItem(ItemType::Apple), InventoryType::Belt);
        level.Key("1", 3);
        level.Step(60);
        level.Hold("Throw", 30);

        Ridazizu& hunter = *level.Get<NpcLevelSpawner>().Ridazizu();
        hunter.Stun(StunType::Hit, 0.5f, true);
        level.Until(
            "he has come round", [&] { return !IsStunned(hunter.CurrentState().StateType()); }, 1200);
        level.Find("player").SetPosition({0.6f, 0, 0.6f}); // at the door
        hunter.SetPositionAndRotation({0.6f, 0, -3}, Quaternion());
        hunter.SetTarget(&level.Get<PlayerControllerNew>()); // he would go back to his rounds first
        const auto isCaught = [&] { return level.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught); };
        level.Until("he is caught", isCaught, 1200);
        EXPECT_THAT(log.Take(),
            IsSupersetOf({"TapIcon SubEventId=GameWindow Id=Settings", "ShowPopup WindowType=SettingsPopup",
                "EffectFreeze SubEventId=MainGame MapName=Level1 Id=Player StunType=Freeze",
                "ThrowBulk SubEventId=GameWindow ItemName=Apple",
                "EffectStoned SubEventId=MainGame MapName=Level1 Id=Ridazizu StunType=Hit",
                "PrepareEnemy SubEventId=MainGame MapName=Level1 Id=Ridazizu",
                "CaughtEnemy SubEventId=MainGame MapName=Level1 Id=Ridazizu"}));
    }

    TEST(Analytics, HearsOfTheCraneTheReelAndAClickOnAnAdvert)
    {
        PlayerJourney city("ZuzeRuze");
        AnalyticsLog log;
        auto& crane = city.Get<MinigameCraneFacade>();
        crane.StartGame();
        city.Until("it is played", [&] { return crane.IsInProgress(); });
        city.Step(30);
        crane.EndGame(EndGameReason::Close);
        city.Step(60);
        city.Get<GiftSpinnerController>().RollGift();
        city.Get<GiftSpinnerController>().TakeGift();
        AdvertPlatform::Current().clicked.Raise(AdvertKind::Rewarded);
        EXPECT_THAT(log.lines,
            IsSupersetOf({"MinigameCrane Status=Closed", "ad_action SubEventId=clicked",
                "Ads AdAction=Clicked AdType=RewardedVideo AdSdkName=inhouse AdPlacement=undefined"}));
        EXPECT_THAT(log.lines, testing::Contains(testing::ContainsRegex("^TakeItemFromRoll ItemName=.+ ItemCount=")));
    }

    std::vector<std::string> ProgressOf(AnalyticsLog& log)
    {
        std::vector<std::string> lines = log.Take();
        std::erase_if(lines, [](const std::string& each) { return !each.starts_with("QuestProgress "); });
        return lines;
    }

    TEST(Analytics, FollowsTheFlightFromSectionToSection)
    {
        AnalyticsLog log;
        {
            PilotJourney flight;
            const auto enter = [&](std::size_t number)
            {
                SectionSpawner& section = *flight.Find<SectionRoot>().Sections().at(number);
                section.EnterPlayerEvent.Raise(section);
            };
            log.Take();
            enter(0); // once more, so that its time begins now
            flight.game.Step(0.25);
            enter(1);
            flight.game.Step(0.25);
            enter(2);
            EXPECT_THAT(ProgressOf(log),
                testing::ElementsAre("QuestProgress Status=Start QuestId=Level4Progress Level4Section=0 Duration=0",
                    "QuestProgress Status=Start QuestId=Level4SectionsProgress Level4Section=0 Duration=0",
                    "QuestProgress Status=Complete QuestId=Level4SectionsProgress Level4Section=0 Duration=0.25",
                    "QuestProgress Status=Start QuestId=Level4SectionsProgress Level4Section=1 Duration=0.25",
                    "QuestProgress Status=Complete QuestId=Level4SectionsProgress Level4Section=1 Duration=0.25",
                    "QuestProgress Status=Start QuestId=Level4SectionsProgress Level4Section=2 Duration=0.5"));
            flight.Get<IWindowHandler>().OpenWindowEvent().Raise(WindowType::PopupRebornLevel4);
            flight.Get<IWindowHandler>().OpenWindowEvent().Raise(WindowType::FinishGame);
            EXPECT_THAT(ProgressOf(log),
                testing::ElementsAre(
                    "QuestProgress Status=Fail QuestId=Level4SectionsProgress Level4Section=2 Duration=0",
                    "QuestProgress Status=Complete QuestId=Level4Progress Level4Section=2 Duration=0.5",
                    "QuestProgress Status=Complete QuestId=Level4SectionsProgress Level4Section=2 Duration=0"));
        }
        EXPECT_THAT(ProgressOf(log),
            testing::ElementsAre("QuestProgress Status=Fail QuestId=Level4Progress Level4Section=2 Duration=0.5"));
    }

    TEST(Analytics, FollowsAGameAtTheArcade)
    {
        AnalyticsLog log;
        {
            PilotJourney flight("SpaceShooterArcade");
            EXPECT_THAT(ProgressOf(log),
                testing::ElementsAre("QuestProgress Status=Start QuestId=SpaceShooterArcade Wave=0 Duration=0"));
            flight.Get<EnemiesWave>().SetCurrentWaveNumber(7);
            flight.holder.SetCurrentHealth(0);
            EXPECT_THAT(ProgressOf(log),
                testing::ElementsAre(
                    testing::StartsWith("QuestProgress Status=Complete QuestId=SpaceShooterArcade Wave=7 ")));
        }
        EXPECT_THAT(ProgressOf(log), testing::IsEmpty()) << "it was over";
    }
}
