#pragma once
#include "server/calls/JsonRPCResult.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Gives the team another name, for a card that the player has or buys. Parameters: "TeamName"; "IsBackTeam", when he
/// comes from the team's settings.
class Team_RenamePage : public AbstractPage {
 public:
  Property<std::string> Title, TeamName, CardNum;
  Property<bool> IsEnough;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnTapConfirm();

 private:
  const char* WhyNot() const;
  void BuyCard();
  /// `flag` tells whether the player already had a card.
  void UseTeamNameCard(bool flag);
  void Finish(const JsonRPCResult& result, bool flag) const;

  std::string _teamName;  // the present one
  bool isBackTeam = false;
};

}  // namespace TarnGUI
