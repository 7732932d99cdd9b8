/*
 * Gathers mistakes in scenes while content is checked: exits that can't learn of their door's
 * opening or share it with a DoorHolder, repeated lock uids and unusable codes. Look examines a
 * scene and adds to problems and uids, which keep their contents between its calls; Conclude hands
 * the problems over and empties both. Initialising isChecked registers the two functions.
 */
#include "engine/scene/ContentCheck.h"
#include "game/level/doors/DoorHolder.h"
#include "game/level/doors/DoorNextLevel.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/doors/LaboratoryDoors.h"
#include "game/level/doors/ScriptedDoors.h"
#include "game/level/doors/SlidingDoors.h"
#include "game/level/locks/LockCode.h"

// What could keep a way shut for ever, or end a level by mistake.
namespace
{
    std::vector<std::string> problems;
    std::map<std::string, std::string> uids; // and where they are used

    std::string PlaceOf(const SceneObject& object)
    {
        // Puts the name of each parent in front on the way up: a Lock under Door under Hall
        // becomes "Hall/Door/Lock" after the file's name.
        std::string path = object.name;
        for (const SceneObject* each = object.GetParent(); each != nullptr; each = each->GetParent())
            path = each->name + "/" + path;
        return ContentCheck::GetFile() + ": " + path;
    }
    void Report(const SceneObject& object, const std::string& problem)
    {
        problems.push_back(PlaceOf(object) + " " + problem);
    }

    // Derived types pass too, so a MetalDoor counts as a DoorRegular. RoviZavAutomaticVerticalDoor
    // is left out because its Open raises no DoorOpen. A new kind of door that raises it has to be
    // added here.
    bool TellsWhenOpen(const DoorBase& door)
    {
        return dynamic_cast<const DoorRegular*>(&door) != nullptr
            || dynamic_cast<const RoviZavOutsideElevatorDoor*>(&door) != nullptr
            || dynamic_cast<const DoorAutomaticHorizontal*>(&door) != nullptr
            || dynamic_cast<const DoorElevatorHorizontal*>(&door) != nullptr
            || dynamic_cast<const DoorWithAnimation*>(&door) != nullptr;
    }

    void CheckExits(const Scene& scene)
    {
        for (const DoorNextLevel* exit : scene.FindAll<DoorNextLevel>(true))
        {
            if (exit->Door() == nullptr || !TellsWhenOpen(*exit->Door()))
                Report(exit->GetObject(), "is an exit whose door never tells that it is open");
            // The null test keeps a holder without a door from matching an exit without one.
            for (const DoorHolder* holder : scene.FindAll<DoorHolder>(true))
                if (exit->Door() != nullptr && holder->Door() == exit->Door())
                    Report(holder->GetObject(), "opens an exit: a hunter would end the level");
        }
    }

    void CheckLocks(const Scene& scene)
    {
        for (const LockBase* lock : scene.FindAll<LockBase>(true))
        {
            // Locks without a uid aren't compared, or the second of them would be reported as a
            // repeat.
            if (lock->Uid().empty())
                continue;
            // On a repeat emplace keeps the entry it has, so a third lock with the same uid is
            // also reported against the first. Repeats in different scenes are found as well,
            // since Look doesn't clear the map.
            const auto [first, isNew] = uids.emplace(lock->Uid(), PlaceOf(lock->GetObject()));
            if (!isNew)
                Report(lock->GetObject(), "has the uid \"" + lock->Uid() + "\" of " + first->second);
        }
        for (const LockCode* lock : scene.FindAll<LockCode>(true))
        {
            const std::string& code = lock->AuthoredCode();
            // An empty code passes this test, as all_of is true for no characters, and is judged
            // by its hint below. "12a4" is reported.
            if (!std::all_of(code.begin(), code.end(), [](char each) { return each >= '0' && each <= '9'; }))
                Report(lock->GetObject(), "has the code \"" + code + "\", which isn't all digits");
            if (code.empty() && !lock->HasHint())
                Report(lock->GetObject(), "draws a code that nothing shows");
        }
    }

    void Look(const Scene& scene)
    {
        if (!ContentCheck::GetFile().starts_with("scenes/"))
            return;
        CheckExits(scene);
        CheckLocks(scene);
    }
    void Conclude(JsonReading& reading)
    {
        // The exchange leaves problems empty for the next check while the old ones are moved out.
        for (std::string& each : std::exchange(problems, {}))
            reading.problems.push_back(std::move(each));
        uids.clear();
    }
    const bool isChecked = ContentCheck::AddOverview(&Look, &Conclude);
}
