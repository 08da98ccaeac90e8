#include "net/realtime/group/PingTester.h"

#include "core/content/GameConfig.h"
#include "net/realtime/group/RealtimeParams.h"

using GameFramework::GameConfig;

void PingTester::Start() { Run(FollowRegion()); }
Routine PingTester::FollowRegion() const {
  while (AutoPing) {
    const auto region = GameConfig::Region();
    co_await RealSeconds(0.5f);
    co_await RealtimeParams::Ping(RealtimeParams::GetParams()->AvailableAddress);
    co_await Until([region] { return GameConfig::Region() != region; });
  }
}
void PingTester::SetBestAddress(const std::string& address) {
  AutoPing = false;
  RealtimeParams::GetParams()->SetBestServerAddress(address);
}
