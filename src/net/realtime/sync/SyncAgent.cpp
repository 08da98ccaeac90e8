/*
 * Carries a unit's states from the client that moves it to the others, and chooses the moment at
 * which those draw it. WriteState sends on the moving client; ReadState filters what arrives on a
 * mirror and, after each state kept, sets a new target for the delay. On a mirror, Update eases
 * the current delay towards that target, subtracts it from the room's clock and then interpolates
 * or extrapolates. The subclass owns the states, and _timestampCount tells how many of them count.
 */
#include "net/realtime/sync/SyncAgent.h"

#include "battle/units/bridges/UnitBridge.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/text/Text.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/group/RealtimeParams.h"
#include "net/realtime/group/RealtimeSettings.h"

void SyncAgent::Awake() { Params = RealtimeParams::GetParams(); }

bool SyncAgent::IsShown() const { return Bridge && Bridge->Model() && Bridge->RootObject(); }
static bool IsInBattle() { return !Tarn::TimeEx::IsPaused() && GameRoomMgr::Inst()->IsInBattle(); }

// ---------------------------------------------------------------- between clients

void SyncAgent::WriteState(StateStream& stream) {
  if (!IsInBattle() || !IsAlive() || !IsShown() || IsMirror()) return;
  // The life's number goes first, since ReadState takes this byte off before StreamGet reads the
  // rest.
  stream.Send(static_cast<uint8_t>(DieCount));
  StreamSend(stream);
}

void SyncAgent::ReadState(StateStream& stream, uint32_t sentAt, int senderPing) {
  if (!IsInBattle() || !IsAlive() || !IsShown() || !IsMirror()) return;
  // The signed difference survives the wrap of the clock: 5 after 4294967290 gives 11, so it
  // counts as newer.
  const bool isLate = _timestampCount > 0 && static_cast<int32_t>(sentAt - StateAt(0).SentAt) < 0;
  if (isLate || stream.NextByte() != static_cast<uint8_t>(DieCount)) return;  // or of an earlier life
  if (StreamGet(stream, {sentAt, senderPing})) CheckNetworkHealth();
}

/// The worse the connection, the later the unit is shown.
void SyncAgent::CheckNetworkHealth() {
  const int ping = StateAt(0).Ping;
  const int rate = RealtimeSettings::GetSendRateOnSerialize(ping, *Params);
  // Both ways to the server, in seconds: pings of 120 and 80 give 0.2, which is then clamped.
  const float way = static_cast<float>(ping + RealtimeClient::Rooms()->Ping()) / 1000;
  _lastInterpolationDelay = Params->BaseDelay + Params->PlayBackModulus / static_cast<float>(rate) +
                            std::clamp(way, Params->PlayBackPingThreshold.Min, Params->PlayBackPingThreshold.Max);
  // The first delay is taken over at once instead of growing from 0.
  if (_currentInterpolationDelay < 1e-5f) _currentInterpolationDelay = _lastInterpolationDelay;
}

// ---------------------------------------------------------------- each frame

void SyncAgent::Update() {
  if (GameRoomMgr::IsOfflineMode() || !IsInBattle()) return;
  if (!IsAlive()) {
    // Forgets the states, so that a revived unit isn't drawn between places of its earlier life.
    _timestampCount = 0;
  } else if (IsShown() && IsMirror()) {
    UpdateMirrorState();
  }
}

void SyncAgent::UpdateMirrorState() {
  if (_timestampCount == 0) return;
  _currentInterpolationDelay =
      SmoothDamp(_currentInterpolationDelay, _lastInterpolationDelay, _interpolationDelayVelocity,
                 Params->InterpolationDelaySmoothTime, Clock::Frame());
  const auto now = static_cast<uint32_t>(RealtimeClient::Rooms()->StateTime());
  const auto shown = static_cast<uint32_t>(now - std::llround(_currentInterpolationDelay * 1000));
  const auto since = [=, this](int index) { return static_cast<int32_t>(shown - StateAt(index).SentAt); };

  // Even the newest state is no later than the moment shown, so there is nothing to interpolate
  // towards.
  if (since(0) >= 0) {
    ContinuousExtrapolationTimes++;
    const uint32_t newest = StateAt(0).SentAt;
    if (ShowLog && newest != _lastTimestamp) {
      Log::Warning(Format("外插 : lastInterpolationDelay : {0:F4} currentInterpolationDelay {1:F4}{2:F4}",
                          _lastInterpolationDelay, _currentInterpolationDelay, since(0) / 1000.f));
    }
    _lastTimestamp = newest;
    return Extrapolation();
  }
  ContinuousExtrapolationTimes = 0;
  // Goes back from the newest state until one is not later than the moment shown, or the oldest is
  // reached. With states at 1000, 900 and 800 and 870 shown, older is 2, newer is 1 and the share
  // is 70 / 100 = 0.7.
  int older = 0;
  while (older < _timestampCount - 1 && since(older) < 0) older++;
  // With a single state both indices are 0, the gap is 0, and so is the share.
  const int newer = std::max(older - 1, 0);
  const auto gap = static_cast<int32_t>(StateAt(newer).SentAt - StateAt(older).SentAt);
  Interpolation(older, newer, gap > 0 ? static_cast<float>(since(older)) / static_cast<float>(gap) : 0);
}
