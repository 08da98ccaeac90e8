#pragma once
#include "engine/object/SceneObject.h"

/// A hand that points at a button: it follows it, and hides together with it.
class HangarGuideFinger : public Component {
 public:
  /// The picture.
  Ref<SceneObject> finger;

  /// From where it is now.
  void BindParentTransform(const Ref<SceneObject>& button);
  /// In each frame, also while it is hidden.
  void DoUpdate();

  void Awake() override;

 private:
  Weak<SceneObject> bindTrans;
  glm::vec3 _place{0};  // as the button sees it
};
