#pragma once
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"

enum class ModePage;

namespace TarnGUI {

/// The modes without other players: how far the player has got in each, and which are still locked.
class SinglePersonModeSelectionPageModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> SurverNum;

  Property<std::string> CareerWaveNum, CareerLockNum;
  Property<bool> CareerUnlock;  // true, despite its name, while it is locked
  Property<std::string> MissionWaveNum, MissionLockNum;
  Property<bool> MissionUnlock;  // the same

  // About the level race that is open, or opens next.
  Property<std::string> ActiveName, ActiveInfo, ActivePicture;
  Property<std::string> ActiveTime, ActiveLockNum;
  Property<bool> ActiveBoll;  // whether a race is open. Then the next two don't count.
  Property<bool> ActiveLockSet, TimeLabelSet;
  Property<bool> ActiveNameSet;

  Property<bool> CareerMarkVisible, MissionMarkVisible, LevelMarkVisible;

  void InitPage();
  /// Called once a second.
  void CheckLevelRaceTimeLimit();

  // ---- what the player taps
  void SurverClick();
  void CareerClick();
  void MissionClick();
  void ActiveClick();
  void MinssionInfoClick();
  void MoreInfo();
  void HidePage();

  // ---- their steps
  static void SendMessenger(const std::string& pName, ModePage pModePage);
  static void StartSurvivalMission();
  void RefreshNewGameModeFlag();
  void RefreshLevelRaceName();
  static std::string GetLevelRaceLockTimeMsg();
};

class SinglePersonModeSelectionPage : public ModelPage<SinglePersonModeSelectionPageModel> {
 public:
  /// The tutorial points at this button.
  Ref<Box> surviveBtn;

  void InitPage();
  void CheckLevelRaceTimeLimit();

  void OnBringIn() override;
};

}  // namespace TarnGUI
