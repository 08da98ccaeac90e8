#include "hangar/PlaneWindow.h"

#include "engine/render/Camera.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/PageMgr.h"

static auto& enabled = *new std::vector<PlaneWindow*>;

void PlaneWindow::OnEnable() { enabled.push_back(this); }
void PlaneWindow::OnDisable() { std::erase(enabled, this); }

Rect PlaneWindow::Area() {
  if (enabled.empty() || !PageMgr::UICam) return {{-1, -1}, {1, 1}};
  const auto corners = Box::Of(enabled.back()->Owner())->WorldCorners();
  const auto place = [](glm::vec3 corner) { return glm::vec2(PageMgr::UICam->WorldToViewport(corner)) * 2.f - 1.f; };
  return {place(corners[0]), place(corners[2])};
}
