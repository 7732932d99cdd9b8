/*
 * Holds tables of quest nodes with the settings to build each from and the result to expect, as
 * plain data for a test that runs through them. The settings are JSON members without their outer
 * braces, so whoever runs a row has to wrap them, and put real objects in place of the words that
 * begin with a dollar sign. nodeThings describes such an object: triggers, a collider, particles
 * and a code lock at one position. Names such as "stage" or "shed/door" have to exist in the level
 * the rows are run in.
 */
#pragma once

// An object that has whatever the level lacks: the examples call it "$things".
inline constexpr const char* nodeThings = R"({"name": "Things", "position": [0, 0, 45], "components": [
    {"TriggerEnter": {}}, {"TriggerExit": {}}, {"FreeSkinboxController": {}}, {"LaunchMechanismController": {}},
    {"ParticleSystem": {}}, {"BoxCollider": {"isTrigger": true}}, {"ZoneTrigger": {}}, {"LockCode": {"code": "0427"}}]})";

// Each quest node as one writes it, and what its outputs tell when a flow comes to each of its inputs in turn ("_" is
// an output without a name). "$minigame" and "$view" are given by who runs it.
struct NodeExample
{
    // node is the type's name as it stands in a graph. story is a row of output names with a space
    // between them, in the order they are told: "Ending Ending Out" belongs to a sequence of two
    // cinematics, which ends twice and then goes on.
    const char *node, *settings, *story;
    // A row with only three values gets false here, as the default of the last field. Set it for a
    // node that goes on waiting for something outside the flow, such as a trigger, a zone or a
    // raycast; a story may still stand beside it, as with the lock that tells Start and Locked.
    bool isLasting
        = false; // it tells nothing by itself, or goes on waiting: how often is not for the seeded run to say
};

// The size comes from the rows, so a new node needs only a new row. SetHelpArrowTargetNode shows
// how inputs count: it is given two ports and two targets, hence "Out Out". A setting may hold
// another node that supplies the value, as FindBackpackItemNode does with GetItemByType. A list or
// an object inside the settings keeps its own brackets; only the outermost pair is left out.
inline constexpr NodeExample nodeExamples[] = {
    {"StartFacadeMinigameNode", R"("Type": "Lever")", "Close"},
    {"StartMinigameNode", R"("windowType": "MiniGameGears")", "GameStarted"},
    {"MinigameStatusProviderNode", R"("input_minigame_data_provider": "$minigame")", "", true},
    {"SpawnDendroidCheckPointNode", "", "Out"},

    {"TriggerEnterNode", R"("ITriggerEnter": "$things")", "", true},
    {"TriggerExitNode", R"("ITriggerExit": "$things")", "", true},
    {"TriggerStayNode", R"("IStayTrigger": "$things")", "", true},
    {"ObjectTriggerNode", R"("input_collision_provider": "stage")", "", true},
    {"OnLockOpenedNode", R"("Lock": "shed/padlock")", "Start Locked", true},
    {"OnFreeSkinBoxOpenedNode", R"("FreeSkinBoxController": "$things")", "", true},
    {"FlowGateNode", "", "Flow", true},
    {"FlowConditionSequence", R"("Conditions": ["1"], "CurrentValue": "1")", "ConditionMet Finish", true},
    {"ObjectComparerNode",
        R"("checkOnlyOneObject": true, "input_checkobject": "stage", "input_inputlist": ["player", "stage"])", "True"},

    {"PlaySoundFromAudioSystemNode",
        R"("AudioClip": "event:/UI/Button", "playAtTransform": true, "Transform": "stage")", "Out"},
    {"SetParticleSystemColorNode", R"("Color": "#ff0000", "ParticleSystem": "$things")", "_"},
    {"BackgroundMusicControllerNode", "", "_ _"},
    {"SetMusicThemeNode", R"("Theme": "event:/Themes/VevoDozoVavarTheme")", "Out"},
    {"StopSoundNode", "", "_"},
    {"BoomBoxControllerNode",
        R"("combination": [{"Color": "#00ff00", "Sound": "event:/UI/Button", "DelayInMilliseconds": 50}],
            "Main Particles": [], "Instruments Particles": [])",
        "", true},

    {"CheckpointListNode", R"("Checkpoints": ["shed/first"])", "", true},
    {"CheckGameVersionNode", "", "Changed", true},
    {"QuestInitializationFinishedNode", "", "", true},
    {"OpenWindowNode", R"("WindowType": "PopupText")", "Out"},
    {"WaitForWindowToCloseNode", R"("WindowType": "PopupText")", "Out"},
    {"OpenScreenBlockerNode", R"("Type": "FadeIn")", "Out"},
    {"ShowPopupTextNode", R"("Text": "QUEST_SHED_OPEN", "Duration": 100)", "Out"},

    {"SetPlayerSpawnPointNode", R"("Spawn Point": "Portal")", "Out"},
    {"PlayerLookAtNode", R"("Target": "stage")", "Out"},
    {"CarryInteractAnimation", R"("Type carry anim": "Default")", "Out MiddleAnimation"},
    {"AnimateCrouchButtonNode", R"("Value": false)", "Out"},
    {"PlayerRaycasterNode", "", "", true},
    {"ZoneTriggerNode", R"("Target": "$things")", "", true},
    {"SetPlayerState", R"("State to set": ["IsSitting", "IsJumping"])", "Out"},

    {"MoveNeighbourToNoise", R"("noisePosition": [0, 0, 20])", "_"},
    {"SetPlayerNoiseLevel", R"("Noise level": "Crouch")", "Out"},
    {"TeleportNeighbourNode", R"("Position": [2, 0, 17], "Rotation": [0, 90, 0])", "Out"},
    {"SetPatrolPointSetNode", R"("Target": {"GetNeighbourNode": {}})", "Out"},
    {"TutorialRidazizuCatchAnimationNode", R"("Position": [2, 0, 17], "Target": "stage", "Delay": 0.1)", "Out"},

    {"PopViewNode", R"("viewName": "Pumpkin", "position": [0, 1, 12])", "_"},
    {"PushView", R"("view": "$view")", "_"},
    {"SetOutlineActiveNode", R"("Target": "stage", "State": true)", "Out"},
    {"WorkerStartNode", R"("worker": "$things")", "Out"},
    {"WorkerStopNode", R"("worker": "$things")", "Out"},
    {"SpawnViewsNode", R"("Spawn Type": "TutorialProps")", "Out"},
    {"DespawnViewsNode", R"("Spawn Type": "TutorialProps")", "Out"},
    {"InitAsBackpackItem", R"("view": "$view")", "_"},

    {"SetDoorOpenStateNode", R"("Target": "shed/door", "Is Opened": true, "Duration seconds": 0.1)", "Out"},
    {"SetOpenDoorNode", R"("Target": "shed/door")", "Out"},
    {"UnlockDoorNode", R"("Target": "shed/door", "Open": true)", "Out"},
    {"SetInteractableEnableStateNode", R"("Target": "shed/door", "Enable State": true)", "Out"},

    {"PlayCinematicNode", R"("Cinematic Template": "ShedCinematic")", "Ending Out"},
    {"PlayTutorialCinematicNode", R"("Cinematic Template": "ShedCinematic", "Config Type": "Drone")", "Ending Out"},
    {"PlayCinematicSequenceNode", R"("Cinematic Template": ["ShedCinematic", "ShedCinematic"])", "Ending Ending Out"},
    {"PlayCutSceneNode", R"("CutScene Template": "ShedCinematic")", "Out"},

    {"TakeAlienTabletNode", R"("Chest Controller": "$things")", "Out"},
    {"ReturnToPoolPickedUpGearsNode", "", "Out"},

    {"SetTaskViewStatusNode", R"("Id": "TestScene_Quest1_Task1", "Status": "Active")", "Out"},
    {"PromptMessageNode", R"("Message": "QUEST_SHED_HINT", "Duration": 1, "Wait For Complete": true)", "Out"},
    {"ShowScreenHintNode", R"("Message": "QUEST_SHED_HINT", "Hint Type": "QuestMain")", "Out"},
    {"HideScreenHintNode", R"("Hint Type": "QuestMain")", "Out"},
    {"SetHelpArrowTargetNode", R"("inputPortsCount": 2, "Target 1": "stage", "Target 2": "shed")", "Out Out"},
    {"RemoveHelpArrowTargetNode", R"("Task Id": "TestScene_Quest1_Task1")", "Out"},
    {"HideArrow", "", "Out"},
    {"SetHintParametersNode", R"("Parameter 1": "five")", "", true},
    {"ShowHelpMarkerNode", R"("Target": "stage")", "Out"},
    {"HideHelpMarkerNode", R"("Target": "stage")", "Out"},

    {"AddBackpackItem", R"("inventoryType": "Backpack", "itemType": "Apple", "amount": 2, "notifyUpdate": true,
            "itemAttributes": ["Story"])",
        "_"},
    {"IsItemInInventoryNode", R"("Item Type": "Apple", "Amount": 1)", "True", true},
    {"PlaceItemInHandsNode", R"("Item Type": "Apple")", "Out", true},
    {"HideItemInHandsNode", "", "Out"},
    {"PlaceBackpackItemNode", R"("Item Type": "Apple", "Root": "shed/socket")", "Out"},
    {"CreateBackpackItemInWorldNode", R"("Item Type": "Apple", "Root": "shed/socket", "Attributes": "Story")", "Out"},
    {"FindBackpackItemNode", R"("Item": {"GetItemByType": {"ItemType": "Apple"}})", "Out"},
    {"RemoveBackpackItem", R"("inventoryType": "Backpack", "itemType": "Apple", "amount": 1)", "_"},
    {"DestroyItem", R"("item": "$view")", "Out"},
    {"SetAvailableToTakeNode", R"("backpackItem": "$view")", "Out"},
    {"IsQuestItemNode", R"("Item": "stage", "Type": "Box")", "False"},
    {"CompareWithCurrentSkinCityNode", R"("Skin city name": "SKIN_NOWHERE")", "False"},
};

// Nodes that only answer, with the port that does and the answer; "?" stands for any.
struct ValueExample
{
    // port is the output that is read, and its spelling has to match the node's, spaces included:
    // "Spawn Point", but "IsTutorial". The answer is written as text, so a truth value stands as
    // False or True and a code keeps its leading zero.
    const char *node, *settings, *port, *answer;
};
// These nodes are asked instead of run, so there is no order of words to expect. Some answers hang
// on data elsewhere: 0427 is the code given to the lock in nodeThings and has to change along with
// it, and AIHasStateNode gets its AI from GetPolicemanNode, so its None rests on what that node
// gives in the same level. A row with "?" still has its node built and asked, but holds it to no
// value; a fixed answer checks more.
inline constexpr ValueExample valueExamples[] = {
    {"GetPlayerSpawnPointNode", "", "Spawn Point", "?"},
    {"GetNeighbourNode", "", "Value", "?"},
    {"GetPolicemanNode", "", "Value", ""},
    {"AIHasStateNode", R"("AI": {"GetPolicemanNode": {}})", "Value", "None"},
    {"GetCommonConfigNode", "", "Value", "?"},
    {"GetQuestsConfigNode", "", "Config", "?"},
    {"IsTutorialNode", "", "IsTutorial", "False"},
    {"GetLockCodeNode", R"("codeLock": "$things")", "Value", "0427"},
    {"EquippedSkinEqualsNode", R"("skinId": "skin_default")", "Value", "False"},
    {"GetDynamicSceneObjectByName", R"("Object Name": "Nobody")", "Scene Object", ""},
    {"GetSceneObjectByName", R"("object": "Here")", "Value", "?"},
    {"GetViewComponentNode", R"("View": "$view", "ComponentId": "none")", "Component", ""},
    {"IsObjectInTriggerNode", R"("Trigger": "stage", "Object Name": "Player")", "Result", "False"},
    {"IsDoorOpenedNode", R"("Input target": "shed/door")", "Result", "?"},
    {"GetItemByType", R"("ItemType": "SecretRocket")", "Item", ""},
    {"GetItemByUidNode", R"("ItemType": "Apple", "Uid": "none")", "Item", ""},
    {"HasBackpackItemNode", R"("Item Type": "SecretRocket")", "Result", "False"},
    {"HasInventorySpaceNode", R"("Inventory Type": "Backpack")", "Result", "True"},
};
