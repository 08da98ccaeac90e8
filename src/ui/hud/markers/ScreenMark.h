#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// The base of marks that lie over something in the world. Those that aren't shown are parked far away, which costs
/// less than switching them.
class ScreenMark : public Component {
 public:
  virtual void SetVisiable(bool visiable);

 protected:
  /// Over a point of the world, as the battle is seen now. False behind the camera, or without one.
  bool PlaceOver(glm::vec3 world);
  void Park();
  bool IsParked() const;

  bool _visiable = true;
};
