#pragma once

#include "engine/scene/SceneReader.h"

// Reads objects, written as in a scene's file, into a scene that isn't open yet; returns what is wrong with them.
inline std::vector<std::string> ReadScene(Scene& scene, const std::string& objects)
{
    JsonReading reading;
    reading.isStrict = true;
    Records::ReadText(objects, reading,
        [&](const JsonIn& in)
        {
            SceneReader reader(scene, reading);
            reader.ReadObjects(in);
            reader.ReadFields();
        });
    return reading.problems;
}
