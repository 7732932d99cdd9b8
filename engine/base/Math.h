#pragma once

#include <boost/describe/class.hpp>

#include <algorithm>
#include <cmath>

// Left-handed, y up, +z forward; angles in degrees.

inline constexpr float degreesPerRadian = 57.29577951f;

struct Vector2
{
    float x = 0, y = 0;

    constexpr Vector2 operator+(Vector2 b) const { return {x + b.x, y + b.y}; }
    constexpr Vector2 operator-(Vector2 b) const { return {x - b.x, y - b.y}; }
    constexpr Vector2 operator*(Vector2 b) const { return {x * b.x, y * b.y}; }
    constexpr Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vector2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    float Length() const { return std::sqrt(x * x + y * y); }
    Vector2 Normalized() const
    {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vector2();
    }
    bool operator==(Vector2 b) const { return (*this - b).Length() < 1e-5f; }
};
BOOST_DESCRIBE_STRUCT(Vector2, (), (x, y))

struct Vector3
{
    float x = 0, y = 0, z = 0;

    constexpr Vector3 operator+(const Vector3& b) const { return {x + b.x, y + b.y, z + b.z}; }
    constexpr Vector3 operator-(const Vector3& b) const { return {x - b.x, y - b.y, z - b.z}; }
    constexpr Vector3 operator*(const Vector3& b) const { return {x * b.x, y * b.y, z * b.z}; }
    constexpr Vector3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vector3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    Vector3& operator+=(const Vector3& b) { return *this = *this + b; }
    Vector3& operator-=(const Vector3& b) { return *this = *this - b; }
    Vector3& operator*=(float factor) { return *this = *this * factor; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
    constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : z; }
    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    // Zero for what is too short to have a direction.
    Vector3 Normalized() const
    {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vector3();
    }
    bool operator==(const Vector3& b) const { return (*this - b).SquaredLength() < 1e-10f; }

    static const Vector3 zero, one, up, right, forward;
};
inline constexpr Vector3 Vector3::zero{0, 0, 0}, Vector3::one{1, 1, 1}, Vector3::up{0, 1, 0}, Vector3::right{1, 0, 0},
    Vector3::forward{0, 0, 1};
BOOST_DESCRIBE_STRUCT(Vector3, (), (x, y, z))

constexpr Vector3 operator*(float factor, const Vector3& a) { return a * factor; }
constexpr float Dot(const Vector3& a, const Vector3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(const Vector3& a, const Vector3& b)
{
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(const Vector3& a, const Vector3& b) { return (a - b).Length(); }
float Angle(const Vector3& from, const Vector3& to); // 0 to 180
float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis); // -180 to 180
Vector3 MoveTowards(const Vector3& from, const Vector3& to, float distance); // lands exactly
Vector3 ProjectOnPlane(const Vector3& vector, const Vector3& normal);
float MoveTowards(float from, float to, float distance);
inline float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
// The factor of every blend is clamped to 0..1.
inline float Lerp(float a, float b, float factor) { return a + (b - a) * Clamp01(factor); }
inline Vector2 Lerp(Vector2 a, Vector2 b, float factor) { return a + (b - a) * Clamp01(factor); }
inline Vector3 Lerp(const Vector3& a, const Vector3& b, float factor) { return a + (b - a) * Clamp01(factor); }

struct Quaternion
{
    float x = 0, y = 0, z = 0, w = 1;

    // Applied z first, then x, then y.
    static Quaternion Euler(const Vector3& degrees);
    static Quaternion Euler(float x, float y, float z) { return Euler({x, y, z}); }
    static Quaternion AngleAxis(float degrees, const Vector3& axis);
    // No direction: no rotation. Looking along `up` is fine, too.
    static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::up);
    static Quaternion FromTo(const Vector3& from, const Vector3& to);

    Quaternion operator*(const Quaternion& b) const; // b first
    Vector3 operator*(const Vector3& vector) const;
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;
    Vector3 EulerAngles() const; // each in [0, 360)
    bool operator==(const Quaternion& b) const; // the same rotation
};
BOOST_DESCRIBE_STRUCT(Quaternion, (), (x, y, z, w))

float Angle(const Quaternion& a, const Quaternion& b);
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float factor); // the shortest way
Quaternion Lerp(const Quaternion& a, const Quaternion& b, float factor); // normalised
Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float degrees);

struct Color
{
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
    Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
};
BOOST_DESCRIBE_STRUCT(Color, (), (r, g, b, a))
inline Color Lerp(const Color& a, const Color& b, float factor)
{
    const float f = Clamp01(factor);
    return {a.r + (b.r - a.r) * f, a.g + (b.g - a.g) * f, a.b + (b.b - a.b) * f, a.a + (b.a - a.a) * f};
}

struct Ray
{
    Vector3 origin, direction{0, 0, 1}; // the direction has length 1
    Vector3 At(float distance) const { return origin + direction * distance; }
};

// A box along the axes of the world.
struct Bounds
{
    Vector3 min, max;

    Vector3 Center() const { return (min + max) * 0.5f; }
    Vector3 Size() const { return max - min; }
    void Include(const Vector3& p)
    {
        min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
    }
    void Include(const Bounds& b)
    {
        Include(b.min);
        Include(b.max);
    }
    bool Contains(const Vector3& p) const
    {
        return p.x >= min.x && p.y >= min.y && p.z >= min.z && p.x <= max.x && p.y <= max.y && p.z <= max.z;
    }
};

// Column-major, for drawing; the scene itself reckons with poses.
struct Matrix4
{
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static Matrix4 FromPose(const Vector3& position, const Quaternion& rotation, const Vector3& scale);
    Matrix4 operator*(const Matrix4& b) const;
    Vector3 Point(const Vector3& point) const; // without the division by w
};
