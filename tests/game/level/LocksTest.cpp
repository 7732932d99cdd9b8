/*
 * Builds small scenes from JSON on a Stage and puts doors and locks through opening, relocking and
 * saving. Author makes the objects, a test acts on them by Interact, Open or key presses, and game
 * time is then stepped on before the result is read, since doors take time to move. Guarded and
 * Kind carry what the door tests share. What a destroyed lock leaves behind is its record in the
 * stage's LockDataHolder, so the test of saving rebuilds the objects within one Stage.
 */
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/doors/LaboratoryDoors.h"
#include "game/level/doors/ScriptedDoors.h"
#include "game/level/locks/LockCode.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/locks/LockElectricField.h"
#include "game/level/locks/LockRandomLevers.h"
#include "game/level/locks/SpawnableLock.h"
#include "game/level/locks/TerminalLocks.h"
#include "game/player/InputSystem.h"
#include "tests/Story.h"
#include "tests/game/level/Placing.h"

namespace
{
    // A door and its lock as they stand in a level; the player is before them.
    struct Guarded
    {
        // With a part, the component goes under "parts" and two more braces are closed: "parts":
        // {"latch": {"components": [...]}}. Without one it goes straight into "components". The
        // arguments aren't escaped, so they must be valid inside a JSON string.
        Guarded(Stage& stage, const std::string& lockTemplate, const std::string& kind, const std::string& uid,
            const std::string& part = {})
            : place(Author(stage,
                R"({"position": [0, 20, 0], "children": [
                {"template": "Slab", "position": [0, -0.1, 0], "scale": [12, 0.2, 12]}, {"id": "door", "template": "Door"},
                {"id": "lock", "template": ")"
                    + lockTemplate + R"(", "position": [1.3, 1.2, -0.2], )"
                    + (part.empty() ? "\"components\": [" : "\"parts\": {\"" + part + "\": {\"components\": [") + "{\""
                    + kind + R"(": {"uid": ")" + uid + R"(", "lockTarget": "door/leaf"}}])" + (part.empty() ? "" : "}}")
                    + "}]}"))
            , door(*place.FindInChildren<DoorRegular>())
            , lock(*place.FindInChildren<LockBase>(true))
        {
        }
        // Has to stay the first member: door and lock are looked up in it while members are
        // initialised in order of declaration. After place.Destroy() none of the three may be
        // used.
        SceneObject& place;
        DoorRegular& door;
        LockBase& lock;
    };

    // One way to build a lock with Guarded and to get it open. open may be empty where a test
    // opens the lock otherwise, but must not be called then.
    struct Kind
    {
        std::string lockTemplate, component, part;
        bool opensItself; // the door, too
        std::function<void(LockBase&)> open;
    };

    const std::vector<Kind> kinds = {
        {"LatchLock", "LockLatch", "latch", true, [](LockBase& lock) { lock.Interact(); }},
        {"CodeLock", "LockCode", "", true,
            [](LockBase& lock)
            {
                auto& code = dynamic_cast<LockCode&>(lock);
                code.EnteredCode() = code.Code();
                code.EnterCode();
            }},
        {"LeverLock", "LockRandomLevers", "", false,
            [](LockBase& lock)
            {
                // Pulls one lever at most, the first whose turnOn is unset. That single pull has
                // to unlock the door, or the expectations after it fail.
                for (auto* lever : lock.GetObject().FindAllInChildren<LockRandomLeversLever>())
                    if (!lever->turnOn)
                        return lever->Interact();
            }},
        {"ElectricFieldLock", "LockElectricField", "", true, [](LockBase& lock) { lock.Open(); }},
        {"CodeTerminal", "LockCodeTerminal", "", true, [](LockBase& lock) { lock.Open(); }},
    };

    // Each kind is opened, destroyed and built again next to a lock with another uid. For the
    // latch, "LockLatch" must come back unlocked, while "LockLatch2" must still be locked.
    TEST(Locks, WhatWasOpenedStaysOpenAndNothingElseDoes)
    {
        Stage stage("HuntingGround", 1);
        stage.PlacePlayer({0, 20, -2.5f});
        for (const Kind& kind : kinds)
        {
            SCOPED_TRACE(kind.component);
            {
                Guarded first(stage, kind.lockTemplate, kind.component, kind.component, kind.part);
                stage.Step(2);
                ASSERT_TRUE(first.door.IsLockedByLock());
                kind.open(first.lock);
                // No frame lies between opening and this check, so the record must be written by
                // the opening call itself, not at the end of an animation.
                EXPECT_TRUE(stage.Get<LockDataHolder>().IsUnlocked(kind.component)) << "from the first moment";
                stage.Seconds(2.5);
                EXPECT_EQ(first.door.IsOpened(), kind.opensItself);
                EXPECT_FALSE(first.door.IsLockedByLock());
                // The stage and its LockDataHolder live on, so the next lock has to learn of the
                // opening from the record.
                first.place.Destroy();
            }
            Guarded again(stage, kind.lockTemplate, kind.component, kind.component, kind.part);
            Guarded other(stage, kind.lockTemplate, kind.component, kind.component + "2", kind.part);
            EXPECT_FALSE(again.lock.IsLocked());
            EXPECT_FALSE(again.door.IsLockedByLock());
            EXPECT_TRUE(other.door.IsLockedByLock());
            // A restored lock merely leaves its door unlocked; it takes this Interact to open it,
            // even for kinds with opensItself.
            again.door.Interact();
            stage.Seconds(1);
            EXPECT_TRUE(again.door.IsOpened());
            EXPECT_FALSE(other.door.IsOpened());
            again.place.Destroy();
            other.place.Destroy();
            stage.Step(2);
        }
    }

    TEST(DoorBase, WhatIsLockedAgainCanBeOpenedAgain)
    {
        Stage stage("HuntingGround", 1);
        stage.PlacePlayer({0, 20, -2.5f});
        // Hides the table of the same name above. open is empty and opensItself isn't read, as the
        // doors are opened by ForceUnlockAndOpen and Open.
        const Kind kinds[] = {{"Padlock", "LockKey", "", true, {}}, {"ChainLock", "LockKeyWithPhysics", "", true, {}},
            {"LatchLock", "LockLatch", "latch", true, {}}};
        for (const Kind& kind : kinds)
        {
            SCOPED_TRACE(kind.component);
            Guarded guarded(stage, kind.lockTemplate, kind.component, kind.component, kind.part);
            const auto colliders = [&] // where one aims at it
            { return guarded.place.FindAllInChildren<Collider>().size(); };
            const auto bars = [&]
            {
                std::string all;
                for (const Renderer* each : guarded.lock.GetObject().FindAllInChildren<Renderer>())
                    all += Records::ToText(each->GetTransform().GetPosition(), true);
                return all;
            };
            stage.Step(2);
            const std::size_t before = colliders();
            const std::string closed = bars();
            guarded.door.ForceUnlockAndOpen();
            stage.Seconds(4);
            ASSERT_TRUE(guarded.door.IsOpened());
            // Opening must change at least one of the two measures, or their being equal after the
            // relocking would prove nothing.
            ASSERT_TRUE(colliders() < before || bars() != closed);
            guarded.door.ForceLockAndClose();
            stage.Seconds(1.5);
            EXPECT_TRUE(guarded.door.IsLockedByLock());
            EXPECT_FALSE(guarded.door.IsOpened());
            EXPECT_EQ(colliders(), before);
            EXPECT_EQ(bars(), closed);
            guarded.lock.Open();
            stage.Seconds(4);
            EXPECT_TRUE(guarded.door.IsOpened());
            guarded.place.Destroy();
        }
    }

    // An opening by the button lasts 3 s. Pressed at 0 s and at 2 s, it is looked at after 4 s,
    // when the time is up, while a restarted one would run until 5 s. The second half opens for
    // good after 1 s and looks at 5 s, well past the end of the temporary opening.
    TEST(LockElectricField, WhatIsOpenForGoodDoesNotShutWhenTheTimeIsUp)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& place = Author(stage, R"({"position": [0, 20, 0], "children": [
                {"template": "Slab", "position": [0, -0.1, 0], "scale": [12, 0.2, 12]}, {"id": "field", "template": "EnergyBarrier"},
            {"id": "button", "template": "FieldButton", "position": [2, 1.2, 0]},
            {"id": "lock", "template": "ElectricFieldLock", "position": [-2, 0, 0], "components": [
                {"LockElectricField": {"lockTarget": "field", "button": "button", "openWithShockerTime": 3}}]}]})");
        auto& lock = *place.FindInChildren<LockElectricField>();
        const SceneObject& field = place.FindInChildren<DoorVanishing>()->GetObject();
        auto& button = *place.FindInChildren<InteractableFlow>();
        button.Interact();
        EXPECT_FALSE(field.IsActive());
        stage.Seconds(2);
        button.Interact(); // doesn't last longer for it
        // The barrier has no position of its own, so it stands at the root's 0, 20, 0, and the
        // player now keeps it from coming back.
        stage.PlacePlayer({0, 20, 0}); // in the very place
        stage.Seconds(2);
        EXPECT_TRUE(lock.IsLocked());
        EXPECT_FALSE(field.IsActive()) << "not on top of him";
        stage.HidePlayer();
        // Five frames don't reach the 5 s of a prolonged opening, so the field's return also shows
        // that the second press added nothing.
        stage.Step(5);
        EXPECT_TRUE(field.IsActive());

        lock.OpenTemporarily();
        stage.Seconds(1);
        lock.Open();
        stage.Seconds(4);
        EXPECT_FALSE(lock.IsLocked());
        EXPECT_FALSE(field.IsActive());
    }

    TEST(LockCode, TakesItsCodeFromTheKeypad)
    {
        Stage stage("HuntingGround", 1);
        Guarded guarded(stage, "CodeLock", "LockCode", "keypad");
        auto& lock = dynamic_cast<LockCode&>(guarded.lock);
        stage.PlacePlayer({0, 20, -2.5f});
        guarded.door.Interact();
        stage.WaitFor("CODE");
        const auto type = [&](int digit) { stage.Press(std::to_string(digit)); };
        // Differs from the first digit whatever it is: 3 gives 4, 9 gives 0.
        type((lock.Code()[0] + 1) % 10);
        stage.Press("Enter");
        stage.WaitFor("WRONG");
        stage.Key("Escape");
        stage.WaitUntilGone("WRONG");
        guarded.door.Interact(); // at once again
        stage.WaitFor("CODE");
        stage.Press(std::to_string(lock.Code()[0]));
        // Time enough for a clearing left over from the first mistake to strike and empty the
        // digit just typed.
        stage.Seconds(3);
        EXPECT_EQ(lock.EnteredCode().size(), 1u) << "the last mistake is over";
        stage.Press("Enter");
        stage.WaitFor("WRONG");
        // The digit of the short attempt is still entered while WRONG shows. If the first key
        // didn't begin anew, a code of 472 would become 4472.
        for (const int digit : lock.Code())
            type(digit); // a key pressed meanwhile begins anew
        // Must be dropped because the code is full; taken in, it would make Enter fail.
        type(5); // one too many
        stage.Press("Enter");
        stage.Until(
            "the door is open", [&] { return guarded.door.IsOpened(); }, 300);

        int openings = 0;
        lock.OnCorrectCode.Add(&lock, [&] { ++openings; });
        lock.EnteredCode() = lock.Code();
        lock.EnterCode();
        EXPECT_EQ(openings, 0) << "it is open already";
    }

    TEST(LockKey, TakesOneKeyAndIsSavedBeforeThat)
    {
        Stage stage("HuntingGround", 1);
        auto& inventory = stage.Get<IInventoryProvider>();
        // Two apples, so that one taken too many shows: 2 - 1 = 1 must remain, although Interact
        // is called again while the lock is opening.
        for (int i = 0; i < 2; ++i)
            ASSERT_TRUE(inventory.PlaceInInventory(inventory.CreateItem(ItemType::Apple), true));
        SceneObject& place = Author(stage, R"({"position": [0, 20, 0], "children": [
            {"template": "Slab", "position": [0, -0.1, 0], "scale": [12, 0.2, 12]}, {"id": "door", "template": "Door"},
            {"template": "Padlock", "position": [1.3, 1.2, -0.2], "components": [
                {"LockKey": {"uid": "apple", "lockTarget": "door/leaf", "keyType": "Apple", "consumeKey": true}}]}]})");
        auto& lock = *place.FindInChildren<LockKey>();
        // The lock sits at z -0.2, so z 2.5 is the far side. The player is turned towards the
        // door, which leaves his side as the reason for the refusal.
        stage.player->SetPositionAndRotation({0, 20, 2.5f}, Quaternion::Euler({0, 180, 0}));
        lock.Interact();
        EXPECT_TRUE(lock.IsLocked()) << "from behind";
        stage.PlacePlayer({0, 20, -2.5f});
        // Set when the apple count changes. The uid must be recorded by then; in the other order,
        // a save between the two would cost the key and leave the door locked.
        bool wasSaved = false;
        stage.Get<ItemsHolder>()
            .FindToTake(ItemType::Apple)
            ->CountEvent.Add(&lock, [&] { wasSaved = stage.Get<LockDataHolder>().IsUnlocked("apple"); });
        SpecialButtonStates button{};
        stage.Get<InputSystem>().OnSpecialButtonStateChange.Add(
            &lock, [&](SpecialButtonStates state) { button = state; });
        lock.UpdateHud();
        EXPECT_EQ(button, SpecialButtonStates::UseKey);
        lock.Interact();
        EXPECT_EQ(button, SpecialButtonStates::Inactive);
        lock.Interact();
        stage.Seconds(3);
        EXPECT_TRUE(wasSaved);
        EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::Apple), 1);
        EXPECT_TRUE(place.FindInChildren<DoorRegular>()->IsOpened());
        EXPECT_FALSE(lock.GetObject().IsActive());
    }

    // Tells each call by the name of its stop, so that a test can read what a terminal asked for.
    // place must be set before one of the transforms is asked for.
    struct Lift : Implements<IElevatorHandler>
    {
        bool IsPlayerInElevator() const override { return false; }
        bool IsElevatorInProcess() const override { return false; }
        bool IsDoorsOpened() const override { return false; }
        bool IsDoorsProcess() const override { return false; }
        Transform& DownExitPoint() const override { return *place; }
        Transform& UpExitPoint() const override { return *place; }
        Transform& ElevatorTransform() const override { return *place; }
        bool IsElevatorHere(ElevatorPointType) const override { return false; }
        void CallElevator(ElevatorPointType stop) override { Tell(boost::describe::enum_to_string(stop, "?")); }
        void StartEnteringElevator(SceneObject&) override {}
        void FinishEnteringElevator(SceneObject&) override {}
        Transform* place = nullptr;
    };

    TEST(ShuttleTerminals, CallTheElevator)
    {
        // Declared before the stage and so destroyed after it, as the stage's container is given
        // this very object.
        Lift elevator;
        Stage stage("HuntingGround", 1);
        stage.GetScene().GetContainer().Unbind<IElevatorHandler>(); // its own lift
        stage.GetScene().GetContainer().Bind<IElevatorHandler>().Instance(elevator);
        story.clear();
        auto& code = *Author(stage, R"({"template": "ShuttleCodeTerminal", "position": [0, 20, 0],
            "components": [{"LockCodeShuttleTerminal": {"code": "12", "elevatorButtonType": "Down"}}]})")
                          .Find<LockCodeShuttleTerminal>();
        stage.Step(2);
        code.Interact();
        EXPECT_EQ(Story(), "") << "first the code";
        code.EnteredCode() = {1, 2};
        code.EnterCode();
        // The right code calls the elevator by itself and Interact on the open terminal calls it
        // again, hence two Downs. Reading the story empties it, so "Up" stands alone later.
        code.Interact();
        EXPECT_EQ(Story(), "Down Down");
        EXPECT_EQ(code.GetObject().FindInChildren<Text>()->GetText(), "RO") << "open";
        auto& button = *Author(stage, R"({"template": "ShuttleButtonTerminal", "position": [0, 20, 0],
            "components": [{"ButtonLockShuttleTerminal": {"elevatorButtonType": "Both"}}]})")
                            .Find<LockBase>();
        button.Interact();
        EXPECT_EQ(Story(), "Up");
        EXPECT_TRUE(button.IsLocked());
    }

    // The lock itself is never called here. Just the door is opened and closed, and the lamp has
    // to change through the lock's lockTarget.
    TEST(LockElectronic, ItsLampsFollowItsDoor)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& place = Author(
            stage, R"({"position": [0, 20, 0], "children": [{"id": "door", "template": "LaboratoryLandingDoor"},
            {"template": "KeyCardLock", "name": "Lock", "position": [2, 1, 0], "components": [{"LockElectronic": {"lockTarget": "door"}}]}]})");
        auto& door = *place.FindInChildren<RoviZavOutsideElevatorDoor>();
        const SceneObject& lamp = *place.FindChild("Lock/Green");
        stage.Step(2);
        EXPECT_FALSE(lamp.IsActive());
        door.StayOpen = true;
        door.Open();
        stage.Seconds(1.5);
        EXPECT_TRUE(lamp.IsActive());
        door.ForceClose();
        stage.Seconds(1.5);
        EXPECT_FALSE(lamp.IsActive());
    }

    TEST(SpawnableLock, OneThatWasOpenedTellsItsTargetSo)
    {
        Stage stage("HuntingGround", 1);
        // "Vault" is the name by which the lock finds the barrier; the lower-case "vault" is the
        // uid under which the opening is recorded.
        SceneObject& barrier = Author(stage, R"({"template": "EnergyBarrier", "position": [0, 20, 0],
            "components": [{"CrossSceneEntity": {"name": "Vault"}}]})");
        stage.Get<LockDataHolder>().SaveLock("vault", true);
        SceneObject& lock = Author(stage, R"({"template": "SpawnedPadlock", "position": [1, 21, 0], "components": [
            {"LockKey": {"uid": "vault"}}, {"SpawnableLock": {"crossSceneTargetName": "Vault"}}]})");
        // Building a lock with an opened uid doesn't touch the barrier yet. That comes with OnPop,
        // after which barrier and lock must both be inactive.
        EXPECT_TRUE(barrier.IsActive());
        lock.Find<SpawnableLock>()->OnPop();
        EXPECT_FALSE(barrier.IsActive());
        EXPECT_FALSE(lock.IsActive());
    }
}
