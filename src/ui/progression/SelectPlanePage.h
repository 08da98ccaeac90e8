#pragma once
#include "profiles/Sortie.h"
#include "ui/progression/PlaneListPage.h"

namespace TarnGUI {

/// A plane that the player may take along.
class SelectPlaneCardContext : public ItemContext {
 public:
  int planeId = 0;
  Property<std::string> PlaneName, PlaneTexture, CatIcon;
  Property<float> PlanePower;
  Property<bool> Active;
  /// Whether the plane has a place in the line-up. `IndexIcon` shows its number.
  Property<bool> IsSelected;
  Property<std::string> IndexIcon;
  /// The player has not seen it here yet.
  Property<bool> IsNewCanChoosePlane;

  /// The line-up as it is now: 0 is an empty place.
  std::vector<int> planes;

  void Setup(int plane);
  void SetIsSelected();
};

/// Here the player picks the planes for a battle: a tap on a card puts it into the chosen place of the line-up. Scripts
/// open it with "Mode"; for level races with "LevelRaceType"; and for naval battles with "MissionID" and
/// "CanChoosePlaneCnt", the number of wingmen.
class SelectPlanePage : public PlaneListPage {
 public:
  /// Lets the player choose his own planes, or at sea those of his wingmen. `goOn` runs when he says that he is done.
  static void Open(const Sortie& battle, const Action<>& goOn = nullptr, int wingmen = 0);

  Property<std::string> Title, TipOne, BottomTip, NoPlaneTip;
  /// How several places are filled, and which are still empty.
  Property<std::string> PlaceTip;
  Property<std::string> PlaneName1, PlaneName2, PlaneName3;
  Property<std::string> PlaneSprite1, PlaneSprite2, PlaneSprite3;
  /// How many places there are, and the one that the next tap fills, from 0.
  Property<int> SelectNum, PlaneActiveIndex;
  Property<int> SelectedIndex;
  Collection<SelectPlaneCardContext> PlaneCardList;
  /// The player may look at one class of planes only.
  Property<bool> canChoose;
  /// The text of the main button; empty while there are places to fill.
  Property<std::string> Answer;

  void PlaneOneClick();
  void PlaneTwoClick();
  void PlaneThreeClick();
  /// 1 for all planes, 2 to 5 for the classes B, A, S and X.
  void OnTapFilter(const List& param);
  /// Goes on with what the player was about to do, or back. A player who lacks planes is shown those that he needs.
  void OnTapAnswer();

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnFinishDismiss() override;

  /// `SetPlaneCard` offers the planes that suit the battle, `SetPlane` any others.
  void SetPlaneCard();
  void SetPlane(const std::vector<int>& candidates);
  void RefreshContent();

 private:
  void ChooseSlot(int slot);
  void ChooseNextSlot();
  bool IsRace() const;
  bool IsNaval() const;
  bool ChoosesWingmen() const;
  /// Whether the battle is against other players.
  bool IsOnline() const;

  std::vector<int> ReadPlanes() const;
  void Choose(int planeId);
  void Put(int planeId, int slot);

  /// Keeps the planes of this class. As wingmen, the planes that the player flies himself are left out.
  void ValidatePlaneList(std::vector<int>& candidates, PlaneCategory category) const;
  std::vector<int> Candidates() const;
  /// How many planes the player still needs to fill all places for a race or a mission.
  int MissingPlanes() const;
  void ShowMissingPlanes() const;
  Routine ShowLastGotPlane(std::vector<int> candidates);
  void BindingPlane();
  void MarkChosen();
  void PlaneCardList_OnItemSelect(Ref<ItemContext> row);

  static constexpr int kMostPlaces = 3;

  GameMode mMode{};
  /// The line-up: 0 is an empty place. The double-score race flies the first plane of the other race's three.
  std::vector<int> planes;
  int missionID = 0;
  PlaneCategory planeCategory{};  // the only class that is offered; `None` offers all
  LevelRaceType raceType{};
  int canChoosePlaneCnt = 0;  // wingmen
  int lastPlaneId = 0;        // the new plane that the list has scrolled to
  Action<> _goOn, _next;      // what the player was about to do, and what runs when the page has closed
};

}  // namespace TarnGUI
