/*
 * Copies the server's counters into the profile's fields and answers what was earned today. Load
 * walks a table that pairs JSON keys with members, then reads the few values that need a
 * conversion. Gold and crystals are kept together with their day, so the getters can drop them
 * when that day is over, without another load.
 */
#include "profiles/records/GameEtcProfile.h"

#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "profiles/records/GameEtcKey.h"
#include "server/player/GameWatchdog.h"
#include "server/player/ProfileUtils.h"

using Tarn::TimeManager;

void GameEtcProfile::Load(const std::string& jsonContent) {
  const Value content = Json::Parse(jsonContent);
  const Dictionary& counts = content.Entries();
  // A further plain count needs just a field and a row here. The table can name the private _gold
  // and _crystals because it stands inside a member function.
  static constexpr std::pair<const char*, int GameEtcProfile::*> keys[] = {
      {GameEtcKey::RankedBattles, &GameEtcProfile::RankModeCnt},
      {GameEtcKey::RankedWins, &GameEtcProfile::RankModeWinCnt},
      {GameEtcKey::RankedSeconds, &GameEtcProfile::RankModeTime},
      {GameEtcKey::EventBattles, &GameEtcProfile::ActivityModeCnt},
      {GameEtcKey::EventWins, &GameEtcProfile::ActivityModeWinCnt},
      {GameEtcKey::EventSeconds, &GameEtcProfile::ActivityModeTime},
      {GameEtcKey::CareerStars, &GameEtcProfile::CareerTotalStar},
      {"CareerFlyTime", &GameEtcProfile::CareerFlyTime},
      {"SurvivalMaxWave", &GameEtcProfile::SurvivalMaxWave},
      {"SurvivalKill", &GameEtcProfile::SurvivalKill},
      {"PVP1Count", &GameEtcProfile::PVP1Count},
      {"PVP2Count", &GameEtcProfile::PVP2Count},
      {"PVP1WinCount", &GameEtcProfile::PVP1WinCount},
      {"PVP2WinCount", &GameEtcProfile::PVP2WinCount},
      {"PVP1Kill", &GameEtcProfile::PVP1Kill},
      {"PVP2Kill", &GameEtcProfile::PVP2Kill},
      {"CritCount", &GameEtcProfile::CritCount},
      {"TotleFlyTime", &GameEtcProfile::TotleFlyTime},
      {GameEtcKey::SmokeSeconds, &GameEtcProfile::YGTime},
      {"seed", &GameEtcProfile::RandomSeed},
      {"rwdGold", &GameEtcProfile::_gold},
      {"rwdCrystalVal", &GameEtcProfile::_crystals},
  };
  for (const auto& [key, count] : keys) this->*count = counts.GetInt(key);
  _day = TimeManager::CheckTime(counts.GetDouble("daily"));
  IsBuyIAPAfterVersion160 = counts.GetInt("BuyIAP") == 1;
  SharedPlane = counts.GetInt("SharedPlane") == 1;
  RegVer = counts["RegVer"].Text();
  // Comes after the fields are filled, so that whatever it sets off finds the new counts.
  GameWatchdog::RefreshAchievementDelay(Clock::Frame());
}

bool GameEtcProfile::InNewDay() const { return !TimeManager::Inst()->IsToday(_day); }
// 300 gold counted yesterday reads as 0 today, though _gold itself stays at 300 until the next
// load.
int GameEtcProfile::RwdGoldToday() const { return InNewDay() ? 0 : _gold; }
int GameEtcProfile::RwdCrystalValueToday() const { return InNewDay() ? 0 : _crystals; }

bool GameEtcProfile::RegisterBeforeVer500() const { return ProfileUtils::CompareVersion(RegVer, "5.0.0") < 0; }
