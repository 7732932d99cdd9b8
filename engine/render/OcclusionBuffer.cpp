#include "engine/render/OcclusionBuffer.h"

void OcclusionBuffer::Begin(const Matrix4& toClip, const Vector3& eye, float nearDistance)
{
    _toClip = toClip;
    _eye = eye;
    _near = nearDistance;
    _isOrthographic = false;
    _isEmpty = true;
    _cells.assign(std::size_t(width * height), 0);
}

void OcclusionBuffer::BeginOrthographic(
    const Matrix4& toClip, const Vector3& eye, const Vector3& ahead, float nearDistance, float farDistance)
{
    Begin(toClip, eye, nearDistance);
    _ahead = ahead;
    _far = farDistance;
    _isOrthographic = true;
}

OcclusionBuffer::ClipPoint OcclusionBuffer::ToClip(const Vector3& p) const
{
    const float* m = _toClip.m;
    return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
        _isOrthographic ? Dot(p - _eye, _ahead) : m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15]};
}

Vector3 OcclusionBuffer::ToCells(const ClipPoint& point) const
{
    const float w = _isOrthographic ? 1 : point.distance;
    return {(point.x / w * 0.5f + 0.5f) * width, (point.y / w * 0.5f + 0.5f) * height,
        _isOrthographic ? _far - point.distance : 1 / w};
}

void OcclusionBuffer::AddBox(const Matrix4& toWorld)
{
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-0.5f, 0.5f})
        {
            Vector3 corners[4];
            for (int i = 0; i < 4; ++i)
            {
                const float a = i == 0 || i == 3 ? -0.5f : 0.5f, b = i < 2 ? -0.5f : 0.5f;
                corners[i] = toWorld.Point(axis == 0 ? Vector3{side, a, b}
                        : axis == 1                  ? Vector3{a, side, b}
                                                     : Vector3{a, b, side});
            }
            const Vector3 middle = toWorld.Point({});
            const Vector3 normal = Cross(corners[1] - corners[0], corners[2] - corners[0]);
            const float out = Dot(normal, corners[0] - middle);
            const Vector3 toEye = _isOrthographic ? -_ahead : _eye - corners[0];
            if (Dot(normal, toEye) * out <= 0)
                continue; // turned away
            if (_isOrthographic && std::abs(Dot(normal, _ahead)) < 0.05f * normal.Length())
                continue; // seen from the edge

            // Cut off what lies behind the eye.
            Vector3 shown[8];
            int count = 0;
            for (int i = 0; i < 4; ++i)
            {
                const ClipPoint p = ToClip(corners[i]), q = ToClip(corners[(i + 1) % 4]);
                if (p.distance >= _near)
                    shown[count++] = ToCells(p);
                if ((p.distance >= _near) != (q.distance >= _near))
                {
                    const float t = (_near - p.distance) / (q.distance - p.distance);
                    shown[count++] = ToCells({p.x + (q.x - p.x) * t, p.y + (q.y - p.y) * t, _near});
                }
            }
            if (count > 2)
                Fill(shown, count);
        }
}

void OcclusionBuffer::Fill(const Vector3* corners, int count)
{
    _isEmpty = false;
    Vector3 normal;
    for (int i = 2; i < count; ++i)
        normal += Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    if (std::abs(normal.z) < 1e-6f)
        return;
    const float stepX = -normal.x / normal.z, stepY = -normal.y / normal.z;
    float top = -1e9f, bottom = 1e9f;
    for (int i = 0; i < count; ++i)
    {
        top = std::max(top, corners[i].y);
        bottom = std::min(bottom, corners[i].y);
    }
    const int last = int(std::min(std::floor(top - 0.5f), float(height - 1)));
    for (int y = int(std::max(std::ceil(bottom - 0.5f), 0.0f)); y <= last; ++y)
    {
        const float line = float(y) + 0.5f;
        float left = 1e9f, right = -1e9f;
        for (int i = 0; i < count; ++i)
        {
            const Vector3 &a = corners[i], &b = corners[(i + 1) % count];
            if ((a.y <= line) == (b.y <= line))
                continue;
            const float x = a.x + (line - a.y) / (b.y - a.y) * (b.x - a.x);
            left = std::min(left, x);
            right = std::max(right, x);
        }
        const int from = int(std::max(std::ceil(left - 0.5f), 0.0f));
        const int to = int(std::min(std::floor(right - 0.5f), float(width - 1)));
        float near = corners[0].z + (float(from) + 0.5f - corners[0].x) * stepX + (line - corners[0].y) * stepY;
        float* cell = &_cells[std::size_t(y * width)];
        for (int x = from; x <= to; ++x, near += stepX)
            cell[x] = std::max(cell[x], near);
    }
}

bool OcclusionBuffer::Hides(const Bounds& bounds) const
{
    if (_isEmpty)
        return false;
    float left = 1e9f, right = -1e9f, bottom = 1e9f, top = -1e9f, nearest = 0;
    for (int i = 0; i < 8; ++i)
    {
        const ClipPoint corner = ToClip({i & 1 ? bounds.max.x : bounds.min.x, i & 2 ? bounds.max.y : bounds.min.y,
            i & 4 ? bounds.max.z : bounds.min.z});
        if (corner.distance < _near)
            return false;
        const Vector3 cell = ToCells(corner);
        left = std::min(left, cell.x);
        right = std::max(right, cell.x);
        bottom = std::min(bottom, cell.y);
        top = std::max(top, cell.y);
        nearest = std::max(nearest, cell.z);
    }
    // A cell more on every side: cells know only their middle.
    const int x0 = std::max(int(left) - 1, 0), x1 = std::min(int(right) + 1, width - 1);
    const int y0 = std::max(int(bottom) - 1, 0), y1 = std::min(int(top) + 1, height - 1);
    nearest = _isOrthographic ? nearest + 0.01f : nearest * 1.002f; // walls don't hide themselves
    for (int y = y0; y <= y1; ++y)
        for (int x = x0; x <= x1; ++x)
            if (_cells[std::size_t(y * width + x)] < nearest)
                return false;
    return x0 <= x1 && y0 <= y1;
}
