#pragma once
#include "config/economy/OwnAvatarCfgData.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/GridGroup.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A portrait or a frame to choose.
class AvatarContext : public ItemContext {
 public:
  std::string Id;
  Property<std::string> Icon;
  /// 0: the player owns it, 1: he uses it, 2: he doesn't own it.
  Property<int> State;
  Property<bool> Selected;
  /// The player hasn't looked at it yet.
  Property<bool> TipVisible;
};

/// The base of the tabs where the player chooses his portrait and its frame. What he taps is shown beside the lists,
/// with the way to get it.
class AvatarChooser : public AbstractPage {
 public:
  Property<std::string> SelectedType, SelectedLimit;
  /// 0 and 1 as above; 2: for sale, 3: for VIPs, 4: only given away.
  Property<int> SelectedState;
  Property<std::string> SelectedCostIcon;
  Property<int> SelectedCostVal;
  Property<bool> SelectedMoneyEnough;
  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void OnTapUse();
  virtual void OnTapBuy() = 0;
  void OnTapBuyVip();
  void Avatar_OnItemSelect(Ref<ItemContext> item);

  // ---- its steps
  /// Scripts also pass the list, which isn't needed: the type tells it.
  void RefreshAvatarList(int avatarType, const List& = {});
  void RefreshSelected(const std::string& id);

 protected:
  /// All portraits or frames of one type.
  struct Shelf {
    int Type;
    Collection<AvatarContext>* Cells;
    Ref<GridGroup> Grid;                  // none if the page never scrolls to them
    Property<glm::vec2>* Size = nullptr;  // of the object that holds the grid
    Property<bool>* HasAny = nullptr;
  };
  virtual std::vector<Shelf> Shelves() = 0;
  /// The grid that has the size of all cells.
  virtual Ref<GridGroup> ModelGrid() const = 0;
  virtual int RowsFor(int cells, int columns) const = 0;

  virtual std::vector<Ref<AvatarInfo>> OnOffer(int type) const = 0;
  virtual Ref<AvatarInfo> InfoOf(const std::string& id) const = 0;
  virtual std::string NameOf(const AvatarInfo& info) const = 0;
  virtual std::string IconOf(const std::string& id) const = 0;
  virtual std::string CurrentId() const = 0;
  virtual bool Owns(const std::string& id) const = 0;
  virtual void Wear(const std::string& id) = 0;
  /// The `SelectedState` of a portrait or frame that the player doesn't own.
  virtual int MissingState(int type) const = 0;
  virtual void Preview(const std::string& id) = 0;
  virtual bool IsNew(const AvatarInfo& info) const;
  virtual void See(const AvatarInfo& info);

  Ref<AvatarContext> selectedItem;

 private:
  Routine Load();
  void ShowCurrent();
  int StateOf(const std::string& id) const;
  void OnProfileUpdate();

  Ref<AvatarContext> lastEquippedItem;
  int selectedIndex = 0;
};

}  // namespace TarnGUI
