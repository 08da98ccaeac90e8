#pragma once
#include "engine/type/Marked.h"
#include "engine/ui/graphics/MeshEffect.h"

enum class Effect : uint8_t { None, Shadow, Outline, OutlineAndShadow };

/// Draws the graphic's mesh several times, tinted and moved, below itself: so texts stay readable over the 3D world.
class OutlineShadow : public MeshEffect {
 public:
  void Changed();

  Marked<::Effect, &OutlineShadow::Changed> Effect{this, ::Effect::OutlineAndShadow};

  Marked<Color, &OutlineShadow::Changed> outlineEffectColor{this, Color{0, 0, 0, 1}};
  /// At most 600 units along each axis. (0, 0) hides the outline.
  Marked<glm::vec2, &OutlineShadow::Changed> outlineEffectDistance{this, glm::vec2(1, -1)};
  /// Fades together with the graphic.
  Marked<bool, &OutlineShadow::Changed> outlineUseGraphicAlpha{this, true};

  Marked<Color, &OutlineShadow::Changed> shadowEffectColor{this, Color{0, 0, 0, 1}};
  Marked<glm::vec2, &OutlineShadow::Changed> shadowEffectDistance{this, glm::vec2(0)};
  Marked<bool, &OutlineShadow::Changed> shadowUseGraphicAlpha{this, true};
  /// Shadows of letters are larger than the letters: by `ExpandSize` on each side.
  Marked<bool, &OutlineShadow::Changed> UsePointProjection{this, true};
  Marked<glm::vec2, &OutlineShadow::Changed> ExpandSize{this, glm::vec2(2)};

  // ---- how soft the outline of `OutlineAndShadow` is
  /// 1..5
  Marked<int, &OutlineShadow::Changed> CircleCount{this, 2};
  /// How many copies lie on the innermost circle, and how many more on each next one: 1..4
  Marked<int, &OutlineShadow::Changed> FirstSample{this, 3}, SampleIncrement{this, 2};

  void ModifyMesh(VertexList& mesh) override;
};
