#include "ui/widgets/layout/KeepRelativeCoord.h"

namespace Tarn {

void KeepRelativeCoord::Awake() {
  if (!relativeTrans) return;
  _place = SceneObject::Create("tmp_" + Owner().Name, relativeTrans);
  _place->SetPosition(Owner().Position());
  _place->SetRotation(Owner().Rotation());
}

void KeepRelativeCoord::Update() {
  if (!_place) return;
  const bool both = relativeType == RelativeType::Both;
  if (both || relativeType == RelativeType::Position) Owner().SetPosition(_place->Position());
  if (both || relativeType == RelativeType::Rotation) Owner().SetRotation(_place->Rotation());
}

}  // namespace Tarn
