/*
 * Picks the settings of the region, measures the pings of servers and chooses the nearest. For two
 * or more addresses, Ping starts a worker for each; their results go through the main thread into
 * the shared _pingList while _pingsRunning counts down to zero. BestServerAddress matches that
 * list to AvailableAddress by position, so Ping needs the addresses in the same order.
 */
#include "net/realtime/group/RealtimeParams.h"

#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/PacketHost.h"
#include "engine/net/Threads.h"
#include "engine/text/Text.h"

using GameFramework::GameConfig, GameFramework::ServerRegion;

static constexpr const char* kAddressKey = "RealtimeAddress";

std::vector<int> RealtimeParams::_pingList;
int RealtimeParams::_pingsRunning = 0;

Ref<RealtimeParams> RealtimeParams::GetParams() {
  const bool isChina = GameConfig::Region() == ServerRegion::China;
  return Loader::SettingsOrDefaults<RealtimeParams>(isChina ? "RealtimeParams_China" : "RealtimeParams_Global");
}

std::string RealtimeParams::BestServerAddress() const {
  if (AvailableAddress.empty()) {
    Log::Error("AvailableAddress is Null");
    return "";
  }
  const int nearest = _pingList.size() == AvailableAddress.size() ? GetMinPingIndex() : -1;  // or others were asked
  // Without a usable measurement the stored address is taken again, but only if it is still on
  // offer. Otherwise the -1 becomes 0 below, which is the first entry.
  if (nearest < 0) {
    const auto last = StoredSettings::Get(kAddressKey, std::string());
    if (std::ranges::count(AvailableAddress, last) > 0) return last;
  }
  const std::string& best = AvailableAddress[static_cast<size_t>(std::max(nearest, 0))];
  StoredSettings::Set(kAddressKey, best);
  StoredSettings::Save();
  return best;
}
// With the pings gone, BestServerAddress returns just this address until the next Ping: a stored
// one counts only if it equals it.
void RealtimeParams::SetBestServerAddress(const std::string& address) {
  AvailableAddress = {address};
  _pingList.clear();
}

bool RealtimeParams::IsDone() { return _pingsRunning == 0; }
int RealtimeParams::GetMinPingIndex() {
  if (!IsDone() || _pingList.empty()) return -1;
  // Of equal pings the first wins: {800, 60, 60} gives 1.
  return static_cast<int>(std::ranges::min_element(_pingList) - _pingList.begin());
}

Routine RealtimeParams::Ping(std::vector<std::string> addresses) {
  co_await Until(&RealtimeParams::IsDone);  // another measurement may be under way
  if (addresses.size() < 2) {
    _pingList = {0};
    co_return;
  }
  _pingList.assign(addresses.size(), MaxMilliseconsPerPing);
  // Set in full before the first worker starts, so IsDone stays false until the last result is in,
  // and another call of Ping waits at its top.
  _pingsRunning = static_cast<int>(addresses.size());
  const auto params = GetParams();
  for (size_t i = 0; i < addresses.size(); i++) {
    Log::Info("Ping Address:" + addresses[i]);
    StartWorker("ping", [i, address = addresses[i], port = params->Port, checksums = params->CrcCheckEnabled] {
      const int ping = PingOne(address, port, checksums);
      // List and counter are changed on the main thread only, so they need no lock.
      PostToMain([=] {
        _pingList[i] = ping;
        _pingsRunning--;
      });
    });
  }
  co_await Until(&RealtimeParams::IsDone);
  Log::Info("ping done : " + Json::Write(ToValue(_pingList)));
}

/// The mean of the attempts that had an answer.
int RealtimeParams::PingOne(const std::string& address, int port, bool checksums) {
  int sum = 0, answers = 0;
  for (int i = 0; i < Attempts; i++) {
    const auto ping = PacketHost::Probe(address, port, MaxMilliseconsPerPing, checksums);
    // The first probe is sent but not counted: answers of 90, 40, none, 44 and 42 give (40 + 44 +
    // 42) / 3 = 42.
    if (i == 0 || !ping) continue;
    sum += *ping;
    answers++;
  }
  return answers == 0 ? MaxMilliseconsPerPing : sum / answers;
}
