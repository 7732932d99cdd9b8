/*
 * Turns a drum of four figures whose places are fixed while the figures move through them. Each
 * requested step is queued; Turn loads the incoming skin into the hidden figure, moves all four
 * one place on, rotates the list to match, then gives every place its skin and completes the task
 * so that the next may run. Because loading and tweens suspend, OnPush raises _use, and a step
 * that wakes to a different number stops there.
 */
#include "game/skins/drum/SkinsCatalogVisualizer.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/render/Material.h"
#include "game/core/constants/Const.h"

REGISTER_COMPONENT(SkinCatalogNeighbour)
REGISTER_COMPONENT(SkinsCatalogVisualizer)

std::shared_ptr<Skin> SkinCatalogNeighbour::CurrentSkin() const
{
    return _place.Model() == nullptr ? nullptr : _place.Model()->CurrSkin();
}

Task<bool> SkinCatalogNeighbour::InitSkin(std::shared_ptr<Skin> skin)
{
    // The model is already standing there, so only its rotation is reset; the animator and the
    // materials stay as they were set when it was loaded.
    if (skin == CurrentSkin())
    {
        dynamic_cast<Component&>(*_place.Model()).GetObject().SetLocalRotation({});
        co_return true;
    }
    ICharacterSkin* model = co_await _place.Show(skin, GetObject());
    if (model == nullptr)
        co_return false;
    model->SetAnimator(Assets::Load<AnimatorController>(skin->ShopAnimControllerName()));
    // Kept so that SetDesaturated can reach this model's materials later.
    _materials = model->SetShader(Const::DesaturatedShaders);
    co_return true;
}

Task<> SkinCatalogNeighbour::SetSkin(std::shared_ptr<Skin> skin, bool isFrontNeighbour)
{
    if (!co_await InitSkin(skin))
        co_return;
    // A fade still running from the previous call would go on overwriting the grey amount set
    // below.
    StopRoutine(std::exchange(_lockedSkinAnimationCor, nullptr));
    if (skin->State() == SkinState::LOCKED && isFrontNeighbour && GetObject().IsActive())
    {
        _lockedSkinAnimationCor = StartRoutine(LockedSkinAnimation());
        co_return;
    }
    SetDesaturated(skin->State() == SkinState::LOCKED ? 1 : 0);
    _place.Model()->AnimatorController().speed = isFrontNeighbour ? 1 : 0;
}

Routine SkinCatalogNeighbour::LockedSkinAnimation()
{
    constexpr double delay = 1.5, duration = 2; // seconds
    Animator& animator = _place.Model()->AnimatorController();
    const Clock& clock = FrameLoop::Current().GetClock();
    animator.speed = 1;
    SetDesaturated(0);
    co_await RealSeconds(delay);
    animator.speed = 0;
    // Clock is held by reference, so realTime is read afresh each frame. One second into the fade
    // the amount is 1 / 2 = 0.5.
    for (const double start = clock.realTime; clock.realTime < start + duration;)
    {
        SetDesaturated(float((clock.realTime - start) / duration));
        co_await NextFrame();
    }
    // The last pass of the loop ends below 1, so the full grey is set here.
    SetDesaturated(1);
}

void SkinCatalogNeighbour::SetDesaturated(float amount)
{
    for (const std::shared_ptr<Material>& material : _materials)
        material->SetFloat(Const::GrayscaleAmount, amount);
}

void SkinCatalogNeighbour::PushSkin()
{
    StopRoutine(std::exchange(_lockedSkinAnimationCor, nullptr));
    _materials.clear();
    _place.Clear();
}

void SkinsCatalogVisualizer::OnWake()
{
    ModelStage::OnWake();
    // The order has to match the Place enum, as the list and _poses are both indexed by it. The
    // poses are taken from the scene's own layout before anything has turned.
    _neighboursList = {rightNeighbour, middleNeighbour, leftNeighbour, dummy};
    for (std::size_t place = 0; place < Count; ++place)
    {
        const SceneObject& figure = _neighboursList[place]->GetObject();
        _poses[place] = {figure.GetLocalPosition(), figure.GetLocalScale().x};
    }
}

void SkinsCatalogVisualizer::OnPop()
{
    ModelStage::OnPop();
    // A step cut short by OnPush returns without completing its task, so each use begins with a
    // fresh queue.
    _queueTask = std::make_unique<QueueTaskManager>();
    _spin = 0;
    PlaceFigures();
}

void SkinsCatalogVisualizer::OnPush()
{
    // Raised first, so that a step resuming from here on sees that its use is over and leaves the
    // emptied figures alone.
    ++_use;
    Tween::Kill(*this);
    for (const Ref<SkinCatalogNeighbour>& each : _neighboursList)
        each->PushSkin();
    ModelStage::OnPush();
}

void SkinsCatalogVisualizer::PlaceFigures()
{
    for (std::size_t place = 0; place < Count; ++place)
    {
        SceneObject& figure = _neighboursList[place]->GetObject();
        figure.SetLocalPosition(_poses[place].position);
        figure.SetLocalScale(Vector3::one * _poses[place].scale);
        figure.SetActive(place != Back);
    }
}

void SkinsCatalogVisualizer::OnFrame()
{
    constexpr float degreesPerSecond = 85;
    if (_spin != 0)
        _neighboursList[Front]->GetTransform().Rotate(
            {0, _spin * degreesPerSecond * float(FrameLoop::Current().GetClock().realStep), 0});
}

void SkinsCatalogVisualizer::ScrollSkinsDrum(Skins skins, bool isRightScroll, bool noAnim)
{
    // The skins are captured and passed by value, since Turn goes on after this call has returned.
    _queueTask->AddQueueTask(
        std::make_shared<QueueTask>([this, skins = std::move(skins), isRightScroll, noAnim](QueueTask& task)
            { Turn(skins, isRightScroll, noAnim, task); }));
}

Task<> SkinsCatalogVisualizer::Turn(Skins skins, bool isRightScroll, bool noAnim, Ref<QueueTask> task)
{
    const unsigned use = _use;
    if (!noAnim)
    {
        // The player may have spun this figure with the buttons, and it is about to leave the
        // front.
        _neighboursList[Front]->GetTransform().SetLocalRotation({});
        _neighboursList[Back]->GetObject().SetActive(true);
        // The hidden figure gets the skin that comes into view: it moves to the left place on a
        // right scroll and to the right place otherwise.
        co_await _neighboursList[Back]->SetSkin(isRightScroll ? skins.left : skins.right, false);
        if (use != _use)
            co_return;
        // With a count of 1 a step lasts 0.6 / 2 = 0.3 s, with 3 it lasts 0.15 s.
        const float seconds = drumAnimSpeed / float(_queueTask->GetTasksCount() + 1);
        // On a right scroll the step is 3: Back goes to (3 + 3) % 4 = 2, Left, and Front goes to
        // (1 + 3) % 4 = 0, Right. With a step of 1, Back goes to 0, Right.
        const std::size_t step = isRightScroll ? Count - 1 : 1; // to the place that each takes
        Sequence turn(*this);
        turn.AppendInterval(0);
        for (std::size_t place = 0; place < Count; ++place)
        {
            const Pose& pose = _poses[(place + step) % Count];
            Transform& figure = _neighboursList[place]->GetTransform();
            turn.Insert(0, Tween::LocalMove(figure, pose.position, seconds));
            turn.Insert(0, Tween::Scale(figure, Vector3::one * pose.scale, seconds));
        }
        turn.SetClock(TweenClock::Real);
        // The list is rotated before the wait, so it already names the new places if the window
        // closes during the turn, and OnFrame spins the figure that is arriving in front.
        std::rotate(
            _neighboursList.begin(), _neighboursList.begin() + std::ptrdiff_t(Count - step), _neighboursList.end());
        co_await turn.GetTask();
        if (use != _use)
            co_return;
    }
    // Figures that already hold the right skin keep their model; this call also starts the front
    // one moving, stops those at the sides and fills the one behind.
    co_await SetNewCharacterSkins(std::move(skins));
    if (use != _use)
        co_return;
    PlaceFigures();
    if (task)
        task->Complete();
}

Task<> SkinsCatalogVisualizer::SetNewCharacterSkins(Skins skins)
{
    const unsigned use = _use;
    // The order is that of Place.
    const std::array<std::shared_ptr<Skin>, Count> wanted{skins.right, skins.middle, skins.left, skins.back};
    for (std::size_t place = 0; place < Count && use == _use; ++place)
        co_await _neighboursList[place]->SetSkin(wanted[place], place == Front);
}
