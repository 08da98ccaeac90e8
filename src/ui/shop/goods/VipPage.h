#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Some time as a VIP.
class VipItem : public ItemContext {
 public:
  int mId = 0;
  Property<std::string> ChangeImage, MoneyNum, DayNum;
  Property<bool> MoneyEnough;

  void Click() override;
};

/// What VIPs get.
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
  /// What the player has left as a VIP.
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
