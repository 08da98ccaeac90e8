#include "ui/hud/KeyPostionAdapter.h"

#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

void KeyPostionAdapter::Awake() {
  if (!rect) rect = Get<Box>();
}

void KeyPostionAdapter::ApplySettings() {
  if (!rect) rect = Get<Box>();  // it may sleep, since the other way of steering has buttons of its own
  const auto settings = ProfileMgr::LocalSettings();
  settings->SetIsGravity(!ProfileMgr::LocalUserProfile()->IsControlPad);
  glm::vec3 position{rect->AnchoredPosition.Get(), 0};
  float scale = rect->Owner().LocalScale().x;
  settings->GetSingleKeyPosition(key, position, scale, false);
  rect->AnchoredPosition = glm::vec2(position);
  rect->Owner().SetLocalScale(glm::vec3(scale));
}
