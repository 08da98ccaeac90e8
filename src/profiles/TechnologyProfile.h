#pragma once
#include <map>

#include "engine/type/Object.h"

/// The technologies of the player's planes.
class TechnologyProfile : public Object {
 public:
  /// The level of each technology.
  std::map<int, int> GetTechRecordDic(int planeId) const;
};
