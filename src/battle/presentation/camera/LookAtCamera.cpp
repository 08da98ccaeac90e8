#include "battle/presentation/camera/LookAtCamera.h"

#include "engine/object/Maths.h"
#include "engine/render/Camera.h"

void LookAtCamera::Update() {
  const auto camera = Camera::Main();
  if (!camera) return;
  const glm::vec3 way = camera->Owner().Position() - Owner().Position();
  if (way != glm::vec3(0)) Owner().SetRotation(LookRotation(way));
}
