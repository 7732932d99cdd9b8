#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/SceneReader.h"

// The kinds of pipe pieces. The first one in the game is everybody's: each level brings it along, in its windows.
class PipesManager : public Component
{
public:
    struct PipeData
    {
        static constexpr const char* defaultIdentifier = "None";
        struct Path
        {
            bool enabled = false; // the piece is open on that side
            BOOST_DESCRIBE_CLASS(Path, (), (enabled), (), ())
        };
        std::string identifier;
        std::shared_ptr<Sprite> sprite, connectSprite; // the second: joined to a source
        Path leftPath, topPath, rightPath, bottomPath;
        BOOST_DESCRIBE_CLASS(
            PipeData, (), (identifier, sprite, connectSprite, leftPath, topPath, rightPath, bottomPath), (), ())
    };
    static Ref<PipesManager> instance;

    void OnWake() override;
    const PipeData* Find(const std::string& identifier) const;

    std::vector<PipeData> pipes;
    BOOST_DESCRIBE_CLASS(PipesManager, (), (pipes), (), ())
};

// The openings and pictures of one piece, wherever it lies.
struct PipePiece
{
    using Path = PipesManager::PipeData::Path;

    void Take(const PipesManager::PipeData& data);
    void RotatePaths(); // a quarter, clockwise

    Path leftPath, topPath, rightPath, bottomPath;
    std::shared_ptr<Sprite> normalSprite, connectSprite;
};
