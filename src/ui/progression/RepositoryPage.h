#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "profiles/goods/RepositoryProfile.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// Some items of one kind.
class RepositoryItem : public ItemContext {
 public:
  std::string id;
  Property<std::string> RepositoryItemIcon, RepositoryItemName, RepositoryItemAmount;
  Property<glm::vec3> RepositoryIconRotation;
  Property<bool> RepositoryItemActive;
  /// `DurationTime` tells how long one works, or that it is out of date. Then `IsOverdue` is false, despite its name.
  Property<bool> HasDuration, IsOverdue;
  Property<std::string> DurationTime;
  Property<bool> IsSelect;
  /// The player has not looked at it yet.
  Property<bool> MarkVisible;

  void Fill(const RepositoryRes& item);
  void OnRepositoryItemClick();
};

/// All that the player owns besides money, planes and weapons. He sells it here, or uses it.
class RepositoryPage : public AbstractPage {
 public:
  /// In the order of the player's items.
  Collection<RepositoryItem> RepositoryItemList;
  Property<bool> IsEmpty;
  Collection<ResContext> ResList;
  Ref<ScrollView> scrollRect;

  // ---- the chosen item
  Property<std::string> ItemInfoIcon, ItemInfoName, ItemInfoAmount, ItemInfoDescription;
  Property<glm::vec3> ItemInfoIconRotation;
  /// How long the effect of such an item still lasts.
  Property<std::string> ItemInfoDuration;
  Property<bool> DurationActive;  // never
  Property<bool> IsCanSell, IsCanUse;

  void OnSellClick();
  void OnUseClick();
  void OnTapReturn();

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

 private:
  void RefreshMoney();
  void RefreshView();
  void Select(int index);
  void RefreshDuration();
  void ShowSellPage(bool sells) const;
  static void RenameTeam();

  int SelectedIndex = -1;
  std::string currentItemId;
};

}  // namespace TarnGUI
