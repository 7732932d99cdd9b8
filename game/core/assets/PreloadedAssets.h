#pragma once

#include "engine/scene/Component.h"

class AssetCatalogProvider;

enum class PreloadKind
{
    Templates,
    Sprites,
    Animators
};

// Loads groups of assets ahead of time; the catalogue keeps them for the rest of the run.
class PreloadedAssets : public Component
{
public:
    static PreloadedAssets& Instance(); // made when there is none, kept across scenes
    Task<> Preload(AssetCatalogProvider& assets, PreloadKind kind, std::vector<std::string> keys);
};
