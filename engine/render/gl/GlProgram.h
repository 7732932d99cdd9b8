#pragma once

#include <string>
#include <vector>

struct Color;
struct Matrix4;

// A compiled pair of shaders. The texts stand in Shaders.cpp.
class GlProgram
{
public:
    // `switches` are defined while both texts are compiled. A fault is logged, and the program draws nothing.
    GlProgram(const char* vertexText, const char* fragmentText, const std::string& switches);
    ~GlProgram();
    GlProgram(const GlProgram&) = delete;

    void Use() const;
    // By name; only while the program is in use. Unknown ones are ignored.
    void Set(const char* name, int value) const;
    void Set(const char* name, float value) const;
    void Set(const char* name, float x, float y, float z, float w = 0) const;
    void Set(const char* name, const Color& value) const;
    void Set(const char* name, const Matrix4& value) const;

private:
    int Place(const char* name) const;
    unsigned _id = 0;
    mutable std::vector<std::pair<const char*, int>> _places;
};

namespace ShaderTexts
{
    extern const char* const meshVertex;
    extern const char* const bakedVertex; // static geometry: its light is in its colours
    extern const char* const meshFragment;
    extern const char* const depthVertex;
    extern const char* const depthFragment;
    extern const char* const skyVertex;
    extern const char* const skyFragment;
    extern const char* const flatVertex; // draw lists
    extern const char* const flatFragment;
}
