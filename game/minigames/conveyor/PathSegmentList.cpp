/*
 * Keeps the segments of the belt in order: the vector owns them, and each one points to its
 * successor.
 */
#include "game/minigames/conveyor/PathSegmentList.h"

namespace MiniGameConveyor
{
    void PathSegmentList::AddLast(std::unique_ptr<PathSegment> segment)
    {
        // The link is taken before the move, which leaves the parameter empty. It stays valid when
        // the vector grows, since only the owning pointers move.
        if (!_segments.empty())
            _segments.back()->NextPathSegment = segment.get();
        _segments.push_back(std::move(segment));
    }

    void PathSegmentList::Dispose()
    {
        // Empties the list first, so Head() is already null while the checkpoints are disposed.
        auto segments = std::exchange(_segments, {});
        for (const auto& segment : segments)
            segment->CheckPoint->Dispose();
        for (auto& segment : segments)
            FrameLoop::Current().Retire(std::move(segment));
    }
}
