#pragma once
#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Rect.h"

/// Some triangles of a mesh, drawn with one texture and material.
struct DrawPart {
  Ref<::Mesh> Mesh;
  int First = 0, Count = 0;  // indices of the mesh
  Ref<::Texture> Texture;    // `_MainTex`; none is white
  Ref<::Material> Material;  // none is the interface's own
  glm::mat4 Place{1};        // from the mesh's space to the world
  std::optional<Rect> Clip;  // nothing shows outside it; in the mesh's space
  int Layer = 0;             // cameras that leave out this layer don't draw it; 0 is drawn by all
};

/// How the interface reaches the screen: parts that a camera draws in this order, over all that its renderers show.
/// Neighbours are drawn in one go when they follow each other in the same mesh and all else is equal.
///   canvas.List = New<DrawList>();
///   camera->Lists.push_back(canvas.List);
///   canvas.List->Parts = {{mesh, 0, 6, sprite->Texture}};
class DrawList : public Object {
 public:
  std::vector<DrawPart> Parts;
};
