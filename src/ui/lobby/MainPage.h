#pragma once
#include "engine/object/Ease.h"
#include "engine/ui/layout/Box.h"
#include "net/realtime/RealtimeHelper.h"
#include "ui/lobby/BoostContext.h"
#include "ui/lobby/Main_Weapon.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"
#include "ui/progression/PlaneAttrProgress_UI.h"

namespace TarnGUI {

/// What the player sees between battles, over the hangar: who he is, what he has, the plane on the stand, and the ways
/// to everything else. MainPageMenus.cpp has the parts that fold, MainPageActions.cpp what the controls do.
class MainPage : public AbstractPage {
 public:
  // ---- the player
  Property<std::string> Avatar, Alias;
  Property<int> Level;
  Property<float> ExpProgress;
  Property<int> Medal;
  Property<bool> IsVip;
  Property<std::string> VipLeftTime;
  Collection<ResContext> ResList;
  Collection<BoostContext> BoostList;
  Property<bool> BoostActive;

  // ---- the plane on the stand
  Property<int> CurrentPlaneState;
  Property<std::string> CurrentPlaneCostIcon;
  Property<int> CurrentPlaneCostVal;
  Property<bool> MoneyEnough;
  Property<std::string> CurrentPlaneLockTip;
  std::string currentCostId;

  // ---- what there is to do
  Property<bool> HasNewMessager;
  Property<bool> IsOutSenvenDay, HelmetOpen, FirstPayBtnVis;  // whether these events have a button
  Property<bool> GameStartMark, RankMark, TaskMark;
  Property<bool> IsInGroup, GroupFullMark;
  Property<bool> Expanded;
  Property<int> PageActiveIndex;

  // ---- parts of the template. If one is missing, what needs it does nothing
  Ref<PlaneAttrProgress_UI> baseAttr;
  Ref<Main_Weapon> weaponArea;
  Ref<Box> LeftRect, RightRect, TopRect, BottomRect;
  Ref<Box> fightArea, inviteArea;
  float fightTweenTime = 0.2f;
  Ease fightTweenEase = Ease::OutQuad;
  float TweenFightAreaHright = 500;  // when it is open
  bool fightAreaExpanded = false;
  Ref<Box> menuArea, expandableArea;
  float expandTime = 0.5f;
  Ease expandEase = Ease::OutQuad;
  float expandDistance = 0;
  Ref<SceneObject> funcBar;
  float childSpacingX = 30;
  glm::vec2 startOffset{0, -50};  // of the first button's left edge
  float cellWith = 100;
  float animTime = 0.5f;
  Ref<Box> fightBtn, singleBtn, missileBtn, refitBtn;  // for the tutorial to point at
  Ref<Box> chatBtn;

  void OnCreate() override;
  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void Update() override;

  // ---- new planes and coats. They are shown when the player is on this page, also after a change of scene
  static void RecordNewPlane(int planeId, bool isDuplicate);
  void WelcomeNewPlane();
  static void RecordNewCoat(int coatId);
  void WelcomeNewCoat();
  void DenyPlaneCardFilterIndexChange(bool deny);

  /// Slides the bars out, then runs the action: the way to every other full screen.
  void ExitMe(Action<> completeHandle);
  void EnterMe();
  /// Whether the page is open, and the player isn't on his way to another one: the moment to tell him something.
  bool Stays() const;
  /// Slides the bars out, then opens another page.
  void Leave(const std::string& page, const PageParam& param = {});

  // ---- what changes
  /// The currencies in the bar above.
  void InitResList();
  void OnChangePlane(int planeId);
  void RefreshPlane(int planeId);
  void RefreshUserProfile();
  void RefreshPerSec();
  void CheckNewMessager();
  void CheckActivityIsOut();
  void RefreshWeapon();
  void RefreshBoost();
  void RefreshMark();

  // ---- the bar of functions
  /// Its buttons, in the template's order.
  enum FuncButton { OfRepository, OfChests, OfRefits, OfTeam, OfRanks, OfFriends, OfTasks, OfFleet };
  /// Finds the function that opens at exactly this level.
  static bool GetFuncUnlockIndex(int curLevel, std::string& funcName);
  /// Shows the buttons of all functions that are open to the player. A new one stays hidden while it is announced.
  void LayoutMenuBar(bool animing);
  void RefreshUnlockArea();
  glm::vec2 GetFuncMenuAnchorPos(int cell) const;
  /// The place of a button in pixels; outside the screen when there is no such button.
  glm::vec2 GetFuncMenuScreenPos(int sibling) const;
  /// Moves the buttons after the new one, to make room for it.
  void PlayFuncUnlockAnim(int funcIndex);
  void ShowFuncMenu(int sibling);

  // ---- what unfolds
  void TweenFightArea();
  void FoldFightArea();
  void CloseAreaExpanded();
  void OnTapExpand();
  void FoldExpandArea();

  // ---- what the controls do
  void OnTapAvatar();
  void OnTapStore();
  void OnTapLevelBubble();
  void OnTapGoldHelmet();
  void OnTapSevenDays();
  void OnTapFirstCharge();
  void OnTapSignIn();
  void OnTapOA();
  void OnTapSettings();
  void OnTapLucky();
  void OnTapRepository();
  void OnTapTeam();
  void ShowRefitPage();
  void OnTapTask();
  void OnTapFriend();
  void OnTapRank();
  void OnTapMuseum();
  void OnTapBoost();
  void OnTapFight();
  void OnTapBuyPlane();
  void OnTapLockPlane();
  void OnTapActMode();
  void OnTapRankMode();
  void OnTapSingleMode();
  void OnTapReturnGroup();
  void OnTapTeamMode();
  void OnTapFreeFight();
  void OnTapInviteMessage();

 private:
  Routine ShowLevelUpPage();
  void ShowGroup(GroupResult result);

  static constexpr const char* kPlaneCards = "PlaneCardPage";

  Action<> _exitHandle;
  std::string _newFunction;      // has opened, but the player hasn't been told yet
  bool _tookFrameOff = false;    // the server is asked once, until the page is opened again
  static int newPlane, newCoat;  // 0 when none waits to be shown
  static std::vector<int> newPlanes;
  static bool canPlayParticle;
};

}  // namespace TarnGUI
