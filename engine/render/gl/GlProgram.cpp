/*
 * Builds a program from two shader texts and sets its uniforms by name. Faults are logged and the
 * object is made all the same. Set writes to whichever program is in use, so Use must come before
 * it. Each name is looked up in OpenGL once and then found in a short list.
 */
#include "engine/render/gl/GlProgram.h"

#include "engine/base/Log.h"
#include "engine/base/Math.h"

#include <cstring>
#include <epoxy/gl.h>

static unsigned Compile(GLenum kind, const char* text, const std::string& switches)
{
    const unsigned shader = glCreateShader(kind);
    // GLSL wants the version before all else, so the switches follow it. Each switch needs its own
    // line end.
    const char* texts[] = {"#version 330 core\n", switches.c_str(), text};
    glShaderSource(shader, 3, texts, nullptr);
    glCompileShader(shader);
    int isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (!isFine)
    {
        char problem[2000] = "";
        glGetShaderInfoLog(shader, sizeof(problem), nullptr, problem);
        Log::Error("shader (" + switches + "): " + problem);
    }
    return shader;
}

GlProgram::GlProgram(const char* vertexText, const char* fragmentText, const std::string& switches)
    : _id(glCreateProgram())
{
    const unsigned shaders[]
        = {Compile(GL_VERTEX_SHADER, vertexText, switches), Compile(GL_FRAGMENT_SHADER, fragmentText, switches)};
    for (const unsigned shader : shaders)
        glAttachShader(_id, shader);
    glLinkProgram(_id);
    // Attached shaders are only marked here; they go when the program does.
    for (const unsigned shader : shaders)
        glDeleteShader(shader);
    int isFine = 0;
    glGetProgramiv(_id, GL_LINK_STATUS, &isFine);
    if (!isFine)
    {
        char problem[2000] = "";
        glGetProgramInfoLog(_id, sizeof(problem), nullptr, problem);
        Log::Error("shaders don't fit together (" + switches + "): " + problem);
    }
}

GlProgram::~GlProgram() { glDeleteProgram(_id); }

void GlProgram::Use() const { glUseProgram(_id); }

int GlProgram::Place(const char* name) const
{
    // Comparing addresses is the quick way; the text decides when equal names stand at different
    // addresses. Only the pointer is kept, so a name must outlive the program, as a literal does.
    for (const auto& [known, place] : _places)
        if (known == name || std::strcmp(known, name) == 0)
            return place;
    // An unknown name is remembered as -1, which the glUniform calls ignore.
    return _places.emplace_back(name, glGetUniformLocation(_id, name)).second;
}

void GlProgram::Set(const char* name, int value) const { glUniform1i(Place(name), value); }
void GlProgram::Set(const char* name, float value) const { glUniform1f(Place(name), value); }
void GlProgram::Set(const char* name, float x, float y, float z, float w) const
{
    glUniform4f(Place(name), x, y, z, w);
}
void GlProgram::Set(const char* name, const Color& value) const { Set(name, value.r, value.g, value.b, value.a); }
void GlProgram::Set(const char* name, const Matrix4& value) const
{
    glUniformMatrix4fv(Place(name), 1, GL_FALSE, value.m);
}
