#pragma once

#include "game/ui/framework/View.h"

class Text;
class ViewPool;
struct IApplesHolder;
struct IAudioSystem;

// One coin that flies across the screen.
class Coin2dProjectile : public View
{
public:
    void OnPush() override;
    void ShowWithAnimate(Vector2 size); // none: as it is
    void Move(Vector2 target);
    std::function<void()> FinishCallback; // it has arrived

private:
    static constexpr float DurationFly = 0.4f; // seconds
};

// Lets coins fly from where apples were earned to their counter, which counts up as they arrive. A new gain ends the
// last one's flight. It goes on while the game is paused.
//
//     _uiCoinsUpdater.Start(before, after, [this](int balance) { … }, *_counter, place);
class UiCoinsUpdater : public Object
{
public:
    UiCoinsUpdater(ViewPool& viewPool, IApplesHolder& applesHolder, IAudioSystem& audioSystem);

    // Places are pixels of the screen; (0, 0) is its middle. Without a root the coins lie beside the counter. Without
    // coins the counter shows the balance at once.
    void Start(int startBalance, int finishBalance, std::function<void(int)> viewBalanceUpdateAction,
        Transform& targetWorldPosition, Vector2 startWorldPosition = {}, Transform* root = nullptr,
        int coinsAmount = MaxCoinsAmount);
    void SetCoinsSize(Vector2 size) { _size = size; } // of the next gain's

    static constexpr int MaxCoinsAmount = 15;

private:
    struct Gain
    {
        int startBalance, finishBalance;
        std::function<void(int)> show;
        Ref<Transform> target, root;
        Vector2 place;
        int coins;
        Vector2 size;
    };
    Task<> Fly(Gain gain, Cancellation end);
    Task<bool> CreateCoins(Gain gain, Cancellation end); // false: a newer gain has come
    Task<> UpdateBalance(Gain gain, Cancellation end);
    void ReturnCoins();

    static constexpr int RadiusSpawn = 100; // pixels
    static constexpr double StartDelay = 0.1, DelayBetweenCoins = 0.05, DurationUpdateBalance = 0.7;

    ViewPool& _viewPool;
    IApplesHolder& _applesHolder;
    IAudioSystem& _audioSystem;
    std::vector<Ref<Coin2dProjectile>> _coins;
    Cancellation _end;
    Vector2 _size;
};

// Shows beside a balance what comes and goes: one amount at a time.
class AnimatedApplesCounter : public Component
{
public:
    void OnStart() override;

private:
    void OnAdd(int amount) { Show("+ " + std::to_string(amount), _plusColor); }
    void OnReduce(int amount) { Show("- " + std::to_string(amount), _minusColor); }
    void Show(const std::string& text, const Color& color);

    Ref<Text> _textChild; // unseen until then
    Color _plusColor{0.5f, 1, 0.5f, 1}, _minusColor{1, 0.5f, 0.5f, 1};
    bool _isRunning = false;
    Service<IApplesHolder> _applesHolder{this};
    BOOST_DESCRIBE_CLASS(AnimatedApplesCounter, (), (), (), (_textChild, _plusColor, _minusColor))
};
