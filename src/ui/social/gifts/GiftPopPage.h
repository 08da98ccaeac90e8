#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/social/gifts/GiveTargetContext.h"

namespace TarnGUI {

/// The base of the pages that give something to a friend or a team mate, for friendship coins.
class GiftPopPage : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<int> CostVal;
  Property<bool> MoneyEnough;
  /// 1: friends, 2: team mates.
  Property<int> ActiveIndex;
  /// Whether this tab has somebody; a team counts even when the player is alone in it.
  Property<bool> HasTarget;
  Property<std::string> NoTargetTip;
  /// Why the player can't give anything yet; empty when he can.
  Property<std::string> Tip;
  Collection<GiveTargetContext> TargetList;
  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void OnTapFriend();
  void OnTapTeam();
  void OnTapPlaneInfo();
  void TargetList_OnItemSelect(Ref<ItemContext> itemContext);
  /// Gives the gift, if the player still has enough coins at this moment.
  void ConfirmGive(int needCoinF, int itemId, int playerId);

  // ---- its steps
  void Refresh();
  void RefreshTargetList();

 protected:
  struct Gift {
    std::string Name;
    int Price = 0;
    int PlaneId = 0;  // the plane itself, or the one that the coat is for
    const char* ShopTab = "";
  };
  /// The name of the parameter that has the gift's id.
  virtual const char* ParameterName() const = 0;
  /// The key of the title. With "ConfirmMsg" added, it is the key of the question.
  virtual const char* TitleKey() const = 0;
  /// None when there is no such thing.
  virtual std::optional<Gift> FindGift(int itemId) const = 0;
  virtual void ShowItem(int itemId) = 0;
  virtual void Give(int itemId, int playerId) const = 0;

 private:
  int ListFriends();
  int ListTeamMates();

  int _itemId = 0;  // kept for the next opening, which may not name it
};

class PopPage_GivePlane : public GiftPopPage {
 public:
  Property<std::string> PlaneName, PlaneIcon;

 protected:
  const char* ParameterName() const override;
  const char* TitleKey() const override;
  std::optional<Gift> FindGift(int planeId) const override;
  void ShowItem(int planeId) override;
  void Give(int planeId, int playerId) const override;
};

class PopPage_GiveCoat : public GiftPopPage {
 public:
  Property<std::string> CoatName, CoatIcon;

 protected:
  const char* ParameterName() const override;
  const char* TitleKey() const override;
  std::optional<Gift> FindGift(int coatId) const override;
  void ShowItem(int coatId) override;
  void Give(int coatId, int playerId) const override;
};

}  // namespace TarnGUI
