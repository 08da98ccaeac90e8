#include "profiles/Sortie.h"

#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/ACTModeOpenTimeCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneCategory.h"
#include "core/time/TimeManager.h"
#include "profiles/planes/LevelRacePlaneProfile.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "profiles/records/NavalBattleProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

// ---------------------------------------------------------------- the pilot

ModeLock Standing::LockOf(GameMode mode) const {
  if (Level < GameFuncMgr::LimitLevel(mode)) return ModeLock::Level;
  const bool isEvent = GameModeHelper::IsActMode(mode);
  if (isEvent && !CfgDataCollection::Get<ACTModeOpenTimeCfgData>()->IsModeOpen(mode, Weekday)) return ModeLock::Closed;
  const bool isAgainstOthers = isEvent || GameModeHelper::IsPVPMode(mode) || mode == GameMode::REALTIME_VER_QuickMatch;
  return isAgainstOthers && !MeetsOthers ? ModeLock::Reputation : ModeLock::None;
}

static Standing OfPlayer() {
  const auto clock = Tarn::TimeManager::Inst();
  return {.Level = UserProfile::Inst()->Level,
          .Weekday = clock->ClientTrustyNowTime().DayOfWeek(),
          .MeetsOthers = ProfileMgr::Get<ReputationProfile>()->MayMeetOthers(clock->ServerTimestamp())};
}

// ---------------------------------------------------------------- what the player has to win before

static ModeLock LockOfRace(GameMode mode, LevelRaceType race) {
  using Races = LevelRaceProfileHelper;
  if (!Races::IsInOpenTime(mode)) return ModeLock::Closed;
  if (race == LevelRaceType::Length) return ModeLock::None;
  return Races::IsComingSoon(mode, race)   ? ModeLock::Closed
         : Races::IsFullPassed(mode, race) ? ModeLock::Finished
                                           : ModeLock::None;
}
static ModeLock LockOfSea(int mission) {
  if (!CfgDataCollection::Get<NavalBattleCfgData>()->IsOpen(mission)) return ModeLock::Closed;
  const bool isNext = ProfileMgr::Get<NavalBattleProfile>()->IsPreviousMissionPassedLevel1(mission);
  return isNext ? ModeLock::None : ModeLock::Earlier;
}
static ModeLock LockOfCareer(GameMode mode, int mission) {
  const auto task = CfgDataCollection::Get<CareerCfgData>()->GetCareerTask(mode, mission);
  return task && CareerRecordMgr::Inst()->GetTotalStar() < task->NeedStar ? ModeLock::Earlier : ModeLock::None;
}

// ---------------------------------------------------------------- the battle

ModeLock Sortie::Lock() const {
  const ModeLock lock = OfPlayer().LockOf(Mode);
  if (lock != ModeLock::None) return lock;
  if (GameModeHelper::IsRaceMode(Mode)) return LockOfRace(Mode, Race);
  if (Mission == 0) return ModeLock::None;
  if (Mode == GameMode::LABS_NAVAL_BATTLE) return LockOfSea(Mission);
  return GameModeHelper::IsCareerMode(Mode) ? LockOfCareer(Mode, Mission) : ModeLock::None;
}
bool Sortie::IsOpen() const {
  const ModeLock lock = Lock();
  return lock != ModeLock::Level && lock != ModeLock::Closed;
}

static bool HasPlanes(const Sortie& sortie) {
  if (GameModeHelper::IsRaceMode(sortie.Mode)) {
    return ProfileMgr::Get<LevelRacePlaneProfile>()->IsPlaneMatch(sortie.Mode, sortie.Race);
  }
  auto wanted = PlaneCategory::None;
  if (sortie.Mode == GameMode::LABS_NAVAL_BATTLE) {
    const int level = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(sortie.Mission);
    const auto bean = CfgDataCollection::Get<NavalBattleCfgData>()->GetNavalBattleLevelBean(sortie.Mission, level);
    if (bean) wanted = bean->planeCategory;
  }
  return std::ranges::count(SelectPlaneManager::GetPlaneList(sortie.Mode, sortie.Mission, wanted), 0) == 0;
}
/// A player chooses planes before he hears of his bad reputation, but not for battles that are locked or over.
ModeLock Sortie::Obstacle() const {
  const ModeLock lock = Lock();
  const bool isChoice = lock == ModeLock::None || lock == ModeLock::Reputation;
  return isChoice && !HasPlanes(*this) ? ModeLock::Planes : lock;
}
