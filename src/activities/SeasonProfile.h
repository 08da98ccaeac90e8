#pragma once
#include <string>

#include "engine/type/Value.h"

/// The season of ranked battles, and how the player does in it.
class SeasonProfile : public Object {
 public:
  // ---- what replies tell
  /// A reply that says nothing of the season changes nothing.
  void LoadSeasonTime(const Dictionary& reply);
  void LoadSeasonPoint(int point) { SeasonVSPoint = point; }
  void LoadSeasonReward(int diamonds) { SeasonReward = diamonds; }
  void LoadTeamSeasonReward(int diamonds) { TeamSeasonReward = diamonds; }

  // ---- times: texts are in UTC+8, "2019-03-09 10:00:00"; numbers in seconds since 1970
  std::string StartAt, EndAt;
  double StartAtUnixTime = 0, EndAtUnixTime = 0;
  std::string LastSeasonStartAt;
  /// In seconds.
  double SeasonLeftTime() const;

  int SeasonVSPoint = 0;

  // ---- diamonds of the season before, for himself and as a member of his team: they wait until he takes them
  int SeasonReward = 0, TeamSeasonReward = 0;
  bool HasSeasonReward() const { return SeasonReward > 0; }
  bool HasTeamSeasonReward() const { return TeamSeasonReward > 0; }
  void ReceiveSeasonReward();
  void ReceiveTeamSeasonReward();

 private:
  void Receive(int SeasonProfile::*reward, const char* key, const char* method, void (*report)(int diamonds));
};
