#pragma once
#include "engine/object/SceneObject.h"

/// Lets its object follow another one.
class TransformBind : public Component {
 public:
  enum class BindType { None = 0, Position = 1, Rotation = 2, Both = 3 };

  Ref<SceneObject> bindTrans;
  BindType bindType = BindType::None;

  void Update() override;
};
