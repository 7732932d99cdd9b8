#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/gl/GlProgram.h"

class GlTextures;

// Draws draw lists: the user interface.
class FlatDrawing
{
public:
    explicit FlatDrawing(GlTextures& textures);
    ~FlatDrawing();
    // `toClip` takes the list's pixels to the picture. Returns the number of draw calls.
    int Draw(const DrawList& list, const Matrix4& toClip);

private:
    GlTextures& _textures;
    GlProgram _plain, _changed;
    unsigned _array = 0, _vertices = 0, _indices = 0;
};
