#pragma once
#include <cstdint>

#include "server/player/JsonProfile.h"

/// How fairly the player behaves towards others, from 0 to 100. The server takes from it after battles, and gives some
/// back every two hours.
class ReputationProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Reputation";
  static constexpr int BattleReputationValue = 60;  // what battles against others ask for
  static constexpr int TwoHours = 7200;

  int ReputationValue = 0;
  int64_t DeliverTime = 0;  // when the present two hours began, in seconds since 1970

  bool CanBattle() const;
  /// What he has at this time, in seconds since 1970: some comes back though the server has yet to say so.
  int ValueAt(double time) const;
  /// Whether his value at this time is enough for battles against others.
  bool MayMeetOthers(double time) const;
  /// Seconds until he may battle again. Asks the server for what is due, once a second at most: it changes the value
  /// only then.
  int64_t RefreshReputationValue();

  /// Changes only what this client knows.
  void AddReputationValue(int delta);
  /// As the server writes it.
  std::string RestoreProfile() const;

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  double _nextCall = 0;  // in real time
};
