/*
 * Declares the builder of a run's InitData and the wrapper that lets a cut path serve as an
 * IPathSmoother. The builder keeps references to the level's data, the data holder and the
 * checkpoint factory, so those must outlive it, while the zone factories are its own.
 */
#pragma once

#include "game/minigames/conveyor/CheckPoints.h"
#include "game/minigames/conveyor/Controller.h"

namespace MiniGameConveyor
{
    class PathSmoother : public IPathSmoother
    {
    public:
        explicit PathSmoother(VertexPath vertexPath)
            : _vertexPath(std::move(vertexPath))
        {
        }
        // Distance counts from the start of this segment, not of the whole belt.
        Vector3 GetPointAtDistance(float distance) const override { return _vertexPath.GetPointAtDistance(distance); }
        Quaternion GetRotationAtDistance(float distance) const override
        {
            return _vertexPath.GetRotationAtDistance(distance);
        }

    private:
        VertexPath _vertexPath;
    };

    // Cuts the level's belt at its stations, for each run anew.
    class InitDataBuilder : public Object
    {
    public:
        InitDataBuilder(MiniGameConveyorDataView& dataView, MiniGameDataHolder& dataHolder,
            CheckPointFactory& checkPointFactory, Factory<RotatableZone(RotatableZoneDataView, float)> rotatableZones,
            Factory<PackableZone(PackableZoneDataView, float)> packableZones);
        // Relies on stations whose anchors rise from 1 and lie on the path, as CheckAuthored
        // demands; Cut doesn't test them.
        InitData BuildData(bool isTutorial) const; // which has one bottle

        // The way between two anchors, in the world.
        static VertexPath Cut(const BezierPath& path, int firstAnchor, int lastAnchor);

    private:
        MiniGameConveyorDataView& _dataView;
        MiniGameDataHolder& _dataHolder;
        CheckPointFactory& _checkPointFactory;
        // The float is the config's waitRotation, for both kinds of zone.
        Factory<RotatableZone(RotatableZoneDataView, float)> _rotatableZoneFactory;
        Factory<PackableZone(PackableZoneDataView, float)> _packableZoneFactory;
    };
}
