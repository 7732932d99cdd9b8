#pragma once

#include "engine/platform/ApplicationOptions.h"
#include "engine/platform/Files.h"
#include "engine/scene/SceneManager.h"

class Window;

// The running game: frame loop, project container, scenes, and a window or none. The program and its tests start it
// alike. Services and components may ask the container for it.
class Application : public Object
{
public:
    // Fills the project container, the one whose services live for the whole run.
    using Installer = std::function<void(Container&)>;

    explicit Application(ApplicationOptions options, const Installer& installProject = {});
    ~Application() override;
    static Application* Current(); // may be null

    void Step(double seconds = 1.0 / 60); // one frame
    void Run(); // frame after frame, until the game ends
    void Quit() { _isQuitting = true; } // after this frame
    bool IsQuitting() const { return _isQuitting; }
    void GiveUp(std::string problem); // quits; whoever started the game is told why, and how to go on
    bool IsBroken() const { return !_problem.empty(); } // it gave up, or couldn't even start
    const std::string& GetProblem() const { return _problem; }
    void End(); // tells everybody, then closes everything: by itself at the latest when destroyed

    // Told to services here, to components by their callbacks. While paused there are no frames.
    Signal<bool> paused, focused;
    Signal<> quitting; // everything still works
    void SetPaused(bool isPaused);
    void SetFocused(bool isFocused);
    bool IsPaused() const { return _isPaused; }
    bool IsFocused() const { return _isFocused; }
    // Something else fills the screen: paused until `isThere`, called with the seconds that pass, says false. One with
    // a picture takes the input, and waits, too, while the player is away.
    void Suspend(std::function<bool(double)> isThere, bool hasPicture);
    void Suspend(double seconds);
    void SetAway(bool isAway); // the player looks at something else: paused until he is back

    const ApplicationOptions& GetOptions() const { return _options; }
    FrameLoop& GetLoop() { return _loop; }
    Container& GetContainer() { return *_project; }
    SceneManager& GetScenes() { return *_scenes; }
    Window* GetWindow() const { return _window.get(); } // null when headless, or when there is no display

private:
    void Start(const Installer& installProject);
    void TickProject() { _project->Tick(); }
    void FixedTickProject() { _project->FixedTick(); }
    void UpdateSound(double seconds);
    void StepPicture(double seconds); // the game stands still; what covers it takes input and is drawn
    void EndSuspension();
    void HearPicture();
    void FollowFocus(bool isFocused); // of the window; one that never had it just runs

    ApplicationOptions _options;
    std::optional<Files::FolderLock> _lock;
    FrameLoop _loop;
    std::unique_ptr<Window> _window;
    std::unique_ptr<Container> _project;
    std::unique_ptr<SceneManager> _scenes;
    std::function<bool(double)> _isCovered; // null: nothing else fills the screen
    std::string _problem;
    bool _isQuitting = false, _isEnded = false, _isPaused = false, _isFocused = true, _isAway = false;
    bool _hasPicture = false, _wasCursorLocked = false; // of what covers the game
};
