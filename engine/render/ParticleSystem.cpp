#include "engine/render/ParticleSystem.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(ParticleSystem)

namespace
{
    // Evenly spread over the life.
    template <class Value>
    Value At(const std::vector<Value>& values, float age, const Value& otherwise)
    {
        if (values.empty())
            return otherwise;
        const float place = Clamp01(age) * float(values.size() - 1);
        const auto index = std::size_t(place);
        return Lerp(values[index], values[std::min(index + 1, values.size() - 1)], place - float(index));
    }
}

bool Records::Custom<FloatRange>::Read(const JsonIn& in, FloatRange& value)
{
    double number = 0;
    if (in.Get(number))
        return value = FloatRange(float(number)), true;
    std::vector<float> both;
    if (!Records::Read(in, both))
        return false;
    if (both.size() != 2)
        return in.Report("wants a number or two"), false;
    return value = FloatRange(both[0], both[1]), true;
}

void Records::Custom<FloatRange>::Write(const JsonOut& out, const FloatRange& value)
{
    Records::Write(out, std::vector<float>{value.from, value.to});
}

template <class Call>
void ParticleSystem::ForChildren(bool withChildren, Call call) const
{
    if (withChildren)
        for (ParticleSystem* each : GetObject().FindAllInChildren<ParticleSystem>(true))
            if (each != this)
                call(*each);
}

float ParticleSystem::Dice()
{
    _dice = _dice * 1664525u + 1013904223u;
    return float(_dice >> 8 & 0xffffff) / 0xffffff;
}

void ParticleSystem::Play(bool withChildren)
{
    if (!_isPaused)
        _time = -delay;
    _isPlaying = true;
    _isStopping = _isPaused = false;
    ForChildren(withChildren, [](ParticleSystem& each) { each.Play(false); });
}

void ParticleSystem::Stop(bool withChildren)
{
    _isStopping = true;
    _isPaused = false;
    ForChildren(withChildren, [](ParticleSystem& each) { each.Stop(false); });
}

void ParticleSystem::Pause(bool withChildren)
{
    _isPaused = _isPlaying;
    ForChildren(withChildren, [](ParticleSystem& each) { each.Pause(false); });
}

void ParticleSystem::Clear(bool withChildren)
{
    _particles.clear();
    ForChildren(withChildren, [](ParticleSystem& each) { each.Clear(false); });
}

bool ParticleSystem::IsAlive(bool withChildren) const
{
    bool isAlive = !_particles.empty() || IsEmitting();
    ForChildren(withChildren, [&](const ParticleSystem& each) { isAlive |= each.IsAlive(false); });
    return isAlive;
}

void ParticleSystem::OnEnable()
{
    FlatShape::OnEnable();
    if (_dice == 0)
        _dice = unsigned(std::hash<std::string>()(GetObject().name));
    const SceneObject* above = GetObject().GetParent();
    const auto* parent = above == nullptr ? nullptr : above->Find<ParticleSystem>();
    if (playsOnWake && (parent == nullptr || parent->playsOnWake))
        Play(false);
}

void ParticleSystem::OnDisable()
{
    FlatShape::OnDisable();
    _particles.clear();
    _isPlaying = _isPaused = false;
}

void ParticleSystem::Emit(int count)
{
    const Transform& transform = GetTransform();
    for (int i = 0; i < count && int(_particles.size()) < maximum; ++i)
    {
        const float turn = Dice() * 360, out = std::sqrt(Dice());
        const Vector3 around = Quaternion::AngleAxis(turn, Vector3::up) * Vector3::forward;
        Vector3 place, way = Vector3::up;
        switch (shape)
        {
            case Shape::Cone:
                place = around * (radius * out);
                way = Quaternion::AngleAxis(angle * out, Cross(Vector3::up, around)) * Vector3::up;
                break;
            case Shape::Sphere:
            {
                const float height = Dice() * 2 - 1;
                way = around * std::sqrt(1 - height * height) + Vector3::up * height;
                place = way * (radius * std::cbrt(Dice()));
                break;
            }
            case Shape::Circle:
                way = around;
                place = around * radius;
                break;
            case Shape::Box:
                place = Vector3{Dice() - 0.5f, Dice() - 0.5f, Dice() - 0.5f} * box;
                break;
        }
        Particle particle{place, way * Pick(speed), 0, std::max(Pick(lifetime), 0.01f), Pick(size), Pick(rotation),
            Pick(spin), startColor, _count++};
        if (!isLocal)
        {
            particle.position = transform.TransformPoint(place);
            particle.velocity = transform.TransformDirection(particle.velocity);
            particle.size *= std::abs(transform.GetScale().x);
        }
        _particles.push_back(particle);
    }
}

void ParticleSystem::EmitDuring(float step)
{
    const float before = _time;
    _time += step;
    if (_time <= 0)
        return;
    const float end = isLooping ? _time : std::min(_time, duration);
    for (const ParticleBurst& burst : bursts)
    {
        // Once per round; a long step may hold several rounds.
        const float round = std::max(duration, 0.05f);
        for (float at = burst.time; at < end; at += round)
        {
            if (at >= before)
                Emit(burst.count);
            if (!isLooping)
                break;
        }
    }
    _owed += rate * std::max(end - std::max(before, 0.0f), 0.0f);
    const int whole = int(_owed);
    _owed -= float(whole);
    Emit(whole);
    if (isLooping && _time >= duration && duration > 0)
        _time = std::fmod(_time, duration);
    else if (!isLooping && _time >= duration)
        _isStopping = true;
}

// Looks like a sine at a fraction of its cost; for angles from 0.
static float Sway(float angle)
{
    const float turns = angle * 0.15915494f, part = turns - float(int(turns + 0.5f));
    return part * (8 - 16 * std::abs(part));
}

void ParticleSystem::Advance(float step)
{
    const Vector3 fall = Vector3::up * (-9.81f * gravity * step);
    const float keep = std::max(1 - drag * step, 0.0f);
    for (Particle& particle : _particles)
    {
        particle.age += step;
        particle.velocity = (particle.velocity + fall) * keep;
        particle.position += particle.velocity * step;
        particle.turn += particle.spin * step;
        if (turbulence > 0)
        {
            const float seed = float(particle.number) * 1.7f, time = particle.age * 3;
            particle.position
                += Vector3{Sway(time + seed), Sway(time * 1.3f + seed * 2), Sway(time * 0.9f + seed * 3 + 1.57f)}
                * (turbulence * step);
        }
    }
    std::erase_if(_particles, [](const Particle& each) { return each.age >= each.life; });
}

void ParticleSystem::OnFrame()
{
    const Clock& clock = FrameLoop::Current().GetClock();
    const auto step = float(ignoresTimeScale ? clock.realStep : clock.step);
    if (!_isPlaying && _particles.empty())
        return;
    if (_isPaused || step <= 0)
        return;
    Advance(step);
    if (IsEmitting())
        EmitDuring(step);
    if (_isStopping && _particles.empty())
        _isPlaying = false;
}

Bounds ParticleSystem::GetBounds() const
{
    const Vector3& position = GetTransform().GetPosition();
    Bounds bounds{position, position};
    float reach = 0;
    for (const Particle& particle : _particles)
    {
        bounds.Include(isLocal ? GetTransform().TransformPoint(particle.position) : particle.position);
        reach = std::max(reach, particle.size);
    }
    return {bounds.min - Vector3::one * reach, bounds.max + Vector3::one * reach};
}

void ParticleSystem::Build(const Eye& eye, std::vector<ShapeVertex>& corners) const
{
    const Transform& transform = GetTransform();
    for (const Particle& particle : _particles)
    {
        const float age = particle.age / particle.life;
        const float half = particle.size * At(sizes, age, 1.0f) / 2 * (isLocal ? std::abs(transform.GetScale().x) : 1);
        const Vector3 place = isLocal ? transform.TransformPoint(particle.position) : particle.position;
        Vector3 right = eye.right * half, up = eye.up * half;
        if (stretch > 0)
        {
            const Vector3 velocity = isLocal ? transform.TransformDirection(particle.velocity) : particle.velocity;
            up = velocity.Normalized() * std::max(half, velocity.Length() * stretch / 2);
            right = Cross(up, place - eye.position).Normalized() * half;
        }
        else if (particle.turn != 0)
        {
            const float sine = std::sin(particle.turn / degreesPerRadian),
                        cosine = std::cos(particle.turn / degreesPerRadian);
            const Vector3 turned = right * cosine + up * sine;
            up = up * cosine - right * sine;
            right = turned;
        }
        AddQuad(corners, place, right, up, particle.color * At(colors, age, Color()));
    }
}
