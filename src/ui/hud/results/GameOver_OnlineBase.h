#pragma once
#include "battle/flow/status/BattleStatus_Online.h"
#include "ui/hud/results/GameOver_Base.h"

// The ends of battles with others. Nobody can play the same battle again: each has found its own players.

namespace TarnGUI {

class GameOver_OnlineBase : public GameOver_Base {
 public:
  /// The player's side comes first.
  Property<std::string> Score;
  /// His reputation after the battle, 0 to 100.
  Property<int> Credit;

  void OnCreate() override;

 protected:
  /// As the server has told it; none when it hasn't.
  Ref<BattleStatus_Online> battleStatus;

 private:
  void ShowOutcome();
  void ShowRank(int rank);
};

/// Teams against each other. It changes the player's medals, unless it was for practice.
class GameOver_PVP : public GameOver_OnlineBase {
 public:
  Property<std::string> Medal;
  Property<bool> MedalVisible;

  void OnCreate() override;
};

/// Everyone against everyone.
class GameOver_SC : public GameOver_OnlineBase {
 public:
  Property<std::string> Tip;

  void OnCreate() override;
};

class GameOver_BDB : public GameOver_OnlineBase {};
class GameOver_CFB : public GameOver_OnlineBase {};
class GameOver_TSC : public GameOver_OnlineBase {};

/// Nobody is counted there.
class GameOver_FreeFight : public GameOver_OnlineBase {
 public:
  void OnCreate() override;
};

}  // namespace TarnGUI
