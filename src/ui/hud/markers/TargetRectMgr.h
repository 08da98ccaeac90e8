#pragma once
#include <deque>
#include <map>

#include "core/MonoSingleton.h"

class FlagHierarchyKeeper;
class ShipTargetRect;
class TargetRect;
class Warship;

/// Gives each living unit but the player's own its mark on the screen. Marks are used again, and never destroyed.
class TargetRectMgr : public MonoSingleton<TargetRectMgr> {
 public:
  /// The cameras have moved by then.
  static constexpr int LateOrder = 100;

  /// None when the unit has no mark.
  Ref<TargetRect> GetTargetRect(int hashCode) const;
  /// Adds a mark for the flag, which then updates itself.
  void RegisterFlag(const Ref<FlagHierarchyKeeper>& flag);
  /// Adds a mark for a ship. The ship decides when it is seen.
  Ref<ShipTargetRect> RegisterShip(const Ref<Warship>& warship);

  void LateUpdate() override;

 protected:
  void Construct() override;

 private:
  Ref<TargetRect> Create();
  void ClearTexts();

  Ref<TargetRect> _template;
  std::deque<Ref<TargetRect>> _availableTargetRects;
  std::map<int, Ref<TargetRect>> _targetRects;  // by the unit's hash code
};
