#pragma once
#include "battle/flow/Camp.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Renderer.h"

/// Shows by a building's coloured bands whether it stands on the player's side.
class BuildingCoverController : public Component {
 public:
  Ref<Renderer> ConverRenderer;
  Color MateColor{0.45f, 0.72f, 1, 1}, OpponColor{1, 0.42f, 0.35f, 1};

  void SetCamp(Camp camp);

  /// Takes the object "Cover" of the model, when the template names none.
  void Validate() override;
};
