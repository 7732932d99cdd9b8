#include "engine/base/Math.h"

float Angle(const Vector3& from, const Vector3& to)
{
    const float lengths = std::sqrt(from.SquaredLength() * to.SquaredLength());
    if (lengths < 1e-15f)
        return 0;
    return std::acos(std::clamp(Dot(from, to) / lengths, -1.0f, 1.0f)) * degreesPerRadian;
}

float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis)
{
    return Dot(Cross(from, to), axis) < 0 ? -Angle(from, to) : Angle(from, to);
}

Vector3 MoveTowards(const Vector3& from, const Vector3& to, float distance)
{
    const Vector3 way = to - from;
    const float length = way.Length();
    return length <= distance || length == 0 ? to : from + way * (distance / length);
}

float MoveTowards(float from, float to, float distance)
{
    return std::abs(to - from) <= distance ? to : from + std::copysign(distance, to - from);
}

Vector3 ProjectOnPlane(const Vector3& vector, const Vector3& normal)
{
    const float squared = normal.SquaredLength();
    return squared < 1e-15f ? vector : vector - normal * (Dot(vector, normal) / squared);
}

Quaternion Quaternion::AngleAxis(float degrees, const Vector3& axis)
{
    const Vector3 unit = axis.Normalized();
    const float half = degrees / degreesPerRadian / 2;
    const float sine = std::sin(half);
    return {unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quaternion Quaternion::Euler(const Vector3& degrees)
{
    // About z, then x, then y: the three products written out.
    const Vector3 half = degrees * (0.5f / degreesPerRadian);
    const float sx = std::sin(half.x), sy = std::sin(half.y), sz = std::sin(half.z);
    const float cx = std::cos(half.x), cy = std::cos(half.y), cz = std::cos(half.z);
    return {cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz,
        cy * cx * cz + sy * sx * sz};
}

Quaternion Quaternion::LookRotation(const Vector3& forward, const Vector3& up)
{
    const Vector3 z = forward.Normalized();
    if (z == Vector3::zero)
        return {};
    Vector3 x = Cross(up, z).Normalized();
    if (x == Vector3::zero)
        x = Cross(std::abs(z.y) > 0.9f ? Vector3::forward * -z.y : Vector3::up, z).Normalized();
    const Vector3 y = Cross(z, x);
    // The matrix with the columns x, y, z as a quaternion.
    const float trace = x.x + y.y + z.z;
    if (trace > 0)
    {
        const float s = std::sqrt(trace + 1) * 2;
        return Quaternion{(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4}.Normalized();
    }
    if (x.x > y.y && x.x > z.z)
    {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        return Quaternion{s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s}.Normalized();
    }
    if (y.y > z.z)
    {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        return Quaternion{(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s}.Normalized();
    }
    const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return Quaternion{(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s}.Normalized();
}

Quaternion Quaternion::FromTo(const Vector3& from, const Vector3& to)
{
    Vector3 axis = Cross(from, to);
    if (axis.SquaredLength() < 1e-12f * from.SquaredLength() * to.SquaredLength())
    {
        if (Dot(from, to) >= 0)
            return {};
        axis = Cross(from, std::abs(from.x) < std::abs(from.y) ? Vector3::right : Vector3::up);
    }
    return AngleAxis(Angle(from, to), axis);
}

Quaternion Quaternion::operator*(const Quaternion& b) const
{
    return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y + y * b.w + z * b.x - x * b.z,
        w * b.z + z * b.w + x * b.y - y * b.x, w * b.w - x * b.x - y * b.y - z * b.z};
}

Vector3 Quaternion::operator*(const Vector3& vector) const
{
    const Vector3 u{x, y, z};
    const Vector3 t = Cross(u, vector) * 2;
    return vector + t * w + Cross(u, t);
}

Quaternion Quaternion::Normalized() const
{
    const float squared = x * x + y * y + z * z + w * w;
    if (std::abs(squared - 1) < 1e-6f)
        return *this;
    const float length = std::sqrt(squared);
    if (!(length > 1e-10f) || !std::isfinite(length))
        return {};
    return {x / length, y / length, z / length, w / length};
}

Vector3 Quaternion::EulerAngles() const
{
    const auto positive = [](float radians)
    {
        const float degrees = std::fmod(radians * degreesPerRadian + 360, 360);
        return degrees > 359.9999f ? 0 : degrees;
    };
    const float sine = 2 * (w * x - y * z);
    if (std::abs(sine) > 0.99999f) // straight up or down: z and y turn about the same axis
        return {positive(std::copysign(1.5707963f, sine)), positive(2 * std::atan2(y, w)), 0};
    return {positive(std::asin(sine)), positive(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
        positive(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

static float Cosine(const Quaternion& a, const Quaternion& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

bool Quaternion::operator==(const Quaternion& b) const { return std::abs(Cosine(*this, b)) > 0.999999f; }

float Angle(const Quaternion& a, const Quaternion& b)
{
    const float cosine = std::min(std::abs(Cosine(a, b)), 1.0f);
    return cosine > 0.999999f ? 0 : std::acos(cosine) * 2 * degreesPerRadian;
}

Quaternion Lerp(const Quaternion& a, const Quaternion& b, float factor)
{
    const float f = Clamp01(factor);
    const float g = Cosine(a, b) < 0 ? -f : f;
    return Quaternion{
        a.x * (1 - f) + b.x * g, a.y * (1 - f) + b.y * g, a.z * (1 - f) + b.z * g, a.w * (1 - f) + b.w * g}
        .Normalized();
}

Quaternion Slerp(const Quaternion& a, const Quaternion& b, float factor)
{
    const float cosine = std::abs(Cosine(a, b));
    if (cosine > 0.9995f)
        return Lerp(a, b, factor);
    const float f = Clamp01(factor), angle = std::acos(cosine), sine = std::sin(angle);
    const float p = std::sin((1 - f) * angle) / sine;
    const float q = std::sin(f * angle) / sine * (Cosine(a, b) < 0 ? -1.0f : 1.0f);
    return Quaternion{a.x * p + b.x * q, a.y * p + b.y * q, a.z * p + b.z * q, a.w * p + b.w * q}.Normalized();
}

Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float degrees)
{
    const float angle = Angle(from, to);
    return angle <= degrees || angle == 0 ? to : Slerp(from, to, degrees / angle);
}

Matrix4 Matrix4::FromPose(const Vector3& position, const Quaternion& rotation, const Vector3& scale)
{
    const Vector3 x = rotation * Vector3{scale.x, 0, 0}, y = rotation * Vector3{0, scale.y, 0},
                  z = rotation * Vector3{0, 0, scale.z};
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

Matrix4 Matrix4::operator*(const Matrix4& b) const
{
    Matrix4 result;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row)
        {
            float sum = 0;
            for (int i = 0; i < 4; ++i)
                sum += m[i * 4 + row] * b.m[column * 4 + i];
            result.m[column * 4 + row] = sum;
        }
    return result;
}

Vector3 Matrix4::Point(const Vector3& p) const
{
    return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
        m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
}
