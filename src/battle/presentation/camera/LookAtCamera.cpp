#include "battle/presentation/camera/LookAtCamera.h"

#include "engine/object/Maths.h"
#include "engine/render/Camera.h"

void LookAtCamera::Turn(SceneObject& object, const Ref<Camera>& camera, glm::vec3 up) {
  const glm::vec3 way = camera ? camera->Owner().Position() - object.Position() : glm::vec3(0);
  if (way != glm::vec3(0)) object.SetRotation(LookRotation(way, up));
}
void LookAtCamera::Update() { Turn(Owner(), Camera::Main()); }
