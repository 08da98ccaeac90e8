#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// The base of marks that lie over something in the world. Those that aren't shown, or not yet, are parked far away,
/// which costs less than switching them.
class ScreenMark : public Component {
 public:
  virtual void SetVisiable(bool visiable);

  void Awake() override;

 protected:
  /// Puts the mark over a point of the world. False when the point lies behind the camera, or there is no camera.
  bool PlaceOver(glm::vec3 world);
  void Park();
  bool IsParked() const;

  bool _visiable = true;
};
