#pragma once

/// What players do, as tasks know it: the numbers under "tt" in their tables. The comments say what a deed's qualifier
/// tells; tables have that under "te", where 0 means any.
enum class DeedType {
  LogIn = 1,  // for the first time in a day
  Share = 2,
  Recharge = 3,  // real money: `Currency`
  Spend = 4,     // money of the game: `CostType`
  DrawChest = 5,
  BuyWeapon = 6,  // packs
  UseItem = 7,
  CraftEquipment = 11,
  UpgradeEquipment = 12,
  AdvanceEquipment = 13,
  UpgradeTechnology = 14,
  GivePlane = 21,
  GiveCoat = 22,

  // Not counted deed by deed: the player's record has these numbers.
  Level = 52,
  Medals = 102,
  TotalFlightSeconds = 262,

  // Battles: `ModeQualifier`, or one of `BattleKind`.
  FinishBattle = 201,
  WinBattle = 202,
  Kill = 203,
  CriticalHit = 204,
  // Seconds in battles of one kind, and in all.
  RankedSeconds = 205,
  ActivitySeconds = 206,
  SoloSeconds = 207,
  TeamSeconds = 208,
  FlightSeconds = 257,

  // Manoeuvres; each of these three counts under two numbers.
  Roll = 501,
  BackRoll = 502,
  Climbout = 503,
  RollToo = 504,
  BackRollToo = 505,
  ClimboutToo = 506,
  LowRoll = 511,
  LowClimbout = 512,
  LowBackRoll = 513,
  HighRoll = 514,
  HighClimbout = 515,
  HighBackRoll = 516,
  AnyManoeuvre = 521,
  // Seconds flown without a break: of these the longest stretch counts.
  HighStretch = 507,
  LowStretch = 508,
  FastStretch = 509,
  SlowStretch = 510,
  LowFastStretch = 517,
  LowSlowStretch = 518,
  HighFastStretch = 519,
  HighSlowStretch = 520,

  MessageToTeam = 555,
  MessageToFriend = 556,
};

/// The qualifier of `FlightSeconds` where pages show hours instead of minutes.
constexpr int kFlightInHours = 101;
