#pragma once
#include <map>
#include <vector>

#include "core/MonoSingleton.h"

class FlagHierarchyKeeper;
class UnitArrow;
class Warship;

/// Has an arrow for each unit that the player can't see. Arrows are used again, and never destroyed.
class Radar : public MonoSingleton<Radar> {
 public:
  /// The cameras have moved by then.
  static constexpr int LateOrder = 100;

  /// False in films, without a living player, until he has flown in, and after the battle.
  static bool NeedDisplayArrows();
  // ---- from then on an arrow points to these
  void RegisterFlag(const Ref<FlagHierarchyKeeper>& flag);
  void RegisterShip(const Ref<Warship>& warship);

  void LateUpdate() override;

 protected:
  void Construct() override;

 private:
  Ref<UnitArrow> Create();

  Ref<UnitArrow> _template;
  std::vector<Ref<UnitArrow>> _availableArrows;
  std::map<int, Ref<UnitArrow>> _arrows;  // by the unit's hash code
};
