#include "battle/presentation/environment/CloudManager.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/environment/CloudController_Debug.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"

int CloudManager::cloundId = 0;

int CloudManager::CloundId() { return ++cloundId; }
void CloudManager::AddCloud(const Ref<CloudController_Debug>& cloud) { clouds.push_back(cloud); }
void CloudManager::RemoveCloud(const Ref<CloudController_Debug>& cloud) { std::erase(clouds, cloud); }

void CloudManager::Start() { cloundId = 0; }

void CloudManager::Update() {
  const auto camera = CameraManager::Viewer();
  const Ref<SceneObject> viewer = camera ? &camera->Owner() : nullptr;
  for (const auto& cloud : clouds) cloud->DoUpdate(viewer, Clock::FrameCount());
}
