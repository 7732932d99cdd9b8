/*
 * Flies coins from a place on the screen to a balance counter and counts the balance up when the
 * first one lands. Start cancels the run before it, Fly creates and launches the coins, and the
 * first coin's FinishCallback starts UpdateBalance. Each run carries its own Cancellation, tested
 * after the waits, because a new Start can replace _coins and _end in between.
 * AnimatedApplesCounter is separate: it subscribes to the apples holder and floats a short text.
 */
#include "game/ui/shell/feedback/UiCoinsUpdater.h"

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/render/Screen.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/records/ApplesHolder.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(Coin2dProjectile)
REGISTER_COMPONENT(AnimatedApplesCounter)

void Coin2dProjectile::OnPush()
{
    // A coin can be returned in mid-flight; its tween would go on moving it and raise Push once
    // more.
    Tween::Kill(GetTransform());
    // Otherwise a reused coin could start the counting of an earlier run.
    FinishCallback = nullptr;
    View::OnPush();
}

void Coin2dProjectile::ShowWithAnimate(Vector2 size)
{
    constexpr float seconds = 0.2f;
    // A zero size means none was given; used as it is, it would make the coin invisible.
    if (size == Vector2())
        size = {1, 1};
    Tween::Kill(GetTransform());
    GetTransform().SetLocalScale({size.x, size.y, 0});
    Tween::PunchScale(GetTransform(), {size.x * 0.1f, size.y * 0.1f, 0}, seconds, 3).SetClock(TweenClock::Real);
}

void Coin2dProjectile::Move(Vector2 target)
{
    constexpr float secondsToGo = 0.3f;
    const Vector3 start = GetTransform().GetPosition(), end{target.x, target.y, 0};
    const Vector3 side = Random::Value() > 0.5f ? Vector3::right : -Vector3::right;
    // The middle point of a quadratic curve, pushed 50 to 250 units left or right. Halfway the
    // curve has half of that push: with 100 the coin passes 50 units beside the straight line.
    const Vector3 bend = (start + end) * 0.5f + side * Random::Range(50.0f, 250.0f);
    Tween::Make(
        GetTransform(), DurationFly, [] {},
        [this, start, bend, end](float t)
        { GetTransform().SetPosition(start * ((1 - t) * (1 - t)) + bend * (2 * t * (1 - t)) + end * (t * t)); })
        .SetEase(Ease::Linear)
        .SetClock(TweenClock::Real)
        .OnComplete(
            [this]
            {
                // Emptied before the call, so it runs once at most.
                if (const auto arrived = std::exchange(FinishCallback, nullptr))
                    arrived();
                Tween::Scale(GetTransform(), {}, secondsToGo)
                    .SetClock(TweenClock::Real)
                    .OnComplete([this] { Push.Raise(); });
            });
}

UiCoinsUpdater::UiCoinsUpdater(ViewPool& viewPool, IApplesHolder& applesHolder, IAudioSystem& audioSystem)
    : _viewPool(viewPool)
    , _applesHolder(applesHolder)
    , _audioSystem(audioSystem)
{
}

void UiCoinsUpdater::Start(int startBalance, int finishBalance, std::function<void(int)> viewBalanceUpdateAction,
    Transform& targetWorldPosition, Vector2 startWorldPosition, Transform* root, int coinsAmount)
{
    // Cancelled before the coins go back, so the old run stops at its next test instead of using
    // returned coins. It holds a copy of the old token, which the fresh one doesn't revive.
    _end.Cancel();
    _end = {};
    ReturnCoins();
    // With nothing to fly, the counter gets the holder's present count at once, not finishBalance.
    if (coinsAmount <= 0)
        return viewBalanceUpdateAction(_applesHolder.GetGoldenApplesCount());
    // A zero position means the middle of the screen: 960, 540 at 1920 by 1080.
    if (startWorldPosition == Vector2())
        startWorldPosition = {float(Screen::GetWidth()) / 2, float(Screen::GetHeight()) / 2};
    // _size is taken out and reset, so it counts for a single run. Without a root the coins go
    // under the target's parent.
    Fly({startBalance, finishBalance, std::move(viewBalanceUpdateAction), targetWorldPosition,
            root == nullptr ? targetWorldPosition.GetParent() : root, startWorldPosition,
            std::min(coinsAmount, MaxCoinsAmount), std::exchange(_size, {})},
        _end);
}

void UiCoinsUpdater::ReturnCoins()
{
    // The list is emptied first, so whatever reacts to Push doesn't find the coins in it. Coins
    // that are gone or inactive are passed over.
    for (const Ref<Coin2dProjectile>& coin : std::exchange(_coins, {}))
        if (coin && coin->GetObject().IsActiveSelf())
            coin->Push.Raise();
}

// Takes its arguments by value, because it is still running after Start has returned.
Task<> UiCoinsUpdater::Fly(Gain gain, Cancellation end)
{
    if (!co_await CreateCoins(gain, end))
        co_return;
    _audioSystem.PlaySound("event:/MainMenu/ShowCoins");
    co_await RealSeconds(StartDelay).Unless(end);
    // The cancellation must be tested first: a new Start empties _coins, and front() needs at
    // least one element.
    if (end.IsCancelled() || !_coins.front())
        co_return;
    _coins.front()->FinishCallback = [this, gain, end] { UpdateBalance(gain, end); };
    // Goes through a copy, since _coins can be replaced during the waits in the loop.
    for (const Ref<Coin2dProjectile>& coin : std::vector(_coins))
    {
        if (coin && gain.target)
        {
            // Read anew for each coin, so later coins aim at where the target is by then.
            const Vector3& target = gain.target->GetPosition();
            coin->Move({target.x, target.y});
        }
        co_await RealSeconds(DelayBetweenCoins).Unless(end);
        if (end.IsCancelled())
            co_return;
    }
}

Task<bool> UiCoinsUpdater::CreateCoins(Gain gain, Cancellation end)
{
    // The root is tested before each coin because it can vanish while the pool is awaited. The
    // coins made until then still fly.
    for (int i = 0; i < gain.coins && gain.root; ++i)
    {
        const Vector3 place{gain.place.x + float(Random::Range(-RadiusSpawn, RadiusSpawn)),
            gain.place.y + float(Random::Range(-RadiusSpawn, RadiusSpawn)), 0};
        auto* coin
            = co_await _viewPool.PopAsync<Coin2dProjectile>("Coin2dProjectile", place, Quaternion(), gain.root.Get());
        if (end.IsCancelled())
        {
            // This coin isn't in _coins yet, so ReturnCoins can't reach it and it has to be
            // returned here.
            coin->Push.Raise();
            co_return false;
        }
        coin->ShowWithAnimate(gain.size);
        _coins.emplace_back(coin);
    }
    co_return !_coins.empty();
}

Task<> UiCoinsUpdater::UpdateBalance(Gain gain, Cancellation end)
{
    _audioSystem.PlaySound("event:/UI/AddCoins");
    const Clock& clock = FrameLoop::Current().GetClock();
    const double start = clock.realTime;
    while (clock.realTime - start <= DurationUpdateBalance)
    {
        const double part = (clock.realTime - start) / DurationUpdateBalance;
        // The fraction is cut off: from 100 to 110, a quarter of the time gives 100 + int(2.5) =
        // 102.
        gain.show(gain.startBalance + int(part * (gain.finishBalance - gain.startBalance)));
        co_await NextFrame();
        if (end.IsCancelled())
            co_return;
    }
    // Ends on the holder's real count, so rounding or a change made during the counting doesn't
    // stay on display.
    gain.show(_applesHolder.GetGoldenApplesCount());
}

void AnimatedApplesCounter::OnStart()
{
    _textChild->GetObject().SetActive(false);
    _applesHolder->OnApplesAdd.Add(this, &AnimatedApplesCounter::OnAdd);
    _applesHolder->OnApplesReduce.Add(this, &AnimatedApplesCounter::OnReduce);
}

void AnimatedApplesCounter::Show(const std::string& text, const Color& color)
{
    constexpr float seconds = 1, way = -50;
    // The order matters: an inactive object returns before _isRunning is set, which no tween would
    // clear again. While one text is running, further ones are dropped.
    if (!GetObject().IsActive() || std::exchange(_isRunning, true))
        return;
    _textChild->GetObject().SetActive(true);
    _textChild->SetText(text);
    Tween::Make(
        *_textChild, seconds, [] {},
        [this, color](float part)
        {
            _textChild->GetRectTransform().SetAnchoredPosition({0, way * part});
            // Alpha rises and falls evenly: 0 at the start, half at a quarter, full in the middle
            // and 0 at the end.
            _textChild->SetColor({color.r, color.g, color.b, color.a * (1 - std::abs(part * 2 - 1))});
        })
        .SetEase(Ease::Linear)
        .SetClock(TweenClock::Real)
        .OnComplete(
            [this]
            {
                _textChild->GetObject().SetActive(false);
                _isRunning = false;
            });
}
