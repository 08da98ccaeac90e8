#pragma once
#include <vector>

class Value;

/// The planes that the player takes to a battle, by slots from 0 on.
class PlaneLineUp {
 public:
  std::vector<int> Planes;

  /// A slot beyond the end adds the plane at the end. A plane that the player doesn't own is logged, and changes
  /// nothing.
  bool Choose(int planeId, int slot);
  /// 0 beyond the end.
  int Get(int slot) const;
  /// -1 when it is in none.
  int SlotOf(int planeId) const;
  /// Each plane flies once; the basic one can fill all slots.
  bool CanChoose(int planeId) const;

  /// Takes up a list that was stored.
  void Load(const Value& planes);
};
