#pragma once

#include "tests/journeys/Journey.h"

// In the skin of the player: he looks and walks by the look pad and the keys. "StartScene" begins a new game.
class PlayerJourney : public Journey
{
public:
    explicit PlayerJourney(
        const std::string& scene = "TestScene", std::uint64_t seed = 1, const std::filesystem::path& saves = {});
    // "": the story's own levels. With saves of an earlier run it goes on there.
    PlayerJourney(const std::string& scene, const std::string& trialLevel, const std::filesystem::path& saves = {});

    void Begin(); // waits until the player may move
    void EnterLevel(); // taps the loading window away; a film there is skipped or awaited
    void SkipFilm(); // a cinematic plays, or is about to
    template <class T>
    T& Get()
    {
        return GetScene().GetContainer().template Resolve<T>();
    }
    SceneObject& Eyes() { return Find("player/eyes"); }
    void WalkTo(const Vector3& point, float near = 0.3f, Place place = Here::current()); // straight ahead
    void Take(SceneObject& thing); // from where he stands, into his hands
    void Use(SceneObject& thing, Place place = Here::current()); // goes there and presses "Action"
    Vector3 GetPosition() { return Find("player").GetPosition(); }
};
