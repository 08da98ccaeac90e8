#pragma once
#include "engine/object/SceneObject.h"

/// A hand that points at a button. It follows the button, and hides together with it.
class HangarGuideFinger : public Component {
 public:
  /// The picture.
  Ref<SceneObject> finger;

  /// The hand begins where it is now.
  void BindParentTransform(const Ref<SceneObject>& button);
  /// In each frame, also while it is hidden.
  void DoUpdate();

  void Awake() override;

 private:
  Weak<SceneObject> bindTrans;
  glm::vec3 _place{0};  // as the button sees it
};
