#pragma once
#include "engine/object/SceneObject.h"

/// The clock of an offline battle. It counts whole seconds of game time, and stands still in films.
class FightTimeMgr : public Component {
 public:
  /// Made when there is none.
  static Ref<FightTimeMgr> Inst();

  /// Begins at 0, with a limit if it is above 0.
  void Timing(float limitTime = -1);
  void StopTiming();
  bool IsTimeOut() const;
  float GameTime() const;
  /// What is left; what has passed when there is no limit.
  float DisplayTime() const;

  void Awake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  float gameTime = 0;
  float limitTime = -1;
  bool timing = false;
  float timeSnippet = 0;  // since the last whole second

  static Weak<FightTimeMgr> _instance;
};
