/*
 * Leaves the mesh empty; `Canvas::Emit` passes over graphics without indices.
 */
#include "engine/ui/graphics/EmptyGraphic.h"

void EmptyGraphic::FillMesh(VertexList&) {}
