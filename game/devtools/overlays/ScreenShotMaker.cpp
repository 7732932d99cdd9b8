/*
 * A press of the key, or a call of ScreenShot, raises the stored count and starts a routine that
 * saves three pictures named after it. OnStart reads the count back, so the numbering goes on from
 * the last run.
 */
#include "game/devtools/overlays/ScreenShotMaker.h"

#include "engine/input/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Graphics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/devtools/DeveloperSettings.h"

REGISTER_COMPONENT(ScreenShotMaker)

static const std::string countKey = "CurScreen";

void ScreenShotMaker::OnStart() { curScreen = Preferences::GetInt(countKey); }

void ScreenShotMaker::OnFrame()
{
    if (Input::IsKeyPressed(DeveloperSettings::Get().pictureKey))
        ChangeAspect();
}

void ScreenShotMaker::ChangeAspect()
{
    // Raised before the pictures are taken: a stored 7 gives "_10_screenShot_8.png".
    Preferences::SetInt(countKey, ++curScreen);
    StartRoutine(TakePictures());
}

Routine ScreenShotMaker::TakePictures()
{
    // At the end of the frame the picture is drawn completely.
    co_await EndOfFrame();
    Save(screenName_10);
    for (const std::string& name : {screenName_7, screenName_mob})
    {
        co_await EndOfFrame();
        co_await EndOfFrame();
        Save(name);
    }
}

void ScreenShotMaker::Save(const std::string& name) const
{
    Screenshot(DeveloperSettings::GetFolder() / (name + std::to_string(curScreen) + ".png"));
}
