#pragma once
#include <glm/gtc/quaternion.hpp>

#include "net/realtime/sync/SyncAgent.h"

class BatteryBridge;

/// A battery of an online battle: the client that aims it tells the others, and they show it.
class BatteryAgent : public SyncAgent {
 public:
  /// The same one as `Bridge`.
  Ref<::BatteryBridge> BatteryBridge;

 protected:
  Ref<UnitBridge> Build() override;
  void StreamSend(StateStream& stream) override;
  bool StreamGet(StateStream& stream, const State& state) override;
  State StateAt(int index) const override;
  void Interpolation(int older, int newer, float share) override;
  void Extrapolation() override;

 private:
  /// Each is turned relative to the part below it.
  struct BatteryState : State {
    glm::quat Barrel{1, 0, 0, 0}, Muzzle{1, 0, 0, 0};
  };
  StateBuffer<BatteryState, 30> BufferedState;
};
