#pragma once

#include "engine/render/FlatShape.h"

// From one number to another; a single number in scene files means both.
struct FloatRange
{
    float from = 0, to = 0;
    FloatRange() = default;
    FloatRange(float from, float to)
        : from(from)
        , to(to)
    {
    }
    FloatRange(float both)
        : FloatRange(both, both)
    {
    }
};

template <>
struct Records::Custom<FloatRange>
{
    static bool Read(const JsonIn& in, FloatRange& value);
    static void Write(const JsonOut& out, const FloatRange& value);
};

struct ParticleBurst
{
    float time = 0;
    int count = 10;
};
BOOST_DESCRIBE_STRUCT(ParticleBurst, (), (time, count))

// Many small pictures that fly and fade: smoke, sparks, splashes, confetti. They leave along the object's up.
// It lives without a renderer, too; its dice are its own.
class ParticleSystem : public FlatShape
{
public:
    enum class Shape
    {
        Cone, // from a disc of the radius, spread by the angle
        Sphere,
        Circle, // along the ground, outwards
        Box
    };
    BOOST_DESCRIBE_NESTED_ENUM(Shape, Cone, Sphere, Circle, Box)

    float duration = 5; // of one round, seconds
    bool isLooping = true;
    bool playsOnWake = true; // false: its children wait for it, too
    float delay = 0;
    float rate = 10; // per second
    std::vector<ParticleBurst> bursts;
    int maximum = 500;

    Shape shape = Shape::Cone;
    float angle = 20, radius = 0.2f;
    Vector3 box = Vector3::one;

    FloatRange lifetime{1, 1.5f}, speed{1, 2}, size{0.1f, 0.2f}, rotation{0, 360}, spin; // seconds, metres, degrees
    Color startColor;
    std::vector<Color> colors; // over its life, times the start colour
    std::vector<float> sizes; // over its life, times its size
    float gravity = 0; // 1: falls like a stone; negative: rises
    float drag = 0; // part of the speed lost per second
    float turbulence = 0; // metres per second
    float stretch = 0; // seconds of flight that each one's length covers
    bool isLocal = false; // they move with the object
    bool ignoresTimeScale = false;

    void Play(bool withChildren = true);
    void Stop(bool withChildren = true); // no new ones; those there are live on
    void Pause(bool withChildren = true);
    void Clear(bool withChildren = true);
    void Emit(int count);
    bool IsPlaying() const { return _isPlaying; }
    bool IsEmitting() const { return _isPlaying && !_isStopping; }
    bool IsAlive(bool withChildren = true) const; // something is or will be in the air
    int GetLiveCount() const { return int(_particles.size()); }

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    Bounds GetBounds() const override;
    void Build(const Eye& eye, std::vector<ShapeVertex>& corners) const override;

private:
    struct Particle
    {
        Vector3 position, velocity;
        float age, life, size, turn, spin;
        Color color;
        unsigned number;
    };
    template <class Call>
    void ForChildren(bool withChildren, Call call) const;
    void Advance(float step);
    void EmitDuring(float step);
    float Dice();
    float Pick(const FloatRange& range) { return range.from + (range.to - range.from) * Dice(); }

    std::vector<Particle> _particles;
    float _time = 0, _owed = 0; // of this round; parts of a particle
    bool _isPlaying = false, _isStopping = false, _isPaused = false;
    unsigned _dice = 0, _count = 0;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (FlatShape),
        (duration, isLooping, playsOnWake, delay, rate, bursts, maximum, shape, angle, radius, box, lifetime, speed,
            size, rotation, spin, startColor, colors, sizes, gravity, drag, turbulence, stretch, isLocal,
            ignoresTimeScale),
        (), ())
};
