/*
 * Keeps the send rates of the room client in step with the connection. Awake loads the settings,
 * applies the starting rate and begins a check every second, which turns the current ping into a
 * rate. SetSendRateOnSerialize ends this by clearing _autoAdjust.
 */
#include "net/realtime/group/RealtimeSettings.h"

#include "net/realtime/RealtimeClient.h"
#include "net/realtime/group/RealtimeParams.h"

void RealtimeSettings::Awake() {
  _realtimeParams = RealtimeParams::GetParams();
  UpdateRealtimeParam();
  CallEvery(&RealtimeSettings::CheckNetworkHealth, 1, 1);
}

void RealtimeSettings::UpdateRealtimeParam() const {
  const auto rooms = RealtimeClient::Rooms();
  rooms->StatesPerSecond = SendRateOnSerialize;
  rooms->SendsPerSecond = _realtimeParams->SendRate;
}
void RealtimeSettings::SetSendRateOnSerialize(int rate) {
  _autoAdjust = false;
  SendRateOnSerialize = rate;
  UpdateRealtimeParam();
}

void RealtimeSettings::CheckNetworkHealth() {
  // A fixed rate ends the repeated call here, at its next run.
  if (!_autoAdjust) return CancelCalls(&RealtimeSettings::CheckNetworkHealth);
  const auto rooms = RealtimeClient::Rooms();
  if (!rooms->Connected() || !rooms->Current) return;
  if (rooms->Current->Players.size() == 1 && _realtimeParams->OnePlayerSendRate > 0) {
    return SetSendRateOnSerialize(_realtimeParams->OnePlayerSendRate);
  }
  SendRateOnSerialize = GetSendRateOnSerialize(rooms->Ping(), *_realtimeParams);
  UpdateRealtimeParam();
}

int RealtimeSettings::GetSendRateOnSerialize(int ping, const RealtimeParams& params) {
  int rate = params.MaxSendRateSerialize;
  for (const auto& [most, enough] : params.SendRateSerializeOfPing) {
    // The lowest rate among all limits that cover the ping wins. A ping of 120 fits 150, 200, 300
    // and 500, so the default table gives 10; a ping of 600 fits none and keeps the maximum of 30.
    if (most >= ping) rate = std::min(rate, enough);
  }
  return rate;
}
