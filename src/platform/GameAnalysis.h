#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ResCost.h"
#include "config/modes/GameMode.h"
#include "server/calls/ChestRewardResponseItem.h"

class CareerTask;
class LevelRaceData;
class LevelRaceX2Data;

namespace GA {

/// Reports what players do.
class GameAnalysis {
 public:
  /// The player has logged in to the game.
  static void Login();
  static void SetLevel(int level);
  // ---- real money
  static void ChargeRequest(const std::string& orderId, const std::string& productId);
  static void ChargeSuccess(const std::string& orderId);

  // ---- the game's own
  static void GA_PurchasePlane(const ResCost& price, int planeId, int flag);
  static void GA_PurchasePlaneCoat(const ResCost& price, int coatId);
  static void GA_PurchaseWeapon(const ResCost& price, int weaponId);
  static void GA_PurchaseVip(const ResCost& price, int vipId);
  static void GA_PurchaseAvatar(const ResCost& price, const std::string& id);
  static void GA_PurchaseAvatarBox(const ResCost& price, const std::string& id, int type);
  static void GA_GivePlaneToOther(const ResCost& cost, int planeId);
  static void GA_GiveCoatToOther(const ResCost& cost, int coatId);
  /// A step of the first flight.
  static void GA_TutorialStep(const std::string& step, int value);
  static void GA_ReceiveSingleBox(int diamonds);
  static void GA_ReceiveTeamSeasonReward(int diamonds);
  static void RecordLuckyChestRwd(const std::string& title, const std::string& detail);
  static void RecordMedalOfHonor(const std::string& missionName);
  static void RecordNewbieCarnival(const ResCost& reward, int taskId);
  // Tasks of activities, by their period and place.
  static void GA_ReceiveDailyFFRwd(int periodId, int taskIdx);
  static void GA_ReceiveSumFFRwd(int periodId, int taskIdx);
  static void GA_ReceiveBigFightRwd(int periodId, int taskIdx);
  static void GA_ReceiveDailyConsumeRwd(int periodId, int taskIdx);
  static void GA_ReceiveSumConsumeRwd(int periodId, int taskIdx);
  static void GA_ReceiveDailyRechargeRwd(int periodId, int taskIdx);
  static void GA_ReceiveSumRechargeRwd(int periodId, int taskIdx);
  static void ActivityTotalRwd(const std::vector<ChestRewardResponseItem>& rewards);

  /// The player flies the first lesson again.
  static void GA_TapTutorial();

  // ---- battles, with what they gave
  static void WeaponConsume(const std::map<int, int>& consumeList, GameMode mode);
  static void RecordSurvival(const Dictionary& result);
  static void RecordCarrer(const Ref<CareerTask>& task, const Dictionary& result);
  static void RecordLevelRace(const Ref<LevelRaceData>& race, int isComplete, const Dictionary& result, int missionId);
  static void RecordLevelRace2(const Ref<LevelRaceX2Data>& race, int isComplete, const Dictionary& result,
                               int missionId);
  static void RecordAntiWarship(int missionId, const Dictionary& result, bool isComplete);

  static void GiveData(const std::string& type, int amount, const std::string& rewardSource);
  static void GiveConsumData(const std::string& type, int amount, const std::string& detail);
};

}  // namespace GA
