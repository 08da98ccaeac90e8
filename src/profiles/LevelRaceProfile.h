#pragma once
#include "engine/type/Object.h"
#include "server/JsonProfile.h"

/// How far the player has come in the level race.
class LevelRaceProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  bool CalcOpenTimeOffset(int& restTime) const;
};
