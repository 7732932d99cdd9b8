/*
 * Keeps copies of textures and meshes on the graphics card, made when first needed and found by
 * the asset's address. An entry also holds the asset's life record: another record at the same
 * address means a new asset, and a record without an object means the asset is gone. A version
 * tells when the contents must be sent again. FreeUnused drops the entries of gone assets.
 */
#include "engine/render/gl/GlResources.h"

#include "engine/render/Texture.h"

#include <cstddef>
#include <epoxy/gl.h>

namespace
{
    // What was made for assets that are gone.
    void FreeOrphans(auto& entries, const auto& free)
    {
        std::erase_if(entries,
            [&](const auto& each)
            {
                // Only the record is asked. The key may point to an asset that no longer exists,
                // so it must not be followed.
                if (each.second.life->object != nullptr)
                    return false;
                free(each.second);
                return true;
            });
    }
}

GlTextures::GlTextures()
{
    glGenTextures(1, &_white);
    glBindTexture(GL_TEXTURE_2D, _white);
    const std::uint32_t white = ~0u;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
    // The standard filter expects smaller levels; without them the texture would be incomplete and
    // not show its white.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

GlTextures::~GlTextures()
{
    for (const auto& [texture, entry] : _entries)
        Free(entry);
    glDeleteTextures(1, &_white);
}

void GlTextures::Free(const Entry& entry)
{
    // Textures that aren't targets have 0 for the other two names, which OpenGL ignores.
    glDeleteTextures(1, &entry.id);
    glDeleteFramebuffers(1, &entry.frameBuffer);
    glDeleteRenderbuffers(1, &entry.depth);
}

void GlTextures::FreeUnused() { FreeOrphans(_entries, Free); }

GlTextures::Entry& GlTextures::Refresh(const Texture& texture)
{
    Entry& entry = _entries[&texture];
    // A fresh entry has no life record, so it counts as new, as does an address taken over by
    // another asset.
    const bool isNew = entry.life != texture.GetLife();
    if (!isNew && entry.version == texture.version)
        return entry;
    if (isNew)
    {
        if (entry.life != nullptr)
            Free(entry);
        // Starting from a blank entry also forgets the names just freed, so they can't be deleted
        // a second time further down.
        entry = {texture.GetLife()};
        glGenTextures(1, &entry.id);
    }
    entry.version = texture.version;
    const bool isResized = entry.width != texture.width || entry.height != texture.height;
    entry.width = texture.width;
    entry.height = texture.height;
    glBindTexture(GL_TEXTURE_2D, entry.id);
    const GLint edge = texture.isRepeating ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    // Drawing into a target doesn't pass through here, so its smaller levels would fall behind the
    // picture.
    const bool hasLevels = texture.hasLevels && !texture.isTarget && texture.isSmooth;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, texture.isSmooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
        hasLevels ? GL_LINEAR_MIPMAP_NEAREST : (texture.isSmooth ? GL_LINEAR : GL_NEAREST));
    const void* pixels = texture.isTarget ? nullptr : texture.GetPixels().data();
    // Storage is made only for a new texture or size; otherwise the pixels are overwritten in
    // place. For a target, null pixels just reserve room, and at an unchanged size what was drawn
    // stays.
    if (isNew || isResized)
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.width, texture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    else if (pixels != nullptr)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, texture.width, texture.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    if (hasLevels)
        glGenerateMipmap(GL_TEXTURE_2D);
    if (!texture.isTarget || !(isNew || isResized))
        return entry;

    glDeleteFramebuffers(1, &entry.frameBuffer);
    glDeleteRenderbuffers(1, &entry.depth);
    // Bind can lead here in the middle of a picture, so the frame buffer being drawn into is put
    // back afterwards.
    int before = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
    glGenFramebuffers(1, &entry.frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, entry.frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, entry.id, 0);
    glGenRenderbuffers(1, &entry.depth);
    glBindRenderbuffer(GL_RENDERBUFFER, entry.depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, texture.width, texture.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, entry.depth);
    // Newly reserved room has undefined contents.
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(before));
    return entry;
}

void GlTextures::Bind(const Texture* texture, int unit)
{
    // Chosen before Refresh, which binds the texture too and would otherwise disturb another unit.
    glActiveTexture(GL_TEXTURE0 + unsigned(unit));
    const bool isEmpty = texture == nullptr || texture->width <= 0 || texture->height <= 0;
    glBindTexture(GL_TEXTURE_2D, isEmpty ? _white : Refresh(*texture).id);
}

// Meant for textures with isTarget set; others have no frame buffer and give 0, which is the
// window's.
unsigned GlTextures::FrameBufferOf(const Texture& target) { return Refresh(target).frameBuffer; }

namespace
{
    // The layout sent to the card. The five byte groups take 20 bytes where floats would take 80,
    // and their length of four keeps each aligned, though the shader is given only three parts of
    // all but the colour.
    struct PackedVertex
    {
        Vector3 position;
        Vector2 uv;
        std::int8_t normal[4], outward[4];
        std::uint8_t color[4], uScale[4], vScale[4];
    };

    // 127 stands for 1, so 0.5 is stored as 64 and read back as about 0.504. Parts must lie
    // between -1 and 1 to fit a byte.
    void Pack(std::int8_t* to, const Vector3& normal)
    {
        to[0] = std::int8_t(std::lround(normal.x * 127));
        to[1] = std::int8_t(std::lround(normal.y * 127));
        to[2] = std::int8_t(std::lround(normal.z * 127));
    }

    // Corners that several faces share stick out in the middle between them.
    std::vector<Vector3> OutwardOf(const std::vector<MeshVertex>& vertices)
    {
        // Joins thousandths of a unit, 21 bits for each axis, into one number, so 1.0004 and 1
        // fall together. The mask wraps negative values, and places are told apart within a span
        // of about 2097 units on each axis.
        const auto key = [](const Vector3& p)
        {
            const auto part = [](float value) { return std::uint64_t(std::lround(value * 1000)) & 0x1fffff; };
            return part(p.x) | part(p.y) << 21 | part(p.z) << 42;
        };
        std::unordered_map<std::uint64_t, std::vector<Vector3>> sums;
        for (const MeshVertex& vertex : vertices)
        {
            auto& known = sums[key(vertex.position)];
            // Equal normals count once, or a face with more vertices at a corner would pull the
            // direction its way. The corner of a cube gets (1, 1, 1) made unit length, 0.577 on
            // each axis.
            if (std::find(known.begin(), known.end(), vertex.normal) == known.end())
                known.push_back(vertex.normal);
        }
        std::vector<Vector3> outward;
        for (const MeshVertex& vertex : vertices)
        {
            Vector3 sum;
            for (const Vector3& normal : sums[key(vertex.position)])
                sum += normal;
            outward.push_back(sum.Normalized());
        }
        return outward;
    }
}

GlMeshes::~GlMeshes()
{
    for (const auto& [mesh, entry] : _entries)
        Free(entry);
}

void GlMeshes::Free(const Entry& entry)
{
    glDeleteVertexArrays(1, &entry.array);
    glDeleteBuffers(1, &entry.vertices);
    glDeleteBuffers(1, &entry.indices);
}

void GlMeshes::FreeUnused() { FreeOrphans(_entries, Free); }

void GlMeshes::Fill(Entry& entry, const Mesh& mesh)
{
    const auto outward = OutwardOf(mesh.GetVertices());
    std::vector<PackedVertex> packed;
    packed.reserve(outward.size());
    for (const MeshVertex& vertex : mesh.GetVertices())
    {
        PackedVertex to{vertex.position, vertex.uv, {}, {}, {}, {}, {}};
        Pack(to.normal, vertex.normal);
        // The vertex is added at the end of the loop, so the size so far is its own index.
        Pack(to.outward, outward[packed.size()]);
        const float color[] = {vertex.color.r, vertex.color.g, vertex.color.b, vertex.color.a};
        // Adding a half rounds to the nearest: 0.5 becomes 128. The clamp keeps brighter colours
        // from wrapping around.
        for (int i = 0; i < 4; ++i)
            to.color[i] = std::uint8_t(std::clamp(color[i], 0.0f, 1.0f) * 255 + 0.5f);
        // Marks one of three axes with a 1; a value of 3 or more leaves all at zero.
        if (vertex.uAxis < 3)
            to.uScale[vertex.uAxis] = 1;
        if (vertex.vAxis < 3)
            to.vScale[vertex.vAxis] = 1;
        packed.push_back(to);
    }
    glBindBuffer(GL_ARRAY_BUFFER, entry.vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(packed.size() * sizeof(PackedVertex)), packed.data(), GL_STATIC_DRAW);
    // The vertex array keeps this binding and the pointers below, so Bind must have bound the
    // entry's array before.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, entry.indices);
    glBufferData(
        GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.GetIndices().size() * 4), mesh.GetIndices().data(), GL_STATIC_DRAW);
    const auto attribute = [](unsigned index, int count, GLenum type, bool isPart, std::size_t offset)
    {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, isPart, sizeof(PackedVertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, false, offsetof(PackedVertex, position));
    attribute(1, 3, GL_BYTE, true, offsetof(PackedVertex, normal));
    attribute(2, 2, GL_FLOAT, false, offsetof(PackedVertex, uv));
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(PackedVertex, color));
    // Not scaled, unlike the colour: the shader gets 1 here and not 1 / 255.
    attribute(4, 3, GL_UNSIGNED_BYTE, false, offsetof(PackedVertex, uScale));
    attribute(5, 3, GL_UNSIGNED_BYTE, false, offsetof(PackedVertex, vScale));
    attribute(6, 3, GL_BYTE, true, offsetof(PackedVertex, outward));
}

void GlMeshes::Bind(const Mesh& mesh)
{
    Entry& entry = _entries[&mesh];
    // A new mesh may stand at the address of a gone one; the life record tells them apart, and the
    // old buffers are freed first.
    if (entry.life != mesh.GetLife())
    {
        if (entry.life != nullptr)
            Free(entry);
        entry = {mesh.GetLife()};
        glGenVertexArrays(1, &entry.array);
        glGenBuffers(1, &entry.vertices);
        glGenBuffers(1, &entry.indices);
    }
    glBindVertexArray(entry.array);
    // Notes the new version and compares the old one in a single step, so an unchanged mesh is
    // only bound.
    if (std::exchange(entry.version, mesh.GetVersion()) != mesh.GetVersion())
        Fill(entry, mesh);
}
