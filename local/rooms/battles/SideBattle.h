#pragma once
#include "local/rooms/battles/Battle.h"

/// Two sides fight for points. By itself each death is one for the others.
class SideBattle : public Battle {
 public:
  using Battle::Battle;

 protected:
  void CountDeath(BattleUnit& victim, BattleUnit* killer) override;
  /// Whether one side has enough points, or the other has nobody left who could return.
  bool IsDecided() const override;
  bool IsEven() const override { return Red == Blue; }
  Dictionary Info() const override;
  Dictionary Outcome() const override;

  int& PointsOf(Camp side) { return side == Camp::Blue ? Blue : Red; }
  int& PointsAgainst(Camp side) { return side == Camp::Blue ? Red : Blue; }

  int Red = 0, Blue = 0;
};

/// Nobody has a side: all are ranked at the end.
class RankedBattle : public Battle {
 public:
  using Battle::Battle;

 protected:
  bool IsDecided() const override;
  Dictionary Outcome() const override;
};

/// Nothing is won. It lasts as long as somebody is there.
class FreeFlight : public Battle {
 public:
  using Battle::Battle;

 protected:
  bool IsDecided() const override;
};
