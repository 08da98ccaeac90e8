#pragma once
#include "ui/activities/TabbedPage.h"

namespace TarnGUI {

/// The season pass: its rewards (tab 0), tasks (1) and rankings (2). A panel sells the tickets for the golden rewards.
class GoldenHelmetPage : public TabbedPage {
 public:
  /// Whether no season is running.
  static inline bool helmetExpire = false;
  // Which rankings were fetched since the page has opened.
  static inline bool globalRequested = false, friendRequested = false, teamRequested = false;

  // ---- the panel
  Property<bool> ShowAdvance;
  Property<std::string> LeftTime;
  // The prices of ticket 1, and of ticket 2, which includes some levels.
  Property<int> GoldVal, GoldPackVal;
  Property<std::string> OffStr;
  Property<int> SaleLevel;  // the levels of ticket 2; 0 when there are none left
  Property<std::string> Tip4;
  /// Which tickets the player can pay: 0 both, 2 only the first, 1 none.
  Property<int> IsEnough;
  // What the golden row gives the player: the season's frame and coat, or what he gets in their place.
  Property<std::string> AvatarBoxName, AvatarBoxSpriteName, CoatName, CoatSpriteName;

  GoldenHelmetPage();
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void OnNewPeriod() override;
  void Refresh() override;

  void ShowAdvancePage();
  void CheckIfExpired();
  static bool IsInActiveSeason();
  void RefreshSeasonRepeating();
  void RefreshPerSec();
  /// "Left: 3d 2h", or that it is over.
  static std::string LeftText(double seconds, const char* label = "LeftIn");
  static void ForgetRankings();
  /// The hangar shows the coat on its plane when the player comes back.
  static void RecordGotCoat(int coatId);

  void OnTapReturn() override;
  void OnTapInfo();
  void OnTapGold();
  void OnTapGoldPack();

 private:
  void Buy(int ticketId, int price, const char* name);
};

}  // namespace TarnGUI
