#include "ui/hud/KeyPostionAdapter.h"

#include "engine/object/Maths.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

namespace TarnGUI {

void KeyPostionAdapter::Awake() {
  if (!rect) rect = Get<Box>();
}

void KeyPostionAdapter::Place(Box& box, glm::vec2 position) {
  const glm::vec2 screen = glm::vec2(Screen::Width(), Screen::Height()) / Canvas::ScaleFactor();
  const glm::vec2 anchor = screen * box.AnchorMin.Get(), half = box.Size() * glm::vec2(box.Owner().LocalScale()) / 2.f;
  for (const int axis : {0, 1}) {
    const float at = anchor[axis] + position[axis];
    if (at >= 0 && at <= screen[axis]) continue;
    position[axis] = glm::clamp(at, half[axis], screen[axis] - half[axis]) - anchor[axis];
  }
  box.AnchoredPosition = position;
}

void KeyPostionAdapter::ApplySettings() {
  if (!rect) rect = Get<Box>();  // not awake if the player steers the other way, which has buttons of its own
  const auto settings = ProfileMgr::LocalSettings();
  settings->SetIsGravity(!ProfileMgr::LocalUserProfile()->IsControlPad);
  glm::vec3 position{rect->AnchoredPosition.Get(), 0};
  float scale = rect->Owner().LocalScale().x;
  settings->GetSingleKeyPosition(key, position, scale, false);
  rect->Owner().SetLocalScale(glm::vec3(scale));
  Place(*rect, position);
}

}  // namespace TarnGUI
