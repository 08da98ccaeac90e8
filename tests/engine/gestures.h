#pragma once
#include "engine/input/SwipeRecognizer.h"

/// Notes the swipes that it is told of: "Right 300".
class SwipeWitness : public Component {
 public:
  std::string Seen;
  void OnSwip(const Ref<SwipeGesture>& gesture);
};
