#include "hangar/WideView.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/render/Screen.h"

float WideView(float fieldOfView) {
  constexpr float kUsual = 16.f / 9;
  const float shape = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  const float half = std::tan(glm::radians(fieldOfView / 2)) * std::max(1.f, kUsual / shape);
  return glm::degrees(2 * std::atan(half));
}
