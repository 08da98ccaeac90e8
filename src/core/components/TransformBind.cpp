#include "core/components/TransformBind.h"

void TransformBind::Update() {
  if (!bindTrans) return;
  const bool both = bindType == BindType::Both;
  if (both || bindType == BindType::Position) Owner().SetPosition(bindTrans->Position());
  if (both || bindType == BindType::Rotation) Owner().SetRotation(bindTrans->Rotation());
}
