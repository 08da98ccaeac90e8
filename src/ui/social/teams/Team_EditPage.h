#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// How the player's team presents itself, and who may join. Parameter "TeamAvatar": the chosen emblem.
class Team_EditPage : public AbstractPage {
 public:
  Property<std::string> Title, TeamName, TeamDesc, TeamAvatar, TeamType;
  /// How many medals a player needs to join.
  Property<int> TeamRequire;
  int TeamTypeIndex = 0;
  int TeamRequireIndex = 0;  // in hundreds

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnTapType(const List& parameters);
  void OnTapRequire(const List& parameters);
  void OnTapEditAvatar();
  void OnTapRename();
  void OnTapConfirm();

  // ---- its steps
  void UpdateTeamType();
  void UpdateTeamRequire();

 protected:
  void TakeAvatar();

  static constexpr const char* DefaultAvatar = "0101";

 private:
  void TeamDescPropertyOnChange(bool forceChange);
};

}  // namespace TarnGUI
