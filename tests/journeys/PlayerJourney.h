#pragma once

#include "tests/journeys/Journey.h"

// In the skin of the player: he looks and walks by the look pad and the keys. "StartScene" begins a new game.
class PlayerJourney : public Journey
{
public:
    explicit PlayerJourney(
        const std::string& scene = "TestScene", std::uint64_t seed = 1, const std::filesystem::path& saves = {});

    template <class T>
    T& Get()
    {
        return GetScene().GetContainer().template Resolve<T>();
    }
    SceneObject& Eyes() { return Find("player/eyes"); }
    bool isWithMouse = false; // he looks with the mouse instead of a finger
    void LookAt(const Vector3& point, Place place = Here::current());
    void WalkTo(const Vector3& point, float near = 0.3f, Place place = Here::current()); // straight ahead
    void Take(SceneObject& thing); // from where he stands, into his hands
    Vector3 GetPosition() { return Find("player").GetPosition(); }
};
