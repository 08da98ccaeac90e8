#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class BattleFlagBase;
class Renderer;

/// The light where a flag belongs.
class FlagLightBaseHierarchyKeeper : public Component {
 public:
  std::vector<Ref<Renderer>> Renderers;  // all that it has
  Color MateColor{0.3f, 0.7f, 1, 1}, OppenColor{1, 0.35f, 0.25f, 1};

  void Validate() override;
  void SetUp(const Ref<BattleFlagBase>& flagBase);
};
