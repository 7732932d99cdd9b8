/*
 * Checks authored levels and reports mistakes through JsonIn. Each CheckAuthored looks at its own
 * component: installers at scene names, quest chains and spawned items, locks at uids and codes,
 * doors and teleports at where they lead and what they wait for. The static helpers hold the rules
 * that several items or components share. Problems are reported rather than thrown, so one check
 * can name more than one.
 */
#include "engine/audio/SoundCheck.h"
#include "engine/graph/Graph.h"
#include "engine/scene/Template.h"
#include "game/core/constants/Levels.h"
#include "game/items/BackpackItem.h"
#include "game/level/doors/DoorHolder.h"
#include "game/level/doors/DoorNextLevel.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/doors/LaboratoryDoors.h"
#include "game/level/doors/ScriptedDoors.h"
#include "game/level/doors/SlidingDoors.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockCode.h"
#include "game/level/spawning/SpawnProvider.h"
#include "game/level/zones/TriggerLevelTeleportView.h"
#include "game/levels/MinigameChecks.h"
#include "game/levels/SceneInstallers.h"
#include "game/levels/StoryLevelLoader.h"

// What is told of levels when content is checked: mistakes that else nobody notices before a player stands there.

void BaseLevelInstaller::CheckAuthored(const JsonIn& in) const
{
    if (!player)
        in.Report("names no player");
    // What follows depends on the name of the scene, so it is done only for a whole scene.
    if (!SceneReader::IsWholeScene(in))
        return;
    const std::string& scene = GetScene().GetName();
    const auto& known = Const::AvailableScenes();
    if (std::find(known.begin(), known.end(), scene) == known.end())
        in.Report("is in a scene that levels.json doesn't name" + Records::Suggest(scene, known));

    // The story's quests come into their level when it begins, and name its objects.
    static const std::multimap<std::string, TemplateResource> chains = {
        {Scenes::Level1, TemplateResource::Level1QuestChains}, {Scenes::Level1, TemplateResource::TutorialQuestChains},
        {Scenes::Level1Minecraft, TemplateResource::Level1QuestChainsMinecraft},
        {Scenes::Level2, TemplateResource::Level2QuestChains}, {Scenes::Level3, TemplateResource::Level3QuestChains},
        {Scenes::ZuzeRuze, TemplateResource::ZuzeRuzeQuestChains},
        {Scenes::RoviZav, TemplateResource::RoviZavQuestChains}};
    // A scene may have several chains: Level1 goes through two templates, a scene that isn't in
    // the map through none. A template that doesn't exist is passed over without a report.
    for (auto [each, end] = chains.equal_range(scene); each != end; ++each)
        if (const std::string name = "TemplateResource-" + Records::EnumToText(each->second);
            Assets::Has<Template>(name))
        {
            const auto stored = Assets::Load<Template>(name);
            // The chains are checked against the scene's JsonIn, so their problems are reported at
            // the installer.
            for (const auto* chain : stored->GetPrototype().FindAllInChildren<GraphRunner>())
                chain->CheckAuthored(in);
        }
}

// A thing goes by its uid: without one it can't be taken.
static void CheckUid(const SpawnItemData& item, const JsonIn& in, std::set<std::string>& known)
{
    const auto stored = Assets::Load<Template>(item.name);
    // What isn't a backpack item needs no uid.
    if (stored == nullptr || stored->Find<BackpackItem>() == nullptr)
        return;
    BackpackItemAdditionalData data;
    if (!item.additionalData.empty())
        for (const std::string& problem : ReadAdditionalData(item.additionalData, data))
            in.Report("has additionalData that can't be read: " + problem);
    // Also reached when the data couldn't be read; if the uid stayed empty, both problems are
    // reported.
    if (data.uid.empty())
        in.Report("has no uid in its additionalData: nobody could take it");
    else if (!known.insert(data.uid).second)
        in.Report("has the uid \"" + data.uid + "\" of another thing: one would be gone with the other");
}

void SpawnInstaller::CheckAuthored(const JsonIn& in) const
{
    // The JSON and the loaded spawnConfig are walked with the same indices, the one for the place
    // of the report, the other for the values. They must therefore have the same order.
    const auto layouts = in.Member("spawnConfig");
    // One set for each spawn type: two layouts of the same type may not share a uid, while the
    // same uid under two types is no clash.
    std::map<SpawnType, std::set<std::string>> uids;
    for (std::size_t i = 0; layouts && i < layouts->Count(); ++i)
    {
        MinigameChecks::CheckLayout(spawnConfig[i], layouts->At(i));
        const auto items = layouts->At(i).Member("spawnData");
        for (std::size_t j = 0; items && j < items->Count(); ++j)
            if (const SpawnItemData& item = spawnConfig[i].spawnData[j]; Assets::Has<Template>(item.name))
                CheckUid(item, items->At(j), uids[spawnConfig[i].spawnType]);
            else
                items->At(j).Report(
                    "finds no template \"" + item.name + "\"" + Records::Suggest(item.name, Assets::List<Template>()));
    }
}

void InteractableFlow::CheckAuthored(const JsonIn& in) const
{
    // A flow without states counts as usable; one with states needs at least one whose button
    // isn't Inactive. If all are Inactive, a missing collider is no mistake.
    const bool isUsable = _availableStates.empty()
        || std::any_of(_availableStates.begin(), _availableStates.end(),
            [](const InteractableFlowState& each) { return each.specialButtonState != SpecialButtonStates::Inactive; });
    if (isUsable && SceneReader::IsWholeScene(in) && GetObject().FindInChildren<Collider>(true) == nullptr)
        in.Report("has no collider: nobody can use it");
}

void LockBase::CheckAuthored(const JsonIn& in) const
{
    // Locks without a uid can't be mixed up, so they aren't compared.
    if (_uid.empty())
        return;
    // The search stops at this lock, so only those found before it are compared and a pair is
    // reported once, by the later one. Of three locks with one uid the first is silent, and the
    // second and third each name the first.
    for (const LockBase* each : GetScene().FindAll<LockBase>(true))
        if (each == this)
            return;
        else if (each->_uid == _uid)
            return in.Report(
                "has the uid \"" + _uid + "\" of " + each->GetObject().name + ": they would open together");
}

void LockCode::CheckAuthored(const JsonIn& in) const
{
    LockBase::CheckAuthored(in);
    // An empty code passes, since all_of is true for no characters; the next test deals with it.
    // "12a4" is reported because of the a.
    if (!std::all_of(_code.begin(), _code.end(), [](char each) { return each >= '0' && each <= '9'; }))
        in.Report("has a code that nobody can type: \"" + _code + "\"");
    if (_lockTarget && _code.empty() && !_codeHintText)
        in.Report("draws its code by lot, but nothing shows it");
}

// Lists the door types that an exit may wait for. A type derived from one of them counts too; any
// other new type must be added here, or DoorNextLevel reports it.
static bool TellsThatItIsOpen(const DoorBase& door)
{
    return dynamic_cast<const DoorRegular*>(&door) != nullptr
        || dynamic_cast<const DoorWithAnimation*>(&door) != nullptr
        || dynamic_cast<const DoorElevatorHorizontal*>(&door) != nullptr
        || dynamic_cast<const DoorAutomaticHorizontal*>(&door) != nullptr
        || dynamic_cast<const RoviZavOutsideElevatorDoor*>(&door) != nullptr;
}

static void CheckTarget(const JsonIn& in, const std::string& level)
{
    const auto& known = Scenes::AllGameScenes();
    // Outside a whole scene an empty name is still open; inside one it goes on to the search like
    // any other name.
    if (level.empty() && !SceneReader::IsWholeScene(in))
        return; // whoever places it says where it leads
    if (std::find(known.begin(), known.end(), level) == known.end())
        in.Report("leads to \"" + level + "\", which is no level of levels.json" + Records::Suggest(level, known));
}

void TriggerLevelTeleportView::CheckAuthored(const JsonIn& in) const
{
    CheckTarget(in, targetLevelName);
    SoundCheck::Report(in, hum);
}

void LiftingDoor::CheckAuthored(const JsonIn& in) const
{
    SoundCheck::Report(in, openSound);
    SoundCheck::Report(in, closeSound);
}

void DoorNextLevel::CheckAuthored(const JsonIn& in) const
{
    CheckTarget(in, _nextLevelName);
    // An exit without a door has nothing to wait for, so only a door that is set is looked at.
    if (_door && !TellsThatItIsOpen(*_door))
        in.Report("waits for " + _door->GetObject().name + ", which never tells that it is open");
}

void DoorHolder::CheckAuthored(const JsonIn& in) const
{
    // Looks at every exit of the scene and compares its door with the one this holder gives out.
    // Without such a door nothing is reported.
    for (const DoorNextLevel* exit : GetScene().FindAll<DoorNextLevel>(true))
        if (_newChildDoor && exit->Door() == _newChildDoor.Get())
            in.Report("lets hunters open the exit " + _newChildDoor->GetObject().name + ", which would end the level");
}
