/*
 * Follows a swipe from its first clear movement to its result. OnBegin notes the start; then,
 * while the finger count is right, OnRecognize lets Follow measure length, speed and turn. Once
 * the fingers are up, the last measured move decides. HoldOn links a swipe to the next one of the
 * same finger, so it must outlive the swipe that set it.
 */
#include "battle/units/flight/controls/PresentSwipeRecognizer.h"

#include "engine/object/Maths.h"

std::string PresentSwipeRecognizer::GetDefaultEventMessageName() const { return "OnPresentSwipe"; }

bool PresentSwipeRecognizer::CanBegin(PresentSwipeGesture& gesture, const FingerList& touches) {
  constexpr float kLeast = 0.5f, kTolerance = 0.35f;
  return DiscreteRecognizer::CanBegin(gesture, touches) && touches.AverageDistanceFromStart() >= kLeast &&
         touches.MovingInSameDirection(kTolerance);
}

void PresentSwipeRecognizer::OnBegin(PresentSwipeGesture& gesture, const FingerList& touches) {
  gesture.InitPosition = touches.AverageStartPosition();
  gesture.Position = touches.AveragePosition();
  // After a swipe that counted with the finger down, the next one starts where the finger is now.
  // From InitPosition, the distance already used up would count again.
  gesture.StartPosition = gesture.HoldOn ? gesture.Position : gesture.InitPosition;
  gesture.Move = gesture.Position - gesture.StartPosition;
  gesture.Velocity = gesture.Deviation = 0;
  gesture.Direction = SwipeDirection::None;
}

RecognitionState PresentSwipeRecognizer::OnRecognize(PresentSwipeGesture& gesture, const FingerList& touches) {
  if (touches.Count() == RequiredFingerCount) return Follow(gesture, touches.AveragePosition());
  gesture.HoldOn = false;
  // Move is still that of the last update with the finger down, as Follow isn't called for a lift.
  // Even with a MinDistance of 0 it takes 1 pixel.
  const float least = std::max(1.f, CentimetresToPixels(MinDistance));
  if (touches.Count() > 0 || glm::length(gesture.Move) < least) return RecognitionState::Failed;
  return Complete(gesture);
}

RecognitionState PresentSwipeRecognizer::Follow(PresentSwipeGesture& gesture, glm::vec2 position) const {
  const glm::vec2 before = gesture.Move;
  gesture.Position = position;
  gesture.Move = position - gesture.StartPosition;
  const float length = glm::length(gesture.Move);
  gesture.Velocity = gesture.ElapsedTime > 0 ? length / gesture.ElapsedTime : 0;
  if (MaxDistance > MinDistance && length > CentimetresToPixels(MaxDistance)) {
    gesture.HoldOn = true;
    return Complete(gesture);
  }

  // At the beginning of a swipe the finger trembles.
  constexpr float kLeast = 50, kSoonest = 0.05f;  // pixels, seconds
  if (length > kLeast && gesture.ElapsedTime > kSoonest) {
    const glm::vec2 now = gesture.Move;
    // The signed angle between the last move and this one, both from the start. Opposite turns
    // cancel: 20 and then 10 degrees make 30 and fail at the default of 25, while 20 and then -10
    // leave 10.
    gesture.Deviation += glm::degrees(std::atan2(before.x * now.y - before.y * now.x, glm::dot(before, now)));
    if (std::abs(gesture.Deviation) > MaxDeviation) return RecognitionState::Failed;
  }
  return RecognitionState::InProgress;
}

RecognitionState PresentSwipeRecognizer::Complete(PresentSwipeGesture& gesture) {
  gesture.Direction = DirectionOf(gesture.Move);
  gesture.SubHorizDirection = gesture.Move.x >= 0 ? SwipeDirection::Right : SwipeDirection::Left;
  return RecognitionState::Recognized;
}
