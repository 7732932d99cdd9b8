/*
 * Plays the game without a person: it feeds Input, steps the game frame by frame, and looks at the
 * screen and the scene for what came of it. PlayScript splits each line of a text file into words
 * and finds the first in a table of commands, which call the methods of ScriptedRun. These find
 * elements through ElementFinder and build walks out of path finding, glances and held keys. What
 * can't be done ends in Fail, which takes a picture and throws ScriptFailure.
 */
#include "engine/platform/ScriptedRun.h"

#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "engine/ui/ElementFinder.h"
#include "engine/ui/Pointers.h"

#include <charconv>
#include <cmath>
#include <map>
#include <sstream>

namespace
{
    constexpr double frameSeconds = 1.0 / 60;
    constexpr int patience = 60; // frames that an element gets to appear
    constexpr int dragFrames = 12;

    std::string Quote(const std::string& text) { return "\"" + text + "\""; }
}

ScriptedRun::ScriptedRun(Application& game, std::string name)
    : game(game)
    , _name(std::move(name))
{
}

void ScriptedRun::Step(int frames)
{
    // Each step passes the same time, however long it really takes: 60 frames are one second of
    // the game.
    for (int i = 0; i < frames; ++i)
        game.Step(frameSeconds);
}

Vector2 ScriptedRun::FindPlace(const std::string& element, const Place& place)
{
    std::string problem;
    // Looks at once and then after each of up to 60 steps, so an element may appear late or lose
    // its cover. `problem` keeps the latest reason for the message.
    for (int i = 0; i <= patience; ++i)
    {
        if (i > 0)
            Step();
        const RectTransform* found = ElementFinder::Find(element);
        if (found == nullptr)
        {
            problem = "it isn't on the screen";
            continue;
        }
        const Rect part = *ElementFinder::GetVisiblePart(*found);
        const Vector2 middle{part.x + part.width / 2, part.y + part.height / 2};
        problem = ElementFinder::FindObstacle(*found, middle);
        if (problem.empty())
            return middle;
    }
    // Fail throws, so no place has to be returned here.
    Fail("can't touch " + Quote(element) + ": " + problem, place);
}

void ScriptedRun::Hold(const std::string& element, int frames, Place place)
{
    const Vector2 middle = FindPlace(element, place);
    Input::PointerDown(0, middle);
    Step(frames);
    // The finger leaves where it came down, even if the element has moved since. The step after it
    // lets the game see the release.
    Input::PointerUp(0, middle);
    Step();
}

void ScriptedRun::Slide(Vector2 from, Vector2 to, int frames, int restFrames)
{
    Input::PointerDown(0, from);
    Step();
    for (int i = 1; i <= frames; ++i)
    {
        // With 4 frames from 0 to 100 the finger is at 25, 50, 75 and 100. It starts from 1, since
        // the press has already shown the game the first place.
        Input::PointerMove(0, Lerp(from, to, float(i) / float(frames)));
        Step();
    }
    Step(restFrames);
    Input::PointerUp(0, to);
    Step();
}

void ScriptedRun::Drag(const std::string& element, const std::string& onto, Place place)
{
    const Vector2 from = FindPlace(element, place);
    // Unlike the start, the target is looked up only once and may be covered.
    const RectTransform* target = ElementFinder::Find(onto);
    if (target == nullptr)
        Fail("can't drag " + Quote(element) + " onto " + Quote(onto) + ": that isn't on the screen", place);
    const Rect part = *ElementFinder::GetVisiblePart(*target);
    Slide(from, {part.x + part.width / 2, part.y + part.height / 2}, dragFrames);
}

void ScriptedRun::Drag(const std::string& element, Vector2 way, Place place)
{
    const Vector2 from = FindPlace(element, place);
    Slide(from, from + way, dragFrames);
}

void ScriptedRun::Scroll(const std::string& element, float steps, Place place)
{
    const RectTransform* found = ElementFinder::Find(element);
    if (found == nullptr)
        Fail("can't scroll " + Quote(element) + ": it isn't on the screen", place);
    const Rect part = *ElementFinder::GetVisiblePart(*found);
    // The pointer goes over the element before the wheel turns, both within the same frame; no
    // finger comes down.
    Input::PointerMove(0, {part.x + part.width / 2, part.y + part.height / 2});
    Input::Wheel(steps);
    Step();
}

void ScriptedRun::Tap(Vector2 position)
{
    Input::PointerDown(0, position);
    Step(2);
    Input::PointerUp(0, position);
    Step();
}

static constexpr Vector2 lookPlace{0.7f, 0.5f}; // of the screen, in its half for looking

// The level may still be loading, or he may be frozen. What lies over the pad then?
static const RectTransform* WaitForLookPad(ScriptedRun& run)
{
    const auto hit = [] {
        return Pointers::Hit(Vector2{float(Screen::GetWidth()), float(Screen::GetHeight())} * lookPlace);
    };
    const auto cover = [&]() -> const RectTransform*
    {
        // A hit counts as the pad when a handler of drags is found from it upwards. Anything else
        // is a cover.
        const RectTransform* found = hit();
        return found != nullptr && found->GetObject().FindInParents<IPointerDrag>() == nullptr ? found : nullptr;
    };
    // Up to a second for anything to lie there at all, then up to ten seconds for a cover to go.
    for (int i = 0; i < patience && hit() == nullptr; ++i)
        run.Step();
    for (int i = 0; i < 600 && cover() != nullptr; ++i)
        run.Step();
    // Null also when nothing was hit in the end, so callers go on in that case, too.
    return cover();
}

void ScriptedRun::Look(Vector2 way, int frames, Place place)
{
    // The right half of the screen is for looking; a finger that has reached the edge starts again.
    const Vector2 screen{float(Screen::GetWidth()), float(Screen::GetHeight())};
    const Vector2 middle = screen * lookPlace;
    const float reach = screen.y * 0.25f;
    // On a screen of 1920 by 1080 the middle is 1344, 540 and the reach 270. A way of 600 to the
    // side then takes 3 strokes of 200 each. At least 1, as the way is divided by it.
    const int strokes = std::max(1, int(std::ceil(std::max(std::abs(way.x), std::abs(way.y)) / reach)));
    if (const RectTransform* hit = WaitForLookPad(*this))
        Fail("can't look round: " + Quote(hit->GetObject().name) + " is in the way", place);
    const auto stroke = [&](Vector2 from, Vector2 to, int strokeFrames)
    {
        constexpr int rest = 2; // or the turn glides on
        // The rest is taken out of the stroke's own frames: 10 are 8 of moving and 2 at rest. Very
        // short strokes still move for one frame and so take longer than asked.
        Slide(from, to, std::max(1, strokeFrames - rest), rest);
    };
    if (way.Length() < 8) // a tap, which uses what lies beneath it: further back first, where no limit is in the way
    {
        // For a way of 5 to the right the first stroke goes 12 to the left and the second 17 to
        // the right, which leaves 5. Both are long enough not to be taken for a tap.
        const Vector2 detour = way.Normalized() * -12;
        stroke(middle, middle + detour, frames / 2);
        return stroke(middle, middle + way - detour, frames / 2);
    }
    const Vector2 part = way / float(strokes);
    // Each stroke has the look place at its centre: a part of 200 runs from 100 before it to 100
    // behind it.
    for (int i = 0; i < strokes; ++i)
        stroke(middle - part * 0.5f, middle + part * 0.5f, frames / strokes);
}

void ScriptedRun::Turn(Vector2 way, int frames, Place place)
{
    // Only the waiting matters here. What still covers the pad is ignored, and the locked cursor
    // decides instead.
    WaitForLookPad(*this);
    if (!Input::IsCursorLocked())
        Fail("can't look round: the mouse moves the cursor", place);
    for (int i = 0; i < frames; ++i)
    {
        // Split evenly, so that the moves add up to the whole way.
        Input::CursorMove(way / float(frames));
        Step();
    }
}

namespace
{
    const Transform& Eyes(ScriptedRun& run, const ScriptPlace& place)
    {
        for (int i = 0; i < patience && Camera::Main() == nullptr; ++i)
            run.Step();
        if (Camera::Main() == nullptr)
            run.Fail("nobody looks at the level", place);
        // This is the camera's own transform: it follows the game's steps but lasts no longer than
        // that camera.
        return Camera::Main()->GetTransform();
    }

    float FlatDistance(Vector3 a, Vector3 b)
    {
        // Both points are copies, so the caller's stay as they are.
        a.y = b.y = 0;
        return Distance(a, b);
    }

    // Asks once, without waiting: the button must be on the screen with nothing over the middle of
    // its visible part.
    bool CanAct()
    {
        const RectTransform* action = ElementFinder::Find("Action");
        return action != nullptr
            && ElementFinder::FindObstacle(*action, ElementFinder::GetVisiblePart(*action)->GetCenter()).empty();
    }

    // Taken off the camera's position to find the feet, and added to the corners of a path so that
    // he looks at them on a level.
    constexpr float eyeHeight = 1.5f;
}

// One glance towards the point; nothing when it is nearly there.
void ScriptedRun::Aim(const Vector3& point, float tolerance, const Place& place)
{
    // Needn't be exact: LookAt glances again until the remaining angle is small enough.
    constexpr float pixelsPerDegree = 3.4f;
    const Transform& eyes = Eyes(*this, place);
    const Vector3 wanted = Quaternion::LookRotation(point - eyes.GetPosition()).EulerAngles();
    const Vector3 now = eyes.GetEulerAngles();
    // The short way round: from 350 to 10 degrees the difference of -340 becomes 20.
    const float right = std::remainder(wanted.y - now.y, 360.0f), down = std::remainder(wanted.x - now.x, 360.0f);
    // Returns without a step, which is how LookAt learns that it is done.
    if (std::abs(right) < tolerance && std::abs(down) < tolerance)
        return;
    // One glance covers about 88 degrees to the side and 44 up or down at most; a larger turn
    // needs several. 10 degrees to the right are a way of 34. A turn down is a negative way, hence
    // the sign.
    const Vector2 way{
        std::clamp(right * pixelsPerDegree, -300.0f, 300.0f), std::clamp(-down * pixelsPerDegree, -150.0f, 150.0f)};
    isWithMouse ? Turn(way * 3, 4, place) : Look(way, 4, place);
}

void ScriptedRun::LookAt(const Vector3& point, Place place)
{
    constexpr float tolerance = 0.4f; // degrees
    for (int i = 0; i < 60; ++i)
    {
        // Aim steps the game whenever it turns, so a frame number that stands still means that the
        // eyes are on the point.
        const auto before = game.GetLoop().GetClock().frame;
        Aim(point, tolerance, place);
        if (game.GetLoop().GetClock().frame == before)
            return;
    }
    Fail("can't look there", place);
}

// Every area but these two: if their masks were 4 and 8, the inverse of 12 would clear just those
// bits and set all others.
unsigned ScriptedRun::OnFoot() { return ~(Navigation::MaskOf("Elevator") | Navigation::MaskOf("Jump")); }

// Walks in rounds, each with a new path from where he stands: look at the next corner, hold W for
// a while, then see whether that gained any ground. Waits for a way and stops at an obstacle are
// counted over the whole walk and not set back by progress, so it ends even when he moves to and
// fro.
void ScriptedRun::GoTo(const Vector3& point, float near, Place place)
{
    const auto feet = [&] { return Eyes(*this, place).GetPosition() - Vector3{0, eyeHeight, 0}; };
    WaitForLookPad(*this);
    const NavigationPoint goal = Navigation::SamplePosition(point - Vector3{0, 0.5f, 0}, 3); // below it, rather
    if (!goal)
        Fail("nobody can stand there", place);
    // Height is compared apart from the distance on the ground, or a place right above or below
    // the goal on another floor would count as reached.
    const auto isThere
        = [&] { return FlatDistance(feet(), goal.position) <= near && std::abs(feet().y - goal.position.y) < 1.5f; };
    int waits = 0, stops = 0;
    for (int rounds = 0; !isThere(); ++rounds)
    {
        if (rounds > 500)
            Fail("goes round and round", place);
        const NavigationPoint start = Navigation::SamplePosition(feet(), 2); // he may stand closer to a wall
        const NavigationPath path = Navigation::CalculatePath(start ? start.position : feet(), goal.position, OnFoot());
        // Passes over the corners he already stands on, such as the path's start. The limit is
        // never above `near`: with 0.4 it is 0.35, with 0.1 it is 0.1, or a last corner could be
        // passed over before he has arrived.
        const auto next = std::find_if(path.corners.begin(), path.corners.end(),
            [&](const Vector3& corner) { return FlatDistance(corner, feet()) > std::min(0.35f, near); });
        // A path that leads only part of the way counts as none.
        if (path.status != PathStatus::Complete || next == path.corners.end())
        {
            if (++waits > 20) // ten seconds, in which a door or a lift may have come
                Fail("there is no way there from " + Records::ToText(feet(), true) + " to "
                        + Records::ToText(goal.position, true),
                    place);
            Step(30);
            continue;
        }
        // Raised to the eyes for looking; the distances below ignore the height, so the same point
        // serves for both.
        const Vector3 corner = *next + Vector3{0, eyeHeight, 0}, before = feet();
        LookAt(corner, place);
        Input::Key("W", true);
        // Up to 12 times 4 frames, besides those that the glances take. Within 6 degrees no glance
        // is needed, so he mostly just walks and is turned only when he strays.
        for (int i = 0; i < 12 && FlatDistance(feet(), corner) > std::min(0.3f, near) && !isThere(); ++i)
        {
            Step(4);
            Aim(corner, 6, place);
        }
        // Released before anything else, or he would walk on through the next look and the waits.
        Input::Key("W", false);
        Step();
        // Enough ground gained: the next round plans anew from here.
        if (FlatDistance(feet(), before) > 0.15f)
            continue;
        if (++stops > 8)
            Fail("can't get there: something is in the way from " + Records::ToText(feet(), true) + " to "
                    + Records::ToText(*next, true),
                place);
        // He got nowhere. He looks a little lower at the corner, uses what the button offers there
        // and gives it 45 frames to work.
        LookAt(corner - Vector3{0, 0.3f, 0}, place);
        if (CanAct())
            Press("Action", place); // a door, maybe
        Step(45);
        // From the fourth stop on he also steps aside, with A at even stops and D at odd ones, so
        // 4 goes one way and 5 the other.
        if (stops > 3) // somebody stands there
            Key(stops % 2 == 0 ? "A" : "D", 40);
    }
}

void ScriptedRun::Key(const std::string& key, int frames)
{
    Input::Key(key, true);
    // With 0 frames the game would never see the key down, as press and release would fall into
    // the same step.
    Step(frames);
    Input::Key(key, false);
    Step();
}

void ScriptedRun::Type(const std::string& text)
{
    Input::Text(text);
    Step();
}

bool ScriptedRun::Sees(const std::string& element) const { return ElementFinder::Find(element) != nullptr; }

void ScriptedRun::WaitFor(const std::string& element, int frames, Place place)
{
    Until(
        Quote(element) + " is on the screen", [&] { return Sees(element); }, frames, std::move(place));
}

void ScriptedRun::WaitUntilGone(const std::string& element, int frames, Place place)
{
    Until(
        Quote(element) + " has left the screen", [&] { return !Sees(element); }, frames, std::move(place));
}

void ScriptedRun::Until(const std::string& what, const std::function<bool()>& holds, int frames, Place place)
{
    // Asks before the first step, so 0 frames means now or never, as "see" needs it. With 300 it
    // asks 301 times, the last time after 300 steps.
    for (int i = 0; !holds(); ++i, Step())
        if (i == frames)
            Fail("waited " + std::to_string(frames) + " frames in vain until " + what, place);
}

void ScriptedRun::TakePicture(const std::string& name)
{
    const std::filesystem::path file = Assets::GetRoot().parent_path() / "build" / "journeys" / (name + ".png");
    std::error_code error;
    // With an error code this doesn't throw, which inside Fail would hide the problem that is to
    // be told.
    std::filesystem::create_directories(file.parent_path(), error);
    Screenshot(file);
}

// Always leaves by an exception. Callers count on that: right after it they use what they have
// just found to be there.
void ScriptedRun::Fail(const std::string& problem, const Place& place)
{
    // The compiler names files from the root or from inside the build folder.
    std::string file = place.file;
    // Makes "../../engine/a.cpp" and the full path both "engine/a.cpp".
    for (const std::string& start : {Assets::GetRoot().parent_path().string() + "/", std::string("../../")})
        if (file.starts_with(start))
            file.erase(0, start.size());
    std::string text = file + ":" + std::to_string(place.line) + ": " + problem + "\n  in frame "
        + std::to_string(game.GetLoop().GetClock().frame);
    if (const Scene* scene = game.GetScenes().GetActive())
        text += " of " + scene->GetName();
    const std::vector<std::string> texts = ElementFinder::ListTexts();
    text += texts.empty() ? ", no text on the screen" : ", on the screen:";
    for (const std::string& each : texts)
        text += " " + Quote(each);
    TakePicture(_name);
    throw ScriptFailure(text + "\n  picture: build/journeys/" + _name + ".png");
}

namespace
{
    // Words, or several in quotes.
    std::vector<std::string> Split(const std::string& line)
    {
        // The line: drag "Big box" Bin # later gives three words: drag, Big box and Bin. A quote
        // that isn't closed runs to the end of the line.
        std::vector<std::string> words;
        bool isQuoted = false, isOpen = false;
        for (const char letter : line)
        {
            if (letter == '#' && !isQuoted)
                break;
            if (letter == '"')
            {
                isQuoted = !isQuoted;
                // The word begins with the quote itself, so that an empty pair of quotes still
                // gives an empty word.
                if (isQuoted)
                    words.emplace_back();
                isOpen = isQuoted;
            }
            else if (!isQuoted && std::isspace(static_cast<unsigned char>(letter)))
                isOpen = false;
            else
            {
                // The first letter after a gap or a closing quote begins a new word, and the
                // following ones join it.
                if (!std::exchange(isOpen, true))
                    words.emplace_back();
                words.back() += letter;
            }
        }
        return words;
    }

    // One line of the script with what its command needs. Words and numbers are tested when they
    // are asked for, so a message can name the line and the command.
    struct ScriptLine
    {
        std::vector<std::string> words;
        ScriptPlace place;
        ScriptedRun& run;

        const std::string& Word(std::size_t index) const
        {
            // The first word is there for certain, as PlayScript leaves out lines without any.
            if (index >= words.size())
                run.Fail(words[0] + " wants more behind it", place);
            return words[index];
        }
        float Number(std::size_t index) const
        {
            const std::string& word = Word(index);
            float number = 0;
            const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
            // The number must fill the whole word: "12px" stops before its end and fails.
            if (error != std::errc() || end != word.data() + word.size())
                run.Fail(words[0] + " wants a number, not " + Quote(word), place);
            return number;
        }
        int Frames(std::size_t index, int otherwise) const
        {
            // Fractions are cut off, so 2.9 is 2. Only a word that is absent gives the other
            // value; one that isn't a number fails.
            return index < words.size() ? int(Number(index)) : otherwise;
        }
        // By its id in the scene file. What was laid out later has none: the nearest of that template.
        SceneObject* FindThing() const
        {
            const Scene* scene = run.game.GetScenes().GetActive();
            const Camera* eyes = Camera::Main();
            if (scene == nullptr || eyes == nullptr)
                return nullptr;
            if (SceneObject* found = scene->FindById(Word(1)))
                return found;
            // Sorted by distance from the eyes, so the first is the nearest. Only objects with a
            // collider are found this way.
            std::map<float, SceneObject*> named;
            for (const Collider* each : scene->FindAll<Collider>())
                if (SceneObject& object = each->GetObject(); object.name == Word(1) + "(Clone)")
                    named.emplace(Distance(object.GetPosition(), eyes->GetTransform().GetPosition()), &object);
            return named.empty() ? nullptr : named.begin()->second;
        }
        SceneObject& Thing() const
        {
            // Something may still be loading, so it gets up to 60 frames to turn up.
            for (int frame = 0; frame < patience && FindThing() == nullptr; ++frame)
                run.Step();
            SceneObject* found = FindThing();
            if (found == nullptr)
                run.Fail("finds no object with the id, and none of the template " + Quote(Word(1)), place);
            return *found;
        }
        void LookAtThing() const
        {
            const SceneObject& thing = Thing();
            const auto* collider = thing.FindInChildren<Collider>();
            // The middle of the collider that is found, since an object's own position may lie at
            // its edge or foot.
            run.LookAt(collider == nullptr ? thing.GetPosition() : collider->GetBounds().Center(), place);
        }
    };

    // First words of a line and what they do. The functions capture nothing, so plain pointers
    // hold them; all they need comes with the line. Numbers of frames may be left out: "wait" and
    // "gone" then take 300, which is five seconds.
    const std::map<std::string, void (*)(const ScriptLine&)> commands = {
        {"step", [](const ScriptLine& line) { line.run.Step(line.Frames(1, 1)); }},
        {"press", [](const ScriptLine& line) { line.run.Press(line.Word(1), line.place); }},
        {"hold", [](const ScriptLine& line) { line.run.Hold(line.Word(1), line.Frames(2, 30), line.place); }},
        {"drag", [](const ScriptLine& line) { line.run.Drag(line.Word(1), line.Word(2), line.place); }},
        {"look",
            [](const ScriptLine& line)
            {
                // A single word behind it names a thing; otherwise two numbers give the way.
                if (line.words.size() == 2)
                    return line.LookAtThing();
                line.run.Look({line.Number(1), line.Number(2)}, line.Frames(3, 10), line.place);
            }},
        {"use",
            [](const ScriptLine& line)
            {
                line.LookAtThing();
                // Time for the button to appear once he looks at the thing.
                line.run.Step(10);
                if (!CanAct()) // too far away
                {
                    line.run.GoTo(line.Thing().GetPosition(), 1, line.place);
                    // The walk has turned his eyes to the corners of the path, so he must look
                    // again.
                    line.LookAtThing();
                }
                line.run.Press("Action", line.place);
            }},
        {"turn",
            [](const ScriptLine& line) {
                line.run.Turn({line.Number(1), line.Number(2)}, line.Frames(3, 10), line.place);
            }},
        {"tap",
            [](const ScriptLine& line) {
                line.run.Tap({line.Number(1), line.Number(2)});
            }},
        {"key", [](const ScriptLine& line) { line.run.Key(line.Word(1), line.Frames(2, 1)); }},
        {"type", [](const ScriptLine& line) { line.run.Type(line.Word(1)); }},
        {"wait", [](const ScriptLine& line) { line.run.WaitFor(line.Word(1), line.Frames(2, 300), line.place); }},
        {"gone", [](const ScriptLine& line) { line.run.WaitUntilGone(line.Word(1), line.Frames(2, 300), line.place); }},
        {"see", [](const ScriptLine& line) { line.run.WaitFor(line.Word(1), 0, line.place); }},
        {"go",
            [](const ScriptLine& line)
            {
                // Three words behind it are a point, fewer are a thing to be found.
                if (line.words.size() >= 4)
                    return line.run.GoTo({line.Number(1), line.Number(2), line.Number(3)}, 0.4f, line.place);
                line.run.GoTo(line.Thing().GetPosition(), 0.4f, line.place);
            }},
        {"picture", [](const ScriptLine& line) { line.run.TakePicture(line.Word(1)); }},
    };
}

void PlayScript(ScriptedRun& run, const std::filesystem::path& file)
{
    const Files::Content content = Files::Read(file);
    // Fail isn't used here, as there is no line yet that it could name.
    if (content.outcome != Files::Outcome::Done)
        throw ScriptFailure("can't read the script " + file.string());
    std::istringstream lines(content.text);
    std::string text;
    // Counts empty lines, too, so that messages name the line as it stands in the file.
    for (int number = 1; std::getline(lines, text); ++number)
    {
        // Each line is played to its end before the next is split, so a mistake further down shows
        // only when the run gets there.
        const ScriptLine line{Split(text), {file.string(), number}, run};
        // Lines that hold nothing but a comment end here as well.
        if (line.words.empty())
            continue;
        const auto command = commands.find(line.words[0]);
        if (command == commands.end())
            run.Fail("knows no command " + Quote(line.words[0]), line.place);
        command->second(line);
    }
}
