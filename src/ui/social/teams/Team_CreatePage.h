#pragma once
#include "config/ResCost.h"
#include "server/calls/JsonRPCResult.h"
#include "ui/social/teams/Team_EditPage.h"

namespace TarnGUI {

/// Founds a team.
class Team_CreatePage : public Team_EditPage {
 public:
  Property<int> CostPrice;
  Property<std::string> CostIcon;
  Property<bool> MoneyEnough;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnTapCreate();

 private:
  void TeamNameChange(bool forceChange);
  /// The key of the tip that says why this name can't be used, or none.
  const char* WhyNot() const;
  void CreateConversation();
  void CreateTeam(const std::string& conversation);
  void Finish(const JsonRPCResult& result);

  ResCost _createCost;
  bool _nameAlreadyExist = false;
};

}  // namespace TarnGUI
