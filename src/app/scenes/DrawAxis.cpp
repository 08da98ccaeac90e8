#include "app/scenes/DrawAxis.h"

#include "engine/render/Camera.h"

void DrawAxis::OnEnable() {
  if (const auto camera = Camera::Main()) camera->AfterDraw += {this, &DrawAxis::Draw};
}
void DrawAxis::OnDisable() {
  if (const auto camera = Camera::Main()) camera->AfterDraw -= {this, &DrawAxis::Draw};
}

void DrawAxis::Draw() {
  const auto camera = Camera::Main();
  const auto draw = [&](glm::vec3 axis, Color color) {
    const glm::vec3 from = camera->WorldToScreen(Owner().Position());
    const glm::vec3 to = camera->WorldToScreen(Owner().Position() + axis * lenght);
    if (from.z > 0 && to.z > 0) DrawLine(glm::vec2(from), glm::vec2(to), color);
  };
  draw(Owner().Right(), {1, 0, 0});
  draw(Owner().Forward(), {0, 0, 1});
  draw(Owner().Up(), {0, 1, 0});
}
