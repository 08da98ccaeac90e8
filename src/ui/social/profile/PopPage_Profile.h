#pragma once
#include "messaging/PlayerProfile.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// One fact about a player.
class ProfileDataContext : public ItemContext {
 public:
  Property<std::string> Label, Val;
};

/// A player's card: the own one, or that of another player, whom `ProfileUtils::ViewPlayerProfile` has asked for and
/// passes as "playerId" and "profile".
class PopPage_Profile : public AbstractPage {
 public:
  Property<bool> IsMe;
  /// The code of picture and frame: see UIUserAvatarBinding.
  Property<std::string> AvatarIcon;
  Property<std::string> PlayerAlias, PlayerTag;
  Property<std::string> LevelStr, ExpStr;
  Property<float> ExpProgress;  // within the level, 0 to 1
  Property<bool> HasTeam;
  Property<std::string> TeamAvatar, TeamName;
  Property<int> Reputation;
  Property<std::string> ReputationTip, ReputationRecoverTime;
  Collection<ProfileDataContext> DataList;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void OnTapEditName();
  void OnTapAvatar();
  void OnTapViewCluster();
  void OnTapReputationInfo();
  void OnTapReturn();

  void RefreshMyProfile();
  void RefreshOtherProfile(const Ref<PlayerProfile>& profile);
  /// Called each second while the player's reputation recovers.
  void RefreshReputation();

  // ---- its steps
  void UpdateReputation(const Ref<ReputationProfile>& reputation);

 private:
  int playerId = 0;
};

}  // namespace TarnGUI
