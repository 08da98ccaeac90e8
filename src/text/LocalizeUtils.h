#pragma once
#include <string>

#include "config/ParameterType.h"
#include "config/economy/RepositoryCfgRes.h"
#include "config/modes/CareerDisplayItem.h"
#include "config/modes/TutorialHint.h"
#include "config/places/TerrainName.h"
#include "config/planes/PlaneCategory.h"
#include "config/planes/PlaneEtcInfo.h"
#include "config/planes/PlaneNature.h"
#include "config/planes/PlaneState.h"
#include "core/content/GameConfig.h"

enum class GameMode;

/// What ids, modes and codes are called in the player's language. The keys of the language tables are made here. Names
/// and words of other players lose their tags before they come into a coloured line.
class LocalizeUtils {
 public:
  // ---- planes
  static std::string GetPlaneName(int planeId);
  static std::string GetPlaneCode(int planeId);
  static std::string GetPlaneIntro(int planeId);
  static std::string GetPlanePara(ParameterType type);
  static std::string GetPlaneNature(PlaneNature nature);
  static std::string GetPlaneCategoryLabel(PlaneCategory category);
  static std::string GetPlaneCatTextColor(PlaneCategory category);
  /// What the player still has to do for it.
  static std::string GetPlaneLockTip(PlaneState state, PlaneUnlockType unlockType, const Value& unlockArg);
  static std::string GetEnemyPlaneName(int planeId);

  // ---- weapons and refits
  static std::string GetWeaponName(int weaponId);
  static std::string GetWeaponEffectAttr(ParameterType type);
  static std::string GetWeaponAmmoStr(int amount);
  static std::string GetTechName(int techId);
  static std::string GetTechPara(ParameterType type);
  static std::string GetEquipmentType(int equipId);
  static std::string GetEquipmentTypeName(int equipId);
  static std::string GetEquipmentName(int equipId, int star);
  static std::string GetCoatName(int coatId);

  // ---- modes
  static std::string GetGameModeName(GameMode mode);
  static std::string GetGameModeSubTitle(GameMode mode, const std::string& extraKey);
  static std::string GetGameModeInfo(GameMode mode, const List& values);
  static std::string GetGameModeDes(GameMode mode);
  static std::string GetGameModeRule(GameMode mode);
  static std::string GetMainGameModeName(const std::string& mainMode);
  static std::string GetTerrainName(TerrainName terrain);
  /// What a mission of the career is about. `time` is how its seconds are written.
  static std::string GetCareerMission(const CareerDisplayItem& item, const std::string& time);
  static std::string GetShipName(int missionId);
  static std::string GetNavalBattleMissionName(int missionId);
  static std::string GetNavalBattleMissionName_UppderCase(int missionId);
  static std::string GetSelectPlaneTitle(GameMode mode, PlaneCategory category);
  static std::string GetSelectPlaneDes(GameMode mode, PlaneCategory category);
  static std::string GetTutorialHint(TutorialHint hint);
  static std::string GetFunctionName(int functionId);

  // ---- shop and rewards
  static std::string GetIAPName(const std::string& primaryKey);
  static std::string GetDiamondPackName(int tag);
  static std::string GetOfferName(const std::string& tag);
  /// "DD_12" is weapon 12, "FJ_101" plane 101, and so on.
  static std::string GetRewardName(const std::string& rewardId);
  static std::string GetRewardDes(const std::string& rewardId);
  static std::string GetItemDes(const Ref<RepositoryCfgRes>& item);
  static std::string GetLuckyChestName(int chestId);
  static std::string GetStoreResExchangeTitle(const std::string& resId);
  static std::string GetResNameByResId(const std::string& resId);
  /// The name of money; any other cost type comes back as it is.
  static std::string GetResDetails(const std::string& costType);
  static std::string GetDiscount(float discount);
  static std::string GetBoostBuff(int premiumId);
  /// The same in one colour. `id` is greater by 1 than the boost's.
  static std::string GetBoostTips(int id);
  static std::string GetUnlimitedText();

  // ---- activities and tasks
  static std::string GetAchievementName(const std::string& tag);
  static std::string GetAchievementDesc(const std::string& tag, const List& values);
  static std::string GetActivityTheme(const std::string& tag);
  static std::string GetActivityTitle(const std::string& tag);
  static std::string GetActivityHead(const std::string& tag);
  static std::string GetActivitySubHead(const std::string& tag);
  static std::string GetActivityDes(const std::string& tag);
  static std::string GetSevenDayTitle(int number);
  static std::string GetSevenDayInfo(int number);
  static std::string GetNewbieBtnName(int number);
  static std::string GetNewbieBtnInfo(int number);
  static std::string GetNewbieContextInfo(int number, const std::string& duration);
  static std::string GetPopPageTitleInfo(bool isDailySign, int amount);
  static std::string GetNumberWithChinese(int day);
  static std::string GetTaskName(int target);
  static std::string GetTaskDes(int target, int amount);
  static std::string GetHelmetTaskName(int taskId);
  static std::string GetHelmetTaskDes(int taskId, const List& values);
  /// What an activity asks for: "CZS" is to spend this many diamonds.
  static std::string GetComSumName(const std::string& code, double target);
  static std::string GetHolidayTitle(const std::string& holiday);
  static std::string GetHolidayTip(const std::string& holiday);

  // ---- players and teams
  static std::string GetMilitaryRank(const std::string& rank);
  static std::string GetBossMilitaryRank(int level);
  /// "Captain Lv20"
  static std::string GetBossRankAndLevel(int level);
  static std::string GetTeamType(int type);
  static std::string GetTeamTitle(int title);
  static std::string GetTeamOperation(const std::string& operation, const List& values);
  static std::string GetTeamMessager(const std::string& message, const List& values);
  /// For a date as servers write it: "2019-03-09 10:00:00". Any other text comes back as it is.
  static std::string GetSeasonTime(const std::string& time);
  static std::string GetAvatarName(const std::string& avatarId, int type);
  static std::string GetAvatarBoxName(const std::string& boxId, int type);

  // ---- lines of news
  /// A chat message on the main page: cut to one line.
  static std::string GetBroadcastChatMsg(const std::string& alias, const std::string& content,
                                         const std::string& channel);
  /// What of the content fits behind the prefix.
  static std::string InterceptionMsg(const std::string& prefix, const std::string& content);
  static std::string GetLuckyCongratulateText(const std::string& player, int planeId, bool fromExchange);
  /// Without a killer, the victim crashed.
  static std::string GetKillInfo(const std::string& killer, const std::string& victim, bool killerIsMate,
                                 bool victimIsMate, bool victimIsPlane);
  static std::string GetFieldPlayerStateInfo(const std::string& alias, const std::string& key, bool isMate);
  static std::string GetFlagInfo(const std::string& text, bool isMate);
  static std::string GetCommandInfo(const std::string& alias, int commandId);
  static constexpr const char* INGAMEREDHEXCOLORTAG = "<color=#FB7777FF>";   // enemies
  static constexpr const char* INGAMEBLUEHEXCOLORTAG = "<color=#5CBFF7FF>";  // mates

  // ---- servers
  static std::string GetRequestResult(int code, const std::string& errorMessage);
  static std::string GetAcountResult(int code);
  static std::string GetRateTitle(const std::string& channelId);
  static std::string GetServerName(GameFramework::ServerRegion region);
};
