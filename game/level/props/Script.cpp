/*
 * Moves a camera round a stage and switches between effects, one active at a time. The buttons go
 * through ShowEffect, which changes index and the texts together; the keys are read on each fixed
 * step.
 */
#include "game/level/props/Script.h"

#include "engine/input/Input.h"
#include "engine/platform/Application.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(Script)

static constexpr float nearest = 0.35f;

void Script::OnStart()
{
    // The last index, not the count: five effects give 4, and the label reads 1/5.
    maxEffects = int(effects.size()) - 1;
    WriteTexts();
}

void Script::WriteTexts()
{
    effectsText->SetText(std::to_string(index + 1) + "/" + std::to_string(maxEffects + 1));
    if (!effects.empty())
        effectName->SetText("Name: " + effects[std::size_t(index)]->name);
}

void Script::ShowEffect(int number)
{
    if (effects.empty())
        return;
    // Must come before index changes, while it still names the old effect. With a single effect
    // this switches it off and on again.
    effects[std::size_t(index)]->SetActive(false);
    index = number;
    effects[std::size_t(index)]->SetActive(true);
    WriteTexts();
}

void Script::OnFixedStep()
{
    const auto step = float(FrameLoop::Current().GetClock().fixedStep);
    const auto walk = [&](const Vector3& way)
    {
        camera->Translate(way * (speed * step));
        // Looking back at the middle after each step bends sideways steps into a way round it.
        camera->LookAt(middle->GetPosition());
    };
    if (Input::IsKeyHeld("A"))
        walk(-camera->GetRight());
    if (Input::IsKeyHeld("D"))
        walk(camera->GetRight());
    // The limit is travel time: at speed 2, 0.35 seconds allow about 0.7 metres either way from
    // the start.
    if (Input::IsKeyHeld("W") && zoom < nearest)
    {
        walk(camera->GetForward());
        zoom += step;
    }
    if (Input::IsKeyHeld("S") && zoom > -nearest)
    {
        walk(-camera->GetForward());
        zoom -= step;
    }
}

void Script::DayNight()
{
    sunOn = !sunOn;
    sun->SetActive(sunOn);
}

void Script::Quit() { Application::Current()->Quit(); }
