#pragma once
#include "config/weapons/WeaponType.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// A weapon of the arsenal: what it does, how much of it there is, and how much the player wants to buy.
class WeaponContext : public ItemContext {
 public:
  WeaponContext();

  int weaponId = 0;
  WeaponType wType{};
  Property<std::string> WeaponName, WeaponIcon, WeaponAttr;
  /// Rounds that the player owns. The text is empty for weapons that never run out.
  Property<int> LeftAmt;
  Property<std::string> LeftAmtStr;
  /// 0 when there are no rounds, 1 when it can be armed, 2 when it is armed.
  Property<int> State;
  Property<bool> ShowGlow, AnimEnable;
  /// True for missiles against the ground until naval battles are open.
  Property<bool> Locked;

  // ---- what the player would buy
  Property<std::string> BuyAmt, CostIcon;
  Property<int> CostVal;
  Property<bool> MoneyEnough;
  /// Whether the number can't go lower, or higher.
  Property<bool> IsMin, IsMax;
  /// How many purchases at once: at least one, and no more than the player can keep.
  int BuyTimes() const;
  void SetBuyTimes(int times);

  void Setup(int id, WeaponType type);
  /// What changes with the player's data.
  void Refresh();
  /// Called when another weapon has been armed.
  void OnSwitch();

  void OnTapAdd();
  void OnTapReduce();
  void OnTapEquip();
  void OnTapBuy();

 private:
  /// How many rounds one purchase gives, and what it costs; 0 when the weapon isn't sold.
  int cellAmt = 0, cellCostVal = 0;
  std::string costId;
  int buyTimes = 1;
  const int MaxAmt;  // the most rounds that are shown

  bool IsUsable() const;
};

/// The arsenal: what the player's planes fight with, by kinds. The parameter "index" is the tab to begin with.
class WeaponPage : public AbstractPage {
 public:
  Property<int> ActiveIndex;
  /// The row that is armed.
  Property<int> SelectIndex;
  Property<std::string> Tip;
  Property<bool> ShowTip;
  Collection<ResContext> ResList;
  Collection<WeaponContext> WeaponList;
  Ref<ScrollView> scroll;

  /// 0 for missiles, 1 for cannons, 2 for missiles against the ground, 3 for decoys.
  void OnTapBtn(const List& param);
  void OnTapReturn();
  void OnTapInfo();

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnDismiss() override;

 private:
  void ShowWeapons(int tab);
  void FindArmed();
  void FocusOnArmed();
  static void RefreshMarks();
  void OnUserProfileUpdate();
  void OnSwitchActiveWeapon();
};

}  // namespace TarnGUI
