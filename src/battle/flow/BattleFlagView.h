#pragma once
#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"
#include "engine/object/SceneObject.h"

/// Marks a flag that no server and no template shows.
class BattleFlagView : public Component {
 public:
  static void Create(const Ref<BattleFlag>& flag);
  void BindFlag(const Ref<BattleFlag>& battleFlag) { flag = battleFlag; }
  void LateUpdate() override;

 private:
  Ref<BattleFlag> flag;
};

/// Marks the place where such a flag belongs.
class BattleFlagBaseView : public Component {
 public:
  static void Create(const Ref<BattleFlagBase>& flagBase);
  void BindFlagBase(const Ref<BattleFlagBase>& base) { flagBase = base; }
  void Update() override;

 private:
  Ref<BattleFlagBase> flagBase;
};
