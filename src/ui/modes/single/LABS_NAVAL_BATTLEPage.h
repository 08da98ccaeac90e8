#pragma once
#include "ui/pages/AbstractPage.h"

class NavalBattleBean;
class NavalBattleLevelBean;

namespace TarnGUI {

class LABS_NAVAL_BATTLEModel;

/// A naval mission.
class MissionItem : public ItemContext {
 public:
  Property<std::string> ItemName, MissionName, CompleteNum, MissionIcon;
  Property<std::string> LevelDes;  // the class of planes that it takes
  Property<bool> IsLock;
  Property<std::string> LockInfo;  // what opens it

  void BindMission(int missionID, const Ref<LABS_NAVAL_BATTLEModel>& pageModel);
  void Refresh();
  void Click() override;
  /// Lets the player choose planes for the next level of this mission.
  void SelectPlane();

 private:
  Weak<LABS_NAVAL_BATTLEModel> pageModel;
  int missionID = 0;
  int missionLevel = 1;  // the level to be played next
  Ref<NavalBattleBean> nbBean;
  Ref<NavalBattleLevelBean> nbLevelBean;
};

class LABS_NAVAL_BATTLEModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Collection<TarnGUI::MissionItem> MissionItem;

  void Refresh();
  /// Goes back to the choice of modes. Unused here, since the frame around this page has a button of its own.
  void BackClick();
};

/// The naval missions: hunts for warships, which open one after the other.
class LABS_NAVAL_BATTLEPage : public ModelPage<LABS_NAVAL_BATTLEModel> {
 public:
  void RefresPage();
  void RefreshItems();

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;

 private:
  bool isRenewing = false;  // the server has been asked for new rewards
};

}  // namespace TarnGUI
