#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Makes a team's emblem of a ground and a sign. Parameters: "TeamAvatar"; "FromPage", which gets it back.
class Team_AvatarPage : public AbstractPage {
 public:
  Property<std::string> Title, TeamAvatar, BackLabel, BackIcon, FrontLabel, FrontIcon;

  void OnCreate() override;
  void OnBringIn() override;
  void OnTapBack(const List& parameters);
  void OnTapFront(const List& parameters);
  void OnTapConfirm();

  // ---- its steps
  void Refresh();

 private:
  static constexpr int Limit = 18;  // of each
  int _backIndex = 1, _frontIndex = 1;
  std::string _fromPage;
};

}  // namespace TarnGUI
