#include "ui/widgets/screen/ScreenHelper.h"

#include "engine/object/Clock.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/layout/Box.h"

void ScreenHelper::Construct() {
  ScreenSize = {Screen::Width(), Screen::Height()};
  if (!Box::Of(*Owner().Root())) return;
  UISize = ScreenSize / Canvas::ScaleFactor();  // the canvas itself takes its new size only at the frame's end
  ScreenToUIScale = UISize.y / ScreenSize.y;
  UIToScreenScale = 1 / ScreenToUIScale;
  ScreenCenter = {ScreenSize / 2.0f, 0};
}

void ScreenHelper::Update() {
  constexpr double kUpdateInterval = 1;
  const bool isResized = ScreenSize != glm::vec2(Screen::Width(), Screen::Height());
  if (!isResized && Clock::Game() - _lastUpdateTime <= kUpdateInterval) return;
  _lastUpdateTime = Clock::Game();
  Construct();
}

glm::vec2 ScreenHelper::ScreenToUISpace(glm::vec2 position) const { return position * ScreenToUIScale - UISize / 2.0f; }
glm::vec2 ScreenHelper::UIToScreenSpace(glm::vec2 position) const {
  return position / ScreenToUIScale + ScreenSize / 2.0f;
}
glm::vec2 ScreenHelper::ViewToUISpace(glm::vec2 position) const { return position * UISize - UISize / 2.0f; }
