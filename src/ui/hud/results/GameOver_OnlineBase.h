#pragma once
#include "battle/flow/status/BattleStatus_Online.h"
#include "ui/hud/results/GameOver_Base.h"

// The ends of online battles. Nobody can play the same battle again, since each one has found its own players.

namespace TarnGUI {

class GameOver_OnlineBase : public GameOver_Base {
 public:
  /// "3 : 1"; the player's side comes first.
  Property<std::string> Score;
  /// The player's reputation after the battle, 0 to 100.
  Property<int> Credit;

  void OnCreate() override;

 protected:
  /// What the server has said of the battle, or none.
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

/// Free flight, where nothing is counted.
class GameOver_FreeFight : public GameOver_OnlineBase {
 public:
  void OnCreate() override;
};

}  // namespace TarnGUI
