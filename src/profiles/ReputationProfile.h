#pragma once
#include "engine/type/Object.h"
#include "server/JsonProfile.h"

/// How well the player behaves towards others.
class ReputationProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  bool CanBattle() const;
};
