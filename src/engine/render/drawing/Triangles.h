#pragma once
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

// The last steps of all drawing.

Blending BlendingOf(const Material& material);
void SetBlending(Blending blending);
/// Adds a shader's `Gloss`, by as much as the alpha of the picture leaves.
void SetGlossBlending();
/// Draw triangles of the mesh, or of whatever was bound last.
void DrawTriangles(Mesh& mesh, int first, int count);
void DrawTriangles(int first, int count);

/// For benchmarks: how often triangles were drawn. Without the card they are counted only, and nothing is done in its
/// place, so that what is left is the program's own work.
struct DrawCount {
  static inline int Calls = 0;
  static inline bool WithoutCard = false;
};
