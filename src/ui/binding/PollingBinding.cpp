/*
 * Gives the polling template its reads and writes of an object's transform; position and rotation
 * use one chosen space for both, while scale is local throughout.
 */
#include "ui/binding/PollingBinding.h"

namespace UIBinding {

glm::vec3 PositionBinding::GetValue() {
  return Space == UIBinding::Space::Self ? Owner().LocalPosition() : Owner().Position();
}
// With a Scale of 2 and an Offset of 1, a value of 3 is placed at 7.
void PositionBinding::ApplyNewPollingValue(glm::vec3 value) { Place(Owner(), Space, value * Scale + Offset); }

glm::vec3 RotationBinding::GetValue() {
  return Space == UIBinding::Space::Self ? Owner().LocalEuler() : Owner().Euler();
}
void RotationBinding::ApplyNewPollingValue(glm::vec3 value) {
  if (Space == UIBinding::Space::Self) {
    Owner().SetLocalEuler(value);
  } else {
    Owner().SetEuler(value);
  }
}

glm::vec3 ScaleBinding::GetValue() { return Owner().LocalScale(); }
void ScaleBinding::ApplyNewPollingValue(glm::vec3 value) { Owner().SetLocalScale(value * Scale); }

}  // namespace UIBinding
