#pragma once
#include "engine/object/SceneObject.h"
#include "engine/text/DateTime.h"

namespace Tarn {

/// Asks the game server for news of the player when a new day begins while he is in the hangar: much of the game starts
/// anew with the day.
class TimeWatcher : public Component {
 public:
  /// Every reply of the game server tells what is true today.
  void OnUserProfileUpdate();
  void CheckDayUpdateInHangar();
  void TriggerDaySwitch();

  void Awake() override;
  void Update() override;

 private:
  // In real time: the machine may have slept until the morning.
  double nextCheckDayUpdateTime = 0;
  double lastRequestUpdateUserProfileTime = 0;
  bool inited = false;  // the server has replied once
  DateTime recordDayInHangar;
};

}  // namespace Tarn
