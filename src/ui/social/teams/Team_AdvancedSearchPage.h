#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Narrows down the list of teams: takes the parameters of `Team_SearchPage`, and gives them back.
class Team_AdvancedSearchPage : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<int> MinMember, MaxMember, HonorValue;
  Property<bool> CanJoinOnly;
  Property<bool> CanLowerLeast, CanRaiseLeast, CanLowerMost, CanRaiseMost;

  void OnCreate() override;
  void OnBringIn() override;
  void OnTapMinMember(const List& parameters);
  void OnTapMaxMember(const List& parameters);
  void OnTapHonor(const List& parameters);
  void OnTapCanJoinOnly();
  void OnTapConfirm();

 private:
  void ShowEnds();

  int _honorValueIndex = 0;
  int _maxTeamMememberCount = 20;
};

}  // namespace TarnGUI
