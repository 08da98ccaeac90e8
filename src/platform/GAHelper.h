#pragma once
#include <string>

#include "config/CostType.h"
#include "config/planes/PlaneNature.h"
#include "platform/GameAnalysName.h"

enum class GameMode;

namespace GA {

/// What things are called in reports, whatever language the player reads. Without a name a thing goes by its key.
class GAHelper {
 public:
  static std::string TryGetValue(const GameAnalysName::Names& names, const std::string& key);

  // ---- the game
  static std::string ChannelId2Name(const std::string& channelId);
  static std::string GetGameModeName(GameMode mode);
  static std::string GetCareerSubName(GameMode mode);
  static std::string GetMissionName(int missionId);
  /// A boss is called by his level, which tells his rank.
  static std::string GetBossName(int level);
  static std::string GetEnemyName(const std::string& planeModel);

  // ---- planes
  static std::string GetPlaneName(int planeId);
  static std::string GetPlaneNature(PlaneNature nature);
  static std::string GetCoatName(int coatId);
  static std::string GetWeaponName(int weaponId);
  static std::string GetEquipmentName(int equipment);
  static std::string GetTechName(int techId);

  // ---- goods
  static std::string GetItemNamebyResId(const std::string& resId);
  /// A pack for real money. One of a festival is called after it.
  static std::string GetIAPName(const std::string& primaryKey);
  static std::string GetCostTypeName(CostType costType);
  static std::string GetExchangeGoldName(int id);
  static std::string GetPremiumName(const std::string& id);
  static std::string GetAvatarBoxName(const std::string& id, int type);
  static std::string GetChestName(int chestId);
  /// The kind of draw, and of which chest.
  static std::string GetBoxName(int chestId);

  // ---- tasks
  static std::string GetOATheme(const std::string& tag);
  /// {0} stands for the amount.
  static std::string GetOATaskName(const std::string& targetType);
  static std::string GetComSumName(const std::string& targetType, float amount);
  static std::string GetNewbieCarnivalName(int kind);
  static std::string GetDailyCommonTaskName(int taskId);
  static std::string GetAchievementName(const std::string& tag);
  static std::string GetMilitaryRank(int league);

 private:
  static Ref<GameAnalysName> AllNames();
  static std::string Common(const std::string& prefix, const Value& id);
};

}  // namespace GA
