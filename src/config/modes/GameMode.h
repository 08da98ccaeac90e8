#pragma once

/// What is played in a battle. The numbers are those of servers and stored data.
enum class GameMode {
  // offline
  SURVIVAL = 0,
  BOSS = 1,
  DUEL = 2,
  CANNON_ONLY = 3,
  SCUFFLE = 4,
  LEVEL_RACE = 5,
  LEVEL_RACE_X2 = 6,
  LABS_NAVAL_BATTLE = 7,
  TUTORIAL = 8,
  /// A choice in the menus, never played.
  REALTIME_VER_QuickMatch = 9,

  // online
  REALTIME_VER_1V1 = 100,
  REALTIME_VER_2V2 = 101,
  REALTIME_VER_3V3 = 102,
  REALTIME_VER_4V4 = 103,
  REALTIME_VER_5V5 = 104,
  REALTIME_ACT_BDB = 105,    // each team defends a base
  REALTIME_ACT_CFB = 106,    // two teams steal each other's flag
  REALTIME_ACT_TSC = 107,    // two teams, one life for each pilot
  REALTIME_ACT_SC = 108,     // each for himself, with one life
  REALTIME_ACT_MELEE = 109,  // the same with many lives
  REALTIME_FREE_FLIGHT = 110,
  REALTIME_PRACTICE_1V1 = 111,
  REALTIME_PRACTICE_2V2 = 199,

  NULL_ = 200,

  // demonstrations
  Demo_AI_CFB = 201,
  Demo_AI_Melee4v4 = 202,
  Demo_BDB = 203,
  Demo_AI = 204,
  Demo_Camera = 205,
};
