#pragma once
#include "ui/hud/results/GameOver_Base.h"

namespace TarnGUI {

/// The end of a level of the races. It leads to the next level.
class GameOver_LevelRace : public GameOver_Base {
 public:
  Property<std::string> GameTime, Score;
  /// Only the double-score race has points.
  Property<bool> ShowScore;

  void OnCreate() override;
  void OnTapBtn2() override;

 private:
  void ShowPoints(int score, bool won);
};

}  // namespace TarnGUI
