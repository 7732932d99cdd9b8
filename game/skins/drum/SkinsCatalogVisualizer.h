#pragma once

#include "game/core/async/QueueTaskManager.h"
#include "game/skins/ModelStage.h"
#include "game/skins/Skin.h"

// One figure of the drum. In front it moves; a locked one freezes after a while and fades to grey. At the sides it
// stands still.
class SkinCatalogNeighbour : public Component
{
public:
    Task<> SetSkin(std::shared_ptr<Skin> skin, bool isFrontNeighbour);
    void PushSkin();
    std::shared_ptr<Skin> CurrentSkin() const; // null: none

private:
    Task<bool> InitSkin(std::shared_ptr<Skin> skin); // false: another one was asked for meanwhile
    Routine LockedSkinAnimation();
    void SetDesaturated(float amount); // 0: in colour, 1: grey

    ModelPlace _place{this};
    std::vector<std::shared_ptr<Material>> _materials;
    std::shared_ptr<Work> _lockedSkinAnimationCor;
    BOOST_DESCRIBE_CLASS(SkinCatalogNeighbour, (), (), (), ())
};

// The drum of figures behind the older skins catalogue: one in front, one on each side, and one behind that is only
// seen while it turns. Steps wait for each other; the more wait, the faster it turns.
class SkinsCatalogVisualizer : public ModelStage
{
public:
    struct Skins
    {
        std::shared_ptr<Skin> middle, left, right, back;
    };
    void OnWake() override;
    void OnPop() override;
    void OnPush() override;
    void OnFrame() override;
    void ScrollSkinsDrum(Skins skins, bool isRightScroll, bool noAnim); // what is to be seen after this step
    void SetLeftRotate(bool isOn) { _spin = isOn ? 1.0f : 0.0f; } // the figure in front, as long as a button is held
    void SetRightRotate(bool isOn) { _spin = isOn ? -1.0f : 0.0f; }

private:
    enum Place // of the list below
    {
        Right,
        Front,
        Left,
        Back,
        Count
    };
    struct Pose
    {
        Vector3 position;
        float scale = 1;
    };
    Task<> Turn(Skins skins, bool isRightScroll, bool noAnim, Ref<QueueTask> task);
    Task<> SetNewCharacterSkins(Skins skins);
    void PlaceFigures();

    Ref<SkinCatalogNeighbour> leftNeighbour, middleNeighbour, rightNeighbour, dummy; // the last one stands behind
    float drumAnimSpeed = 0.6f; // seconds of a step, halved when none waits behind it
    std::array<Ref<SkinCatalogNeighbour>, Count> _neighboursList;
    std::array<Pose, Count> _poses;
    std::unique_ptr<QueueTaskManager> _queueTask;
    unsigned _use = 0; // tells a step that its window has closed
    float _spin = 0;
    BOOST_DESCRIBE_CLASS(SkinsCatalogVisualizer, (ModelStage), (), (),
        (leftNeighbour, middleNeighbour, rightNeighbour, dummy, drumAnimSpeed))
};
