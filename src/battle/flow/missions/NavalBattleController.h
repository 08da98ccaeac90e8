#pragma once
#include <queue>

#include "battle/flow/missions/OfflineMissionController.h"
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleRewardBean.h"

class Warship;
enum class DramaAnimEvtType;

/// A level against warships: films and a story, then tasks that follow each other. The player flies one of his chosen
/// planes after the other, and wingmen help him. He has won when each task of the level was done in some attempt.
class NavalBattleController : public OfflineMissionController {
 public:
  enum class SubtaskTimeType { None = 0, Increase = 1, Decrease = 2 };

  int canUsePlaneCount = 0;  // including the present one

  /// False from the battle's beginning until the first task's enemies are there: till then nobody fires, and ships have
  /// no marks.
  static bool IsCreatedEnemyNPC();

  void MissionStart() override;
  void AddListener() override;
  void OnUnitDestroy(const Ref<UnitManager>& unit) override;
  void MissionFailed() override;
  void GameFailed();
  void Update() override;
  void OnDestroy() override;

  // ---- called later, by name
  void DisplayDrama();
  void EnterNextSubtask();
  void CreateEnemyNpc();
  void FadeoutScreen();
  void HUDPartZoomIn();
  void CreatePlayerPlane();

 protected:
  void BeforeFinish(GameResult result) override;

 private:
  // ---- the story before a task; before the first one, each line has a film if there are enough
  Routine ShowTitle();
  void PrepareDramaMsg();
  void PrepareDramaAnim() const;
  void ShowDramaTxtMsg();
  void DramaDisplayComplete();
  void OnDramaAnimEvt(DramaAnimEvtType evt);
  void OnMovieCameraAnimFinishClip();
  void OnDramaMsgFadeout();
  void OnTapSkipDrama() const;

  // ---- tasks
  /// Whether the battle is on its way from one task to the next.
  bool IsSwitching() const;
  void UpdateSubtask();
  void CreateTaskWarship(const NavalBattleSubtaskBean& task);
  static void CreateWingman();
  void CheckEnemyInBattlefield();
  void GoOn();
  void CompleteLastSubtask();
  void UpdateSubtaskTime();
  void ShowTimeLeft(float timeRemain);
  void SubtaskTimeout();

  void LosePlane();
  /// Counts a unit that the player has shot down, and gives the experience for it.
  int CountPrey(const Ref<UnitManager>& unit);
  void OnWarshipDestroy(const Ref<Warship>& warship, const Ref<UnitManager>& unit);

  static bool isCreatedEnemyNPC;

  int missionLevel = 0;
  Ref<NavalBattleLevelBean> nbLevBean;
  Ref<NavalBattleSubtaskBean> curSubtaskBean;  // none before the first one
  Ref<NavalBattleRewardBean> curRewardBean;
  int subtaskIdx = 0;        // from 1; 0 during the first story
  std::vector<int> _planes;  // in the order in which the player flies them

  std::queue<std::string> dramaMsgQueue;
  bool withDramaCameraAnim = false;
  Ref<SceneObject> _flagship;  // the ship that the films show

  SubtaskTimeType subtaskTimeType = SubtaskTimeType::None;
  float subtaskSustainTime = 0;
  double lastRefeshTime = 0;
  float lastTimeRemain = 0;
};
