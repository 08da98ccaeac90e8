#pragma once
#include "battle/flow/BattleFlag.h"
#include "local/rooms/battles/SideBattle.h"

/// Each side has a flag, and gets a point when it brings the other one home.
class FlagBattle : public SideBattle {
 public:
  using SideBattle::SideBattle;

 protected:
  void AddUnits() override;
  void Welcome(const Seat& seat) override;
  void CountDeath(BattleUnit& victim, BattleUnit* killer) override;
  void Abandon(BattleUnit& unit) override;
  void GoOn() override;
  void HearRequest(const Seat& from, BattleUnit& unit, uint8_t code) override;

 private:
  struct Flag {
    Camp Side = Camp::Null;
    glm::vec3 Home{0};
    BattleFlagStatus Status = BattleFlagStatus::AtTheBase;
    int Carrier = 0;
    glm::vec3 Place{0};
    int GoesHomeAt = 0;  // while it lies somewhere

    /// A new object each time: what has been sent must not change.
    Ref<BattleFlag> Describe() const;
  };
  Flag& FlagOf(Camp side) { return side == Camp::Blue ? _blue : _red; }
  Flag& FlagAgainst(Camp side) { return side == Camp::Blue ? _red : _blue; }
  static void BringHome(Flag& flag);
  void Drop(const BattleUnit& carrier);
  /// Does what a pilot asks for. False when that can't be.
  bool Do(BattleUnit& unit, uint8_t code);
  Value DescribeFlags() const;

  Flag _red, _blue;
};
