#include "core/components/RotateSceneObject.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void RotateSceneObject::OnEnable() { Owner().SetLocalEuler(glm::vec3(0)); }
void RotateSceneObject::Update() {
  Owner().SetLocalRotation(Owner().LocalRotation() * Euler(Forward * (Speed * Clock::Frame())));
}
float RotateSceneObject::GetLapUseTime() const { return Speed == 0 ? std::numeric_limits<float>::max() : 360 / Speed; }
