#include "server/player/GameFuncMgr.h"

#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/settings/MiscCfgData.h"
#include "profiles/Sortie.h"
#include "server/player/UserProfile.h"

int GameFuncMgr::LimitLevel(const std::string& key) { return CfgDataCollection::Get<MiscCfgData>()->Get(key, 0); }

int GameFuncMgr::CrtstalLimitLev() { return LimitLevel("CrtstalLimitLev"); }
int GameFuncMgr::WorldChatLimitLev() { return LimitLevel("WorldChatLimitLev"); }
int GameFuncMgr::TeamLimitLev() { return LimitLevel("TeamLimitLev"); }
int GameFuncMgr::NavalBattleLimitLev() { return LimitLevel("NavalBattleLimitLev"); }
int GameFuncMgr::TaskLimitLev() { return LimitLevel("TaskLimitLev"); }
int GameFuncMgr::GiveLimitLev() { return LimitLevel("GiveLimitLev"); }
int GameFuncMgr::FriendLimitLev() { return LimitLevel("FriendLimitLev"); }
int GameFuncMgr::CareerLimitLev() { return LimitLevel("CareerLimitLev"); }
int GameFuncMgr::LevelRaceLimitLev() { return LimitLevel("LevelRaceLimitLev"); }
int GameFuncMgr::Pvp4LimitLev() { return LimitLevel("Pvp4LimitLev"); }
int GameFuncMgr::ActCFBLimitLev() { return LimitLevel("ActCFBLimitLev"); }
int GameFuncMgr::ActBDBLimitLev() { return LimitLevel("ActBDBLimitLev"); }
int GameFuncMgr::ActTSCLimitLev() { return LimitLevel("ActTSCLimitLev"); }

static bool IsUnlocked(int limitLevel) { return UserProfile::Inst()->Level >= limitLevel; }
bool GameFuncMgr::IsEquipmentUnlocked() { return IsUnlocked(CrtstalLimitLev()); }
bool GameFuncMgr::IsWorldChatUnlocked() { return IsUnlocked(WorldChatLimitLev()); }
bool GameFuncMgr::IsTeamUnlocked() { return IsUnlocked(TeamLimitLev()); }
bool GameFuncMgr::IsNavalBattleUnlocked() { return IsUnlocked(NavalBattleLimitLev()); }
bool GameFuncMgr::IsTaskUnlocked() { return IsUnlocked(TaskLimitLev()); }
bool GameFuncMgr::IsGiveUnlocked() { return IsUnlocked(GiveLimitLev()); }
bool GameFuncMgr::IsFriendUnlocked() { return IsUnlocked(FriendLimitLev()); }
bool GameFuncMgr::IsCareerUnlocked() { return IsUnlocked(CareerLimitLev()); }
bool GameFuncMgr::IsLevelRaceUnlocked() { return IsUnlocked(LevelRaceLimitLev()); }
bool GameFuncMgr::IsPvp4Unlocked() { return IsUnlocked(Pvp4LimitLev()); }
bool GameFuncMgr::IsActCFBUnlocked() { return IsUnlocked(ActCFBLimitLev()); }
bool GameFuncMgr::IsActBDBUnlocked() { return IsUnlocked(ActBDBLimitLev()); }
bool GameFuncMgr::IsActTSCUnlocked() { return IsUnlocked(ActTSCLimitLev()); }

int GameFuncMgr::GetActLevelLimite(GameMode gameMode) {
  switch (gameMode) {
    case GameMode::REALTIME_ACT_BDB:
      return ActBDBLimitLev();
    case GameMode::REALTIME_ACT_CFB:
      return ActCFBLimitLev();
    case GameMode::REALTIME_ACT_TSC:
      return ActTSCLimitLev();
    default:
      return 1;
  }
}

int GameFuncMgr::LimitLevel(GameMode gameMode) {
  if (GameModeHelper::IsCareerMode(gameMode)) return CareerLimitLev();
  if (GameModeHelper::IsRaceMode(gameMode)) return LevelRaceLimitLev();
  if (gameMode == GameMode::LABS_NAVAL_BATTLE) return NavalBattleLimitLev();
  return gameMode == GameMode::REALTIME_VER_4V4 ? Pvp4LimitLev() : GetActLevelLimite(gameMode);
}

bool GameFuncMgr::IsGameModeUnlocked(GameMode gameMode, ModeLock& reason) {
  const bool isForGroups = gameMode == GameMode::REALTIME_VER_QuickMatch || GameModeHelper::IsPVPMode(gameMode) ||
                           (gameMode >= GameMode::REALTIME_ACT_BDB && gameMode <= GameMode::REALTIME_ACT_TSC);
  reason = isForGroups ? Sortie{gameMode}.Lock() : ModeLock::None;
  return reason == ModeLock::None;
}

bool GameFuncMgr::HasAnyGroupActModeOpen(ModeLock& reason) {
  bool any = false;
  reason = ModeLock::None;
  for (const GameMode mode : {GameMode::REALTIME_ACT_BDB, GameMode::REALTIME_ACT_CFB, GameMode::REALTIME_ACT_TSC}) {
    ModeLock lock;
    any |= IsGameModeUnlocked(mode, lock);
    // A lack of reputation, which keeps the player from an open event, counts more than that another event is closed.
    if (reason != ModeLock::Reputation) reason = lock;
  }
  return any;
}
