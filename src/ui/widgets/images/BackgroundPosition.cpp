/*
 * Computes the distance at which a background covers the whole view of a camera.
 */
#include "ui/widgets/images/BackgroundPosition.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

void BackgroundPosition::Start() { RepositionBackground(); }

void BackgroundPosition::RepositionBackground() {
  if (!camera3d) return;
  const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  // Takes the smaller height so no gap shows: 20 by 15 units on a 2000 by 1000 screen gives 10.
  const float seen = std::min(backgroundSize.y, height * backgroundSize.x / width);
  Owner().SetLocalPosition({0, 0, seen / 2 / std::tan(glm::radians(camera3d->FieldOfView / 2))});
}
