#pragma once

#include "engine/platform/Application.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"

#include <gtest/gtest.h>

// Remembers which windows were asked for, and opens none.
struct RecordedWindows : Implements<IWindowHandler>
{
    bool IsOpen(WindowType) const override { return false; }
    bool IsOpenOrOpening(WindowType) const override { return false; }
    void OpenWindow(WindowType type, std::any openData) override { opened.emplace_back(type, std::move(openData)); }
    Task<> OpenWindowAsync(WindowType type, std::any openData) override
    {
        OpenWindow(type, std::move(openData));
        co_return;
    }
    Task<bool> OpenWindowAndWait(WindowType type, std::any openData) override
    {
        OpenWindow(type, std::move(openData));
        co_return true;
    }
    void CloseWindow(WindowType) override {}
    IWindowController* GetTopWindow() const override { return nullptr; }
    Signal<WindowType>& OpenWindowEvent() override { return open; }
    Signal<WindowType>& CloseWindowEvent() override { return close; }

    std::vector<std::pair<WindowType, std::any>> opened;
    Signal<WindowType> open, close;
};

// The hunting ground with its Ridazizu and a player who stands where he is put.
class Hunt
{
public:
    explicit Hunt(std::uint64_t seed = 1);
    ~Hunt();

    void Step(int frames = 1);
    void Seconds(double seconds) { Step(int(seconds * 60)); }
    // False: it hasn't happened in that time.
    bool Until(const std::function<bool()>& holds, double seconds = 20);

    template <class T>
    T& Get()
    {
        return scene->GetContainer().Resolve<T>();
    }
    StateAiType Kind() const { return ridazizu->CurrentState().StateType(); }
    void PlacePlayer(const Vector3& position);

    std::filesystem::path folder;
    RecordedWindows windows;
    std::unique_ptr<Application> game;
    Scene* scene = nullptr;
    Ridazizu* ridazizu = nullptr;
    PlayerControllerNew* player = nullptr;
};
