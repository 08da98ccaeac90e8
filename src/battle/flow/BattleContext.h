#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "battle/flow/Camp.h"
#include "battle/units/UnitType.h"
#include "config/places/TerrainName.h"
#include "config/races/LevelRaceType.h"
#include "engine/type/Object.h"

enum class GameMode;
class AIPlaneEntity;
class BattleDisplayUnit;
class BattleFlag;
class MissileTrace;
class SceneObject;
class UnitManager;

/// What is played now, or will be next, and all that takes part in it.
class BattleContext {
 public:
  static inline ::GameMode GameMode{};
  static int MissionIndex;  // within the mode
  static inline ::LevelRaceType LevelRaceType = ::LevelRaceType::B;
  /// Developers may have chosen another one: see `GameEnv`.
  static ::TerrainName TerrainName();
  static void SetTerrainName(::TerrainName terrain);

  // ---- the mode
  static bool IsOnlineMode();
  static bool IsPvpMode();
  static bool IsTimeLimitMode();
  static bool IgnorePauseMode();
  static bool HasBattleFlag();
  /// Everyone against everyone.
  static bool IsMeleeMode();
  /// This client decides what the game's own pilots do.
  static bool IsMasterClient();

  // ---- sides
  static Camp PlayerCamp();
  static bool IsPlayerTeamate(Camp camp);
  static bool IsEnemyCamp(Camp campA, Camp campB, ::GameMode gameMode);
  static bool IsEnemyCampCur(Camp campA, Camp campB);
  static bool IsPlayerEnemyExist();
  static bool IsGroundUnit(Tarn::UnitType unitType);
  static bool IsCurrentPlayer(int hashCode);

  // ---- the player
  static Ref<SceneObject> Player;
  static int CurrentPlaneId;
  static Ref<UnitManager> GlobalTarget;
  static Ref<UnitManager> PlayerUnitManager;
  static void SetPlayer(const Ref<SceneObject>& player, int planeId);
  /// The middle of the world when there is no player.
  static glm::vec3 PlayerPosition();
  static Ref<UnitManager> FindCurrentPlayerUnit();

  // ---- units. The lists are live: a shot may change them, so no loop over them may fire.
  static const std::vector<Ref<UnitManager>>& GetAllUnits();
  static void AddUnitToList(const Ref<UnitManager>& unit);
  static void RemoveUnitFromList(const Ref<UnitManager>& unit);
  static Ref<UnitManager> GetUnit(int hashCode);
  // These also know units that are gone.
  static Ref<BattleDisplayUnit> GetDisplayUnit(int hashCode);
  static std::string GetNickName(int hashCode);
  /// Tells each unit whether it carries one of these.
  static void SetCaptureFlag(const std::vector<Ref<BattleFlag>>& battleFlags);

  static const std::vector<Ref<MissileTrace>>& GetMissileList();
  static void AddMissile(const Ref<MissileTrace>& missile);
  static void RemoveMissile(const Ref<MissileTrace>& missile);

  static const std::vector<Ref<AIPlaneEntity>>& AiPlaneEntityList();
  static void AddAiPlaneEntity(const Ref<AIPlaneEntity>& entity);
  static void RemoveAiPlaneEntity(const Ref<AIPlaneEntity>& entity);

  static void ClearWhenLeaveBattlefield();

 private:
  static inline ::TerrainName terrainName = ::TerrainName::HD;
  static std::vector<Ref<UnitManager>> unitsList;
  static std::vector<Ref<BattleDisplayUnit>> _displayUnits;
  static std::vector<Ref<MissileTrace>> missileList;
  static std::vector<Ref<AIPlaneEntity>> aiPlaneEntityList;
};
