#pragma once

#include "game/minigames/conveyor/ConveyorItem.h"

namespace MiniGameConveyor
{
    // The way along one segment; beyond its end it gives exactly its last point.
    struct IPathSmoother
    {
        virtual ~IPathSmoother() = default;
        virtual Vector3 GetPointAtDistance(float distance) const = 0;
        virtual Quaternion GetRotationAtDistance(float distance) const = 0;
    };

    // Ends a segment and decides what becomes of whoever arrives.
    struct ICheckPoint : Object
    {
        virtual void Handle(IConveyorItem& item) = 0;
        virtual void Dispose() {}

        std::string Type;
        Vector3 PointPosition;
    };

    // It stops there for good.
    struct CheckPoint : ICheckPoint
    {
        void Handle(IConveyorItem&) override {}
    };

    struct PathSegment : Object
    {
        std::unique_ptr<IPathSmoother> PathSmoother;
        std::unique_ptr<ICheckPoint> CheckPoint;
        PathSegment* NextPathSegment = nullptr;
    };

    class PathSegmentList : public Object
    {
    public:
        PathSegment* Head() const { return _segments.empty() ? nullptr : _segments.front().get(); }
        void AddLast(std::unique_ptr<PathSegment> segment);
        void Dispose(); // a checkpoint may be the one that ends the run: they live until the end of the frame

    private:
        std::vector<std::unique_ptr<PathSegment>> _segments;
    };
}
