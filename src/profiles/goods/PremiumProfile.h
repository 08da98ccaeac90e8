#pragma once
#include <map>
#include <optional>
#include <vector>

#include "profiles/goods/PremiumSnapshot.h"
#include "server/player/JsonProfile.h"

enum class PremiumType;

/// The player's boosts. Each lasts for some time.
class PremiumProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Premiums";

  bool IsActive(PremiumType pType) const { return GetTimeLeft(pType) > 0; }
  bool IsAnyActive() const;
  /// By the ids of the table, in its order.
  std::vector<int> GetAllActivePremium() const;
  /// In seconds; 0 when it is over.
  float GetTimeLeft(PremiumType pType) const;
  float GetTimeLeft(int premiumID) const;

  /// Notes which boosts are active: they count for the whole of the battle that begins, and no others do.
  void TakeSnapshoot() { _snapshot = PremiumSnapshot::Of(GetAllActivePremium()); }
  const PremiumSnapshot& Snapshot();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  struct Span {
    double TimeLeft = 0;  // since it started; or, without a start, the time of its end
    double StartedTime = 0;
  };
  std::map<PremiumType, Span> _spans;
  std::optional<PremiumSnapshot> _snapshot;
};
