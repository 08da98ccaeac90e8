#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ResCost.h"
#include "engine/object/Routine.h"
#include "platform/ConsumePoint.h"
#include "server/calls/ChestRewardResponseItem.h"

enum class GameMode;
class BattleStatus_Online;
class CareerTask;
class LevelRaceData;
class LevelRaceX2Data;
class OARewardTaskPeriod;

namespace IAP {
class IAPProduct;
}

namespace GA {

/// A line of what the player has received.
struct RewardContentItem {
  std::string k1;  // the resource's id
  std::string k2;
  int amount = 0;

  std::string ToString() const;
};

/// Reports what players do: what they spend and on what, what they receive and from where, how their battles end.
/// Features call it once the server has agreed. Events before the first `Login` are dropped.
class GameAnalysis {
 public:
  /// Starts the service, once.
  static void Init();
  static bool EnableLog;  // the service's own
  /// The player has logged in to the game.
  static void Login();
  static void SetLevel(int level);

  // ---- events; all that follow below go this way
  /// `needAppendExtraParams` adds how far the player has come.
  static void OnEvent(const std::string& eventName, Dictionary parameters, bool needAppendExtraParams);
  static void OnCustomEvent(const std::string& eventName, const Value& arg);
  static void OnCustomEventWithKey(const std::string& eventName, const std::string& key, const Value& arg,
                                   bool needAppendExtraParams);
  static void OnCustomEventWithParam(const std::string& eventName, const Dictionary& parameters,
                                     bool needAppendExtraParams);
  static void AppendExtraParams(Dictionary& parameters);
  /// The band in which a value lies: "6-10" for 8 in steps of 5.
  static std::string CalcInterval(int value, int step);
  /// The same for medals.
  static std::string PointInterval(int userPoint);
  static std::string GetPlayerLevel();

  // ---- real money
  static void ChargeRequest(const std::string& orderId, const std::string& productId);
  /// Is reported some seconds after the request: the service takes them in this order only.
  static void ChargeSuccess(const std::string& orderId);
  static void PurchaseIAP(const std::string& productId);
  static void GA_RewardPurchaseIAP(const Ref<IAP::IAPProduct>& product);

  // ---- spent on goods
  static void GA_PurchasePlane(const ResCost& price, int planeId, int flag);
  static void GA_PurchasePlaneCoat(const ResCost& price, int coatId);
  static void GA_PurchaseWeapon(const ResCost& price, int weaponId);
  static void GA_PurchaseVip(const ResCost& price, int vipId);
  static void GA_PurchaseAvatar(const ResCost& price, const std::string& id);
  static void GA_PurchaseAvatarBox(const ResCost& price, const std::string& id, int type);
  static void GA_PurchaseStoreItem(const ResCost& price, const std::string& resId);
  static void GA_PurchaseGoldHelmet(int ticketId, int price);
  static void GA_PurchaseGoldhHelmetLevel(const ResCost& price);
  static void GA_LuckyChest(const ResCost& price, const std::string& boxName, bool isMulti);
  static void GA_UserVipCard(int day);
  // ---- on planes
  static void GA_UpgradeTech(const std::vector<ResCost>& priceList, int planeId, int techId, int step);
  static void GA_CreateEquipment(const ResCost& price, int planeId, int equipType);
  static void GA_StrengthenEquipment(const ResCost& price, int planeId, int equipType, int equipLevel, bool isMaxLevel);
  // ---- on others
  static void GA_GivePlaneToOther(const ResCost& cost, int planeId);
  static void GA_GiveCoatToOther(const ResCost& cost, int coatId);
  static void GA_PurchaseChat(const ResCost& cost);
  static void GA_CreateTeam(const ResCost& cost);
  static void GA_UpgradeTeam(const ResCost& cost);
  /// With the flag the player had no card, and has paid diamonds instead.
  static void GA_ChangeName(const ResCost& cost, bool flag);
  static void GA_ChangeTeamName(const ResCost& cost, bool flag);

  // ---- received
  static void ActivityTotalRwd(const std::vector<ChestRewardResponseItem>& rewards);
  static void GA_ReceiveFirstPurchaseIAPReward();
  static void GA_ReceiveSingleBox(int diamonds);
  static void GA_ReceiveTeamSeasonReward(int diamonds);
  static void GA_RecieveAchievement(int achievementId, int diamonds);
  static void GA_RecieveDailyCommonTask(int taskId);
  static void GA_BoxSupply(int boxId);
  static void GA_DailySign(const ResCost& reward, const std::string& detail, int day, bool firstMonth);
  static void GA_DailyPeriod(int period);
  static void GA_ReceiveFestivalLoginRwd(int festivalId, int dayIdx);
  static void GA_FestivalExchange(int periodId, int voucherId);
  static void Reward_FirstSharePlane(int diamonds);
  static void Reward_PlayerUpgrade(const ResCost& reward);
  static void Reward_NewPlayerRegister();
  static void RecordGoldHelmet(const std::string& title, const std::string& missionName);
  static void RecordLuckyChestRwd(const std::string& title, const std::string& detail);
  static void RecordMedalOfHonor(const std::string& missionName);
  static void RecordNewbieCarnival(const ResCost& reward, int taskId);
  static void RecordGrowFund(const ResCost& reward, int taskId);
  static void RecordTeamCarnival(const ResCost& reward, int taskId, const std::string& detail);
  // Tasks of activities, by their period and place.
  static void GA_ReceiveDailyFFRwd(int periodId, int taskIdx);
  static void GA_ReceiveSumFFRwd(int periodId, int taskIdx);
  static void GA_ReceiveBigFightRwd(int periodId, int taskIdx);
  static void GA_ReceiveDailyConsumeRwd(int periodId, int taskIdx);
  static void GA_ReceiveSumConsumeRwd(int periodId, int taskIdx);
  static void GA_ReceiveDailyRechargeRwd(int periodId, int taskIdx);
  static void GA_ReceiveSumRechargeRwd(int periodId, int taskIdx);
  static void GA_ReceiveOATaskReward(const Ref<OARewardTaskPeriod>& period, int taskIdx);

  // ---- tapped
  /// The player flies the first lesson again.
  static void GA_TapTutorial();
  static void GA_TapVideoAd();
  static void GA_TapPointWallAd();
  /// 1: his own planes, 2: his team's, 3: a coat.
  static void GA_SharePlane(int flag);

  // ---- battles, with what they gave
  /// A step of the first flight.
  static void GA_TutorialStep(const std::string& step, int value);
  static void GA_RecordGrowup(int level);
  static void WeaponConsume(const std::map<int, int>& consumeList, GameMode mode);
  static void GA_OnlineBattleFinish(const Ref<BattleStatus_Online>& battleStatus, const Dictionary& result);
  static void RecordSurvival(const Dictionary& result);
  static void RecordCarrer(const Ref<CareerTask>& task, const Dictionary& result);
  static void RecordLevelRace(const Ref<LevelRaceData>& race, int isComplete, const Dictionary& result, int missionId);
  static void RecordLevelRace2(const Ref<LevelRaceX2Data>& race, int isComplete, const Dictionary& result,
                               int missionId);
  static void RecordAntiWarship(int missionId, const Dictionary& result, bool isComplete);

  // ---- what diamonds are spent for where something else is missing
  static ConsumePoint GetConsumPoint(const std::string& resId);
  /// By what an exchange costs.
  static ConsumePoint GetExchangePoion(const std::string& resId);
  static ConsumePoint GetCreatConsumPoint(int equipmentType);
  static ConsumePoint GetUpConsumPoint(int equipmentType);

  // ---- what all of these are made of
  static void GiveData(const std::string& type, int amount, const std::string& rewardSource);
  static void GiveConsumData(const std::string& type, int amount, const std::string& detail);
  static void RewardChestKey(int amount, const std::string& rewardSource);
  static void Reward_Content(const RewardContentItem& content, const std::string& rewardSource);
  static void Reward_Contents(const std::vector<RewardContentItem>& contents, const std::string& rewardFrom);
  static void CollectGenConsumeEvent(const ResCost& cost, const std::string& detail);
  static void CollectGenRewardEventByCost(const ResCost& reward, const std::string& detail);
  static void CollectGenRewardEventByTypeAndAmount(const std::string& type, int amount, const std::string& detail);
  /// The goods that diamonds were spent on.
  static void ConsumeCurrency(ConsumePoint consumePoint, int diamonds);
  /// Diamonds made up for what was missing of another resource.
  static void NeedMoreMoneyRecord(const std::string& detail);
  static void SingleModeTotalRwd(const Dictionary& result, const std::string& detail);
  static std::string LocalGameResult(int gameResult);
  static std::string AdaptPlayEntry(int playEntry, GameMode mode);
  static void UsePlaneCode(const std::string& modeName, const std::vector<int>& planes);

 private:
  static Routine _ChargeSuccess(std::string orderId);

  static bool _inited, _hasAccount;
  static int _preLevel;
  static std::map<std::string, int> RequestOrders;  // when each was requested, in seconds of the program's clock
};

}  // namespace GA
