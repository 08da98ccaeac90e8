/*
 * Turns ids, enum values and tags into the names that reports use. A method typically joins a
 * prefix and an id into a key, and TryGetValue looks it up in one of the tables of GameAnalysName.
 * Since a missing key comes back unchanged, a gap in the tables shows up in the report as the key
 * itself. Some names are fixed here instead: those of certain avatar boxes, the draws from chests,
 * one weapon and the spending tasks.
 */
#include "platform/GAHelper.h"

#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/content/Loader.h"
#include "core/data/Find.h"
#include "engine/text/Text.h"
#include "platform/IAPFestivalGiftCfgData.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "server/player/ProfileMgr.h"

using namespace GA;

Ref<GameAnalysName> GAHelper::AllNames() { return Loader::SettingsOrDefaults<GameAnalysName>("GameAnalysName"); }

std::string GAHelper::TryGetValue(const GameAnalysName::Names& names, const std::string& key) {
  // Searched with find, so that asking for an unknown key adds nothing to the table.
  const auto name = names.find(key);
  return name == names.end() ? key : name->second;
}
/// What reports call a thing. The two parts make its key: "planeName_" and "J7".
std::string GAHelper::Common(const std::string& prefix, const Value& id) {
  return TryGetValue(AllNames()->CommonTxtDic, prefix + id.Text());
}

// ---------------------------------------------------------------- the game

std::string GAHelper::ChannelId2Name(const std::string& channelId) {
  return TryGetValue(AllNames()->ChannelIdNameDic, channelId);
}
std::string GAHelper::GetGameModeName(GameMode mode) {
  // Race modes have their key extended by "_Name"; for the others the bare name of the mode is the
  // key.
  return Common(EnumName(mode), GameModeHelper::IsRaceMode(mode) ? "_Name" : "");
}
std::string GAHelper::GetCareerSubName(GameMode mode) { return Common("", EnumName(mode)); }
std::string GAHelper::GetMissionName(int missionId) {
  return TryGetValue(AllNames()->MissionNameDic, "MissionName_" + std::to_string(missionId));
}
std::string GAHelper::GetBossName(int level) {
  // Tested from the top down, so each limit is the lowest level of its rank: 38 is a General, 37 a
  // Colonel, 25 a Captain and 13 a Sergeant.
  return Common("Military_", level >= 38 ? "General" : level >= 26 ? "Colonel" : level >= 14 ? "Captain" : "Sergeant");
}
std::string GAHelper::GetEnemyName(const std::string& planeModel) { return Common("ENEMY_", planeModel); }

// ---------------------------------------------------------------- planes

std::string GAHelper::GetPlaneName(int planeId) {
  // The key holds the prefab's name, not the number, so the id goes through the plane
  // configuration first.
  return Common("planeName_", CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(planeId));
}
std::string GAHelper::GetPlaneNature(PlaneNature nature) { return Common("pNature_", EnumName(nature)); }
std::string GAHelper::GetCoatName(int coatId) {
  const std::string key = "TZ_" + std::to_string(coatId), name = Common("", key);
  // Getting the key back means that the table has no such coat, and it is then reported as the
  // standard one. Coat 12, for example, is looked up as "TZ_12".
  return name == key ? "标准涂装" : name;
}
std::string GAHelper::GetWeaponName(int weaponId) {
  // Weapon 34 never reaches the table, so an entry for it there has no effect.
  return weaponId == 34 ? "ASM-61G 虎鲸" : Common("weaponName_", weaponId);
}
std::string GAHelper::GetEquipmentName(int equipment) { return Common("equipName_", equipment); }
std::string GAHelper::GetTechName(int techId) { return Common("techName_", techId); }

// ---------------------------------------------------------------- goods

std::string GAHelper::GetItemNamebyResId(const std::string& resId) { return Common("", resId); }
std::string GAHelper::GetIAPName(const std::string& primaryKey) {
  // Only keys from 500 to 599 can stand for a festival's pack. One that isn't a number counts as 0
  // and takes the ordinary way.
  if (const int key = ParseNumber<int>(primaryKey).value_or(0); key >= 500 && key < 600) {
    const auto gift = CfgDataCollection::Get<Tarn::IAPFestivalGiftCfgData>()->GetActiveFestivalGift();
    // The offer must be running and still open to this player; otherwise the pack keeps its "IAP_"
    // name.
    if (gift && ProfileMgr::Get<IAPRecordProfile>()->CanReceiveHolidayOffer(gift->id))
      return Common(gift->tag, "Offer");
  }
  return Common("IAP_", primaryKey);
}
std::string GAHelper::GetCostTypeName(CostType costType) { return Common("CostName_", EnumName(costType)); }
std::string GAHelper::GetExchangeGoldName(int id) { return Common("Gold_", id); }
// Here the id comes first and the fixed part follows it.
std::string GAHelper::GetPremiumName(const std::string& id) { return Common(id, "_Des"); }
std::string GAHelper::GetAvatarBoxName(const std::string& id, int type) {
  switch (type) {
    case AvatarBoxInfo::Free:
      return "免费头像框";
    case AvatarBoxInfo::ForVips:
      return "高级账号头像框";
    case AvatarBoxInfo::ForSale:
    case AvatarBoxInfo::Timed:
      return Common("XK_", id);
    default:
      // An unknown type gives an empty name, not a key.
      return "";
  }
}
std::string GAHelper::GetChestName(int chestId) { return Common("ChestName_", chestId); }
std::string GAHelper::GetBoxName(int chestId) {
  // Indexed by chest id, two ids to a chest; the empty first entry only shifts the count to start
  // at 1.
  constexpr const char* kChests[] = {"", "稀有宝箱", "稀有宝箱", "史诗宝箱", "史诗宝箱", "传奇宝箱", "传奇宝箱"};
  // Odd ids are single draws and even ones draws of ten, so id 4 becomes 十连抽史诗宝箱. An id outside
  // the table gives the kind of draw alone.
  const std::string draw = chestId % 2 != 0 ? "单抽" : "十连抽";
  return chestId > 0 && chestId < static_cast<int>(std::size(kChests)) ? draw + kChests[chestId] : draw;
}

// ---------------------------------------------------------------- tasks

std::string GAHelper::GetOATheme(const std::string& tag) {
  return TryGetValue(AllNames()->OAEventName, "ActTitle_" + tag);
}
std::string GAHelper::GetOATaskName(const std::string& targetType) {
  return TryGetValue(AllNames()->OATaskNameDic, "ActTarget_" + targetType);
}
std::string GAHelper::GetComSumName(const std::string& targetType, float amount) {
  // Left undestroyed at exit, so it stays usable however late a report is made.
  [[clang::no_destroy]] static const std::map<std::string, std::string> kTargets{
      {"CJB", "消耗金币{0}"},       {"CZS", "消耗钻石{0}"},    {"CPS", "消耗能量石{0}"}, {"CT", "消耗友谊币{0}"},
      {"CLC", "消耗幸运币{0}"},     {"CK", "消耗幸运钥匙{0}"}, {"GFJ", "赠送飞机{0}次"}, {"GTZ", "赠送涂装{0}次"},
      {"CEP", "制造装备{0}次"},     {"UEP", "强化装备{0}次"},  {"AEP", "进阶装备{0}次"}, {"UTC", "升级科技{0}次"},
      {"OLC", "打开幸运宝箱{0}次"},
  };
  return Format(Find(kTargets, targetType), amount);
}
std::string GAHelper::GetNewbieCarnivalName(int kind) { return Common("SevenDayTitle_", kind); }
std::string GAHelper::GetDailyCommonTaskName(int taskId) {
  // The last digit is replaced by 1: 1020, 1023 and 1029 all become 1021. Ids up to 1000 stay as
  // they are.
  const int group = taskId > 1000 ? taskId / 10 * 10 + 1 : taskId;  // one task for each amount, ten to a group
  // Padded to four digits, so task 7 is looked up as "DTT_0007".
  return Common("DTT_", Format("{0:D4}", group));
}
std::string GAHelper::GetAchievementName(const std::string& tag) { return Common("AchievementName_", tag); }
std::string GAHelper::GetMilitaryRank(int league) { return Common("Rank_", league); }
