#include "engine/platform/Application.h"

#include "engine/audio/Audio.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/platform/AdvertPlatform.h"
#include "engine/platform/Device.h"
#include "engine/platform/Display.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/ui/Pointers.h"

#include <csignal>
#include <thread>

namespace
{
    Application* current = nullptr;
    volatile std::sig_atomic_t isInterrupted = 0;

    constexpr double frameSeconds = 1.0 / 60; // of a run that nobody shows
    constexpr double shortestStep = 1.0 / 120;
    constexpr double targetPart = 0.9; // of a frame's time at the wanted rate: the rest is the screen's own pace
    constexpr double longestStep = 0.25; // after a hitch the game goes on from where it was
}

Application* Application::Current() { return current; }

Application::Application(ApplicationOptions options, const Installer& installProject)
    : _options(std::move(options))
{
    current = this;
    _loop.isScripted = _options.isScripted;
    if (!_options.data.empty())
    {
        Files::SetPersistentFolder(_options.data);
        Device::Forget();
    }
    if (_lock.emplace(Files::GetPersistentFolder()).IsHeldElsewhere())
    {
        GiveUp("The game is running already, with the saves in " + Files::GetPersistentFolder().string()
            + ". Go on there, or close it first. With --data and another folder a second one can run beside it.");
        return;
    }
    if (_options.seed)
        Random::SetSeed(*_options.seed);
    if (!_options.isHeadless)
        _window = Window::Open("Zanthor", !_options.isScripted); // a script's pictures have one size
    if (_window != nullptr)
    {
        _window->closed.Add(this, &Application::Quit);
        _window->focused.Add(this, &Application::FollowFocus);
        _window->minimized.Add(this, &Application::SetAway);
    }
    AdvertPlatform::Current().fillsScreen.Add(
        this, [this](const std::function<bool(double)>& isThere, bool hasPicture) { Suspend(isThere, hasPicture); });
    Input::Reset();
    Pointers::Current(); // from here on fingers reach the user interface
    Audio::Start(_window != nullptr);
    _project = std::make_unique<Container>();
    _loop.At(Phase::Ticks).Add(this, &Application::TickProject);
    _loop.At(Phase::FixedStep).Add(this, &Application::FixedTickProject);
    _scenes = std::make_unique<SceneManager>(*_project);
    try
    {
        Start(installProject);
    }
    catch (const std::exception& error)
    {
        Log::Exception(std::current_exception());
        GiveUp(error.what());
    }
    if (!_options.scene.empty() && !_isQuitting)
        _scenes->Load(_options.scene);
}

void Application::GiveUp(std::string problem)
{
    _problem = std::move(problem);
    _isQuitting = true;
}

void Application::Start(const Installer& installProject)
{
    _project->Bind<Application>().Instance(*this);
    _project->Bind<SceneManager>().Instance(*_scenes);
    if (installProject)
        installProject(*_project);
    _project->CreateEager();
    _scenes->Start();
    _project->Initialize();
}

Application::~Application()
{
    End();
    current = nullptr;
}

void Application::End()
{
    if (std::exchange(_isEnded, true))
        return;
    _isQuitting = true;
    if (_scenes == nullptr) // never started
        return;
    Log::Guard([&] { quitting.Raise(); });
    _scenes->ForEach([](Component& component) { component.OnApplicationQuit(); });
    _scenes->CloseAll();
    _project->End();
    _scenes = nullptr;
    _project = nullptr;
    Audio::End();
    _window = nullptr;
    _lock.reset();
}

void Application::Step(double seconds)
{
    if (_isCovered && !(_hasPicture && _isAway))
    {
        bool isThere = false; // neither when it fails
        Log::Guard([&] { isThere = _isCovered(seconds); });
        if (!isThere)
            EndSuspension();
        else if (_hasPicture)
            return StepPicture(seconds);
    }
    if (_isPaused)
    {
        _loop.SkipFrame(seconds);
        if (_window != nullptr)
            _window->TakeEvents();
        return;
    }
    _loop.Step(seconds);
    UpdateSound(seconds);
}

void Application::StepPicture(double seconds)
{
    _loop.SkipFrame(seconds);
    for (const Phase phase : {Phase::Input, Phase::Canvases, Phase::Draw})
        _loop.At(phase).RaiseEach([](const auto& call) { Log::Guard(call); });
}

void Application::UpdateSound(double seconds)
{
    if (const Camera* camera = Camera::Main())
        Audio::SetListener(camera->GetTransform().GetPosition(), camera->GetTransform().GetRight());
    Audio::Update(seconds, _loop.GetClock().scale == 0);
}

void Application::Run()
{
    using Time = std::chrono::steady_clock;
    const auto interrupt = [](int number)
    {
        isInterrupted = 1;
        std::signal(number, SIG_DFL); // the second time it ends even a game that hangs
    };
    const auto previousInterrupt = std::signal(SIGINT, interrupt);
    const auto previousTerminate = std::signal(SIGTERM, interrupt);
    isInterrupted = 0;
    auto last = Time::now();
    while (!_isQuitting && !isInterrupted && (_options.frames == 0 || _loop.GetClock().frame < _options.frames))
    {
        if (_loop.isScripted)
        {
            Step(frameSeconds);
            continue;
        }
        // The screen paces what it shows; not every driver keeps to that.
        const int target = Display::GetTargetFrameRate();
        const double shortest = target > 0 ? targetPart / target : shortestStep;
        const double pause = _window == nullptr || _isPaused ? frameSeconds : shortest;
        std::this_thread::sleep_until(last + std::chrono::duration<double>(pause));
        const auto now = Time::now();
        Step(std::min(std::chrono::duration<double>(now - std::exchange(last, now)).count(), longestStep));
    }
    std::signal(SIGINT, previousInterrupt);
    std::signal(SIGTERM, previousTerminate);
    _isQuitting = true;
}

void Application::SetPaused(bool isPaused)
{
    if (std::exchange(_isPaused, isPaused) == isPaused || _isEnded)
        return;
    _isCovered = nullptr;
    Input::SetDeaf(isPaused);
    Audio::SetPaused(isPaused);
    Log::Guard([&] { paused.Raise(isPaused); });
    _scenes->ForEach([&](Component& component) { component.OnApplicationPause(isPaused); });
}

void Application::SetFocused(bool isFocused)
{
    if (std::exchange(_isFocused, isFocused) == isFocused || _isEnded)
        return;
    if (!isFocused)
        Input::ReleaseAll(); // what is held now is released somewhere else
    Log::Guard([&] { focused.Raise(isFocused); });
    _scenes->ForEach([&](Component& component) { component.OnApplicationFocus(isFocused); });
}

void Application::FollowFocus(bool isFocused)
{
    SetFocused(isFocused);
    if (!_options.isScripted)
        SetAway(!isFocused);
}

void Application::SetAway(bool isAway)
{
    const bool wasAway = std::exchange(_isAway, isAway);
    if (_isCovered)
        return HearPicture();
    SetPaused(isAway);
    if (wasAway && !isAway)
        AdvertPlatform::Current().ReturnToGame();
}

void Application::Suspend(std::function<bool(double)> isThere, bool hasPicture)
{
    SetPaused(true);
    _isCovered = std::move(isThere);
    _hasPicture = hasPicture;
    if (hasPicture)
    {
        _wasCursorLocked = Input::IsCursorLocked();
        Input::SetCursorLocked(false);
    }
    HearPicture();
}

void Application::Suspend(double seconds)
{
    Suspend([seconds](double passed) mutable { return (seconds -= passed) > 0; }, false);
}

void Application::HearPicture() { Input::SetDeaf(!_hasPicture || _isAway); }

void Application::EndSuspension()
{
    if (_hasPicture)
    {
        Input::ReleaseAll(); // a press that was meant for the picture doesn't end in the game
        Input::SetCursorLocked(_wasCursorLocked);
    }
    _isCovered = nullptr;
    SetPaused(_isAway);
}
