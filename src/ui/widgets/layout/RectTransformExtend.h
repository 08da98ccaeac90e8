#pragma once
#include <vector>

#include "engine/ui/layout/Box.h"

/// Moves boxes by their edges, and finds them in the world. Sizes and anchors stay.
class RectTransformExtend {
 public:
  /// Brings one edge to this distance from the parent's anchors; right and top ones count inwards.
  static void Left(Box& box, float left);
  static void Right(Box& box, float right);
  static void Top(Box& box, float top);
  static void Bottom(Box& box, float bottom);
  /// Sets one edge after the other. Since the size stays, the right edge and the bottom one count in the end.
  static void Set(Box& box, float left, float right, float top, float bottom);

  /// Where the middle of a box lies in the world.
  static glm::vec3 GetWidgetWorldPoint(const Box& box);
  /// Where a place in the world lies in the box's own space.
  static glm::vec3 GetWorldPointInWidget(const Box& box, glm::vec3 worldPoint);
  static float Width(const Box& box);
  static float Height(const Box& box);
};

namespace UIComponent {

/// Tells the measures of its object's box. Corners go from the bottom left one clockwise.
class UIRectTransform : public Component {
 public:
  virtual float Width() const;
  virtual float Height() const;
  virtual glm::vec2 RectSize() const;
  /// The middle, in the world.
  glm::vec2 Position() const;
  /// In the object's own space.
  virtual glm::vec2 RectCenter() const;
  glm::vec2 Poivt() const;
  virtual std::vector<glm::vec3> WouldCorners() const;  // in the world
  virtual std::vector<glm::vec2> RectCorners() const;
};

}  // namespace UIComponent
