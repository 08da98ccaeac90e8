#pragma once
#include "engine/object/Component.h"
#include "engine/ui/graphics/VertexList.h"

/// Changes the mesh of the graphic beside it, after that was filled. Several work in the order of the components.
/// Overrides of the hooks call those of this class.
class MeshEffect : public Component {
 public:
  virtual void ModifyMesh(VertexList& mesh) = 0;
  /// To be called after a change of its own fields.
  void MarkVertices();

  void OnEnable() override;
  void OnDisable() override;
};
