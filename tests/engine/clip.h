#pragma once
#include "engine/object/SceneObject.h"

/// Something to be moved and called by a clip.
class Hinge : public Component {
 public:
  float Oil = 0;
  std::string Heard;
  void Open();
  void Creak(std::string how);
};
