#pragma once
#include "engine/ui/controls/Slider.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class PopPage_PurchaseModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> Title, ItemIcon, ItemName, ItemInfo;
  Property<glm::vec3> IconRotation;
  Property<std::string> MonovalIcon, MonovalPrice;  // the price of one item
  Property<std::string> Num, TotalIcon;
  Property<int> TotalPrice;
  /// The slider's position.
  Property<float> Progress;
  /// The player can pay the total.
  Property<bool> TextColor;
  /// Whether the number can be lower, or higher.
  Property<bool> ReduceColor, PlusColor;

  int mItemPrice = 0;
  int mItemId = 0;
  /// How many the repository still has room for.
  int itemMax = 1;
  int num = 1;

  void ReduceClick();
  void PlusClick();
  void ChangeAmount(float percent);
  void SetPerchaseNum(int pNum);
  void CheckClick();
};

/// Sells items for the repository; the player chooses how many. Parameter: "id", the row of the shop's table.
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
