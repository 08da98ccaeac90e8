#pragma once
#include "engine/type/Object.h"
#include "server/JsonProfile.h"

/// The event for new players.
class NewbieRecordProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  bool IsOutOfDate() const;
  /// There is one to take.
  bool HasAnyReward() const;
};
