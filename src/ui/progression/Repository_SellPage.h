#pragma once
#include "engine/ui/controls/Slider.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Asks how many of an item the player wants to sell or to use. The parameters are "resId", and "IsUse": true to sell.
class Repository_SellPage : public AbstractPage {
 public:
  /// True, despite its name, when the player sells.
  Property<bool> IsUse;
  Property<std::string> Title, PriceOrAmount, ItemIcon, ItemName, ItemAmount, ItemDes;
  Property<glm::vec3> ItemIconRotation;
  /// The price of one item; when the player uses items, how many he has.
  Property<int> ItemPrice;

  // ---- how many, and what they bring
  Property<std::string> SellNum;
  Property<int> Sold;
  Property<bool> PlusColor, ReduceColor;
  Ref<Slider> slider;
  Property<int> SliderValue;  // always 0

  /// Shows another item.
  void UpdateViewById(const std::string& resId);
  void OnAddClick();
  void OnReduceClick();
  void OnSliderChanged(float share);
  /// Shows the chosen number, and what follows from it.
  void SetBtnColor();
  void SetSliderValue(float share);
  void OnSoldClick();
  void OnCancelClick();

  void OnCreate() override;
  void OnBringIn() override;

 private:
  void MoveSlider();
  void Sell() const;
  /// False when it can't be used now.
  bool Use() const;

  std::string id;
  int sellNum = 1;
  int MaxAmount = 0;
};

}  // namespace TarnGUI
