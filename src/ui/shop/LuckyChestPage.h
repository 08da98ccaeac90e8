#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/activities/rewards/PopPage_ChestRewardDetail.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// Where the player draws from lucky chests, one at a time or ten. There are three kinds; the chest itself stands
/// behind the page: see `LuckyChestManager`.
class LuckyChestPage : public AbstractPage {
 public:
  Property<int> ActiveIndex;  // the kind: 0 is rare, 1 epic, 2 legendary
  Property<int> CoinLNum;
  Property<std::string> CostIcon;
  // ---- a single draw
  Property<int> OnceState;  // free, at half the price, or at all of it
  Property<int> OnceCostVal;
  Property<glm::vec3> OnceScale;
  Property<std::string> OnceLabel, OnceTip;
  Property<bool> OnceMoneyEnough;
  // ---- ten draws
  Property<int> MultiCostVal;
  Property<glm::vec3> CostIconScale;
  Property<std::string> MultiLabel, MultiTip;
  Property<bool> MultiMoneyEnough;
  /// Hides the page's controls during a draw, and while its rewards are shown.
  Property<bool> HideGameObject;
  Collection<ResContext> ResList;
  Collection<RewardPlaneContext> RewardPlaneList;

  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void Refresh(bool focusing);
  void OnUserProfileUpdate();

  int OnceChestId() const;
  int MultiChestId() const;

  void OnShowReward(bool hideUI);
  /// Shows the controls again, which a draw has hidden.
  void OnPurchaseFailed();
  /// Lets the hangar welcome the plane later. `isConvert`: the player already had it.
  void RecordLastGotPlane(int planeId, bool isConvert);

  void OnTapChestRare();
  void OnTapChestEpic();
  void OnTapChestLegend();
  void OnTapOnce();
  void OnTapMulti();
  void OnTapExchange();
  void OnTapRewardInfo();
  void OnTapInfo();
  void OnTapStore();
  void OnTapReturn();

 private:
  void Switch(int kind);
  void RefreshPlanes();
  void RefreshOnce();
  void RefreshPerSec();
  void RewardPlaneList_OnItemSelect(Ref<ItemContext> row);
  void Draw(bool isMulti);

  std::string fromBasePage, costId;
};

}  // namespace TarnGUI
