#pragma once
#include "config/ResCost.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

/// The player's own team, and what he may do there. Follows what the others do.
class Team_MyPage : public Team_TeamPage {
 public:
  // Only deputies and the commander have these.
  Property<bool> EditVisible, RequestVisible, UpgradeVisible;
  /// Whether the player has never looked at the team's planes.
  Property<bool> ClusterMarkVisible;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnEnable() override;
  void OnUserProfileUpdate() override;
  void OnTapCluster() override;
  void OnTapReturn() override;
  void OnTapEdit();
  void OnTapRequest();
  void OnTapUpgrade();
  void OnTapGift();
  void OnTapInfo();
  void OnTapLeave();

 private:
  void Enlarge(int places) const;

  int _maxTeamCount = 0;
  ResCost _upgradeCost;
};

}  // namespace TarnGUI
