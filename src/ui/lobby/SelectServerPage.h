#pragma once
#include "server/regions/CompanyInfos.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The page from which the player enters the game: it names the region that he will play in, and asks for his consent.
class SelectServerPage : public AbstractPage {
 public:
  /// Called when the player enters the game.
  Action<> StartAction;

  Property<std::string> ServerName, FluencyIcon;
  Property<std::string> Tip;  // a notice that the law asks for
  Property<bool> IsAgree;

  void OnTapEnterGame();
  void OnTapChangeServer();
  void ClickPermissionInfo();
  void ClickAgreement();
  void ClickPolicy();
  // These do nothing yet.
  void OnTapHead();
  void OnTapBroacast();

  void OnCreate() override;
  void OnRefresh() override;
  /// The state of the servers may change at any time.
  void Update() override;

 private:
  void StoreAgreement(bool forceChange);

  Ref<CompanyInfos> _companyInfos;
};

}  // namespace TarnGUI
