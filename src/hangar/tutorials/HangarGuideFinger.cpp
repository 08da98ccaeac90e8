#include "hangar/tutorials/HangarGuideFinger.h"

#include "engine/tween/Animate.h"

void HangarGuideFinger::Awake() { ScaleTo(finger, glm::vec3(0.9f), 1).Ease(Ease::OutQuad).Loops(-1).RealTime(); }
void HangarGuideFinger::BindParentTransform(const Ref<SceneObject>& button) { bindTrans = button; }
void HangarGuideFinger::DoUpdate() {
  if (const auto button = bindTrans.Get()) Owner().SetActive(button->Active());
}
