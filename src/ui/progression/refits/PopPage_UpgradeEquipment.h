#pragma once
#include "config/ResCost.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"
#include "ui/progression/refits/EquipStarContext.h"

namespace TarnGUI {

class UpgradeEquipmentAniMgr;

/// Builds an equipment and improves it, level by level; after the last level of a star comes the next star. Shows what
/// the next step gives and costs.
class PopPage_UpgradeEquipment : public AbstractPage {
 public:
  /// What the next step is.
  enum class PageStatus { IsCreate = 0, IsUpgrade = 1, IsAdvance = 2, IsFinish = 3 };

  // ---- as it is
  Property<std::string> Title, CurName, CurIcon;
  Property<int> CurLevel;
  Property<std::string> CurAttr;
  Property<glm::vec3> IconEuler;
  Collection<EquipStarContext> CurStarList, AdvStarList;  // of the view for levels, and of the one for the next star
  Property<std::string> PromisedAttr;                     // of equipment that is still to be built
  // ---- after the next step
  Property<std::string> UpgradeAttr;  // what each attribute gains
  Property<std::string> NextName, NextIcon;
  Property<int> NextLevel;
  Property<std::string> NextAttr;
  Collection<EquipStarContext> NextStarList;
  // ---- what that costs
  Property<std::string> CostIcon;
  Property<glm::vec3> CostIconScale;
  Property<int> CostVal;
  Property<bool> MoneyEnough;
  // ---- what is shown
  Property<bool> IsMax, IsAdvance;
  Property<std::string> BtnTxt;
  Property<bool> CreateBtnIsGray, CloseBtnGray;
  Property<bool> TipsVisible;
  Property<std::string> TipsText;
  Property<bool> UpAttrVisible, ShowDetails;

  Ref<UpgradeEquipmentAniMgr> aniMgr;
  Ref<Box> createBtn;  // the guide points at it

  PageStatus pageStatus = PageStatus::IsCreate;
  int PlaneId = 0;
  int EquipID = 0;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void OnFinishDismiss() override;

  /// With `isBringIn` it also resets what animations have left behind.
  void Refresh(bool isBringIn);
  /// Shows another equipment while the page is open.
  void RefreshOnShown(int equipId);
  void SetCreateEquipInfo();
  void SetEquipInfo(int planeId, int equipID, int star, int level, int nextStar, int nextLv, int maxLevel);
  void SetAdvEquipInfo(int equipID, int star, int level, int maxLevel);
  void SetTipsText(PageStatus status);
  void RefreshAttr(const std::string& curAttr, const std::string& upgradeAttr);
  /// A line for each attribute.
  static std::string GetAttrInfo(int equipID, int star, int level, bool isPurple);
  static std::string GetUpgradeInfo(int equipID, int star, int level, int nextStar, int nextLevel);

  void OnTapUpgrade();
  void OnUserProfileUpdate();
  void OnTest();

  // ---- for the new star, which flies in
  void ResetNextStarList();
  void OnShowStarAni(int star);

 private:
  void TakeKeys();
  /// These run once the price has been taken.
  void Create();
  void Upgrade();
  /// Called when the server has confirmed the step.
  void ShowUpgraded(bool isAdvance);
  /// False while the last step is on its way to the server, since the page still shows the price of that one.
  bool IsUpToDate() const;

  ResCost _resCost;
  bool isMaxStar = false, isMaxLevel = false;
  bool nextIsMaxLevel = false, nextIsTopLevel = false;  // of the step that is shown
  int curStar = 0;
  int equipTypeKey = 0;  // reports know an equipment by this
};

}  // namespace TarnGUI
