/*
 * Sums up the fingers of a gesture as averages and as tests of their common movement; an empty
 * list gives zeros and passes both tests.
 */
#include "engine/input/FingerList.h"

#include "engine/object/Maths.h"

static glm::vec2 Average(const std::vector<FingerList::Finger>& fingers, glm::vec2 FingerList::Finger::*field) {
  glm::vec2 sum{0};
  for (const auto& finger : fingers) sum += finger.*field;
  return fingers.empty() ? sum : sum / static_cast<float>(fingers.size());
}

glm::vec2 FingerList::AveragePosition() const { return Average(Fingers, &Finger::Position); }
glm::vec2 FingerList::AverageStartPosition() const { return Average(Fingers, &Finger::StartPosition); }

float FingerList::AverageDistanceFromStart() const {
  float sum = 0;
  for (const Finger& finger : Fingers) sum += glm::distance(finger.StartPosition, finger.Position);
  return Fingers.empty() ? 0 : sum / static_cast<float>(Fingers.size());
}

bool FingerList::AllMoving() const {
  return std::ranges::none_of(Fingers, [](const Finger& finger) { return finger.Movement == glm::vec2(0); });
}

bool FingerList::MovingInSameDirection(float tolerance) const {
  // A resting finger has no direction, and normalizing its zero movement would divide by zero, so
  // it is ruled out first.
  if (!AllMoving()) return false;
  return std::ranges::all_of(Fingers, [&](const Finger& finger) {
    // A tolerance of 0.1 asks for a cosine above 0.9, which is an angle of up to about 25 degrees.
    return glm::dot(glm::normalize(finger.Movement), glm::normalize(Fingers.front().Movement)) > 1 - tolerance;
  });
}
