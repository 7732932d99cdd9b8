#pragma once

#include "engine/render/Mesh.h"

#include <unordered_map>

class Texture;

// Copies of textures on the graphics card; those of dead textures are freed.
class GlTextures
{
public:
    GlTextures();
    ~GlTextures();
    void Bind(const Texture* texture, int unit = 0); // null: white
    unsigned FrameBufferOf(const Texture& target); // for drawing into it
    void FreeUnused();

private:
    struct Entry
    {
        std::shared_ptr<Life> life;
        unsigned version = 0, id = 0, frameBuffer = 0, depth = 0;
        int width = 0, height = 0;
    };
    Entry& Refresh(const Texture& texture);
    static void Free(const Entry& entry);

    std::unordered_map<const Texture*, Entry> _entries;
    unsigned _white = 0;
};

// Copies of meshes on the graphics card, ready to be drawn many times at once.
class GlMeshes
{
public:
    ~GlMeshes();
    void Bind(const Mesh& mesh);
    void FreeUnused();

private:
    struct Entry
    {
        std::shared_ptr<Life> life;
        unsigned version = 0, array = 0, vertices = 0, indices = 0;
    };
    static void Fill(Entry& entry, const Mesh& mesh);
    static void Free(const Entry& entry);

    std::unordered_map<const Mesh*, Entry> _entries;
};
