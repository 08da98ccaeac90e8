/*
 * Levels an object in three states, one step a call: `None` waits until `WingBalance` sees a need,
 * `Prepare` lets a short delay pass, and `Running` rolls until the bank is below `kLevel`. The
 * input counts only in `None`.
 */
#include "battle/units/flight/PlayerBalanceKeeper.h"

#include "engine/object/Clock.h"

void PlayerBalanceKeeper::AutoKeepBalance(glm::vec2 currentAcceleration) {
  constexpr WingBalance::Limits kLimits{.Steep = 45, .Bank = 5, .Change = 5, .Neutral = {0.3f, 0.15f}};
  constexpr double kPrepare = 0.3;  // seconds
  constexpr float kLevel = 0.7f;
  switch (kbState) {
    case KeepBalanceState::None:
      if (!_balance.IsNeeded(*thisTransform, currentAcceleration, kLimits)) return;
      kbState = KeepBalanceState::Prepare;
      enterPrepareForBalanceTime = Clock::Game();
      // Chosen once, from the bank at this moment: 30 degrees give 20 a second until the wings are
      // level.
      rotateSpeedToKeepBalance = WingBalance::SpeedFor(WingBalance::Bank(*thisTransform));
      return;
    case KeepBalanceState::Prepare:
      if (Clock::Game() - enterPrepareForBalanceTime > kPrepare) kbState = KeepBalanceState::Running;
      return;
    case KeepBalanceState::Running:
      if (WingBalance::Bank(*thisTransform) < kLevel) {
        kbState = KeepBalanceState::None;
      } else {
        WingBalance::Level(*thisTransform, rotateSpeedToKeepBalance * Clock::Frame());
      }
      return;
  }
}
