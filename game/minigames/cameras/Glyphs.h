#pragma once

#include "engine/animation/Tween.h"
#include "game/level/spawning/SpawnProvider.h"
#include "game/minigames/cameras/CamerasData.h"
#include "game/minigames/cameras/CamerasSceneData.h"
#include "game/ui/framework/View.h"

class ParticleSystem;
class SpriteRenderer;
struct IAudioSystem;
struct IClipHolder;

struct PoliceCamerasGlyphAdditionalData
{
    struct BlockPos // where the Ridazizu stands to hide it, in the world
    {
        Vector3 position, rotation;
    };
    std::string uid;
    Vector3 scale = Vector3::one;
    PoliceCamerasRoom room = PoliceCamerasRoom::None;
    std::vector<BlockPos> blockPositions;
};
BOOST_DESCRIBE_STRUCT(PoliceCamerasGlyphAdditionalData::BlockPos, (), (position, rotation))
BOOST_DESCRIBE_STRUCT(PoliceCamerasGlyphAdditionalData, (), (uid, scale, room, blockPositions))

// A sign on a wall that shows only to a camera which looks at it long enough.
class PoliceCamerasGlyphView : public ViewOf<PoliceCamerasGlyphAdditionalData>
{
public:
    void FadeIn(); // from where it is
    void FadeOut();
    void Collect();
    void SetPicture(std::shared_ptr<Sprite> picture);
    const std::vector<Ref<SceneObject>>& BlockPositions() const { return _blockPositions; }

    void OnPop() override;
    void OnPush() override;
    void ParseAdditionalData(const std::string& text) override;

    ViewSignal<PoliceCamerasGlyphView&> OnFadeInCompleted{this};

private:
    void Fade(float to, float seconds, std::function<void()> onComplete);

    Ref<ParticleSystem> hintEffect, collectEffect;
    Ref<SpriteRenderer> sprite;
    float fadeTime = 2; // seconds, for all of it
    std::vector<Ref<SceneObject>> _blockPositions;
    Tween _tween;
    std::shared_ptr<IClipHolder> _sound;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(PoliceCamerasGlyphView, (View), (), (), (hintEffect, collectEffect, sprite, fadeTime))
};

// The glyphs of a game: places them, follows the camera's aim, and remembers which are still to be found.
class PoliceCamerasGlyphs : public Object
{
public:
    PoliceCamerasGlyphs(
        SpawnProvider& spawnProvider, CamerasMiniGameDataHolder& dataHolder, PoliceCamerasMiniGameData& data);
    ~PoliceCamerasGlyphs() override { Vanish(); } // while it still has what its tasks use
    Task<> Spawn(int count); // those left over, or so many new ones
    void Begin(); // from now on they can be found, and what is left is remembered
    void Despawn();
    void Aim(SceneObject* target); // null: at nothing, or with the shocker
    void Stop(); // what fades in fades out
    int Collected() const { return _count - int(_left.size()); }
    int Count() const { return _count; }
    // Still hidden there, in the order of the layout.
    std::vector<Ref<PoliceCamerasGlyphView>> InRoom(PoliceCamerasRoom room) const;

    Signal<int> OnGlyphsCollectedChanged;

private:
    Task<Ref<View>> Place(SpawnItemData item);
    Task<Ref<View>> Nothing() { co_return Ref<View>(); }
    void OnFadeInCompleted(PoliceCamerasGlyphView& glyph);
    bool IsLeft(const PoliceCamerasGlyphView& glyph) const;

    SpawnProvider& _spawnProvider;
    CamerasMiniGameDataHolder& _dataHolder;
    PoliceCamerasMiniGameData& _data;
    std::vector<Ref<PoliceCamerasGlyphView>> _glyphs;
    std::vector<std::string> _left;
    Ref<PoliceCamerasGlyphView> _target;
    int _count = 0;
    bool _isRunning = false;
};
