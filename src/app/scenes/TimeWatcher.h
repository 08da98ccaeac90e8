#pragma once
#include <optional>

#include "config/events/GamePeriods.h"
#include "engine/net/GrowingPause.h"
#include "engine/object/SceneObject.h"

namespace Tarn {

/// Notices in the hangar that a day, a week or a season has begun, since much of the game starts anew with them. It
/// asks the game server for news of the player until an answer comes from the new one, and then tells all pages that
/// are open: `AbstractPage::OnNewPeriod`. It also asks when summer time begins or ends, since the answer sets the
/// player's clock.
class TimeWatcher : public Component {
 public:
  /// Notes the present day, week and season, once the first reply has come.
  void OnUserProfileUpdate();
  void CheckDayUpdateInHangar();
  void TriggerDaySwitch();

  void Awake() override;
  void Update() override;

 private:
  GrowingPause _pause{5};  // between two questions
  double _nextCheck = 0;   // in real time: the machine may have slept until the morning
  bool _isAsking = false;
  std::optional<GamePeriods> _told;  // those of the last answer
  double _zone = 0;                  // of the device, when it was last told
};

}  // namespace Tarn
