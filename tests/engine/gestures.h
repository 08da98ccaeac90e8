#pragma once
#include "engine/input/SwipeRecognizer.h"

/// Notes the swipes that it is told of: "Right 300".
class SwipeWitness : public Component {
 public:
  std::string Seen;
  Ref<SwipeRecognizer> Ends;  // switched off by the swipe
  void OnSwip(const Ref<SwipeGesture>& gesture);
};
