#pragma once
#include "ui/hud/results/GameOver_Base.h"

namespace TarnGUI {

/// How many waves the player has survived.
class GameOver_Survive : public GameOver_Base {
 public:
  Property<std::string> GameTime, WaveResult;

  void OnCreate() override;
};

}  // namespace TarnGUI
