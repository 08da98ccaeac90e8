#pragma once
#include <string>

#include "core/MonoSingleton.h"

class UnitManager;

/// Leads through one battle. It exists as long as the battle does.
class BattleManager : public MonoSingleton<BattleManager> {
 public:
  /// A film plays, and the battle waits for it.
  bool IsInMovie = false;
  bool IsFinished = false;
  /// The player has seen how the battle ended, and may leave.
  bool OverPageReady = false;
  void SetOverPageReady(bool overPageReady);

  /// The battle is over: nothing counts any more. False outside of battles.
  static bool IsGameOver();
  /// All units wait until a film is over. False outside of battles.
  static bool IsMoviePlaying();

  /// Call it when the mode's controller has written the result into the battle's record.
  void FinishBattle_Offline();
  /// The text is the status that the room's server tells. In most modes a player who leaves early sees no result.
  void FinishBattle_Online(const std::string& battleStatusJsonContent, bool isEarlyExit);
  /// Tells all that the battle is over, and shows how it ended.
  void FinishGame();
  /// Tells the game server how an offline battle ended: after its last page, or when the player leaves before that. The
  /// rest of the game does not wait for the answer.
  void PostGameResult();
  void StopAllFlySound();

  void OnEnable() override;
  void Start() override;

 protected:
  void Construct() override;
  void Release() override;

 private:
  Routine BeginWhenLoaded();
  void OnUnitDestroy(const Ref<UnitManager>& unit);
};
