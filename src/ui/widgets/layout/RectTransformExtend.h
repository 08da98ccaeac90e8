#pragma once
#include <glm/vec3.hpp>

class Box;

/// Moves boxes by their edges, and finds them in the world. Sizes and anchors stay.
class RectTransformExtend {
 public:
  /// Brings one edge to this distance from the parent's anchors; right and top ones count inwards.
  static void Left(Box& box, float left);
  static void Right(Box& box, float right);
  static void Top(Box& box, float top);
  static void Bottom(Box& box, float bottom);
  /// One after the other: what stays is the right edge and the bottom one.
  static void Set(Box& box, float left, float right, float top, float bottom);

  /// Where the middle of a box lies in the world.
  static glm::vec3 GetWidgetWorldPoint(const Box& box);
};
