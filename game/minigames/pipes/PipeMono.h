#pragma once

#include "game/minigames/pipes/PipesManager.h"

class Image;

// A pipe piece that stands for itself, on an image of its own. It turns in the game's time.
class PipeMono : public Component, public PipePiece
{
public:
    void Init(const PipesManager::PipeData& data);
    void ImmediateRotation(); // one quarter or two: scrambles it
    void DelayedRotation();
    void SetConnectSprite() { SetSprite(connectSprite); }
    void SetNormalSprite() { SetSprite(normalSprite); }
    void SetSprite(const std::shared_ptr<Sprite>& sprite);
    void SetEnabled(bool isEnabled);

    void OnStart() override;
    void OnFrame() override;

    bool isSpriteLocked = false; // the four above do nothing

private:
    Image& Picture() const;
    Quaternion GetClockWiseRotation() const;

    Vector3 clickScale{1.5f, 1.5f, 1}, initialScale = Vector3::one;
    Quaternion targetRotation;
    float lerpSpeed = 10;
    BOOST_DESCRIBE_CLASS(PipeMono, (), (), (), (clickScale, lerpSpeed))
};
