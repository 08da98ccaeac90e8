#pragma once
#include "engine/ui/graphics/Graphic.h"

/// Covers the screen except for a hole, and lets only one control be touched.
class TutorialAreaMask : public Graphic {
 public:
  /// What may be touched, and the hole in the mask's own space. Without a control everything is covered.
  void UpdateClickableArea(const Ref<::Box>& newTargetRect, glm::vec2 newCenter, glm::vec2 newSize);
  /// Nothing is covered.
  void ClearMask();

  void FillMesh(VertexList& mesh) override;
  bool HitTest(glm::vec2 screenPoint, Camera* camera) override;

 private:
  Weak<::Box> targetRect;
  glm::vec2 center{0}, size{0};
};
