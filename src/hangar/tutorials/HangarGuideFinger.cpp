#include "hangar/tutorials/HangarGuideFinger.h"

#include "engine/tween/Animate.h"

void HangarGuideFinger::Awake() { ScaleTo(finger, glm::vec3(0.9f), 1).Ease(Ease::OutQuad).Loops(-1).RealTime(); }
void HangarGuideFinger::BindParentTransform(const Ref<SceneObject>& button) {
  bindTrans = button;
  _place = button->PointToLocal(Owner().Position());
}
void HangarGuideFinger::DoUpdate() {
  const auto button = bindTrans.Get();
  if (!button) return;
  Owner().SetActive(button->Active());
  Owner().SetPosition(button->PointToWorld(_place));
}
