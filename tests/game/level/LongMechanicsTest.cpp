/*
 * Lets a player who acts at random and five patrolling hunters loose in MechanicsScene and looks
 * for what they leave broken. In each frame Visit acts for the player, steps the game and watches
 * for hunters who don't get on; once a minute and at the last frame it also compares doors, walls
 * and the yard's zone with where everybody stands. Pose and WatchedDoor keep how a door stood at
 * the start, to judge it later. When a visit ends early, another with the next seed fills the
 * time.
 */
#include "engine/physics/Physics.h"
#include "game/items/Bullet.h"
#include "game/level/doors/DoorNextLevel.h"
#include "game/level/doors/Gates.h"
#include "game/level/doors/MetalDoor.h"
#include "game/level/doors/ScriptedDoors.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/level/zones/TargetTriggersInteractor.h"
#include "game/player/RebornHandler.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/ai/LongRun.h"
#include "tests/game/ai/Stage.h"

namespace
{
    // How a door's parts stand to each other and to the door.
    struct Pose
    {
        std::vector<Vector3> positions;
        std::vector<Quaternion> rotations;
        explicit Pose(const DoorBase& door)
        {
            // A MetalDoor is taken without its children: its bolts stay drawn after an opening,
            // and would make the door look different from the start once it is shut again.
            Add(door.GetTransform(), dynamic_cast<const MetalDoor*>(&door) == nullptr);
            // Local values stay the same when a parent turns, so the world rotation is added;
            // without it a door swung by its hinge would look closed.
            if (dynamic_cast<const DoorRegular*>(&door) != nullptr) // its hinge turns
                rotations.push_back(door.GetTransform().GetRotation());
        }
        // Meant for two poses of the same door: rotations then agree in number when positions do,
        // which std::equal needs, as it gets no end for the second range.
        bool operator==(const Pose& other) const
        {
            if (positions.size() != other.positions.size())
                return false;
            for (std::size_t i = 0; i < positions.size(); ++i)
                if (Distance(positions[i], other.positions[i]) > 0.01f)
                    return false;
            return std::equal(rotations.begin(), rotations.end(), other.rotations.begin(),
                [](const Quaternion& one, const Quaternion& two) { return Angle(one, two) <= 1; });
        }

    private:
        void Add(const Transform& object, bool withParts) // drawn bolts stay so
        {
            positions.push_back(object.GetLocalPosition());
            rotations.push_back(object.GetLocalRotation());
            for (std::size_t i = 0; i < object.GetChildCount() && withParts; ++i)
                Add(object.GetChild(i), true);
        }
    };

    struct WatchedDoor
    {
        DoorBase* door;
        Pose closed;
        std::vector<Pose> open{}; // one, or one for each side from which somebody may come

        // Empty text means nothing is wrong. A moving or inactive door is passed over. Two open
        // poses are learned and accepted, such as swung inwards and outwards; a third makes
        // open.size() 3 and is reported. It stays stored, so later checks of the open door report
        // it too.
        std::string Check()
        {
            if (door->IsProcessOpen() || !door->GetObject().IsActive() || OpensWithoutSaying())
                return {};
            const Pose now(*door);
            if (!door->IsOpened())
                return now == closed ? "" : Path(door->GetObject()) + " is closed, but doesn't stand so";
            if (now == closed)
                return Path(door->GetObject()) + " is open, but stands closed";
            if (std::find(open.begin(), open.end(), now) == open.end())
                open.push_back(now);
            return open.size() <= 2 ? "" : Path(door->GetObject()) + " is open in a third way";
        }
        // For these two types IsOpened can't be held against the pose, so Check passes them over.
        bool OpensWithoutSaying() const // once, and for good
        {
            return dynamic_cast<const DoorGateVertical*>(door) != nullptr
                || dynamic_cast<const DoorWithAnimation*>(door) != nullptr;
        }
        static std::string Path(const SceneObject& object)
        {
            return (object.GetParent() == nullptr ? "" : Path(*object.GetParent()) + '/') + object.name;
        }
    };

    struct Visit : Stage
    {
        std::vector<Walker> hunters;
        std::vector<WatchedDoor> doors;
        std::vector<Vector3> places; // where one may stand
        IWindowHandler& windows = game.GetContainer().Resolve<IWindowHandler>();
        PlayerStateHolder& state = Get<PlayerStateHolder>();
        int used = 0, thrown = 0, caught = 0;

        explicit Visit(std::uint64_t seed)
            : Stage("MechanicsScene", seed)
        {
            for (const char* id : {"back", "garden", "gate", "hall", "kitchen", "cellar", "upstairs", "bedroom"})
                places.push_back(Find("spawns/" + std::string(id)).GetPosition());
            // Taken before there is a hunter to open a door, so these poses can count as closed.
            for (DoorBase* door : GetScene().FindAll<DoorBase>(true))
                doors.push_back({door, Pose(*door)});
            SpawnHunters(*this, 5);
            Until("the hunters are there", [this] { return hunters.size() == 5; });
            std::vector<Ref<Transform>> route;
            for (const char* id : {"back", "garden", "gate", "hall", "kitchen", "upstairs", "bedroom", "cellar"})
                route.emplace_back(Find("spawns/" + std::string(id)));
            for (Walker& each : hunters)
            {
                // Each hunter starts the round three points after the one before: hall, bedroom,
                // garden, kitchen, cellar. As 3 and 8 share no factor, five hunters get five
                // different starts.
                std::rotate(route.begin(), route.begin() + 3, route.end());
                each.npc->SetPatrolPoints(route);
            }
        }
        static Task<> SpawnHunters(Visit& visit, int count)
        {
            auto& pool = visit.Get<ViewPool>();
            for (int i = 0; i < count; ++i)
            {
                // Hunter i appears at places[i], from back to kitchen for five, so count must not
                // exceed the eight places.
                const Vector3 place = visit.places[std::size_t(i)];
                visit.hunters.push_back({co_await pool.PopAsync<BaseAI>("Ridazizu", place, Quaternion()), {}});
            }
        }

        // How many frames: gas or an exit may end it.
        int Play(int frames)
        {
            player->UnStopPlayer();
            Runner runner{player->GetTransform(), {}};
            const Ref<SceneObject> self(player->GetObject());
            for (int frame = 0; frame < frames; ++frame)
            {
                Act(frame, runner);
                Step();
                // Has to come right after Step, before Watch and Check reach into a scene that may
                // be gone. frame counts from 0, so frame + 1 is the number played.
                if (!self || !self->GetScene().IsOpen())
                    return frame + 1;
                Watch(frame / 60.0);
                // At 60 frames a second this is once a minute, at frames 3599, 7199 and so on. A
                // run of 30 s has 1800 frames and is checked once, at 1799.
                if (frame % 3600 == 3599 || frame == frames - 1)
                    Check(frame / 60.0);
            }
            return frames;
        }
        void Act(int frame, Runner& runner)
        {
            // If no path leads to the drawn place, the way stays empty and the player is set down
            // at a newly drawn one. A caught player keeps his way for later.
            if (runner.way.empty())
                runner.way = Navigation::CalculatePath(runner.self.GetPosition(), AnyPlace()).corners;
            if (runner.way.empty())
                player->SetPositionAndRotation(AnyPlace(), {});
            else if (!state.HasState(PlayerState::IsCaught))
                runner.Run(3.4f / 60);
            if (frame % 45 == 0)
                UseSomething();
            if (frame % 130 == 0)
                Throw();
            if (frame % 200 == 0)
                Shoot();
            if (frame % 330 == 0)
                SwitchSomebody();
            CloseWindow();
            GoOnAfterCapture();
        }
        Vector3 AnyPlace() // or something to take
        {
            // Range leaves out its upper bound, as the indexing needs, so one draw in three goes
            // to an item if there are any.
            const auto things = GetScene().FindAll<WorldItem>();
            if (!things.empty() && Random::Range(0, 3) == 0)
                return things[std::size_t(Random::Range(0, int(things.size())))]->GetTransform().GetPosition();
            return places[std::size_t(Random::Range(0, int(places.size())))];
        }
        void UseSomething()
        {
            const Vector3 eyes = player->GetTransform().GetPosition() + Vector3{0, 1.2f, 0};
            // A thing with several colliders is listed once for each and so is drawn more often.
            // DoorNextLevel is left out because using it could end the visit.
            std::vector<IInteractable*> near;
            for (Collider* each : Physics::OverlapSphere(eyes, 2))
                if (IInteractable* usable = PlayerInteractSystem::FindUsable(&each->GetObject());
                    usable != nullptr && each->GetObject().Find<DoorNextLevel>() == nullptr)
                    near.push_back(usable);
            if (near.empty())
                return;
            near[std::size_t(Random::Range(0, int(near.size())))]->Interact();
            ++used;
        }
        void Throw()
        {
            if (Get<PlayerInteractSystem>().ItemInHands() == nullptr)
                return;
            player->ThrowItem();
            ++thrown;
        }
        void Shoot()
        {
            const Vector3 from = player->GetTransform().GetPosition() + Vector3{0, 1.3f, 0};
            SceneObject& bullet
                = Assets::Load<Template>("FreezeBullet")
                      ->Instantiate(GetScene(), nullptr, [&](SceneObject& made) { made.SetPosition(from); });
            bullet.Find<Bullet>()->SetSource(player->GetObject());
            bullet.Find<Rigidbody>()->SetVelocity(Random::OnUnitSphere() * 15);
            bullet.Destroy(3);
        }
        void SwitchSomebody()
        {
            SceneObject& somebody = hunters[std::size_t(Random::Range(0, int(hunters.size())))].npc->GetObject();
            somebody.SetActive(!somebody.IsActiveSelf());
        }
        // Chest, keypad and the like would stop the game for good.
        void CloseWindow()
        {
            // Closes one window a frame at most. PopupReborn is left for GoOnAfterCapture, which
            // knows by it that the player was caught and has to be revived.
            IWindowController* top = windows.GetTopWindow();
            if (top != nullptr && top->Type() != WindowType::PopupReborn
                && Contains(top->View().Attributes(), WindowAttribute::Modal))
                windows.CloseWindow(top->Type());
        }
        void GoOnAfterCapture()
        {
            if (!windows.IsOpen(WindowType::PopupReborn))
                return;
            ++caught;
            Get<RebornHandler>().Reborn();
            windows.CloseWindow(WindowType::PopupReborn);
            // A hunter still in CatchPlayer is stunned, so that he doesn't go on with the capture
            // of a player who is back.
            for (Walker& each : hunters)
                if (each.npc->CurrentState().StateType() == StateAiType::CatchPlayer)
                    each.npc->SetParalyzed(StunType::Hit);
        }

        // Walking on the spot for ten seconds is told once.
        void Watch(double now)
        {
            for (Walker& each : hunters)
            {
                // Being switched off isn't being stuck, so the waiting time begins anew in each
                // such frame, before Watch reads it.
                if (!each.npc->GetObject().IsActive())
                    each.since = now;
                each.Watch(now);
                if (each.longest < 10)
                    continue;
                ADD_FAILURE() << "stuck at " << Records::ToText(each.place, true) << " after " << now << " s as "
                              << boost::describe::enum_to_string(each.npc->CurrentState().StateType(), "?")
                              << "; all are at " << WhereAllAre();
                // Without the reset the same halt would be reported again in the next frame.
                each.longest = 0;
                each.since = now;
            }
        }
        std::string WhereAllAre() const
        {
            std::string all;
            for (const Walker& each : hunters)
                all += Records::ToText(each.npc->GetTransform().GetPosition(), true) + " ";
            return all;
        }
        void Check(double now)
        {
            for (WatchedDoor& each : doors)
                EXPECT_EQ(each.Check(), "") << "after " << now << " s";
            for (const Walker& each : hunters)
                CheckWalls(each.npc->GetObject(), now);
            CheckWalls(player->GetObject(), now);
            const auto& yard = *Find("spawns/yard").template Find<MultiTriggerZone>();
            const Vector3 at = player->GetTransform().GetPosition();
            // The yard as a plain box, worked out apart from the zone. Zone and interactor must
            // both agree with it, so a missed entry or exit shows up here.
            const bool isInYard = std::abs(at.x) < 16 && at.y > -4 && at.y < 8 && at.z > -12 && at.z < 18;
            EXPECT_EQ(yard.Contains(player->GetObject()), isInYard) << "after " << now << " s";
            EXPECT_EQ(player->GetObject().Find<TargetTriggersInteractor>()->IsInLocation(Locations::Yard), isInYard);
            // Compared as 0 and 1, this fails just for 1 <= 0: a hunter whom the zone still holds
            // though he is switched off.
            for (const Walker& each : hunters)
                EXPECT_LE(yard.Contains(each.npc->GetObject()), each.npc->GetObject().IsActive());
        }
        void CheckWalls(const SceneObject& somebody, double now)
        {
            if (!somebody.IsActive())
                return;
            // The ball is small and one unit above the feet, so leaning on a wall doesn't count.
            // Triggers and bodies with a Rigidbody may overlap; fixed geometry may not.
            for (const Collider* each : Physics::OverlapSphere(somebody.GetPosition() + Vector3{0, 1, 0}, 0.1f))
                EXPECT_TRUE(each->IsTrigger() || each->GetRigidbody() != nullptr)
                    << somebody.name << " is inside " << each->GetObject().name << " after " << now << " s";
        }
    };

    // MECHANICS_SECONDS=3600 makes it an hour.
    TEST(LongMechanics, ARandomVisitLeavesNothingBroken)
    {
        const char* given = std::getenv("MECHANICS_SECONDS");
        // Text that atoi can't read gives 0, and then no visit is made.
        const int seconds = given == nullptr ? 30 : std::atoi(given);
        int frames = 0;
        // If seed 7 ends after 700 of 1800 frames, seed 8 gets the other 1100. Play returns at
        // least 1 here, so the loop comes to an end.
        for (std::uint64_t seed = 7; frames < seconds * 60; ++seed)
        {
            Visit visit(seed);
            frames += visit.Play(seconds * 60 - frames);
            for (const std::string& problem :
                Log::TakeProblems()) // some things open windows and levels that are to come
                if (problem.find("not bound controller") == std::string::npos
                    && problem.find("no scene") == std::string::npos
                    && problem.find("not in this scene") == std::string::npos)
                    ADD_FAILURE() << problem;
            if (given != nullptr)
                std::printf(
                    "%d s: used %d, thrown %d, caught %d\n", frames / 60, visit.used, visit.thrown, visit.caught);
        }
    }
}
