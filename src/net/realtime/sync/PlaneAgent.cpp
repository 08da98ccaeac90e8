/*
 * Sends the state of a plane and shows it on the other clients. StreamSend packs position, angles
 * and flags; StreamGet reads them in the same order, refuses impossible ones, buffers the rest and
 * removes outliers. Interpolation and Extrapolation then move the bridge by that buffer, while a
 * step counter and the time of the last data tell whether the connection has become bad or silent.
 */
#include "net/realtime/sync/PlaneAgent.h"

#include <cmath>

#include "battle/units/bridges/PlaneBridge.h"
#include "battle/units/flight/FrameShare.h"
#include "core/math/VectorUtils.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/text/Text.h"
#include "net/realtime/group/RealtimeParams.h"
#include "net/realtime/sync/NetworkDisplayParams.h"

void PlaneAgent::Awake() {
  SyncAgent::Awake();
  _networkDisplayParams = NetworkDisplayParams::GetParams();
  // Starts the patience of IsInactive now, so that a plane is not inactive before its first state
  // could come.
  _lastDataCommingTime = Clock::Real();
}

// ---------------------------------------------------------------- its states

void PlaneAgent::StreamSend(StateStream& stream) {
  const auto flag = [](bool isSet, SerializeFlyState state) { return isSet ? static_cast<int>(state) : 0; };
  // The flags are joined by OR and sent as one byte, so each SerializeFlyState needs its own bit
  // among the lowest eight.
  const int flags = flag(PlaneBridge->IsEnterAnim(), SerializeFlyState::EnterAnim) |
                    flag(PlaneBridge->IsAerobatic(), SerializeFlyState::Aerobatic) |
                    flag(PlaneBridge->IsAutoPilot(), SerializeFlyState::AutoPilot) |
                    flag(PlaneBridge->IsSpeedUp(), SerializeFlyState::SpeedUp);
  const glm::vec3 position = PlaneBridge->Position(), angles = PlaneBridge->EulerAngles();
  stream.Send(position);
  stream.Send(angles);
  stream.Send(static_cast<uint8_t>(flags));
  if (ShowSerializeInfo) Log::Info(Format("Position : {0} EulerAngles : {1} flagBit : {2}", position, angles, flags));
}

/// Planes are never exactly on an axis: that is what comes when there was nothing to tell.
static bool IsPossible(glm::vec3 position) {
  constexpr glm::vec3 kMost{50000, 10000, 50000};
  for (int i = 0; i < 3; i++) {
    // One bad axis is enough: (1200, 0, 300) is refused for its zero height. The finite test comes
    // first because NaN would pass the comparison with the limit.
    if (!std::isfinite(position[i]) || std::abs(position[i]) > kMost[i] || Approximately(position[i], 0)) return false;
  }
  return true;
}

bool PlaneAgent::StreamGet(StateStream& stream, const State& state) {
  // Noted before the checks: even a refused state shows that data still arrives.
  _lastDataCommingTime = Clock::Real();
  const glm::vec3 position = stream.NextVector(), angles = stream.NextVector();
  const uint8_t flags = stream.NextByte();
  if (!IsPossible(position) || !VectorUtils::IsValid(angles)) return false;
  IsAutoPilot = flags & static_cast<uint8_t>(SerializeFlyState::AutoPilot);
  // Takes effect at once, whereas position and angles wait in the buffer.
  PlaneBridge->SetAutoPilot(IsAutoPilot);
  BufferedState.Add({state, position, Euler(angles)}, _timestampCount);
  RemovePeak();
  return true;
}

bool PlaneAgent::IsPositionException(const PlaneState& a, const PlaneState& b) {
  constexpr float kJump = 1000;
  // Each axis is judged alone: a way of (900, 900, 900) is no jump, though it is about 1559 long.
  const glm::vec3 way = glm::abs(a.Position - b.Position);
  return std::max({way.x, way.y, way.z}) > kJump;
}
/// A single state far off from those around it was an error. A jump that the next ones confirm stays.
void PlaneAgent::RemovePeak() {
  constexpr int kEnough = 5;
  if (_timestampCount <= kEnough) return;
  // Both ends are left out, as they have a neighbour on one side only. With x values of 100, 5100
  // and 130 the middle state goes; with 100, 5100 and 5130 it stays, because one neighbour agrees
  // with it. At most one state is removed in a call.
  for (int i = 1; i < _timestampCount - 1; i++) {
    if (!IsPositionException(BufferedState[i - 1], BufferedState[i])) continue;
    if (!IsPositionException(BufferedState[i + 1], BufferedState[i])) continue;
    return BufferedState.Remove(i, _timestampCount);
  }
}

// ---------------------------------------------------------------- how it is shown

void PlaneAgent::Interpolation(int older, int newer, float share) {
  const PlaneState &from = BufferedState[older], &to = BufferedState[newer];
  const float t = std::clamp(share, 0.f, 1.f);
  const glm::vec3 target = glm::mix(from.Position, to.Position, t);
  // The position moves only a share of the way from where the plane is shown now, which spreads
  // corrections over several frames. The rotation is set directly.
  PlaneBridge->SetPositionAndRotation(
      glm::mix(PlaneBridge->Position(), target, FrameShare(Params->InterpolationLerpValue)),
      glm::slerp(from.Rotation, to.Rotation, t));
}
void PlaneAgent::Extrapolation() {
  const float t = std::clamp(Clock::Frame() * Params->ExtrapolationLerpModulus, 0.f, 1.f);
  const PlaneState& last = BufferedState[0];
  // Closes part of the gap to the latest state and never goes beyond it: at t = 0.2 a gap of 50
  // shrinks to 40, then to 32.
  PlaneBridge->SetPositionAndRotation(glm::mix(PlaneBridge->Position(), last.Position, t),
                                      glm::slerp(PlaneBridge->Rotation(), last.Rotation, t));
  ContinuousExtrapolationTimes++;
}

bool PlaneAgent::IsExtrapolation() const {
  // With the default limit of 3, the fourth step makes this true.
  return !IsVirtual(ActorNr) && ContinuousExtrapolationTimes > _networkDisplayParams->ContinuousExtrapolationTimes;
}
bool PlaneAgent::IsInactive() const {
  constexpr double kPatience = 3;
  // Only mirrors of real players are judged by the time since StreamGet last ran.
  return !IsVirtual(ActorNr) && IsMirror() && Clock::Real() - _lastDataCommingTime > kPatience;
}

// ---------------------------------------------------------------- what it fires

void PlaneAgent::DecoyFire(const DictionaryRef& content) {
  // Without a bridge there is nothing to show the decoys on, and the message is dropped.
  if (PlaneBridge) PlaneBridge->DecoyFire(content);
}
void PlaneAgent::ReleaseColorSmoke(const DictionaryRef& content) {
  if (PlaneBridge) PlaneBridge->ReleaseColorSmoke(content);
}
