#include "ui/hud/markers/ScreenMark.h"

#include "battle/presentation/camera/CameraManager.h"
#include "engine/render/Camera.h"
#include "ui/widgets/screen/ScreenHelper.h"

static constexpr glm::vec3 kInvisiablePos{0, -200000, 0};

void ScreenMark::Awake() { Park(); }
void ScreenMark::SetVisiable(bool visiable) { _visiable = visiable; }

bool ScreenMark::PlaceOver(glm::vec3 world) {
  const auto camera = CameraManager::Viewer();
  const glm::vec3 screen = camera ? camera->WorldToScreen(world) : glm::vec3(0);
  if (screen.z <= 0) {
    Park();
    return false;
  }
  Owner().SetLocalPosition({ScreenHelper::Inst()->ScreenToUISpace(screen), 0});
  return true;
}

void ScreenMark::Park() {
  if (!IsParked()) Owner().SetPosition(kInvisiablePos);
}
bool ScreenMark::IsParked() const { return Owner().Position() == kInvisiablePos; }
