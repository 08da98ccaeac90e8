#pragma once
#include <string>
#include <vector>

#include "config/AttrMap.h"
#include "engine/type/Object.h"

/// The planes that an NPC may fly, its weapons and its numbers.
class AIPlaneAttr : public Object {
 public:
  int MissileID = 0;
  int CannonID = 0;
  int MissileGrID = 0;  // against targets on the ground
  int DecoyID = 0;
  int CoatID = 0;
  int CombatPower1 = 0;
  int CombatPower2 = 0;
  std::vector<int> PlaneIdList;
  AttrMap Attr;

  /// One of its planes, at random.
  int GetPlaneId() const;
  float GetAttrValueOrDefault(ParameterType pType) const { return AttrOrDefault(Attr, pType); }
  std::string ToString() const;
};
