#pragma once

#include "engine/platform/ScriptedRun.h"

#include <gmock/gmock.h>

// What a journey needs before it can begin.
struct JourneyGame
{
    JourneyGame(const std::string& scene, std::uint64_t seed, const std::filesystem::path& saves, bool isWithTools);
    ~JourneyGame();
    std::filesystem::path folder; // of its saves
    bool keepsSaves;
    std::unique_ptr<Application> application;
};

// A whole run of the game, from its start in a scene, with saves of its own:
//
//     Journey journey("TestScene");
//     journey.Press("Pause");
//     journey.Until("the door is open", [&] { return journey.Find("door1").GetEulerAngles().y > 80; });
//
// What a player couldn't do ends the test, with the line, what is on the screen, and a picture of it.
class Journey : private JourneyGame, public ScriptedRun
{
public:
    // With a folder for its saves it goes on where the run before it has ended. From "StartScene" every level is
    // "TestScene", unless SetTrialLevel("") follows; and the privacy policy is accepted.
    explicit Journey(const std::string& scene, std::uint64_t seed = 1, const std::filesystem::path& saves = {},
        bool isWithTools = false); // the developers' ones

    Scene& GetScene() { return *game.GetScenes().GetActive(); }
    SceneObject& Find(const std::string& id, Place place = Here::current()); // by its id in the scene file
    template <class T>
    T& Find(Place place = Here::current()) // the first one in the scene
    {
        T* found = GetScene().Find<T>(true);
        if (found == nullptr)
            Fail("finds no " + std::string(NameOf<T>()), place);
        return *found;
    }
};
