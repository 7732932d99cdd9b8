#pragma once

#include "engine/scene/Template.h"
#include "tests/game/ai/Hunt.h"

// Puts an object of a template into the running scene.
inline SceneObject& AddTemplate(
    Journey& journey, const std::string& name, const Vector3& at, const Vector3& degrees = {})
{
    return Assets::Load<Template>(name)->Instantiate(journey.GetScene(), nullptr,
        [&](SceneObject& object)
        {
            object.SetPosition(at);
            object.SetEulerAngles(degrees);
        });
}

// The same with an object that is written here, as in a scene's file.
inline SceneObject& Author(Journey& journey, const std::string& text)
{
    Template written;
    JsonReading reading;
    reading.isStrict = true;
    Records::ReadText(text, reading, [&](const JsonIn& in) { written.Read(in); });
    EXPECT_EQ(reading.problems, std::vector<std::string>());
    return written.Instantiate(journey.GetScene());
}
