#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/ui/graphics/MeshEffect.h"

/// Makes an image run around the edge of its rectangle: two lights along the top and the bottom, then two along the
/// sides, and again.
class MarqueeLight : public MeshEffect {
 public:
  // How many seconds the lights along x and those along y take for their way.
  float xMoveTime = 3, yMoveTime = 1;
  /// How many seconds they take to appear, and to vanish.
  float xAlphaTime = 0.2f, yAlphaTime = 0.2f;
  /// How their length grows on the way, 0..1. Without keys it grows evenly.
  KeyCurve xWidthCurve, yWidthCurve;
  /// Half the greatest length, and half the width.
  glm::vec2 xSize{10}, ySize{10};

  void ModifyMesh(VertexList& mesh) override;

  void OnEnable() override;
  void Update() override;

 private:
  /// The state of the two lights that run at the same time.
  struct Run {
    float Way = 0, Width = 0;  // 0..1
    uint8_t Alpha = 0;
  };
  static Run At(float time, float moveTime, float alphaTime, const KeyCurve& width);
  /// Seconds since this turn began.
  float Time() const;

  double _begin = 0;
  bool _isLit = false;
};
