/*
 * Draws a mesh on the processor, without perspective, looking along z with y up. PaintMesh turns
 * the vertices, scales them into a canvas three times as fine as the picture and lets Fill draw
 * triangle by triangle against a depth per place. Solid parts go first and see-through ones are
 * mixed over them. At the end each block of nine places becomes one pixel, blended onto what the
 * picture already holds.
 */
#include "engine/render/MeshPicture.h"

#include "engine/render/Material.h"

namespace
{
    constexpr int finer = 3; // places per pixel and direction: smooth edges

    struct Canvas
    {
        int width, height;
        std::vector<float> depth;
        std::vector<Color> colors;
    };

    // Takes the nearest pixel, without smoothing. With no texture, a render target or an empty
    // texture, the material's colour stands alone.
    Color Sample(const Material& material, Vector2 uv)
    {
        const Color color = material.GetColor();
        const Texture* texture = material.GetTexture().get();
        if (texture == nullptr || texture->isTarget || texture->width <= 0)
            return color;
        const Vector2 at = uv * material.GetTiling() + material.GetOffset();
        // Only the fraction counts, so the texture repeats: with 64 pixels 1.25 gives pixel 16 and
        // -0.25 gives 48. The clamp is for a tiny negative value, whose fraction rounds up to 1
        // and would give pixel 64.
        const auto place = [](float value, int size)
        { return std::size_t(std::clamp(int((value - std::floor(value)) * float(size)), 0, size - 1)); };
        const std::uint8_t* pixel = &texture->GetPixels()[(place(at.y, texture->height) * std::size_t(texture->width)
                                                              + place(at.x, texture->width))
            * 4];
        return color
            * Color{float(pixel[0]) / 255, float(pixel[1]) / 255, float(pixel[2]) / 255, float(pixel[3]) / 255};
    }

    struct Corner
    {
        Vector3 place; // x, y in the canvas; z ahead
        Vector3 normal;
        const MeshVertex* vertex;
    };

    void Fill(Canvas& canvas, const Corner (&corners)[3], const Material& material)
    {
        const Vector3 &a = corners[0].place, &b = corners[1].place, &c = corners[2].place;
        // Twice the area, with a sign: positive when the corners run counter-clockwise on the
        // canvas, which is how a mesh's triangles look from outside.
        const float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
        if (area <= 1e-6f && !material.GetShader().isTwoSided)
            return; // turned away
        const bool isLit = material.GetShader().effect != Shader::Effect::Unlit;
        const bool isSolid = material.GetShader().blend < Shader::Blend::Transparent;
        const Vector3 toLight = Vector3{-0.45f, 0.75f, -0.6f}.Normalized();
        const int left = std::max(int(std::min({a.x, b.x, c.x})), 0),
                  right = std::min(int(std::max({a.x, b.x, c.x})) + 1, canvas.width - 1);
        const int low = std::max(int(std::min({a.y, b.y, c.y})), 0),
                  high = std::min(int(std::max({a.y, b.y, c.y})) + 1, canvas.height - 1);
        for (int y = low; y <= high; ++y)
            for (int x = left; x <= right; ++x)
            {
                // A place is tested at its middle.
                const float px = float(x) + 0.5f, py = float(y) + 0.5f;
                // The weights say how near the point is to each corner and add up to 1; a negative
                // one means outside. With corners (0, 0), (4, 0), (0, 4) the area is 16, and the
                // point (0.5, 0.5) gets 0.125 for b and c and 0.75 for a. Dividing by the signed
                // area keeps the weights inside positive for a two-sided triangle seen from
                // behind, too.
                const float wb = ((px - a.x) * (c.y - a.y) - (py - a.y) * (c.x - a.x)) / area;
                const float wc = ((b.x - a.x) * (py - a.y) - (b.y - a.y) * (px - a.x)) / area;
                const float wa = 1 - wb - wc;
                if (wa < 0 || wb < 0 || wc < 0)
                    continue;
                const auto place = std::size_t(y * canvas.width + x);
                // Plain weighting is exact here because there is no perspective.
                const float depth = a.z * wa + b.z * wb + c.z * wc;
                if (depth >= canvas.depth[place])
                    continue;
                const Vector3 normal
                    = (corners[0].normal * wa + corners[1].normal * wb + corners[2].normal * wc).Normalized();
                const Vector2 uv = corners[0].vertex->uv * wa + corners[1].vertex->uv * wb + corners[2].vertex->uv * wc;
                // The vertex colour is that of the first corner, not blended over the triangle.
                Color color = Sample(material, uv) * corners[0].vertex->color;
                if (isLit)
                {
                    // A highlight where the normal points halfway between the light and the
                    // viewer, who is at -forward.
                    const float shine
                        = std::pow(std::max(Dot(normal, (toLight - Vector3::forward).Normalized()), 0.0f), 30.0f)
                        * (0.15f + material.GetShine());
                    // A face turned straight to the light gets 0.55 + 0.085 + 0.6, about 1.24.
                    // Values above 1 stay until the final clamp.
                    const float light = 0.55f + 0.12f * normal.y + 0.6f * std::max(Dot(normal, toLight), 0.0f);
                    color = {color.r * light + shine, color.g * light + shine, color.b * light + shine, color.a};
                }
                Color& to = canvas.colors[place];
                if (isSolid)
                {
                    to = {color.r, color.g, color.b, 1};
                    canvas.depth[place] = depth;
                }
                else
                {
                    // See-through surfaces test the depth but don't write it, so several can lie
                    // over one another. Even a very faint one covers a quarter: one layer on an
                    // empty place gives alpha 0.25, two give 0.4375.
                    const float amount = std::max(color.a, 0.25f);
                    to = {to.r + (color.r - to.r) * amount, to.g + (color.g - to.g) * amount,
                        to.b + (color.b - to.b) * amount, to.a + (1 - to.a) * amount};
                }
            }
    }
}

// The pixels need width * height * 4 bytes, filled beforehand, because the mesh is blended onto
// them. Where it covers nothing they stay as they are.
void PaintMesh(const Mesh& mesh, const Vector3& rotation, int width, int height, std::vector<std::uint8_t>& pixels)
{
    const Quaternion turn = Quaternion::Euler(rotation);
    Bounds bounds;
    std::vector<Corner> corners;
    for (const MeshVertex& vertex : mesh.GetVertices())
    {
        const Vector3 place = turn * vertex.position;
        if (corners.empty())
            bounds = {place, place};
        bounds.Include(place);
        // One corner per vertex in the same order, so the mesh's indices fit the corners as well.
        corners.push_back({place, turn * vertex.normal, &vertex});
    }
    Canvas canvas{width * finer, height * finer, {}, {}};
    canvas.depth.assign(std::size_t(canvas.width * canvas.height), 1e9f);
    canvas.colors.assign(canvas.depth.size(), {0, 0, 0, 0});
    const Vector3 size = bounds.Size(), centre = bounds.Center();
    // The tighter direction decides, with 8% left as a margin. A mesh of 2 by 1 on a canvas of 192
    // by 192 gets 0.92 * 96 = 88.32, so it is about 177 places wide. The lower limit keeps a flat
    // mesh from dividing by zero.
    const float scale = 0.92f
        * std::min(float(canvas.width) / std::max(size.x, 1e-4f), float(canvas.height) / std::max(size.y, 1e-4f));
    for (Corner& corner : corners)
        corner.place = {(corner.place.x - centre.x) * scale + float(canvas.width) / 2,
            (corner.place.y - centre.y) * scale + float(canvas.height) / 2, corner.place.z};

    // Two rounds over the parts: the depth of everything solid must stand before see-through parts
    // are tested against it.
    for (const bool isSolid : {true, false})
        for (const Mesh::Part& part : mesh.GetParts())
        {
            static const Material plain;
            // Holds the material while its triangles are drawn. A part whose material has no name
            // or isn't found is drawn in the plain one.
            const auto named = part.material.empty() ? nullptr : Assets::Load<Material>(part.material);
            const Material& material = named != nullptr ? *named : plain;
            if (isSolid != (material.GetShader().blend < Shader::Blend::Transparent))
                continue;
            for (std::uint32_t i = part.firstIndex; i + 2 < part.firstIndex + part.indexCount; i += 3)
            {
                const auto& indices = mesh.GetIndices();
                Fill(canvas, {corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 2]]}, material);
            }
        }
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            Color sum{0, 0, 0, 0};
            for (int k = 0; k < finer * finer; ++k)
            {
                // The canvas counts its rows from the bottom, the picture from the top: with a
                // height of 2, the picture's first row begins at canvas row 5.
                const int row = canvas.height - 1 - (y * finer + k / finer);
                const Color& from = canvas.colors[std::size_t(row * canvas.width + x * finer + k % finer)];
                // Colours count by their alpha, or else the black of empty places would darken the
                // edges.
                sum = {sum.r + from.r * from.a, sum.g + from.g * from.a, sum.b + from.b * from.a, sum.a + from.a};
            }
            if (sum.a <= 0)
                continue;
            std::uint8_t* to = &pixels[std::size_t(y * width + x) * 4];
            // With three of nine places solid white, alpha is a third and the colour still full
            // white.
            const float alpha = sum.a / (finer * finer), parts[] = {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a};
            for (int i = 0; i < 3; ++i)
                to[i] = std::uint8_t(Clamp01(parts[i] * alpha + float(to[i]) / 255 * (1 - alpha)) * 255 + 0.5f);
            to[3] = std::uint8_t(Clamp01(alpha + float(to[3]) / 255 * (1 - alpha)) * 255 + 0.5f);
        }
}
