#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "net/realtime/sync/SyncAgent.h"

class NetworkDisplayParams;
class PlaneBridge;

/// What a plane is doing: flags of its states.
enum class SerializeFlyState : uint8_t { None = 0, SpeedUp = 1, Aerobatic = 2, AutoPilot = 4, EnterAnim = 8 };

/// A plane of an online battle: the client that flies it tells the others, and they show it.
class PlaneAgent : public SyncAgent {
 public:
  /// The same one as `Bridge`.
  Ref<::PlaneBridge> PlaneBridge;
  bool ShowSerializeInfo = false;
  bool IsAutoPilot = false;

  void Awake() override;

  /// Whether the plane is shown where it last was, since no news comes.
  bool IsExtrapolation() const;
  /// Whether the client that flies the plane has been silent for some seconds.
  bool IsInactive() const;
  // What another client has told.
  void DecoyFire(const DictionaryRef& content);
  void ReleaseColorSmoke(const DictionaryRef& content);

 protected:
  void StreamSend(StateStream& stream) override;
  bool StreamGet(StateStream& stream, const State& state) override;
  State StateAt(int index) const override { return BufferedState[index]; }
  void Interpolation(int older, int newer, float share) override;
  void Extrapolation() override;

 private:
  struct PlaneState : State {
    glm::vec3 Position{0};
    glm::quat Rotation{1, 0, 0, 0};
  };
  static bool IsPositionException(const PlaneState& a, const PlaneState& b);
  void RemovePeak();

  StateBuffer<PlaneState, 60> BufferedState;
  Ref<NetworkDisplayParams> _networkDisplayParams;
  double _lastDataCommingTime = 0;
};
