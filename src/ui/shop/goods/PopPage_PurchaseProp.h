#pragma once
#include "engine/ui/controls/Slider.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class PopPage_PurchaseModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> Title, ItemIcon, ItemName, ItemInfo;
  Property<glm::vec3> IconRotation;
  Property<std::string> MonovalIcon, MonovalPrice;  // of one
  Property<std::string> Num, TotalIcon;
  Property<int> TotalPrice;
  /// Where the slider stands.
  Property<float> Progress;
  /// The player can pay the total.
  Property<bool> TextColor;
  /// There can be fewer, or more.
  Property<bool> ReduceColor, PlusColor;

  int mItemPrice = 0;
  int mItemId = 0;
  /// As many as the repository still takes.
  int itemMax = 1;
  int num = 1;

  void ReduceClick();
  void PlusClick();
  void ChangeAmount(float percent);
  void SetPerchaseNum(int pNum);
  void CheckClick();
};

/// Sells items for the repository: the player says how many. Parameter: "id", the row of the shop's table.
class PopPage_PurchaseProp : public ModelPage<PopPage_PurchaseModel> {
 public:
  Ref<Slider> slider;

  void OnCreate() override;
  void OnBringIn() override;
  void InitPage();

 private:
  int mId = 0;
};

}  // namespace TarnGUI
