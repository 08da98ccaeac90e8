#pragma once
#include <map>

#include "engine/object/SceneObject.h"

enum class AerobaticType;
enum class DeedType;

/// Watches how the player flies: manoeuvres, and how long he stays high, low, fast or slow.
class FightCtrlTaskDetector : public Component {
 public:
  void Start() override;
  void Update() override;
  void OnStartAerobatic(AerobaticType aerobaticType);

 private:
  void Check();
  void RecordTaskTime(bool condition, DeedType stretch);

  double _nextCheck = 0;               // in game time
  float _speedScale = 1;               // from the game's speed to the one that the player reads
  std::map<DeedType, double> _starts;  // when each stretch began; 0: it isn't flown now
};
