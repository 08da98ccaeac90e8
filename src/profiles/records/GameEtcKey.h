/*
 * Names the JSON fields from which GameEtcProfile fills its battle, win, time and star counts; a
 * key must match the server's spelling exactly to be found.
 */
#pragma once

/// What the server calls the player's counts, in "GameEtc".
struct GameEtcKey {
  static constexpr const char* RankedBattles = "pwmscs";
  static constexpr const char* RankedWins = "pwslcs";
  static constexpr const char* RankedSeconds = "zpwsj";
  static constexpr const char* EventBattles = "cjhdmscs";
  static constexpr const char* EventWins = "hdmsslcs";
  static constexpr const char* EventSeconds = "hdmszsj";
  static constexpr const char* CareerStars = "symszxz";
  static constexpr const char* SmokeSeconds = "zymfzsj";
};
