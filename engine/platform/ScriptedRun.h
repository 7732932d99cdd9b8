#pragma once

#include "engine/platform/Application.h"

#include <source_location>

struct ScriptFailure : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// Where a run is told what to do: a line of a test or of a script file.
struct ScriptPlace
{
    ScriptPlace(std::string file, int line)
        : file(std::move(file))
        , line(line)
    {
    }
    ScriptPlace(const std::source_location& place)
        : ScriptPlace(place.file_name(), int(place.line()))
    {
    }
    std::string file;
    int line;
};

// Plays the game as a player does: frame by frame, with fingers and keys, seeing only what is on the screen. Whatever a
// player couldn't do ends the run with a ScriptFailure that tells why and where, beside a picture of the screen.
class ScriptedRun
{
public:
    explicit ScriptedRun(Application& game, std::string name = "script");
    virtual ~ScriptedRun() = default;

    using Place = ScriptPlace;
    using Here = std::source_location;

    void Step(int frames = 1);

    // Elements go by the text they show, or by their name. They get a second to appear.
    void Press(const std::string& element, Place place = Here::current()) { Hold(element, 2, std::move(place)); }
    void Hold(const std::string& element, int frames, Place place = Here::current());
    void Drag(const std::string& element, const std::string& onto, Place place = Here::current());
    void Drag(const std::string& element, Vector2 way, Place place = Here::current()); // pixels
    void Scroll(const std::string& element, float steps, Place place = Here::current()); // the wheel above it
    // A finger on the free part of the screen.
    void Tap(Vector2 position);
    void Look(Vector2 way, int frames = 10, Place place = Here::current());
    void Turn(Vector2 way, int frames = 10, Place place = Here::current()); // with the mouse that looks round
    void LookAt(const Vector3& point, Place place = Here::current());
    // To the nearest place where one can stand: on foot along the navigation mesh, with "Action" for what is shut.
    static unsigned OnFoot(); // the areas that it walks on: no lifts, no jumps
    void GoTo(const Vector3& point, float near = 0.4f, Place place = Here::current());
    bool isWithMouse = false; // both look with the mouse instead of a finger
    void Key(const std::string& key, int frames = 1); // held so long; "Mouse Left", too, while the mouse looks round
    void Type(const std::string& text);

    bool Sees(const std::string& element) const;
    void WaitFor(const std::string& element, int frames = 300, Place place = Here::current());
    void WaitUntilGone(const std::string& element, int frames = 300, Place place = Here::current());
    // Steps until it holds; none when it already does.
    void Until(
        const std::string& what, const std::function<bool()>& holds, int frames = 300, Place place = Here::current());

    void TakePicture(const std::string& name); // build/journeys/<name>.png
    [[noreturn]] void Fail(const std::string& problem, const Place& place);

    Application& game;

protected:
    void Aim(const Vector3& point, float tolerance, const Place& place);
    Vector2 FindPlace(const std::string& element, const Place& place); // where a finger reaches it
    void Slide(Vector2 from, Vector2 to, int frames, int restFrames = 0);
    std::string _name;
};

// Plays a script file, one step a line, "#" begins a comment:
//     step 30                    press "Pause"              hold "Jump" 20
//     drag "Apple" "Slot 3"      look 200 0                 key W 60
//     wait "Settings" 300        gone "Settings" 300        see "Settings"
//     type "Marvin"              tap 640 360                turn 200 0
//     go "door1"                 go -2 0 -6                 picture settings
//     look "door1"               use "door1"
// "door1" is the id of an object in the scene's file ("hall/door1": inside "hall") or the template of what lies about;
// other names stand on the screen. `look` turns to it, `use` goes there and presses "Action". `tap` counts from below.
void PlayScript(ScriptedRun& run, const std::filesystem::path& file);
