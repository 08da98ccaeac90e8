#pragma once
#include <string>
#include <vector>

#include "battle/flow/missions/TimedMissionController.h"
#include "config/modes/ScuffleData.h"

/// How one pilot of a scuffle stands.
struct ScufflePlaneRecord {
  int bindHashCode = 0;
  std::string Alais;
  int kills = 0;
  int deaths = 0;
  int planeId = 0;

  std::string ToString() const;
};

/// A mission of the career: everyone against everyone, and all return. The player has to be the first in the end.
class ScuffleController : public TimedMissionController {
 public:
  std::vector<ScufflePlaneRecord> record;
  static inline int PLAYER_HASHCODE = 0;
  /// The best come first. Among those who are equally good, the player is the last.
  static void SortRecordList(std::vector<ScufflePlaneRecord>& dataList);

  void MissionStart() override;
  void OnUnitDestroy(const Ref<UnitManager>& unit) override;
  void Surrender() override;

  // ---- called later, by name
  void CreateFirstWaveNPC();
  void CreatePlayerPlane();

 protected:
  void ShowTime(float time) override;
  void OnTimeOut() override;
  void BeforeFinish(GameResult result) override;

 private:
  void CreateNPC(int hashCode, int planeId);
  Routine DelayCreateNpc(int hashCode, int planeId);
  void BindRecord(int hashCode, const std::string& alias, int planeId);
  ScufflePlaneRecord* Find(int hashCode);
  void CountKill(int killer, int victim);
  void RefreshRank();

  Ref<ScuffleData> scuffleData;
  int playerRank = 0;
  int playerKillEnemy = 0;
  int totalMemberCnt = 0;
  bool _gaveUp = false;
};
