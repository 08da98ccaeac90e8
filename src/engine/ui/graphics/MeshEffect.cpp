/*
 * Marks the vertices of the graphic beside it, if there is one, whenever the effect comes or goes.
 */
#include "engine/ui/graphics/MeshEffect.h"

#include "engine/ui/graphics/Graphic.h"

void MeshEffect::MarkVertices() {
  if (const auto graphic = Get<Graphic>()) graphic->MarkVertices();
}
void MeshEffect::OnEnable() { MarkVertices(); }
void MeshEffect::OnDisable() { MarkVertices(); }
