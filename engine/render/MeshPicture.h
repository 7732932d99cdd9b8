#pragma once

#include "engine/render/Mesh.h"

// Paints a mesh in its own materials, filling the picture: icons of things. Needs no graphics card.
void PaintMesh(const Mesh& mesh, const Vector3& rotation, int width, int height, std::vector<std::uint8_t>& pixels);
