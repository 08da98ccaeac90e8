#pragma once
#include "ui/hud/results/GameOver_Base.h"

namespace TarnGUI {

/// A level of the races, which leads to the next one.
class GameOver_LevelRace : public GameOver_Base {
 public:
  Property<std::string> GameTime, Score;
  /// The double-score race has points.
  Property<bool> ShowScore;

  void OnCreate() override;
  void OnTapBtn2() override;

 private:
  void ShowPoints(int score, bool won);
};

}  // namespace TarnGUI
