#include "tests/journeys/Journey.h"

#include "game/ZanthorProjectInstaller.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/shop/offers/SpecialOffer.h"

#include <unistd.h>

JourneyGame::JourneyGame(
    const std::string& scene, std::uint64_t seed, const std::filesystem::path& saves, bool isWithTools)
    : folder(saves.empty() ? std::filesystem::temp_directory_path() / ("journey" + std::to_string(getpid())) : saves)
    , keepsSaves(!saves.empty())
{
    if (!keepsSaves)
        std::filesystem::remove_all(folder);
    Log::TakeProblems(); // of earlier tests
    ApplicationOptions options;
    options.isHeadless = options.isScripted = true;
    options.isWithTools = isWithTools;
    options.data = folder;
    options.scene = scene;
    options.seed = seed;
    application = std::make_unique<Application>(
        options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
}

JourneyGame::~JourneyGame()
{
    application = nullptr;
    if (!keepsSaves)
        std::filesystem::remove_all(folder);
}

static std::string NameOfTest()
{
    const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
    std::string name = test == nullptr ? "Journey" : std::string(test->test_suite_name()) + "." + test->name();
    std::replace(name.begin(), name.end(), '/', '-');
    return name;
}

Journey::Journey(const std::string& scene, std::uint64_t seed, const std::filesystem::path& saves, bool isWithTools)
    : JourneyGame(scene, seed, saves, isWithTools)
    , ScriptedRun(*application, NameOfTest())
{
    if (scene == "StartScene")
    {
        game.GetContainer().Resolve<SceneController>().SetTrialLevel("TestScene");
        game.GetContainer().Resolve<GlobalDataHolder>().Data().privacyPolicyAccepted = true;
    }
    // Offers don't come by themselves: a test that wants them says so.
    game.GetContainer().Resolve<OffersDataHolder>().IsTriggersEnabled = false;
    game.GetContainer().Resolve<SpecialOfferModel>().OnShown();
    Until(scene + " is open", [&] { return game.GetScenes().GetActive() != nullptr; });
}

SceneObject& Journey::Find(const std::string& id, Place place)
{
    SceneObject* found = GetScene().FindById(id);
    if (found == nullptr)
        Fail("finds no object \"" + id + "\"", place);
    return *found;
}
