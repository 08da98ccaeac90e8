#include "core/components/ScreenRuler.h"

#include "engine/render/Camera.h"

void ScreenRuler::Awake() {
  _camera = Get<Camera>();
  if (_camera) _camera->AfterDraw += {this, &ScreenRuler::Draw};
}

void ScreenRuler::Draw() {
  if (!ActiveAndEnabled()) return;
  const glm::vec2 size = _camera->PixelSize();
  const auto across = [&](float y, Color color) { DrawLine({0, y}, {size.x, y}, color); };
  const auto upwards = [&](float x, Color color) { DrawLine({x, 0}, {x, size.y}, color); };
  if (ShowCross) {
    across(size.y / 2, {1, 1, 1, 1});
    upwards(size.x / 2, {1, 1, 1, 1});
  }
  for (const float y : HorizontalLines) across(std::clamp(y, 0.0f, UIHeight) / UIHeight * size.y, HorizontalColor);
  for (const float x : VerticalLines) upwards(std::clamp(x, 0.0f, UIWidth) / UIWidth * size.x, VerticalColor);
}
