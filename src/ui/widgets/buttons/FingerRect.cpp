#include "ui/widgets/buttons/FingerRect.h"

#include "engine/render/Camera.h"

void FingerRect::Validate() {
  const std::pair<Ref<SceneObject>*, const char*> markers[] = {
      {&Top, "Top"}, {&Bottom, "Bottom"}, {&Left, "Left"}, {&Right, "Right"}};
  for (const auto& [marker, name] : markers) {
    if (!*marker) *marker = FindObject(name);
  }
  if (const auto eye = UICamera ? nullptr : FindObject("UICamera")) UICamera = eye->Get<Camera>();
}

bool FingerRect::IsMarked() const { return Top && Bottom && Left && Right; }

void FingerRect::UpdateScreenPoint() {
  if (!UICamera || !IsMarked()) return;
  const auto place = [&](const Ref<SceneObject>& marker) { return UICamera->WorldToScreen(marker->Position()); };
  _bottomLeft = {place(Left).x, place(Bottom).y};
  _topRight = {place(Right).x, place(Top).y};
}

bool FingerRect::Contain(glm::vec2 pos) {
  UpdateScreenPoint();  // the player resizes the window
  return IsMarked() && pos.x > _bottomLeft.x && pos.x < _topRight.x && pos.y > _bottomLeft.y && pos.y < _topRight.y;
}
