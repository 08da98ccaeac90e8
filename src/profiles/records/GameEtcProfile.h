#pragma once
#include "server/player/JsonProfile.h"

/// What the game server counts of a player. Times are in seconds.
class GameEtcProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "GameEtc";

  // ---- battles
  int RankModeCnt = 0, RankModeWinCnt = 0, RankModeTime = 0;
  int ActivityModeCnt = 0, ActivityModeWinCnt = 0, ActivityModeTime = 0;
  int CareerTotalStar = 0, CareerFlyTime = 0;
  int SurvivalMaxWave = 0, SurvivalKill = 0;
  // Against one other player, and two against two.
  int PVP1Count = 0, PVP2Count = 0, PVP1WinCount = 0, PVP2WinCount = 0, PVP1Kill = 0, PVP2Kill = 0;
  int CritCount = 0;
  int TotleFlyTime = 0, YGTime = 0;

  // ---- rewards
  int RwdGoldToday() const;
  int RwdCrystalValueToday() const;
  /// The seed of what battles without a room's server give.
  int RandomSeed = 0;

  /// He has paid real money since that version.
  bool IsBuyIAPAfterVersion160 = false;
  /// He has shared a plane.
  bool SharedPlane = false;
  /// The game's version when he began; empty when that is long ago.
  std::string RegVer;
  bool RegisterBeforeVer500() const;

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  /// The server has not counted anything yet today.
  bool InNewDay() const;

  int _gold = 0, _crystals = 0;
  double _day = 0;  // to which these two belong, in seconds since 1970
};
