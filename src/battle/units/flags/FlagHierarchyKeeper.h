#pragma once
#include "engine/object/SceneObject.h"

class BattleFlag;

/// Shows a flag that is fought for.
class FlagHierarchyKeeper : public Component {
 public:
  Ref<::BattleFlag> BattleFlag;
};
