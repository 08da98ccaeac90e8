#pragma once
#include "server/regions/CompanyInfos.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The page from which the player enters the game: it names the region that he will play in, and asks for his consent.
class SelectServerPage : public AbstractPage {
 public:
  /// The player starts.
  Action<> StartAction;

  Property<std::string> ServerName, FluencyIcon;
  Property<std::string> Tip;  // what the law wants to stand there
  Property<bool> IsAgree;

  void OnTapEnterGame();
  void OnTapChangeServer();
  void ClickPermissionInfo();
  void ClickAgreement();
  void ClickPolicy();
  // Are still to get a meaning.
  void OnTapHead();
  void OnTapBroacast();

  void OnCreate() override;
  void OnRefresh() override;
  /// Servers open and close.
  void Update() override;

 private:
  void StoreAgreement(bool forceChange);

  Ref<CompanyInfos> _companyInfos;
};

}  // namespace TarnGUI
