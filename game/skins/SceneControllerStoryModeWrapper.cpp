#include "game/skins/SceneControllerStoryModeWrapper.h"

SceneControllerStoryModeWrapper::SceneControllerStoryModeWrapper(HouseSkinSettingsSO& houseSkinSettingsSo,
    HouseSkinSavesHolder& houseSkinSavesHolder, IAudioSystem& audioSystem, SceneManager& sceneManager)
    : Extends(audioSystem, sceneManager)
    , _houseSkinSettingsSo(houseSkinSettingsSo)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
{
}

std::shared_ptr<SceneLoad> SceneControllerStoryModeWrapper::LoadLevelToLoad()
{
    const HouseSkinMode mode = _houseSkinSettingsSo.GetSkinById(_houseSkinSavesHolder.EquippedSkin()).mode;
    const std::string ending
        = mode == HouseSkinMode::Default ? "" : "_" + std::string(boost::describe::enum_to_string(mode, ""));
    // A saved game can name the variant itself.
    const std::string variant = ActiveLevelName().ends_with(ending) ? ActiveLevelName() : ActiveLevelName() + ending;
    _loadedMode = HouseSkinMode::Default;
    if (mode == HouseSkinMode::Default || !HasScene(variant))
    {
        if (!HasScene(variant))
            Log::Warning("Cannot find scene to load: " + variant + ", force to default: " + ActiveLevelName());
        return SceneController::LoadLevelToLoad();
    }
    _loadedMode = mode;
    return LoadLevel(variant);
}

void SceneControllerStoryModeWrapper::LoadMainMenu()
{
    _loadedMode = HouseSkinMode::Default;
    SceneController::LoadMainMenu();
}
