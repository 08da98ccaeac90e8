#pragma once
#include "local/rooms/battles/SideBattle.h"

/// Each side defends two buildings, with batteries and a guard. When both are down, the next round begins with
/// everything in its place.
class BaseBattle : public SideBattle {
 public:
  using SideBattle::SideBattle;

 protected:
  void AddUnits() override;
  void Begin() override;
  void CountDeath(BattleUnit& victim, BattleUnit* killer) override;
  void GoOn() override;
  bool IsFought() const override { return _nextRoundAt == 0; }
  Dictionary Info() const override;

 private:
  void AddBaseUnit(int position, int aiId, int actorNr);
  void BeginRound();
  bool HasBuilding(Camp side) const;

  int _round = 1;
  int _nextRoundAt = 0;  // 0: the present one goes on
  int _redBefore = 0, _blueBefore = 0;
};
