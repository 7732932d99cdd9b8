#pragma once

#include "engine/scene/SceneReader.h"

class NpcLevelSpawner;
class ThemeManager;

// Plays the pursuit theme while the Ridazizu is after the player, or always.
class VignetteController : public Component
{
public:
    void OnWake() override;
    void OnFrame() override;
    void OnDisable() override { RequestTheme(false); }

private:
    bool IsChased() const;
    void RequestTheme(bool isWanted);

    Ref<SceneObject> _vignette; // stays hidden
    bool isNeedChasingMusic = false;
    bool _isThemeRequested = false;
    OptionalService<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<ThemeManager> _themeManager{this};
    BOOST_DESCRIBE_CLASS(VignetteController, (), (), (), (_vignette, isNeedChasingMusic))
};
