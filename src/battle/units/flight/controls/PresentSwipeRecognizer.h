#pragma once
#include "battle/units/flight/controls/PresentSwipeGesture.h"
#include "engine/input/DiscreteRecognizer.h"

/// Recognises the swipes of a battle, also before the finger goes up, and calls `OnPresentSwipe`.
class PresentSwipeRecognizer : public DiscreteRecognizer<PresentSwipeGesture> {
 public:
  // In centimetres.
  float MinDistance = 0.5f;
  /// After this distance a swipe counts at once, if it is more than `MinDistance`.
  float MaxDistance = 0;
  /// How far it may turn aside, in degrees.
  float MaxDeviation = 25;

  std::string GetDefaultEventMessageName() const override;

 protected:
  bool CanBegin(PresentSwipeGesture& gesture, const FingerList& touches) override;
  void OnBegin(PresentSwipeGesture& gesture, const FingerList& touches) override;
  RecognitionState OnRecognize(PresentSwipeGesture& gesture, const FingerList& touches) override;

 private:
  RecognitionState Follow(PresentSwipeGesture& gesture, glm::vec2 position) const;
  static RecognitionState Complete(PresentSwipeGesture& gesture);
};
