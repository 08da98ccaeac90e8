#pragma once
#include "config/modes/GameMode.h"
#include "config/races/LevelRaceType.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A class of planes in the level race, with the next level for the player.
class ActiveItem : public ItemContext {
 public:
  Property<std::string> Title, ClassIcon, TaskProgress;
  Property<std::string> PlayTime;                 // how long it lasts, or the score that it asks for
  Property<std::string> EnemyAttrAddition, Attr;  // how much stronger this week's enemies are

  void BindRaceType(GameMode openedLevelRaceType, LevelRaceType raceType);
  void Click() override;
  void OnTapChoosePlane();
  void StartTask();

 private:
  void Display();
  std::string Aim(int level) const;
  std::string Additions() const;

  GameMode openedLevelRaceType = GameMode::NULL_;
  LevelRaceType raceType = LevelRaceType::B;
};

class LEVEL_RACEModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> TimeLabel;
  Collection<TarnGUI::ActiveItem> ActiveItem;

  void RefreshPage();
};

/// The level race that is open: a ladder of levels for each class of planes.
class LEVEL_RACEPage : public ModelPage<LEVEL_RACEModel> {
 public:
  /// Called once a second. When the other race opens, the page switches to it.
  void CheckTime();
  void OnLevelRaceChoosePlaneFinish();

  void OnBringIn() override;
  void OnNewPeriod() override;

 private:
  GameMode _race = GameMode::NULL_;  // the race that the title names
};

}  // namespace TarnGUI
