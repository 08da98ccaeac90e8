#pragma once
#include "engine/object/SceneObject.h"
#include "engine/render/Rect.h"

/// On a page before the hangar: the part of it that its controls leave to the plane.
class PlaneWindow : public Component {
 public:
  /// That of the last page that has opened, as a part of the whole screen, which is from -1 to 1 on both axes. All of
  /// it where no page has one.
  static Rect Area();

  void OnEnable() override;
  void OnDisable() override;
};
