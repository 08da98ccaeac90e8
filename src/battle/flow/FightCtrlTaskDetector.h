#pragma once
#include <map>

#include "engine/object/SceneObject.h"

enum class AerobaticType;

/// Watches how the player flies: manoeuvres, and how long he stays high, low, fast or slow.
class FightCtrlTaskDetector : public Component {
 public:
  void Start() override;
  void Update() override;
  void OnDestroy() override;
  void OnStartAerobatic(AerobaticType aerobaticType);

 private:
  void Check();
  void RecordTaskTime(bool condition, int taskId);

  double _nextCheck = 0;          // in game time
  float _speedScale = 1;          // to what the player reads
  std::map<int, double> _starts;  // by task id: since when it is flown; 0: it isn't
};
