#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "messaging/TeamProfile.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What a member has bought for the others.
class TeamGiftItem : public ItemContext {
 public:
  /// How many diamonds each share has.
  Property<int> Quantity;
  Property<int> LeftCount;
  /// Whether the player himself has given it. The values below are only for gifts of others.
  Property<bool> YouAreTycoon;
  Property<std::string> TycoonName;
  Property<bool> IsVip;
  /// 0: the player can take a share. 1: he has taken one. 2: there is none left.
  Property<int> State;
  Property<std::string> LeftTime;
  Property<bool> Visible;
  Property<int> GiftCount;  // always 0

  void SetUp(const Ref<TeamGift>& gift);
  void UpdatePerSec();
  void OnTapReceive();

 private:
  Ref<TeamGift> _gift;
};

/// The gifts in the player's team.
class Team_GiftPage : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<TeamGiftItem> GiftList;
  Property<bool> NoGift;
  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void UpdatePerSec();
};

}  // namespace TarnGUI
