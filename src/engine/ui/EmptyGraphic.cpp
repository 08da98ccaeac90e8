/*
 * Leaves the mesh as it was handed in, so no quad is added.
 */
#include "engine/ui/EmptyGraphic.h"

void EmptyGraphic::FillMesh(VertexList&) {}
