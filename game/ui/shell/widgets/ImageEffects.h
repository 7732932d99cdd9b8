#pragma once

#include "engine/scene/Component.h"

class Camera;
class Image;
class Material;
class Text;

// Gives a label another material in some languages.
class TextMaterialPreset : public Component
{
public:
    struct Item
    {
        std::string LanguageCode;
        std::shared_ptr<Material> MaterialPresset;
    };
    void OnEnable() override;
    void OnDisable() override;
    void SetMaterialPreset();

private:
    std::vector<Item> _items; // the first of a language counts
    Ref<Text> _textLabel; // none: the one on its own object
    std::shared_ptr<Material> _defaultPreset;
    BOOST_DESCRIBE_CLASS(TextMaterialPreset, (), (), (), (_items, _textLabel))
};

// Takes the colours out of the picture beside it, and gives them back.
class GrayScaleImage : public Component
{
public:
    void OnWake() override;
    void SetGrayScale(bool enable);

private:
    bool _isGrayScaleOnStart = false;
    std::shared_ptr<Material> _material;
    Ref<Image> _image;
    BOOST_DESCRIBE_CLASS(GrayScaleImage, (), (), (), (_isGrayScaleOnStart))
};

// The camera's picture swells and shrinks, as somebody sees it who has had too much.
class DrunkEffect : public Component
{
public:
    void OnWake() override;
    void OnLate() override;
    void OnDisable() override;
    void StartDrunkIn();
    void StartDrunkOut();
    void SetDrunkMultiplayer(float multiplayer); // from none to full strength
    void SetIsDrunk(bool isDrunk) { _isDrunk = isDrunk; } // without it nothing shows

private:
    Routine Fade(float speed);

    float timeToDrunkIn = 5, timeToDrunkOut = 3, maxDrunkMultiplayer = 1; // seconds
    float swell = 9; // degrees of the camera's view, at strength 1
    float _drunkMultiplayer = 0, _fieldOfView = 0;
    bool _isDrunk = true;
    Ref<Camera> _camera;
    std::shared_ptr<Work> _drunkCor;
    BOOST_DESCRIBE_CLASS(DrunkEffect, (), (), (), (timeToDrunkIn, timeToDrunkOut, maxDrunkMultiplayer, swell, _isDrunk))
};
BOOST_DESCRIBE_STRUCT(TextMaterialPreset::Item, (), (LanguageCode, MaterialPresset))
