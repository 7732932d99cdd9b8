#pragma once

#include "engine/scene/SceneReader.h"

class Text;

// A stage on which one looks at effects, one after another, from all sides: A and D go round, W and S nearer and away.
class Script : public Component
{
public:
    void NextEffect() { ShowEffect(index == maxEffects ? 0 : index + 1); }
    void PreviousEffect() { ShowEffect(index == 0 ? maxEffects : index - 1); }
    void EnableDisable(SceneObject& object) const { object.SetActive(!object.IsActiveSelf()); }
    void DayNight();
    void Quit();

    void OnStart() override;
    void OnFixedStep() override;

private:
    void ShowEffect(int number);
    void WriteTexts();

    Ref<Transform> camera, middle;
    float speed = 1; // metres per second
    Ref<SceneObject> sun;
    Ref<Text> effectsText, effectName;
    int index = 0, maxEffects = 0; // the last one
    std::vector<Ref<SceneObject>> effects;
    float zoom = 0; // seconds of going nearer
    bool sunOn = true;
    BOOST_DESCRIBE_CLASS(Script, (), (NextEffect, PreviousEffect, DayNight, Quit), (),
        (camera, middle, speed, sun, effectsText, effectName, effects))
};
