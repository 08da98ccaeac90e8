#include "battle/presentation/environment/CloudController_Debug.h"

#include "battle/presentation/environment/CloudManager.h"
#include "engine/object/Maths.h"
#include "engine/render/effects/SpriteRenderer.h"

int CloudController_Debug::OptimizeFrame = 3;

void CloudController_Debug::SetOptimizeFrame(int optimizeFrame) { OptimizeFrame = std::max(optimizeFrame, 1); }

void CloudController_Debug::Awake() {
  cloud = Get<SpriteRenderer>();
  manager = Owner().GetInParents<CloudManager>();
}
void CloudController_Debug::OnEnable() {
  if (manager) manager->AddCloud(this);
}
void CloudController_Debug::OnDisable() {
  if (manager) manager->RemoveCloud(this);
}

void CloudController_Debug::Start() {
  color.a = 0;
  if (cloud) cloud->Color.a = 0;
  recordCloundId = CloudManager::CloundId();
}

/// How much of a cloud shows at this squared distance.
static float ShareAt(float distance) {
  constexpr float kFar = CloudManager::ShowDis, kWhole = CloudManager::StandDis, kNear = CloudManager::UnShowDis;
  if (distance > kFar) return 0;
  if (distance > kWhole) return 1 - (distance - kWhole) / (kFar - kWhole);
  return std::min(distance / kNear, 1.0f);
}

void CloudController_Debug::DoUpdate(const Ref<SceneObject>& camTrans, int frameCount) {
  if (recordCloundId % OptimizeFrame != frameCount % OptimizeFrame || !camTrans || !cloud || !cloud->Visible()) return;
  const glm::vec3 way = camTrans->Position() - Owner().Position();
  const float distance = glm::dot(way, way);
  if (distance > 0) Owner().SetRotation(LookRotation(way));
  if (!cloud->Enabled()) return;
  color.a = ShareAt(distance) * maxAlpha * manager->uniMaxAlpha;
  const Color& tint = manager->CloudColor;
  cloud->Color = {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a};
}
