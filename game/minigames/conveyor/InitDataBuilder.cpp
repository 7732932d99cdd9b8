/*
 * Turns the authored belt and the current difficulty's numbers into the InitData of one run.
 * BuildData cuts the path into one segment for each station, pairs it with its checkpoint, and
 * then adds the rotatable zones followed by the packable ones. The config is read at each call, so
 * changed settings reach the next run.
 */
#include "game/minigames/conveyor/InitDataBuilder.h"

#include "game/data/difficulty/DifficultySettings.h"

namespace MiniGameConveyor
{
    InitDataBuilder::InitDataBuilder(MiniGameConveyorDataView& dataView, MiniGameDataHolder& dataHolder,
        CheckPointFactory& checkPointFactory, Factory<RotatableZone(RotatableZoneDataView, float)> rotatableZones,
        Factory<PackableZone(PackableZoneDataView, float)> packableZones)
        : _dataView(dataView)
        , _dataHolder(dataHolder)
        , _checkPointFactory(checkPointFactory)
        , _rotatableZoneFactory(std::move(rotatableZones))
        , _packableZoneFactory(std::move(packableZones))
    {
    }

    VertexPath InitDataBuilder::Cut(const BezierPath& path, int firstAnchor, int lastAnchor)
    {
        const BezierCurve& whole = path.GetCurve();
        BezierCurve part;
        part.normalsAngle = whole.normalsAngle;
        // Each curve adds three points, so anchor i stands at i * 3. Anchors 2 to 4 take points 6
        // to 12, seven points for two curves; the + 1 keeps the last anchor itself.
        part.points.assign(whole.points.begin() + firstAnchor * 3, whole.points.begin() + lastAnchor * 3 + 1);
        return VertexPath(part, &path.GetTransform());
    }

    InitData InitDataBuilder::BuildData(bool isTutorial) const
    {
        const MiniGameConveyorConfig& config = _dataHolder.Config();
        InitData data;
        data.Speed = config.speed;
        data.SpawnInterval = config.spawnInterval;
        data.AmountSpawn = isTutorial ? 1 : config.amountSpawn;
        data.SpawnPos = _dataView.spawnPoint->GetPosition();
        int anchor = 0;
        for (const CheckPointDataView& each : _dataView.checkPointData)
        {
            // The exchange hands over the former station's anchor and leaves this one's for the
            // next turn: stations at 2 and 5 give the cuts 0 to 2 and 2 to 5. Segments thus meet
            // without a gap.
            VertexPath path = Cut(*_dataView.conveyorPath, std::exchange(anchor, each.index), each.index);
            auto checkPoint = _checkPointFactory.Create(each.type, config.waitCheckPoint);
            // The station stands at the end of its segment. This has to be read before the path is
            // moved away below.
            checkPoint->PointPosition = path.GetPoint(path.GetPointCount() - 1);
            data.PathSegments.emplace_back(std::make_unique<PathSmoother>(std::move(path)), std::move(checkPoint));
        }
        for (const RotatableZoneDataView& each : _dataView.rotatableZoneData)
            data.Zones.push_back(_rotatableZoneFactory(each, config.waitRotation));
        for (const PackableZoneDataView& each : _dataView.packableZoneData)
            data.Zones.push_back(_packableZoneFactory(each, config.waitRotation));
        return data;
    }
}
