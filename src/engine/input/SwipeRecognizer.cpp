/*
 * Recognizes a swipe when all its fingers have been lifted, and gives it one of four directions
 * and a mean speed. `DirectionOf` separately sorts a movement into eight.
 */
#include "engine/input/SwipeRecognizer.h"

#include "engine/object/Maths.h"

SwipeDirection DirectionOf(glm::vec2 movement) {
  static constexpr SwipeDirection kAround[] = {
      SwipeDirection::Right, SwipeDirection::UpperRight, SwipeDirection::Up,   SwipeDirection::UpperLeft,
      SwipeDirection::Left,  SwipeDirection::LowerLeft,  SwipeDirection::Down, SwipeDirection::LowerRight};
  float angle = glm::degrees(std::atan2(movement.y, movement.x));
  // Brings the angle to between -22.5 and 337.5 degrees. -30 becomes 330, and (330 - 22.5) / 45 =
  // 6.83 rounds up to 7, the lower right. Exactly -22.5 would give -1, which `max` turns into 0,
  // the right.
  if (angle < -22.5f) angle += 360;
  return kAround[std::max(0, static_cast<int>(std::ceil((angle - 22.5f) / 45))) % 8];
}

std::string SwipeRecognizer::GetDefaultEventMessageName() const { return "OnSwip"; }

void SwipeRecognizer::OnBegin(SwipeGesture& gesture, const FingerList& touches) {
  gesture.StartPosition = touches.AverageStartPosition();
  gesture.Position = touches.AveragePosition();
}

RecognitionState SwipeRecognizer::OnRecognize(SwipeGesture& gesture, const FingerList& touches) {
  // The position follows only while the full number of fingers is down, so the end of the swipe is
  // where they last were together. If just some of them are lifted, it fails below.
  if (touches.Count() == RequiredFingerCount) {
    gesture.Position = touches.AveragePosition();
    return RecognitionState::InProgress;
  }
  const glm::vec2 way = gesture.Position - gesture.StartPosition;
  const float length = glm::length(way);
  const bool isDrag = MaxDuration > 0 && gesture.ElapsedTime > MaxDuration;
  if (touches.Count() > 0 || isDrag || length < CentimetresToPixels(MinDistance)) return RecognitionState::Failed;
  const bool isLevel = std::abs(way.x) >= std::abs(way.y);
  gesture.Direction = isLevel ? (way.x > 0 ? SwipeDirection::Right : SwipeDirection::Left)
                              : (way.y > 0 ? SwipeDirection::Up : SwipeDirection::Down);
  gesture.Velocity = gesture.ElapsedTime > 0 ? length / gesture.ElapsedTime : 0;
  return RecognitionState::Recognized;
}
