#pragma once
#include <glm/vec3.hpp>

#include "battle/flow/GameResult.h"
#include "battle/flow/NpcUnitCreateInfo.h"
#include "battle/flow/missions/BaseMissionController.h"
#include "battle/flow/status/BattleStatus_Offline.h"

/// The base of all modes without a server: brings the player and his enemies, keeps the record, and ends the battle.
class OfflineMissionController : public BaseMissionController {
 public:
  void Start() override;
  void MissionStart() override;
  void AddListener() override;

  /// The player gives up.
  virtual void Surrender();

  // ---- how most modes end. Some have methods of their own for it, which scripts call or replace
  virtual void MissionComplete();
  virtual void MissionFailed();

 protected:
  /// Without the mission's row there is no battle: it is logged, and the player returns to the hangar.
  static bool Exists(const Ref<Object>& row);
  /// Only the first end counts: from then on the record stands, and nothing new appears.
  void Finish(GameResult result);
  /// The last moment to write into the record.
  virtual void BeforeFinish(GameResult result);

  // ---- who takes part
  static int CurrentPlane();
  static void CreatePlayer(int planeId, glm::vec3 position, int lifeCount, glm::vec3 angles = glm::vec3(0));
  /// Flies the present plane from the middle of the field.
  static void CreatePlayer();
  /// The player was shot down: `createPlane` brings him back after some seconds.
  void ReturnPlayer(OwnMethod createPlane);
  /// The new unit faces the player. What `info` leaves open is filled in: a hash code, and a plane of its AI id.
  static Ref<UnitManager> CreateNpc(NpcUnitCreateInfo info);
  /// A point of birth beyond `distance` from the player.
  static glm::vec3 BirthPlace(float distance, bool second = false);
  /// Random offsets, so that planes of one place don't touch: on a ball of this radius, or up to 300 m to the side.
  static glm::vec3 OnBall(float radius);
  static glm::vec3 Aside();

  void CountKill(int aiID);
  static void ShowKillExp(int aiID);

  /// The battle's record, as the class that the mode's line in BattleMode.cpp names, or as a base of it.
  template <class T>
  Ref<T> Record() const {
    const Ref<T> record = _status.As<T>();
    if (!record) RefuseRecord(NameOf(typeid(T)));
    return record;
  }

 private:
  [[noreturn]] void RefuseRecord(const std::string& needed) const;

  Ref<BattleStatus_Offline> _status;
};
