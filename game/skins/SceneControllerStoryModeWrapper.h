#pragma once

#include "game/core/flow/SceneController.h"
#include "game/skins/HouseSkins.h"

// Picks the variant of a level that goes with the equipped house skin, where there is one.
class SceneControllerStoryModeWrapper : public Extends<SceneController>
{
public:
    SceneControllerStoryModeWrapper(HouseSkinSettingsSO& houseSkinSettingsSo,
        HouseSkinSavesHolder& houseSkinSavesHolder, IAudioSystem& audioSystem, SceneManager& sceneManager);
    std::shared_ptr<SceneLoad> LoadLevelToLoad() override;
    void LoadMainMenu() override;
    HouseSkinMode LoadedMode() const { return _loadedMode; }

private:
    HouseSkinSettingsSO& _houseSkinSettingsSo;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    HouseSkinMode _loadedMode = HouseSkinMode::Default;
};
