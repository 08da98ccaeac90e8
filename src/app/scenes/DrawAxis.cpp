#include "app/scenes/DrawAxis.h"

#include "engine/render/Camera.h"

void DrawAxis::LateUpdate() { Show(Camera::Main()); }
void DrawAxis::OnDisable() { Show(nullptr); }

void DrawAxis::Show(const Ref<Camera>& camera) {
  const auto before = _camera.Get();
  if (camera == before) return;
  if (before) before->AfterDraw -= {this, &DrawAxis::Draw};
  if (camera) camera->AfterDraw += {this, &DrawAxis::Draw};
  _camera = camera;
}

void DrawAxis::Draw() {
  const auto camera = _camera.Get();
  const auto draw = [&](glm::vec3 axis, Color color) {
    DrawWorldLine(*camera, Owner().Position(), Owner().Position() + axis * lenght, color);
  };
  draw(Owner().Right(), {1, 0, 0});
  draw(Owner().Forward(), {0, 0, 1});
  draw(Owner().Up(), {0, 1, 0});
}
