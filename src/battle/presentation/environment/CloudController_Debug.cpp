#include "battle/presentation/environment/CloudController_Debug.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/environment/CloudManager.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/effects/SpriteRenderer.h"

int CloudController_Debug::OptimizeFrame = 3;

void CloudController_Debug::SetOptimizeFrame(int optimizeFrame) { OptimizeFrame = std::max(optimizeFrame, 1); }

void CloudController_Debug::Awake() {
  cloud = Get<SpriteRenderer>();
  manager = Owner().GetInParents<CloudManager>();
  if (cloud && manager) cloud->BeforeDraw += {this, &CloudController_Debug::CatchUp};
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
  const bool isItsTurn = recordCloundId % OptimizeFrame == frameCount % OptimizeFrame;
  if (isItsTurn && camTrans && cloud && cloud->Visible()) Face(*camTrans);
}

/// When the viewer has jumped to another place, or the cloud comes into view, it would show its edge until its turn.
void CloudController_Debug::CatchUp() {
  constexpr float kJump = 100;  // nobody flies so far between two turns
  const auto viewer = CameraManager::Viewer();
  if (viewer && glm::distance(viewer->Owner().Position(), position) > kJump) Face(viewer->Owner());
}

void CloudController_Debug::Face(const SceneObject& viewer) {
  position = viewer.Position();
  const glm::vec3 way = position - Owner().Position();
  const float distance = glm::dot(way, way);
  if (distance > 0) Owner().SetRotation(LookRotation(way));
  if (!cloud->Enabled()) return;
  color.a = ShareAt(distance) * maxAlpha * manager->uniMaxAlpha;
  const Color& tint = manager->CloudColor;
  cloud->Color = {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a};
}
