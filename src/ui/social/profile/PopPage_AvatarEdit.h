#pragma once
#include "ui/social/profile/AvatarChooser.h"

namespace TarnGUI {

/// Where the player chooses his portrait (tab 1) and its frame (tab 2).
class PopPage_AvatarEdit : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<int> ActiveIndex;

  void OnCreate() override;
  void OnBringIn() override;
  void OnTapAvatar();
  void OnTapAvatarBox();

 private:
  void ShowTab(int index);
};

class AvatarEdit_Avatar : public AvatarChooser {
 public:
  Property<std::string> SelectedAvatar;
  Property<glm::vec2> FreeSize, FlagSize;
  Collection<AvatarContext> FreeList, FlagList;
  Ref<GridGroup> freeGrid, flagGrid;

  void OnTapBuy() override;

 protected:
  std::vector<Shelf> Shelves() override;
  Ref<GridGroup> ModelGrid() const override;
  int RowsFor(int cells, int columns) const override;
  std::vector<Ref<AvatarInfo>> OnOffer(int type) const override;
  Ref<AvatarInfo> InfoOf(const std::string& id) const override;
  std::string NameOf(const AvatarInfo& info) const override;
  std::string IconOf(const std::string& id) const override;
  std::string CurrentId() const override;
  bool Owns(const std::string& id) const override;
  void Wear(const std::string& id) override;
  int MissingState(int type) const override;
  void Preview(const std::string& id) override;
};

class AvatarEdit_AvatarBox : public AvatarChooser {
 public:
  /// The frame around the present portrait.
  Property<std::string> SelectedAvatarBox;
  Property<glm::vec2> PaySize, VipSize, FestivalSize;
  Property<bool> HasFestival;
  Collection<AvatarContext> FreeList, PayList, VipList, FestivalList;
  Ref<GridGroup> payGrid, vipGrid, festivalGrid;

  void OnCreate() override;
  void OnTapBuy() override;

 protected:
  std::vector<Shelf> Shelves() override;
  Ref<GridGroup> ModelGrid() const override;
  int RowsFor(int cells, int columns) const override;
  std::vector<Ref<AvatarInfo>> OnOffer(int type) const override;
  Ref<AvatarInfo> InfoOf(const std::string& id) const override;
  std::string NameOf(const AvatarInfo& info) const override;
  std::string IconOf(const std::string& id) const override;
  std::string CurrentId() const override;
  bool Owns(const std::string& id) const override;
  void Wear(const std::string& id) override;
  int MissingState(int type) const override;
  void Preview(const std::string& id) override;
  bool IsNew(const AvatarInfo& info) const override;
  void See(const AvatarInfo& info) override;
};

}  // namespace TarnGUI
