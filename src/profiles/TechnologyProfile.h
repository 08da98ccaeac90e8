#pragma once
#include <map>

#include "engine/type/Object.h"
#include "server/JsonProfile.h"

/// The technologies of the player's planes.
class TechnologyProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  /// The level of each technology.
  std::map<int, int> GetTechRecordDic(int planeId) const;
};
