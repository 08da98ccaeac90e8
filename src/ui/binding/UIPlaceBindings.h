#pragma once
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Box.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LineGroup.h"
#include "ui/binding/PollingBinding.h"

// Size, place and rotation of widgets.

namespace UIBinding {

/// The size beyond the anchors; z is not used.
class RectTransformSizeBinding : public OnWidget<PollingBinding<Vector3Binding, glm::vec3>, Box> {
 protected:
  glm::vec3 GetValue() override;
  void ApplyNewPollingValue(glm::vec3 size) override;
};

class UIRectSizeBinding : public OnWidget<PollingBinding<Vector2Binding, glm::vec2>, Box> {
 protected:
  glm::vec2 GetValue() override;
  void ApplyNewPollingValue(glm::vec2 size) override;
};

class UIAnchorPosBinding : public OnWidget<Vector2Binding, Box> {
 protected:
  void ApplyNewValue(glm::vec2 position) override;
};

class UILocalEulerAnglesBinding : public LocalRotationBinding {};

/// A scale. With `ModifyRectSize` a bound picture beside it changes its size instead.
class UILocalScaleBinding : public OnWidget<PollingBinding<Vector3Binding, glm::vec3>, Box> {
 public:
  bool ModifyRectSize = true;

 protected:
  glm::vec3 GetValue() override;
  void ApplyNewPollingValue(glm::vec3 scale) override;
};

// ---------------------------------------------------------------- one of two

class UIActiveAnchorPositionBinding : public OnWidget<BooleanBinding, Box> {
 public:
  glm::vec2 ActivePosition{0}, DeactivePosition{0};

 protected:
  void ApplyNewValue(bool value) override;
};

/// Whole sizes, whatever the anchors.
class UIActiveRectSizeBinding : public OnWidget<BooleanBinding, Box> {
 public:
  glm::vec2 ActiveRectSize{0}, DeActiveRectSize{0};

 protected:
  void ApplyNewValue(bool value) override;
};

/// Sizes beyond the anchors.
class ActiveRectSizeValueBinding : public OnWidget<BooleanBinding, Box> {
 public:
  glm::vec2 ActiveSize{100}, DeactiveSize{100};

 protected:
  void ApplyNewValue(bool value) override;
};

class UIActiveRotationBinding : public BooleanBinding {
 public:
  glm::vec3 ActiveAngles{0}, DeActiveAngles{0};

 protected:
  void ApplyNewValue(bool value) override;
};

/// -1 is unused: see LayoutElement.
struct LayoutElementValue {
  float MinWidth = -1, MinHeight = -1, PreferredWidth = -1, PreferredHeight = -1, FlexibleWidth = -1,
        FlexibleHeight = -1;
};
class ActiveLayoutElementValueBinding : public OnWidget<BooleanBinding, LayoutElement> {
 public:
  LayoutElementValue ActiveValue, DeactiveValue;

 protected:
  void ApplyNewValue(bool value) override;
};

// ---------------------------------------------------------------- lists

/// Makes the area of a list as long as this many items need, whether they are there or not.
class UIGridRectSizeBinding : public OnWidget<NumericBinding, LineGroup> {
 public:
  glm::vec2 cellSize{0};

 protected:
  void ApplyNewValue(double count) override;
};

/// Moves its object, a frame or a light, below the chosen item of a list.
class UIItemSelectedBinding : public NumericBinding {
 public:
  static constexpr int None = 999;

  /// The parent of the items.
  Ref<SceneObject> parentRect;
  /// Where it waits while nothing is chosen.
  Ref<SceneObject> tempRect;
  glm::vec3 anchorPos{0};
  /// Adds `evenOffset` at every other item, beginning with the first.
  bool oddDiffEven = false;
  glm::vec3 evenOffset{0};
  /// Its place among the item's children: 0 lies behind the others.
  int sibling = 0;

 protected:
  void ApplyNewValue(double index) override;

 private:
  /// The choice may come before the list has made its items.
  Routine PlaceWhenThere(int index);
  void PlaceAt(int index);
  void Park();
};

}  // namespace UIBinding
