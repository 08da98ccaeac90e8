#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// One reward of a day.
class DisplayBoxItem : public ItemContext {
 public:
  Property<std::string> ItemIcon, ItemNum, ItemName;
  Property<glm::vec3> IconRotation, IconScale;
  Property<bool> IsConvert;  // never
  Property<int> ConvertAmt;  // always 0
  std::string rewardId;
  /// The pop-up that the hangar's close-up leads back to.
  std::string mPageName;

  /// Shows a plane or a coat.
  void PlaneInfo();
  void OnLongPress(const List& param);
};

class DailySignRewardModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<DisplayBoxItem> ItemList;
  Property<std::string> Title;
  /// The last reward is a plane.
  Property<bool> IsShowTip;
  Property<bool> IsDailySign;
  Property<bool> IsImage;  // never

  void SureClick();
};

/// What a day gives. "ID" is like "gold:100,FJ_105:1", "dayIdx" is the number in the title, and "IsDailySign" tells
/// whether it is a day of the sign-in.
class DailySignRewardPage : public ModelPage<DailySignRewardModel> {
 public:
  void OnBringIn() override;
  void InitPage();
};

}  // namespace TarnGUI
