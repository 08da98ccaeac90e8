#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// An offer of VIP time.
class VipItem : public ItemContext {
 public:
  int mId = 0;
  Property<std::string> ChangeImage, MoneyNum, DayNum;
  Property<bool> MoneyEnough;

  void Click() override;
};

/// One of the benefits of VIPs.
class VipListItem : public ItemContext {
 public:
  Property<std::string> RewardIcon, RewardInfo;
  Property<glm::vec3> IconScale, IconEulera;
};

class VipPageModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<VipItem> ItemList;
  Collection<VipListItem> Benefits;
};

/// The shop's tab for VIPs.
class VipPage : public ModelPage<VipPageModel> {
 public:
  Ref<ScrollView> rect;

  void OnBringIn() override;
  void InitPage();
};

class PopPage_BuyVipModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Collection<VipListItem> ItemList;
  Property<std::string> Title, DayNum, MoneyNum;
  /// How long the player is still a VIP.
  Property<std::string> Time;
  Property<bool> IsVip, MoneyEnough;
  int mId = 0;
  std::string costId;

  void SureBtn();
};

/// Sells time as a VIP. Parameter: "Id", the row of the table.
class PopPage_BuyVip : public ModelPage<PopPage_BuyVipModel> {
 public:
  void OnBringIn() override;
  void InitPage(int id);
  void SetTimeLable();
};

}  // namespace TarnGUI
