/*
 * Uploads a whole draw list into one vertex and one index buffer, then draws its commands in
 * order, so later ones blend over earlier ones. A command with a material takes the program built
 * with CHANGED; both programs read the same vertex layout. Blending, depth writes and clip
 * distances are set back at the end. The depth test is the caller's choice, and face culling stays
 * off.
 */
#include "engine/render/gl/FlatDrawing.h"

#include "engine/render/Material.h"
#include "engine/render/gl/GlResources.h"

#include <cstddef>
#include <epoxy/gl.h>

FlatDrawing::FlatDrawing(GlTextures& textures)
    : _textures(textures)
    , _plain(ShaderTexts::flatVertex, ShaderTexts::flatFragment, "#define CLIPPED\n")
    , _changed(ShaderTexts::flatVertex, ShaderTexts::flatFragment, "#define CLIPPED\n#define CHANGED\n")
{
    glGenVertexArrays(1, &_array);
    glGenBuffers(1, &_vertices);
    glGenBuffers(1, &_indices);
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    // The vertex array records the buffer that is bound at each pointer call, and the index buffer
    // binding too, so all three must be bound before this runs.
    const auto attribute = [](unsigned index, int count, std::size_t offset)
    {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(
            index, count, GL_FLOAT, GL_FALSE, sizeof(FlatVertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, offsetof(FlatVertex, position));
    attribute(1, 2, offsetof(FlatVertex, uv));
    attribute(2, 4, offsetof(FlatVertex, color));
}

FlatDrawing::~FlatDrawing()
{
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_vertices);
    glDeleteBuffers(1, &_indices);
}

int FlatDrawing::Draw(const DrawList& list, const Matrix4& toClip)
{
    if (list.indices.empty() || list.vertices.empty())
        return 0;
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBufferData(
        GL_ARRAY_BUFFER, GLsizeiptr(list.vertices.size() * sizeof(FlatVertex)), list.vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(list.indices.size() * 4), list.indices.data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    // Colour blends by alpha, but alpha itself adds up as coverage: 0.5 over 0.5 gives 0.5 + 0.5 *
    // 0.5 = 0.75, where the colour factors would give 0.5.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    for (unsigned i = 0; i < 4; ++i)
        glEnable(GL_CLIP_DISTANCE0 + i);
    static const int strengthId = Material::PropertyId("_Vis1");
    static const int grayId = Material::PropertyId("_GrayscaleAmount");
    int calls = 0;
    for (const DrawList::Command& command : list.commands)
    {
        // A range past the uploaded indices is skipped and not counted: of 12 indices, first 6
        // with count 6 passes, first 9 with count 6 doesn't.
        if (command.indexCount == 0 || command.firstIndex + command.indexCount > list.indices.size())
            continue;
        const GlProgram& program = command.material != nullptr ? _changed : _plain;
        program.Use();
        program.Set("toClip", toClip);
        program.Set("clip", command.clip[0], command.clip[1], command.clip[2], command.clip[3]);
        if (command.material != nullptr)
        {
            const float gray = command.material->GetShader().effect == Shader::Effect::Grayscale
                ? command.material->GetColor(grayId, {command.material->GetShader().strength, 0, 0, 0}).r
                : 0;
            // A program keeps its values between draws, so a command without this would inherit
            // those of the command before.
            program.Set("values", gray, command.material->GetColor(strengthId, {1, 0, 0, 0}).r, 0);
        }
        _textures.Bind(command.texture.get());
        // With an index buffer bound, the last argument is an offset in bytes: first index 6
        // starts at byte 24.
        glDrawElements(GL_TRIANGLES, GLsizei(command.indexCount), GL_UNSIGNED_INT,
            reinterpret_cast<const void*>(std::size_t(command.firstIndex) * 4));
        ++calls;
    }
    // Left on, these would make the result undefined for programs that don't write clip distances.
    for (unsigned i = 0; i < 4; ++i)
        glDisable(GL_CLIP_DISTANCE0 + i);
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    return calls;
}
