#include "game/levels/MinigameChecks.h"

#include "engine/animation/Animator.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Template.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/levels/earth/house/HouseInstallers.h"
#include "game/minigames/cameras/Glyphs.h"
#include "game/minigames/crane/CraneView.h"
#include "game/minigames/finditem/MinigameFindItemViews.h"
#include "game/minigames/guns/GunConfigs.h"
#include "game/minigames/guns/GunEnemyView.h"

static void CheckGlyphs(const SpawnData& layout, const JsonIn& items)
{
    std::set<std::string> known;
    for (std::size_t i = 0; i < layout.spawnData.size(); ++i)
    {
        PoliceCamerasGlyphAdditionalData data;
        for (const std::string& problem : ReadAdditionalData(layout.spawnData[i].additionalData, data))
            items.At(i).Member("additionalData").value_or(items.At(i)).Report("is no sign's data: " + problem);
        if (!known.insert(data.uid).second)
            items.At(i).Report("has the uid \"" + data.uid + "\" of another sign: one would be found with the other");
    }
}

static bool IsRightThing(const SpawnItemData& item)
{
    if (!Assets::Has<Template>(item.name))
        return false;
    const auto stored = Assets::Load<Template>(item.name);
    const auto* thing = stored->Find<MinigameFindItemView>();
    return thing != nullptr && thing->MinigameItemType() == FindItemType::Correct;
}

void MinigameChecks::CheckLayout(const SpawnData& layout, const JsonIn& in)
{
    const auto items = in.Member("spawnData");
    if (items && layout.spawnType == SpawnType::MinigamePoliceCamerasGlyphs)
        CheckGlyphs(layout, *items);
    if (layout.spawnType == SpawnType::FindItemMinigame
        && std::none_of(layout.spawnData.begin(), layout.spawnData.end(), &IsRightThing))
        in.Report("has no right thing to find");
}

void GunEnemyView::CheckAuthored(const JsonIn& in) const
{
    if (!animator || animator->GetController() == nullptr)
        return;
    for (const auto& clip : animator->GetController()->GetClips())
        for (const ClipEvent& event : clip->GetEvents())
            if (event.call == "DieEnd")
                return;
    in.Report("dies in a clip without the event DieEnd: its game would never be won");
}

void Level1Installer::CheckAuthored(const JsonIn& in) const
{
    HouseInstaller::CheckAuthored(in);
    const auto game = in.Member("policeCamerasMinigameData");
    if (!game)
        return;
    if (policeCamerasMinigameData.policemanAmbushPoints.empty())
        game->Report("has no ambush points");
    const auto cameras = game->Member("cameras");
    for (std::size_t i = 0; cameras && i < policeCamerasMinigameData.cameras.size(); ++i)
        if (const PoliceCamerasRoom room = policeCamerasMinigameData.cameras[i].room;
            !policeCamerasMinigameData.GetRoom(room).spawnPoint)
            cameras->At(i).Report("watches " + Records::EnumToText(room) + ", which has no spawn point");
}

namespace
{
    void CheckWaves(const JsonIn& in)
    {
        const std::pair<const char*, int> lastUnits[]
            = {{"miniDendroid", int(MiniDendroidWaveData::Unit::DendroidYellow)},
                {"robocat", int(MinigameRobocatWaveData::Unit::CatMelee)}};
        for (const auto& [game, last] : lastUnits)
        {
            const auto block = in.Member(game);
            const auto waves = block ? block->Member("waveIntervals") : std::nullopt;
            for (std::size_t i = 0; waves && i < waves->Count(); ++i)
            {
                int unit = 0;
                if (const auto written = waves->At(i).Member("unit"))
                    Records::Read(*written, unit);
                if (unit < 0 || unit > last)
                    waves->At(i).Report("has an unknown unit " + std::to_string(unit));
            }
        }
    }

    // The magnet goes round in a circle: the parcel has to hang near it, in the second half of a turn.
    std::vector<std::string> farPoints;
    void LookForCrane(const Scene& scene)
    {
        for (const CrossSceneEntity* each : scene.FindAll<CrossSceneEntity>(true))
        {
            if (each->Name() != "MinigameCraneWinPoint")
                continue;
            const auto stored = Assets::Load<Template>("MinigameCraneView");
            const CraneView& crane = *stored->Find<CraneView>();
            const Vector3 centre = crane.Cabin().GetPosition(), way = each->GetTransform().GetPosition() - centre;
            const Vector3 arm = crane.DistancePoint().GetPosition() - centre;
            const float reach = std::hypot(arm.x, arm.z), distance = std::hypot(way.x, way.z);
            if (std::abs(reach - distance) > 0.6f || way.x > 0)
                farPoints.push_back(scene.GetName());
        }
    }
    void Conclude(JsonReading& reading)
    {
        for (const std::string& name : std::exchange(farPoints, {}))
            reading.problems.push_back(name + ".json: the crane's magnet doesn't reach MinigameCraneWinPoint");
    }
    const bool isChecked = ContentCheck::Add("resources/RemoteConfigs/MinigamesConfig.json", &CheckWaves)
        && ContentCheck::AddOverview(&LookForCrane, &Conclude);
}
