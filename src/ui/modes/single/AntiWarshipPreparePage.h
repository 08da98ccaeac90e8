#pragma once
#include "config/places/TerrainName.h"
#include "ui/pages/AbstractPage.h"

class NavalBattleBean;
class NavalBattleLevelBean;

namespace TarnGUI {

/// The last page before a naval mission: the player's planes, his wingmen, the enemies, and what there is to win.
/// Parameters: "missionId" and "terrain".
class AntiWarshipPreparePage : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<std::string> Step;  // the level, and how many there are

  // ---- what there is to win
  Property<std::string> RewardHint;
  Property<bool> IsShowTimeIcon;  // there is nothing to win until this time is over
  Property<int> RewardXP, RewardGold, RewardCrystal;
  Property<std::string> CrystalSprite;

  // ---- the player
  Property<std::string> PlayerName, Avatar, Cannon, Missile;
  Property<std::string> PlaneName, Plane1, Plane2, Plane3;

  // ---- the wingmen
  static constexpr int SLOT_STATE_READY = 1, SLOT_STATE_EMPTY = 2, SLOT_STATE_LOCKED = 3;
  Property<int> FriendPlaneActiveIndex1, FriendPlaneActiveIndex2, FriendPlaneActiveIndex3;
  Property<std::string> FriendPlane1, FriendPlane2, FriendPlane3;

  // ---- the enemies. A place with a count of 0 stays empty
  Property<std::string> MissionName, ShipCode, ShipName;
  Property<std::string> PlaneCnt;  // how many warships each part of the level has
  Property<std::string> MissionPlane1, MissionPlane2, MissionPlane3;
  Property<int> PlaneCnt1, PlaneCnt2, PlaneCnt3;

  /// Opens the page for the level that the player has reached in this mission.
  static Ref<AbstractPage> Open(int missionId);

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void Refresh();
  void RefreshReward();
  /// Called once a second.
  void RefreshRewardHint();
  void RefreshPlanes();
  void SetPlayerItemInfo();
  void RefreshWingmanSlot();
  void SetMissioInfo();
  int GetChoosePlane(int slot) const;

  void OnTapPlanes();
  void OnTapWingman1();
  void OnTapWingman2();
  void OnTapWingman3();
  void ShowWingmanChoosePlanePage();
  void OnTapReturn();
  void OnTapStart();

 private:
  void TapWingman(int slot);

  int _missionID = 0;
  TerrainName _terrainName = TerrainName::HD;
  Ref<NavalBattleBean> nbBean;
  Ref<NavalBattleLevelBean> nbLevelBean;
  int canChoosePlaneCnt = 0;
  bool hasRewardFlag = false;  // there is something to win
  bool requested = false;      // the server has been asked for new rewards
};

}  // namespace TarnGUI
