#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Assets.h"

class SceneObject;

// Calls an operation of the animated object's components by name, once per passage.
struct ClipEvent
{
    float time = 0; // seconds
    std::string call;
    double number = 0; // what the operation gets, if it takes one
    std::string text;

    // False: nothing on the object has such an operation.
    bool Send(SceneObject& object) const;
};
BOOST_DESCRIBE_STRUCT(ClipEvent, (), (time, call, number, text))

// One animated field of one object: as many curves as it has numbers.
struct ClipTrack
{
    enum class Kind
    {
        Position,
        Offset, // from where the object rests
        Rotation, // degrees
        Scale,
        Numbers // of a component
    };
    std::string target, field;
    Kind kind = Kind::Position;
    std::vector<Curve> curves;
};

// How the objects below an animated one move, from content/clips/:
//
//     {"isLooping": true,
//      "targets": {"LeftUpperArm": {"rotation": [[0, 40, 0, 0], [0.5, -40, 0, 0], [1, 40, 0, 0]]},
//                  "Lamp": {"Light.intensity": [[0, 1], [0.5, 0], [1, 1]]}},
//      "parameters": {"ForwardMovement": [[0, 0], [1, 1]]},
//      "events": [{"time": 0.4, "call": "Release"}]}
//
// A target is a path below the animated object ("Arm/Hand"), the role of a bone, or the name of any object below; "" is
// the object itself. What moves: "position", "offset" (from where it rests), "rotation" (degrees), "scale", and
// numbers, vectors and colours of components ("Image.color.a": one channel). Keys are [seconds, value...], smoothly
// joined, or {"linear": [keys]}.
class AnimationClip : public Asset
{
public:
    void Read(const JsonIn& in);

    float GetLength() const { return _length; } // seconds; a pose without movement lasts one
    bool IsLooping() const { return _isLooping; }
    float TimeIn(float seconds) const; // within the clip: around again, or held at its ends
    const std::vector<ClipTrack>& GetTracks() const { return _tracks; }
    const std::vector<ClipEvent>& GetEvents() const { return _events; }
    const std::map<std::string, Curve>& GetParameters() const { return _parameters; } // they drive an animator's
    Vector3 GetMotion(float seconds) const; // how far the animated object itself has travelled; goes on over the loops

    // Events passed between two times, both counted on over the loops; `from` itself is not passed any more.
    template <class Visit>
    void EachEvent(float from, float to, const Visit& visit) const
    {
        const int first = _isLooping ? int(std::floor(std::max(0.0f, from) / _length)) : 0;
        const int last = _isLooping ? int(std::floor(to / _length)) : 0;
        for (int turn = first; turn <= last; ++turn)
            for (const ClipEvent& event : _events)
                if (const float time = event.time + float(turn) * _length; time > from && time <= to)
                    visit(event);
    }

private:
    std::vector<ClipTrack> _tracks;
    std::vector<ClipEvent> _events; // by time
    std::map<std::string, Curve> _parameters;
    std::vector<Curve> _motion;
    float _length = 1;
    bool _isLooping = false;
};
