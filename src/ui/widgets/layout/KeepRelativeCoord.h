#pragma once
#include "engine/object/SceneObject.h"

namespace Tarn {

/// Lets its object follow another one at the distance that they have in the beginning, as a child would.
class KeepRelativeCoord : public Component {
 public:
  enum class RelativeType : uint8_t { None, Position, Rotation, Both };

  RelativeType relativeType = RelativeType::None;
  Ref<SceneObject> relativeTrans;

  void Awake() override;
  void Update() override;

 private:
  Ref<SceneObject> _place;  // a child of `relativeTrans` that marks where this object belongs
};

}  // namespace Tarn
