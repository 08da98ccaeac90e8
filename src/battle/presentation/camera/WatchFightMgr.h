#pragma once
#include "core/MonoSingleton.h"

class UnitManager;
class WatchFightCameraUtil;

/// How a plane is watched.
enum class WatchFightMode {
  None = 0,
  Turn_To_Enemy = 1,
  Watch_Back = 2,
  Watch_Sub_Back = 3,
  Watch_Main_Target = 4,
  Watch_Main_Sub_Target = 5
};

/// Chooses whom the player watches once his plane is gone: the one who shot him down, and when he doesn't return, all
/// others in turn. The component stands on the camera for players who watch.
class WatchFightMgr : public MonoSingleton<WatchFightMgr> {
 public:
  /// Shows the next plane; false when there is none. With `Watch_Sub_Back` the player keeps the teammate whom he
  /// watches, as long as that one flies, and sees the next enemy beyond him.
  bool OnSwitchWatchTarget(WatchFightMode mode = WatchFightMode::Watch_Main_Sub_Target);
  /// As if this unit had shot the player down.
  void ManualExcuteWatching(int lastAttack);

  void OnEnable() override;
  void Update() override;

 protected:
  void Construct() override;

 private:
  void OnSwitchWatchCamera();
  void OnUnitDestroy(const Ref<UnitManager>& unit);
  void Forget(const Ref<UnitManager>& unit);
  void DetermineMove(const UnitManager& player, int lastAttackHashCode);
  /// The next plane and the next enemy. `keepsPlane`: another plane only when this one is gone.
  bool Select(bool keepsPlane);
  bool Watch(const Ref<UnitManager>& plane, const Ref<UnitManager>& subPlane, bool atOnce = false);
  bool IsMissing() const;
  /// Whether there is anybody to switch to.
  bool HasTarget() const;
  void ShowFlames(const Ref<UnitManager>& plane);
  Ref<UnitManager> FindTarget(bool isTeammate) const;
  Ref<UnitManager> GetTarget(bool isTeammate);

  Ref<WatchFightCameraUtil> _camera;
  Ref<UnitManager> _plane, _subPlane;
  bool _hasPlane = false, _hasSubPlane = false;  // whether these two are to be seen, even if they are gone
  Ref<UnitManager> _burning;                     // planes of others have flames only while he watches them
  int _lastTeammate = 0, _lastEnemy = 0;         // hash codes of whom he watched last on each side
  float reSelectTime = 0;
  bool _watching = false;
};
