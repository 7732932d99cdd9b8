#include "engine/platform/AdvertPlatform.h"
#include "engine/platform/CloudPlatform.h"
#include "engine/platform/Device.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Joystick.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/ui/shell/SettingsPopup.h"
#include "tests/ChangedContent.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/MainRoad.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // Somebody who has never played: asked, greeted, back from his first level, and again the next day.
    TEST(FirstStart, AsksOnceAndKeepsWhatIsChosen)
    {
        const SaveFolder saves;
        {
            Journey journey("StartScene", 1, saves.path);
            GlobalData& global = journey.game.GetContainer().Resolve<GlobalDataHolder>().Data();
            global.privacyPolicyAccepted = false;
            journey.WaitFor("Before you begin", 600);
            journey.Step(60);
            journey.TakePicture("PrivacyPolicy");
            journey.Key("Escape"); // it stays
            journey.Step(30);
            EXPECT_TRUE(journey.Sees("Before you begin"));
            journey.Press("Accept");
            journey.WaitFor("Play", 600);
            EXPECT_TRUE(global.privacyPolicyAccepted);
            journey.Step(120);
            journey.TakePicture("FirstMenu");
            EXPECT_FALSE(journey.Sees("Day 1")) << "the game comes first";

            journey.Press("Settings");
            journey.WaitFor("Music");
            journey.Step(30);
            journey.TakePicture("SettingsGeneral");
            journey.Press("Screen");
            journey.WaitFor("Map visibility");
            journey.Step(30);
            journey.TakePicture("SettingsScreen");
            journey.Press("General");
            journey.WaitFor("Music");
            journey.Step(40); // one press in half a second
            journey.Press("LanguageBox");
            journey.Step(30);
            journey.TakePicture("SettingsLanguages");
            journey.Press("Français");
            journey.WaitFor("Musique");
            journey.Step(40);
            journey.Press("Close");
            journey.WaitUntilGone("Musique");
            Localisation::SetLanguage("English");

            journey.Press("Play");
            journey.WaitFor("New game");
            journey.Step(30);
            journey.TakePicture("FirstDifficulty");
            journey.Press("New game");
            journey.WaitFor("Tap to continue", 900);
            EXPECT_TRUE(global.isTutorialActive);
            EXPECT_FALSE(global.isFirstLaunch);
        }
        Journey journey("StartScene", 1, saves.path);
        journey.WaitFor("Day 1", 900);
        EXPECT_FALSE(journey.Sees("Before you begin"));
    }

    TEST(FirstStart, GoesByTheRemoteConfiguration)
    {
        Journey journey("StartScene");
        std::map<std::string, std::string>& remote = CloudPlatform::Current().remoteValues;
        remote["CommonConfig"] = ChangedContent("resources/RemoteConfigs/CommonConfig.json", "\"bloggerDeviceIds\": [",
            "\"bloggerDeviceIds\": [\"" + Device::GetId() + "\"");
        remote["AdsConfig"] = ChangedContent(
            "resources/RemoteConfigs/AdsConfig.json", R"("loadingMode": "Normal")", R"("loadingMode": "Frugal")");
        journey.WaitFor("Play", 900);
        remote.clear();
        journey.WaitFor("Please, restart application!");
        journey.TakePicture("MenuRestart");
        EXPECT_EQ(AdvertPlatform::Current().GetLoadingMode(), "Frugal") << "adverts began before it was there";
    }

    TEST(FirstStart, EnterAloneLeadsIntoTheFirstLevel)
    {
        Journey journey("StartScene");
        journey.game.GetContainer().Resolve<GlobalDataHolder>().Data().privacyPolicyAccepted = false;
        for (const char* next : {"Before you begin", "Play", "New game"})
        {
            journey.WaitFor(next, 600);
            journey.Step(60);
            journey.Key("Return");
        }
        journey.WaitFor("Tap to continue", 900);
    }

    TEST(FirstStart, LeftHandedControlsStandOnTheOtherSides)
    {
        PlayerJourney journey;
        const Transform& stick = journey.Find<Joystick>().GetTransform();
        const float before = stick.GetPosition().x;
        journey.game.GetContainer().Resolve<SettingsHolder>().SetLeftHanded(true);
        EXPECT_GT(stick.GetPosition().x, before + 100);
        const float ground = journey.GetPosition().y;
        journey.Press("Jump");
        journey.Step(10);
        EXPECT_GT(journey.GetPosition().y, ground + 0.05f);
    }
}
