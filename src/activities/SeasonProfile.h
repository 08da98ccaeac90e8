#pragma once
#include "engine/type/Value.h"

/// The season of ranked battles, and how the player does in it.
class SeasonProfile : public Object {
 public:
  void LoadSeasonPoint(int point);
  void LoadSeasonReward(int reward);
  void LoadTeamSeasonReward(int reward);
  void LoadSeasonTime(const Dictionary& reply);
  int SeasonVSPoint() const;
  // There is one to take.
  bool HasSeasonReward() const;
  bool HasTeamSeasonReward() const;
};
