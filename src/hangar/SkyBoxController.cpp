#include "hangar/SkyBoxController.h"

#include "battle/presentation/camera/CameraManager.h"
#include "config/CfgDataCollection.h"
#include "config/places/TerrainBoundaryCfgData.h"
#include "engine/render/Camera.h"

void SkyBoxController::Start() {
  const auto terrain = ParseEnum<TerrainName>(Scenes::Active()->Name);
  if (terrain) offset = CfgDataCollection::Get<TerrainBoundaryCfgData>()->GetSkyboxOffset(*terrain);
  Refresh();
}
void SkyBoxController::LateUpdate() { Refresh(); }

void SkyBoxController::Refresh() {
  constexpr float kClouds = 1500, kShare = 0.7f;
  const auto camera = CameraManager::Viewer();
  if (!camera) return;
  const glm::vec3 eye = camera->Owner().Position();
  const float height = offset + std::max(eye.y - kClouds, 0.f) * kShare;
  Owner().SetPosition({eye.x, height, eye.z});
  if (Skybox2) Skybox2->SetPosition({eye.x, -height, eye.z});
}
