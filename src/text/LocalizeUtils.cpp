#include "text/LocalizeUtils.h"

#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/settings/UIMiscCfgData.h"
#include "core/data/RegexPools.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "server/player/ProfileUtils.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/TextInterceptionMgr.h"

using Tarn::TimeFormatter, Tarn::TimeManager;

template <class... A>
static std::string Look(const std::string& key, const A&... values) {
  return LanguageManager::GetValue(key, values...);
}
template <class... A>
static std::string LookId(const char* start, int id, const A&... values) {
  return LanguageManager::GetValue(start + std::to_string(id), values...);
}

/// The key that counts for numbers below a limit.
struct Band {
  int End;
  const char* Key;
};
/// Empty for numbers above all of them.
static std::string LookBand(int number, std::initializer_list<Band> bands, const Value& value = {}) {
  for (const Band& band : bands) {
    if (number < band.End) return Look(band.Key, value);
  }
  return {};
}

static constexpr int kNoEnd = std::numeric_limits<int>::max();

// ---------------------------------------------------------------- planes

static std::string PlaneText(const char* start, int planeId) {
  return Look(start + CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(planeId));
}
std::string LocalizeUtils::GetPlaneName(int planeId) { return planeId == 0 ? "" : PlaneText("planeName_", planeId); }
std::string LocalizeUtils::GetPlaneCode(int planeId) { return planeId == 0 ? "" : PlaneText("planeCode_", planeId); }
std::string LocalizeUtils::GetPlaneIntro(int planeId) { return PlaneText("planeIntro_", planeId); }
std::string LocalizeUtils::GetPlanePara(ParameterType type) { return Look("para_" + EnumName(type)); }
std::string LocalizeUtils::GetPlaneNature(PlaneNature nature) { return Look("pNature_" + EnumName(nature)); }
std::string LocalizeUtils::GetEnemyPlaneName(int planeId) { return LookId("ENEMY_", planeId); }

struct PlaneClass {
  const char* Label;
  const char* Color;
};
static PlaneClass ClassOf(PlaneCategory category) {
  switch (category) {
    case PlaneCategory::B:
      return {"Common", "#40C2F4FF"};
    case PlaneCategory::A:
      return {"Rare", "#32A928FF"};
    case PlaneCategory::S:
      return {"Epic", "#CA42CBFF"};
    case PlaneCategory::X:
      return {"Legendary", "#F32E23FF"};
    default:
      return {"AlreadyHave", "#FFFFFF"};
  }
}
std::string LocalizeUtils::GetPlaneCategoryLabel(PlaneCategory category) { return Look(ClassOf(category).Label); }
std::string LocalizeUtils::GetPlaneCatTextColor(PlaneCategory category) { return ClassOf(category).Color; }

std::string LocalizeUtils::GetPlaneLockTip(PlaneState state, PlaneUnlockType unlockType, const Value& unlockArg) {
  if (state != PlaneState::BuyEarly && state != PlaneState::Locked) return {};
  switch (unlockType) {
    case PlaneUnlockType::level:
      return Look("LevelLock", unlockArg);
    case PlaneUnlockType::starNum:
      return Look("StarLock", unlockArg);
    case PlaneUnlockType::medal:
      return Look("MedalLock", unlockArg);
    default:
      return {};
  }
}

// ---------------------------------------------------------------- weapons and refits

std::string LocalizeUtils::GetWeaponName(int weaponId) { return LookId("weaponName_", weaponId); }
std::string LocalizeUtils::GetWeaponEffectAttr(ParameterType type) { return Look("weAttr_" + EnumName(type)); }
std::string LocalizeUtils::GetWeaponAmmoStr(int amount) {
  return LocalNumbers::Format("<color=#5cff6a>+{0}</color> <color=#9DD9EFFF>{1}</color>", amount, Look("AMMO"));
}
std::string LocalizeUtils::GetTechName(int techId) { return LookId("techName_", techId); }
std::string LocalizeUtils::GetTechPara(ParameterType type) { return Look("techPara_" + EnumName(type)); }

static std::string LookOne(std::span<const char* const> keys, int number) {
  return number >= 1 && number <= std::ssize(keys) ? Look(keys[number - 1]) : "";
}
std::string LocalizeUtils::GetEquipmentType(int equipId) {
  static constexpr const char* keys[] = {"equipType_engine", "equipType_airfoil", "equipType_armor", "equipType_radar"};
  return LookOne(keys, equipId);
}
std::string LocalizeUtils::GetEquipmentTypeName(int equipId) {
  static constexpr const char* keys[] = {"Engine", "Airfoil", "ARMOR", "Radar"};
  return LookOne(keys, equipId);
}
std::string LocalizeUtils::GetEquipmentName(int equipId, int star) {
  return LookId("equipName_", equipId * 100 + std::max(1, star));
}
std::string LocalizeUtils::GetCoatName(int coatId) {
  return coatId % 10 < 1 ? Look("StandardPainting") : LookId("TZ_", coatId);
}

// ---------------------------------------------------------------- modes

std::string LocalizeUtils::GetGameModeName(GameMode mode) {
  return Look(EnumName(mode) + (GameModeHelper::IsRaceMode(mode) ? "_Name" : ""));
}
std::string LocalizeUtils::GetGameModeSubTitle(GameMode mode, const std::string& extraKey) {
  return Look("GameTarget_" + EnumName(mode) + extraKey);
}
std::string LocalizeUtils::GetGameModeInfo(GameMode mode, const List& values) {
  return Look(EnumName(mode) + "_Info", values);
}
std::string LocalizeUtils::GetGameModeDes(GameMode mode) { return Look(EnumName(mode) + "_Des"); }
std::string LocalizeUtils::GetGameModeRule(GameMode mode) { return Look("Rule_" + EnumName(mode)); }
std::string LocalizeUtils::GetMainGameModeName(const std::string& mainMode) { return Look("MainGameMode_" + mainMode); }
std::string LocalizeUtils::GetCareerMission(const CareerDisplayItem& item, const std::string& time) {
  switch (item.DType) {
    case CareerDisplayType::BossLv:
      return GetBossRankAndLevel(item.Para);
    case CareerDisplayType::Wave:
      return LanguageManager::GetAddColonValue("Wave", AppendPos::Rear) + LocalNumbers::Text(item.Para);
    case CareerDisplayType::Enemy:
      return GetEnemyPlaneName(item.Para);
    case CareerDisplayType::Time:
      return LanguageManager::GetAddColonValue("Time", AppendPos::Rear) + time;
  }
  return "";
}
std::string LocalizeUtils::GetTerrainName(TerrainName terrain) { return Look("Terrain_" + EnumName(terrain)); }
std::string LocalizeUtils::GetShipName(int missionId) { return LookId("ShipName_", missionId); }
std::string LocalizeUtils::GetNavalBattleMissionName(int missionId) { return LookId("MissionName_", missionId); }
std::string LocalizeUtils::GetNavalBattleMissionName_UppderCase(int missionId) {
  return LookId("MISSIONNAME_", missionId);
}

/// Whether the mode is flown with one plane. In the others players choose three.
static bool IsForOnePlane(GameMode mode) {
  return mode >= GameMode::REALTIME_ACT_BDB && mode <= GameMode::REALTIME_FREE_FLIGHT;
}
std::string LocalizeUtils::GetSelectPlaneTitle(GameMode mode, PlaneCategory category) {
  switch (mode) {
    case GameMode::LEVEL_RACE:
      return Look("PlaneUseInLevelRaceHint", EnumName(category));
    case GameMode::LEVEL_RACE_X2:
      return Look("PlaneUseInLevelRaceX2Hint", EnumName(category));
    case GameMode::LABS_NAVAL_BATTLE:
      return Look("MissionModeChoosePlaneTitle", EnumName(category));
    default:
      return Look(IsForOnePlane(mode) ? "Choose1PlaneTopMsg" : "Choose3PlaneTopMsg", GetGameModeName(mode));
  }
}
std::string LocalizeUtils::GetSelectPlaneDes(GameMode mode, PlaneCategory category) {
  switch (mode) {
    case GameMode::LEVEL_RACE:
      return Look("LevelRaceChooseTip", EnumName(category));
    case GameMode::LEVEL_RACE_X2:
      return Look("LevelRaceX2ChooseTip", EnumName(category));
    case GameMode::LABS_NAVAL_BATTLE:
      return Look("MissionModeChoosePlaneTip");
    default:
      return Look(IsForOnePlane(mode) ? "Choose1PlaneTip" : "Choose3PlaneTip", GetGameModeName(mode));
  }
}

std::string LocalizeUtils::GetTutorialHint(TutorialHint hint) { return Look("tHint_" + EnumName(hint)); }

std::string LocalizeUtils::GetFunctionName(int functionId) {
  static constexpr const char* keys[] = {"Research",
                                         "REALTIME_VER_2V2",
                                         "CarrerModeTitle",
                                         "Team",
                                         "MissionModeUnlock",
                                         "SingleActiveMode",
                                         "REALTIME_ACT_MELEE",
                                         "REALTIME_ACT_SC",
                                         "REALTIME_ACT_CFB",
                                         "REALTIME_ACT_BDB",
                                         "REALTIME_ACT_TSC",
                                         "Friends",
                                         "GlobalChat",
                                         "Function_Give",
                                         "Mission",
                                         "REALTIME_VER_4V4",
                                         "REALTIME_VER_1V1",
                                         "Store"};
  return LookOne(keys, functionId - 1000);
}

// ---------------------------------------------------------------- shop and rewards

std::string LocalizeUtils::GetIAPName(const std::string& primaryKey) { return Look("IAP_" + primaryKey); }
std::string LocalizeUtils::GetDiamondPackName(int tag) {
  return tag == 1 ? Look("DiamondPack_1") : LookId("IAP_", tag);
}
std::string LocalizeUtils::GetOfferName(const std::string& tag) { return Look(tag + "Offer"); }
std::string LocalizeUtils::GetStoreResExchangeTitle(const std::string& resId) { return Look("Exchange_" + resId); }
std::string LocalizeUtils::GetDiscount(float discount) { return Look("Discount_" + NumberText(discount)); }
std::string LocalizeUtils::GetUnlimitedText() { return Look("∞"); }
std::string LocalizeUtils::GetLuckyChestName(int chestId) {
  return LookBand(chestId, {{3, "RareChest"}, {5, "EpicChest"}, {7, "LegendaryChest"}});
}

/// An id like "DD_12".
struct RewardId {
  explicit RewardId(const std::string& id) {
    const auto parts = Split(id, '_');
    Type = parts[0];
    if (parts.size() > 1) Part = parts[1];
    Number = ParseNumber<int>(Part).value_or(0);
    if (Type != "S0") return;
    const double now = TimeManager::Inst()->ServerTimestamp();
    Type = Format("S{0}", CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonOfCard(Type, now));
  }
  /// "S2_30" has 30 levels of season 2.
  bool IsSeasonCard() const { return CfgDataUtils::IsSeasonCardPrefix(Type); }
  std::string Season() const { return Type.substr(1); }

  std::string Type, Part;
  int Number;
};

/// The keys for rewards that need no numbers; "{0}" is the whole id.
struct RewardKeys {
  std::string_view Type;
  const char* Name;
  const char* Description;
};
static constexpr RewardKeys kRewards[] = {
    {"gold", "Res_gold", "TapTipGold"},
    {"diamond", "Res_diamond", "TapTipDiamond"},
    {"powerFragment", "Res_powerFragment", "TapTipEnegryFragment"},
    {"powerShard", "Res_powerShard", "TapTipEnegryShard"},
    {"powerCrystal", "Res_powerCrystal", "TapTipEnergyCrystal"},
    {"darkCrystal", "Res_darkCrystal", "TapTipDarkEnergyCrystal"},
    {"coinF", "coinF", "{0}_Des"},
    {"coinL", "coinL", "{0}_Des"},
    {"keyC", "keyC", "{0}_Des"},
    {"YG", "{0}", "YG_Des"},
    {"DJ", "{0}", nullptr},
    {"VIP", "{0}", nullptr},
    {"GMK", "{0}", "{0}_Des"},
    {"DB", "{0}", "{0}_Des"},
    {"XK", "{0}", "{0}_Des"},
    {"TZ", "{0}", "{0}_Des"},
    {"FJ", nullptr, "{0}_Des"},
    {"liveness", "TodayActivePoint", "TodayActivePoint_Des"},
    {"helmetScore", "TopGunPoint", "TopGunPoint_Des"},
};
static const char* FindKey(const std::string& type, const char* RewardKeys::*key) {
  const auto* keys = std::ranges::find(kRewards, type, &RewardKeys::Type);
  return keys == std::end(kRewards) ? nullptr : keys->*key;
}

std::string LocalizeUtils::GetRewardName(const std::string& rewardId) {
  const RewardId id(rewardId);
  if (id.Type == "DD") return GetWeaponName(id.Number);
  if (id.Type == "FJ") return GetPlaneName(id.Number);
  if (const char* key = FindKey(id.Type, &RewardKeys::Name)) return Look(Format(key, rewardId));
  return id.IsSeasonCard() ? Look("JFK", id.Season(), id.Part) : "";
}

std::string LocalizeUtils::GetRewardDes(const std::string& rewardId) {
  const RewardId id(rewardId);
  if (id.Type == "DD") {
    return LookBand(id.Number, {{20, "Weapon_Missile_Des"},
                                {30, "Weapon_Cannon_Des"},
                                {40, "Weapon_MissileGr_Des"},
                                {50, "Weapon_Interference_Des"}});
  }
  if (id.Type == "DJ") {
    // The last digit says how long: 1 is half an hour, 2 to 9 are 1 to 8 hours.
    const int digit = id.Number % 10;
    const int seconds = digit == 1 ? 1800 : (digit - 1) * 3600;
    return LookBand(id.Number, {{10, "DJ_ExpDes"}, {20, "DJ_GoldDes"}, {30, "DJ_AttackDes"}, {40, "DJ_ArmorDes"}},
                    TimeFormatter::FormatTime(seconds, TimeFormatter::TimeUnitType::t1));
  }
  if (id.Type == "VIP") {
    const auto item = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(rewardId);
    return item ? GetItemDes(item) : "";
  }
  if (const char* key = FindKey(id.Type, &RewardKeys::Description)) return Look(Format(key, rewardId));
  return id.IsSeasonCard() ? Look("GetJFKTip", id.Season(), id.Part) : "";
}

std::string LocalizeUtils::GetItemDes(const Ref<RepositoryCfgRes>& item) {
  const RewardId id(item->id);
  const auto duration = [&] {
    return TimeFormatter::FormatTimeForPvpBounds(item->effectDuration, TimeFormatter::TimeUnitType::t1);
  };
  if (id.Type == "YG") return Look("YG_Des");
  if (id.Type == "VIP") return Look("VIP_Des", duration());
  if (id.Type == "DJ") {  // items have other ranges of numbers than rewards
    return LookBand(id.Number, {{4, "DJ_ExpDes"}, {14, "DJ_GoldDes"}, {24, "DJ_AttackDes"}, {kNoEnd, "DJ_ArmorDes"}},
                    duration());
  }
  if (id.Type.starts_with('S')) return Look("JFK_Des", id.Type, id.Part);
  return Look(item->id + "_Des");
}

std::string LocalizeUtils::GetResNameByResId(const std::string& resId) {
  static const Pattern seasonCard("^S\\d+_\\d+$");
  const std::string key = CfgDataCollection::Get<UIMiscCfgData>()->GetResNameKeyWithResId(resId);
  if (key.find(',') == key.npos || !seasonCard.Matches(resId)) return Look(key);
  const RewardId id(resId);
  return Look("JFK", id.Season(), id.Part);
}

std::string LocalizeUtils::GetResDetails(const std::string& costType) {
  if (costType == "gold") return Look("Gold");
  return costType == "diamond" ? Look("Diamond") : costType;
}

/// A boost, and how much more it gives.
struct Boost {
  explicit Boost(int premiumId) {
    static constexpr const char* keys[] = {"BuffBonus_Exp", "BuffBonus_Gold", "BuffBonus_Damage", "BuffBonus_Armor"};
    if (premiumId < 1 || premiumId > std::ssize(keys)) return;
    const auto& table = CfgDataCollection::Get<PremiumCfgData>();
    const auto premium = table->GetPremium(table->GetPremiumType(premiumId));
    if (!premium) return;
    Key = keys[premiumId - 1];
    const float more = premiumId < 3 ? premium->Affect - 1 : premium->Affect;
    IsShare = premiumId < 4;
    More = LocalNumbers::Format(IsShare ? "{0:0.##%}" : "{0}", more);
  }

  const char* Key = nullptr;  // none for an unknown one
  std::string More;
  bool IsShare = false;
};

std::string LocalizeUtils::GetBoostBuff(int premiumId) {
  const Boost boost(premiumId);
  if (!boost.Key) return {};
  if (boost.IsShare) {
    return Format("<color=#AAB3C6FF>{0}</color><color=#F5E985FF>+{1}</color>", Look(boost.Key), boost.More);
  }
  return Format("<color=#AAB3C6FF>{0}</color>", Look(boost.Key, Format("<color=#F5E985FF>{0}</color>", boost.More)));
}
std::string LocalizeUtils::GetBoostTips(int id) {
  const Boost boost(id - 1);
  if (!boost.Key) return {};
  return boost.IsShare ? Look(boost.Key) + boost.More : Look(boost.Key, boost.More);
}

// ---------------------------------------------------------------- activities and tasks

std::string LocalizeUtils::GetAchievementName(const std::string& tag) { return Look("AchievementName_" + tag); }
std::string LocalizeUtils::GetAchievementDesc(const std::string& tag, const List& values) {
  return Look("AchievementDesc_" + tag, values);
}
std::string LocalizeUtils::GetActivityTheme(const std::string& tag) { return Look("ActTheme_" + tag); }
std::string LocalizeUtils::GetActivityTitle(const std::string& tag) { return Look("ActTitle_" + tag); }
std::string LocalizeUtils::GetActivityHead(const std::string& tag) { return Look("ActHead_" + tag); }
std::string LocalizeUtils::GetActivitySubHead(const std::string& tag) { return Look("ActSubHead_" + tag); }
std::string LocalizeUtils::GetActivityDes(const std::string& tag) { return Look("ActDes_" + tag); }
std::string LocalizeUtils::GetSevenDayTitle(int number) { return LookId("SevenDayTitle_", number); }
std::string LocalizeUtils::GetSevenDayInfo(int number) { return LookId("SevenDayInfo_", number); }
std::string LocalizeUtils::GetNewbieBtnName(int number) { return LookId("NewbieName_", number); }
std::string LocalizeUtils::GetNewbieBtnInfo(int number) { return LookId("NewbieInfo_", number); }
std::string LocalizeUtils::GetNewbieContextInfo(int number, const std::string& duration) {
  if (number != 1) return LookId("NewbieContextInfo_", number, duration);
  const bool isInYuan = ProfileUtils::GetCurrencySymbol() == CurrencySymbol::CNY;
  return Look(isInYuan ? "NewbieContextInfo_1" : "NewbieContextInfo_1Global");
}
std::string LocalizeUtils::GetPopPageTitleInfo(bool isDailySign, int amount) {
  return Look(isDailySign ? "DailySignReward" : "NewbieTitle", amount);
}
std::string LocalizeUtils::GetNumberWithChinese(int day) { return LookId("day_", day); }

/// Tasks above 1000 come in groups of ten that share their texts.
static std::string TaskKey(const char* start, int target) {
  return start + Format("{0:D4}", target > 1000 ? target - target % 10 + 1 : target);
}
std::string LocalizeUtils::GetTaskName(int target) { return Look(TaskKey("DTT_", target)); }
std::string LocalizeUtils::GetTaskDes(int target, int amount) { return Look(TaskKey("DTD_", target), amount); }
std::string LocalizeUtils::GetHelmetTaskName(int taskId) { return LookId("TopGunMission_", taskId); }
std::string LocalizeUtils::GetHelmetTaskDes(int taskId, const List& values) {
  return LookId("TopGunMissionDes_", taskId, values);
}

std::string LocalizeUtils::GetComSumName(const std::string& code, double target) {
  struct Target {
    std::string_view Code;
    const char* Key;
    const char* Spent;  // what has to be spent; none for all else
  };
  static constexpr Target targets[] = {
      {"CJB", "ActTarget_Consume", "TapTipGoldTitle"},
      {"CZS", "ActTarget_Consume", "Diamond"},
      {"CPS", "ActTarget_Consume", "EnergyStones"},
      {"CT", "ActTarget_Consume", "coinF"},
      {"CLC", "ActTarget_Consume", "coinL"},
      {"CK", "ActTarget_Consume", "keyC"},
      {"GFJ", "ActTarget_GLJ", nullptr},
      {"GTZ", "ActTarget_GTZ", nullptr},
      {"CEP", "ActTarget_CEP", nullptr},
      {"UEP", "ActTarget_UEP", nullptr},
      {"AEP", "ActTarget_AEP", nullptr},
      {"UTC", "ActTarget_UTC", nullptr},
      {"OLC", "ActTarget_OLC", nullptr},
  };
  const auto* row = std::ranges::find(targets, code, &Target::Code);
  if (row == std::end(targets)) return {};
  return row->Spent ? Look(row->Key, Look(row->Spent), target) : Look(row->Key, target);
}

std::string LocalizeUtils::GetHolidayTitle(const std::string& holiday) { return Look(holiday); }
std::string LocalizeUtils::GetHolidayTip(const std::string& holiday) { return Look(holiday + "_Tip"); }

// ---------------------------------------------------------------- players and teams

std::string LocalizeUtils::GetMilitaryRank(const std::string& rank) { return Look("Military_" + rank); }
std::string LocalizeUtils::GetBossMilitaryRank(int level) {
  return LookBand(
      level,
      {{14, "Military_Sergeant"}, {26, "Military_Captain"}, {38, "Military_Colonel"}, {kNoEnd, "Military_General"}});
}
std::string LocalizeUtils::GetBossRankAndLevel(int level) {
  return GetBossMilitaryRank(level) + " " + Look("LV") + LocalNumbers::Text(level);
}
std::string LocalizeUtils::GetTeamType(int type) { return LookId("TeamType", type); }
std::string LocalizeUtils::GetTeamTitle(int title) { return LookId("TeamTitle", title); }
std::string LocalizeUtils::GetTeamOperation(const std::string& operation, const List& values) {
  return Look("Team_" + operation, values);
}
std::string LocalizeUtils::GetTeamMessager(const std::string& message, const List& values) {
  return GetTeamOperation(message, values);
}

std::string LocalizeUtils::GetSeasonTime(const std::string& time) {
  if (!RegexPools::TimeFormatRegex.Matches(time)) return time;
  const bool isFirst = ParseNumber<int>(time.substr(8, 2)).value_or(0) < 10;  // of the month's two seasons
  return LookId("TeamLeaderboardSeasonTitle_", isFirst ? 1 : 2, time.substr(0, 4), time.substr(5, 2));
}

std::string LocalizeUtils::GetAvatarName(const std::string& avatarId, int type) {
  switch (type) {
    case AvatarInfo::Free:
      return Look("FreeAvatar");
    case AvatarInfo::Flag:
      return Look("FlagAvatar");
    case AvatarInfo::ForSale:
    case AvatarInfo::Timed:
      return Look("TX_" + avatarId);
    case AvatarInfo::ForVips:
      return Look("TX_4001");
    default:
      return {};
  }
}
std::string LocalizeUtils::GetAvatarBoxName(const std::string& boxId, int type) {
  switch (type) {
    case AvatarBoxInfo::Free:
      return Look("FreeFrame");
    case AvatarBoxInfo::ForSale:
    case AvatarBoxInfo::Timed:
      return Look("XK_" + boxId);
    case AvatarBoxInfo::ForVips:
      return Look("PremiumFrame");
    default:
      return {};
  }
}

// ---------------------------------------------------------------- lines of news

std::string LocalizeUtils::GetBroadcastChatMsg(const std::string& alias, const std::string& content,
                                               const std::string& channel) {
  struct Channel {
    std::string_view Name;
    const char* Label;
    const char* Color;
  };
  static constexpr Channel channels[] = {{"world", "OnlinePage_0", "#FAB73CFF"},
                                         {"team", "OnlinePage_1", "#59CD32FF"},
                                         {"group", "OnlinePage_3", "#37A1F4FF"}};
  const auto* from = std::ranges::find(channels, channel, &Channel::Name);
  if (from == std::end(channels)) return {};

  const std::string label = Look(from->Label), colon = LanguageManager::GetLanguageColon();
  const std::string name = InputFilter::OneLine(alias);
  const std::string shown = InterceptionMsg("[" + label + "]" + name + colon, InputFilter::OneLine(content));
  return Format("<color={0}>[{1}]</color><color=#AAC5CCFF>{2}</color>{3}{4}", from->Color, label, name, colon, shown);
}

std::string LocalizeUtils::InterceptionMsg(const std::string& prefix, const std::string& content) {
  const std::string line = TextInterceptionMgr::InterceptionText(prefix + content, 905, 28, 0);
  return line.starts_with(prefix) ? line.substr(prefix.size()) : "";
}

std::string LocalizeUtils::GetLuckyCongratulateText(const std::string& player, int planeId, bool fromExchange) {
  const PlaneCategory category = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
  const std::string start = "<color=" + GetPlaneCatTextColor(category) + ">";
  return Look(fromExchange ? "ExchangePlanesAnnouncement" : "GetPlanesAnnouncement",
              "<color=#9DB9C7FF>" + InputFilter::OneLine(player) + "</color> ",
              start + Look("PlaneClass", EnumName(category)) + "</color> ", start + GetPlaneName(planeId) + "</color>");
}

static std::string InSideColor(const std::string& name, bool isMate, const char* end) {
  const char* tag = isMate ? LocalizeUtils::INGAMEBLUEHEXCOLORTAG : LocalizeUtils::INGAMEREDHEXCOLORTAG;
  return tag + InputFilter::OneLine(name) + end;
}

std::string LocalizeUtils::GetKillInfo(const std::string& killer, const std::string& victim, bool killerIsMate,
                                       bool victimIsMate, bool victimIsPlane) {
  if (killer.empty()) return Look("Crashed", InSideColor(victim, victimIsMate, " </color>"));
  return Look(victimIsPlane ? "Killed" : "Destroyed", InSideColor(killer, killerIsMate, "</color>"),
              InSideColor(victim, victimIsMate, "</color>"));
}
std::string LocalizeUtils::GetFieldPlayerStateInfo(const std::string& alias, const std::string& key, bool isMate) {
  return Look(key, InSideColor(alias, isMate, " </color>"));
}
std::string LocalizeUtils::GetFlagInfo(const std::string& text, bool isMate) {
  return InSideColor(text, isMate, " </color>");
}
std::string LocalizeUtils::GetCommandInfo(const std::string& alias, int commandId) {
  return InSideColor(alias, true, "") + LanguageManager::GetLanguageColon() + "</color>" +
         LookId("Commands_", commandId + 1);
}

// ---------------------------------------------------------------- servers

/// Servers may know more codes than there are texts.
static std::string LookResult(const char* start, int code, const std::string& errorMessage) {
  const std::string key = start + std::to_string(code);
  return LanguageManager::ContainsKey(key) ? Look(key, errorMessage) : Look("RequestFailed", std::to_string(code));
}
std::string LocalizeUtils::GetRequestResult(int code, const std::string& errorMessage) {
  return LookResult("RequestResult_", code, errorMessage);
}
std::string LocalizeUtils::GetAcountResult(int code) { return LookResult("AcountResult_", code, ""); }
std::string LocalizeUtils::GetRateTitle(const std::string& channelId) {
  const std::string key = "RateTitle_" + channelId;
  return Look(LanguageManager::ContainsKey(key) ? key : "RateTitle");
}
std::string LocalizeUtils::GetServerName(GameFramework::ServerRegion region) {
  return Look("Server" + EnumName(region));
}
