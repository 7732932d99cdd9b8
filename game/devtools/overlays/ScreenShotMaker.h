#pragma once

#include "engine/scene/Component.h"

// One key saves three pictures of what the game shows; they are numbered for good.
class ScreenShotMaker : public Component
{
public:
    void OnStart() override;
    void OnFrame() override;
    void ScreenShot() { ChangeAspect(); }

private:
    void ChangeAspect();
    Routine TakePictures();
    void Save(const std::string& name) const;

    int curScreen = 0;
    std::string screenName_10 = "_10_screenShot_", screenName_7 = "_7_screenShot_", screenName_mob = "_mob_screenShot_";
    BOOST_DESCRIBE_CLASS(ScreenShotMaker, (), (), (), (screenName_10, screenName_7, screenName_mob))
};
