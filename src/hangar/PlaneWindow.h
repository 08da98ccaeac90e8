#pragma once
#include "engine/object/SceneObject.h"
#include "engine/render/Rect.h"

/// On a page before the hangar: the part of it that its controls leave to the plane.
class PlaneWindow : public Component {
 public:
  /// The window of the page that was opened last, as a part of the whole screen, which is from -1 to 1 on both axes.
  /// The whole screen where no page has one.
  static Rect Area();

  void OnEnable() override;
  void OnDisable() override;
};
