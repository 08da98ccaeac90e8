#include "battle/presentation/environment/BillboardTree.h"

#include "battle/presentation/camera/CameraManager.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

void BillboardTree::Awake() {
  if (const auto renderer = Get<Renderer>()) renderer->BeforeDraw += {this, &BillboardTree::FaceCamera};
}

void BillboardTree::FaceCamera() {
  const auto camera = CameraManager::Viewer();
  if (!camera) return;
  glm::vec3 way = camera->Owner().Position() - Owner().Position();
  way.y = 0;
  if (way != glm::vec3(0)) Owner().SetRotation(LookRotation(way));
}
