#pragma once
#include "config/places/TerrainName.h"
#include "engine/script/LuaState.h"
#include "engine/type/Func.h"

enum class GameMode;

/// The rules of battles that scripts decide. Calling one that the scripts don't define throws NullReference; their
/// errors arrive at the caller.
class LuaFuncMgr : public Object {
 public:
  /// Takes the rules from the global functions of this state, which have the same names.
  void Refresh(LuaState& state);

  Func<float(GameMode gameMode, float missilePrecision)> GetMissileColliderSize;
  /// Which of the clips shows the player's entry. `playerPlaneIdx` says how many were shown in this battle before.
  Func<int(GameMode gameMode, int playerPlaneIdx, int maxClipCnt)> GetPlayerEnterAnimIdx;
  Func<TerrainName()> GetPvpTerrain;
  /// How the player's medals change: after a victory (1), draw (0) or defeat (-1), by his own and the average of the
  /// other side.
  Func<int(int gameResult, float myTeamMedal, float opponentMedal)> CalcMedal;
};
