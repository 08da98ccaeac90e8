#include "battle/flow/rewards/BattleResultCalcSimulator.h"

#include <cmath>

#include "app/lua/LuaEnvManager.h"
#include "battle/flow/FightConsumeMgr.h"
#include "battle/flow/online/SCController.h"
#include "battle/flow/rewards/OfflineRewards.h"
#include "battle/flow/rewards/OnlineRewards.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/flow/status/BattleStatus_Online.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/Guarded.h"
#include "core/HashCodeMgr.h"
#include "core/math/RandomGen.h"
#include "engine/asset/Json.h"
#include "net/realtime/BattlefieldMgr.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/VipProfile.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/GameEtcProfile.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"

using GA::GameAnalysis;

// ---------------------------------------------------------------- what boosts add

/// In floats, as the game server does: a double would change coins.
static int Share(int amount, float share) { return static_cast<int>(std::floor(static_cast<float>(amount) * share)); }

/// Each bonus is a share of what the mode gave, never of another bonus. `explanation` tells how much it was.
static void AddBonus(Dictionary& result, const char* resource, const char* explanation, int origin, float share) {
  const int bonus = Share(origin, share);
  result.Set(explanation, bonus);
  result.Set(resource, result.GetInt(resource) + bonus);
}

void BattleResultCalcSimulator::HandlePremiumAddition(Dictionary& result, const PremiumSnapshot& premium) {
  const int gold = result.GetInt("#originGold"), exp = result.GetInt("#originExp");
  const auto share = [](PremiumType type) {
    const auto boost = CfgDataCollection::Get<PremiumCfgData>()->GetPremium(type);
    return boost ? boost->Affect - 1 : 0;
  };
  if (premium.exp && exp > 0) AddBonus(result, "exp", "#premiumAddExp", exp, share(PremiumType::Exp));
  if (premium.gold && gold > 0) AddBonus(result, "gold", "#premiumAddGold", gold, share(PremiumType::Gold));
}

static void LimitGold(Dictionary& result, const RewardedPlayer& player) {
  int limit = CfgDataCollection::Get<ExpCfgData>()->GetDailyGold(player.Level);
  if (player.IsVip) limit += Share(limit, CfgDataCollection::Get<MiscCfgData>()->VipDailyRwdGoldAdd);
  result.Set("#maxDailyGold", limit);
  result.Set("#rewardGoldThisDay", player.GoldToday);
  const int gold = result.GetInt("gold");
  if (gold <= 0) return;
  const int granted = std::clamp(limit - player.GoldToday, 0, gold);
  if (gold > granted) result.Set("#truncateGold", gold - granted);
  result.Set("gold", granted);
}

/// In these modes a player who came by the quick match gets more.
static bool IsQuickMatchMode(GameMode mode) {
  return mode == GameMode::REALTIME_VER_1V1 || mode == GameMode::REALTIME_VER_2V2 || mode == GameMode::REALTIME_VER_4V4;
}

bool BattleResultCalcSimulator::IsAddExtraRewardMode(GameMode mode) {
  return !GameModeHelper::IsRaceMode(mode) && mode != GameMode::LABS_NAVAL_BATTLE;
}

Dictionary BattleResultCalcSimulator::CalcBattleResult(const BattleStatus& status, const PremiumSnapshot& premium,
                                                       const RewardedPlayer& player) {
  const auto* const online = dynamic_cast<const BattleStatus_Online*>(&status);
  Dictionary result = online ? OnlineRewards::Calc(*online, player)
                             : OfflineRewards::Calc(dynamic_cast<const BattleStatus_Offline&>(status), player);

  const int gold = result.GetInt("gold"), exp = result.GetInt("exp");
  result.Set("#originGold", gold);
  result.Set("#originExp", exp);
  if (!IsAddExtraRewardMode(status.gameMode)) return result;
  HandlePremiumAddition(result, premium);
  const auto shares = CfgDataCollection::Get<MiscCfgData>();
  if (player.IsVip && gold > 0) AddBonus(result, "gold", "#vipAddGold", gold, shares->VipRwdGoldAdd);
  if (player.IsVip && exp > 0) AddBonus(result, "exp", "#vipAddExp", exp, shares->VipRwdExpAdd);
  const bool isMatched = online && online->playEntry == 1 && IsQuickMatchMode(status.gameMode);
  if (isMatched && gold > 0) AddBonus(result, "gold", "#matchAddGold", gold, shares->QuickMatchRwdAdd);
  LimitGold(result, player);
  return result;
}

// ---------------------------------------------------------------- power crystals

void BattleResultCalcSimulator::MergeResRewardSpec(const std::string& resource, int amount, Dictionary& result) {
  if (amount >= 1) result.Set(resource, result.GetInt(resource) + amount);
}

/// What a draw is worth on the average, in fragments.
static float CrystalValue(GameMode mode, int argX) {
  const auto x = static_cast<float>(argX);
  const float area = 0.25f * x + 1;
  switch (mode) {
    case GameMode::SURVIVAL:
      return x * x * 0.25f;
    case GameMode::BOSS:
      return x / 6 * 12;
    case GameMode::DUEL:
      return x / 3 * 12;
    case GameMode::CANNON_ONLY:
      return x * 0.5f * 12;
    case GameMode::SCUFFLE:
      return 12 * x;
    case GameMode::REALTIME_VER_1V1:
      return area * 12;
    case GameMode::REALTIME_VER_2V2:
    case GameMode::REALTIME_ACT_TSC:
      return area * 14;
    case GameMode::REALTIME_VER_4V4:
    case GameMode::REALTIME_ACT_SC:
      return area * 16;
    case GameMode::REALTIME_ACT_BDB:
    case GameMode::REALTIME_ACT_CFB:
    case GameMode::REALTIME_ACT_MELEE:
      return area * 20;
    default:
      return -1;
  }
}
/// The more the player has won today, the less is left.
static float Fatigue(int dailyValue, int valueToday) {
  const auto daily = static_cast<float>(dailyValue), today = static_cast<float>(valueToday);
  const auto days = static_cast<float>(std::max(valueToday / dailyValue, 1));
  return std::min(3 * daily / ((daily + 4 * today) * days * days), 1.f);
}

void BattleResultCalcSimulator::CalcRewardPowerCrystal_WithSeed(Dictionary& result, GameMode mode, int argX,
                                                                const RewardedPlayer& player, int seed) {
  const float value = CrystalValue(mode, argX);
  Tarn::RandomGen random(seed);
  if (value < 0 || static_cast<float>(random.GetNext() % 100) * 0.01f > 0.5f) return;
  const int dailyValue = CfgDataCollection::Get<ExpCfgData>()->GetDailyESE(player.Level);
  if (dailyValue <= 0) return;

  const auto scatter = [&] { return static_cast<float>(random.GetNext() % 50) * 0.01f + 0.75f; };
  const float fatigue = Fatigue(dailyValue, player.CrystalValueToday);
  const float total = value * fatigue * fatigue * scatter();
  const float fragments = std::min(total * 0.25f, 8.f) * scatter();
  const float shards = (total - fragments) * 0.4f * scatter();
  const float crystals = total - fragments - shards;

  // The fraction that is left over is the chance of one more.
  const auto count = [&](float amount, float worth) {
    const auto percent = static_cast<int>(std::floor(std::fmod(amount * 100 * worth, 100.f)));
    return static_cast<int>(std::floor(amount * worth)) + (random.GetNext0_100() < percent ? 1 : 0);
  };
  const int fragmentCount = count(fragments, 1);
  const int shardCount = count(shards, 0.1f);
  const int crystalCount = count(crystals, 0.02f);
  MergeResRewardSpec("powerFragment", fragmentCount, result);
  MergeResRewardSpec("powerShard", shardCount, result);
  MergeResRewardSpec("powerCrystal", crystalCount, result);
  result.Set("#crystalValue", fragmentCount + 10 * shardCount + 50 * crystalCount);
}

// ---------------------------------------------------------------- the player of this client

/// Whatever the script does, the battle has to end.
int BattleResultCalcSimulator::CalcRewardMedal(int win, float medal, float opponents) {
  int change = 0;
  Guarded("The script that counts medals",
          [&] { change = LuaEnvManager::Inst()->FuncMgr->CalcMedal(win, medal, opponents); });
  return change;
}

static RewardedPlayer LocalPlayer() {
  const auto counts = ProfileMgr::Get<GameEtcProfile>();
  return {
      .Level = UserProfile::Inst()->Level,
      .IsVip = ProfileMgr::Get<VipProfile>()->IsVip(),
      .GoldToday = counts->RwdGoldToday(),
      .CrystalValueToday = counts->RwdCrystalValueToday(),
      .RandomSeed = counts->RandomSeed,
      .SurvivalMaxWave = counts->SurvivalMaxWave,
      .Stars = [](GameMode mode, int mission) { return CareerRecordMgr::Inst()->GetStarNum(mode, mission); },
      .NavalTasks = [](int mission,
                       int level) { return ProfileMgr::Get<NavalBattleProfile>()->GetSubtaskMask(mission, level); },
      .MedalChange = &BattleResultCalcSimulator::CalcRewardMedal,
  };
}

void BattleResultCalcSimulator::DigestResultLocal(const Dictionary& result) {
  if (result.GetInt("exp") > 0) ProfileUtils::LocalAddExp(result.GetInt("exp"));
}

static void Report(const BattleStatus_Offline& status, Dictionary result) {
  result.Set("gold", result.GetInt("#originGold"));  // the mode's own, without boosts and the day's limit
  const GameMode mode = status.gameMode;
  const int mission = status.missionID, won = status.gameResult == GameResult::Win;
  GameAnalysis::WeaponConsume(FightConsumeMgr::GetConsumeWeapon(), mode);
  if (mode == GameMode::SURVIVAL) GameAnalysis::RecordSurvival(result);
  if (GameModeHelper::IsCareerMode(mode)) {
    GameAnalysis::RecordCarrer(CfgDataCollection::Get<CareerCfgData>()->GetCareerTask(mode, mission), result);
  }
  if (const auto* race = dynamic_cast<const BattleStatus_LevelRace*>(&status); !race) {
    // no race
  } else if (mode == GameMode::LEVEL_RACE) {
    const auto level = CfgDataCollection::Get<LevelRaceCfgData>()->GetLevelRaceData(race->raceType, mission);
    GameAnalysis::RecordLevelRace(level, won, result, mission);
  } else {
    const auto races = CfgDataCollection::Get<LevelRaceX2CfgData>();
    GameAnalysis::RecordLevelRace2(races->GetLevelRaceX2Data(race->raceType), won, result, mission);
  }
}

DictionaryRef BattleResultCalcSimulator::CalcBattleResult_Offline(const Ref<BattleStatus_Offline>& status) {
  const auto result =
      std::make_shared<Dictionary>(CalcBattleResult(*status, PremiumSnapshot::Of(status->premiumList), LocalPlayer()));
  Report(*status, *result);
  DigestResultLocal(*result);
  return result;
}
DictionaryRef BattleResultCalcSimulator::CalcBattleResult_Online(const std::string& jsonStatus,
                                                                 Ref<BattleStatus>& status) {
  const Value told = Json::Parse(jsonStatus);
  const auto online = BattleStatus_Online::Read(told.Entries(), HashCodeMgr::PlayerHashCode, UserProfile::Inst()->id);
  status = online ? online : New<BattleStatus_Online>();
  if (!online) {
    Log::Warning("The room's server has told nothing of this player's battle.");
    return std::make_shared<Dictionary>();
  }
  const auto controller = BattlefieldMgr::Exist() ? BattlefieldMgr::Inst()->GameController : nullptr;
  if (const auto ranked = controller.As<Realtime::SCController>()) ranked->FreezeRank(told.Entries());
  const auto result = std::make_shared<Dictionary>(CalcBattleResult(*online, online->premium, LocalPlayer()));
  GameAnalysis::WeaponConsume(FightConsumeMgr::GetConsumeWeapon(), online->gameMode);
  if (!online->isPaid) DigestResultLocal(*result);
  GameAnalysis::GA_OnlineBattleFinish(online, *result);
  return result;
}
