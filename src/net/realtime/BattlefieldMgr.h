#pragma once
#include <vector>

#include "battle/flow/Camp.h"
#include "core/MonoSingleton.h"

class PlayerAgent;
class Unit;
namespace Realtime {
class BaseOnlineMissionController;
}
namespace Tarn {
enum class UnitType : uint8_t;
}

/// Knows all that the room's server has said of the battle's units, and the battle's time. It brings the landscape.
class BattlefieldMgr : public MonoSingleton<BattlefieldMgr> {
 public:
  // ---- units, in the order in which they came
  std::vector<Ref<Unit>> AllUnits;
  std::vector<Ref<PlayerAgent>> AllPlayers;
  std::vector<Ref<Unit>> OtherUnits;  // all but the player's own
  Ref<PlayerAgent> Player;
  /// None for 0.
  Ref<Unit> GetUnit(int hashCode) const;
  Ref<PlayerAgent> GetPlayerAgent(int hashCode) const;

  // ---- time, in milliseconds
  int GameTime() const;
  void SetGameTime(int time);
  int GameTimeFromServer = 0;
  /// -1 without a limit.
  int LeftTime() const;
  int GamePlayTime = 0;  // how long it has lasted, once it is over
  void CloseBattlefield();
  bool InOvertime = false;

  /// Whether the player is out, and watches how his team goes on.
  bool IsInWatching() const;
  static bool IsGameOver();
  Ref<Realtime::BaseOnlineMissionController> GameController;  // none offline

  // ---- the room's events; each record has a unit's `HashCode`
  void UnitJoinedBattlefield(const std::vector<DictionaryRef>& records);
  void OnJoinedBattlefield(const DictionaryRef& record);
  void UpdateUnitDatas(const std::vector<DictionaryRef>& records);
  void RoundReset(const std::vector<DictionaryRef>& records);
  void PlayerJoinBattlefiled(const Dictionary& record);
  void PlayerLeaveBattlefiled(const Dictionary& record);
  void UpdateBattlefieldInfo(const DictionaryRef& info);

 protected:
  void Construct() override;

 private:
  Ref<Unit> AddToBattleFiled(const DictionaryRef& record);
  static Ref<Unit> CreateNetAgent(bool isPlayer, Tarn::UnitType unitType);
  void AddUnit(const Ref<Unit>& unit);
  static void AddRealtimeView(Unit& unit);
  /// Hands each record to its unit, after `prepare`.
  void Apply(const std::vector<DictionaryRef>& records, void (*prepare)(Unit& unit)) const;
  static void SetInactive(const Dictionary& record, bool inactive);
  int SinceReset() const;

  double _timeResetTime = 0;
};
