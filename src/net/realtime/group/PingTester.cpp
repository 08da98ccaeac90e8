#include "net/realtime/group/PingTester.h"

#include "net/realtime/group/RealtimeParams.h"

void PingTester::Awake() { _params = RealtimeParams::GetParams(); }
void PingTester::Start() {
  if (AutoPing) Run(PingSoon());
}
Routine PingTester::PingSoon() const {
  co_await RealSeconds(0.5f);
  co_await RealtimeParams::Ping(_params->AvailableAddress);
}
void PingTester::SetBestAddress(const std::string& address) {
  AutoPing = false;
  _params->SetBestServerAddress(address);
}
