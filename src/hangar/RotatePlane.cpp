#include "hangar/RotatePlane.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "hangar/CameraCloseUp.h"

glm::vec3 RotatePlane::angles(0);

void RotatePlane::OnEnable() { Owner().SetLocalEuler(angles + glm::vec3(0, addAngle, 0)); }
void RotatePlane::OnDisable() { angles = EulerOf(Owner().LocalRotation()); }
void RotatePlane::Update() {
  if (CameraCloseUp::Exist() && CameraCloseUp::Inst()->IsCloseUp) return;
  Owner().SetLocalRotation(Owner().LocalRotation() * Euler(0, rotateSpeed * Clock::Frame(), 0));
}
