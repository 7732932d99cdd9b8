#pragma once

#include "engine/base/Records.h"
#include "game/level/SceneObjectBase.h"

class DoorBase;
class SceneObject;

// A scene object of one kind, by its name.
template <class T>
class SceneObjectReference : public SceneObjectBase
{
public:
    const std::string& ObjectName() const { return _objectName; }
    const TypeId& ObjectType() const override { return typeId<T>; }

private:
    std::string _objectName;
    BOOST_DESCRIBE_CLASS(SceneObjectReference, (), (), (), (_objectName))
};
using DoorBaseSceneObject = SceneObjectReference<DoorBase>;
using EntitySceneObject = SceneObjectReference<SceneObject>;

// Something authored, and the name it goes by.
template <class T>
class SceneObjectItem
{
public:
    const std::string& Name() const { return _name; }
    const T& Reference() const { return _reference; }

private:
    std::string _name;
    T _reference{};
    BOOST_DESCRIBE_CLASS(SceneObjectItem, (), (), (), (_name, _reference))
};
