#pragma once

#include "engine/frame/Frame.h"
#include "engine/scene/Component.h"

// Names objects that never move.
class StaticObjectsHolder : public Component
{
public:
    std::vector<Ref<SceneObject>> staticObjects;
    BOOST_DESCRIBE_CLASS(StaticObjectsHolder, (), (staticObjects), (), ())
};

// Has all of them drawn together, when the level's loader asks for it.
class StaticObjectsBaker : public Component
{
public:
    Task<> Batch(); // at the end of this frame
    void BakeStaticObjects(); // at once
    bool IsBaked() const { return _isBaked; }

private:
    std::vector<Ref<StaticObjectsHolder>> _holders;
    std::vector<Ref<SceneObject>> _staticObjects;
    bool _isBaked = false;
};
