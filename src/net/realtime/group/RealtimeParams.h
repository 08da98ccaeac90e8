#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/modes/GameMode.h"
#include "engine/asset/Asset.h"
#include "engine/object/Routine.h"

/// Where the servers of online battles are, and how to deal with them. Each region has its own settings.
class RealtimeParams : public Asset {
 public:
  struct Range {
    float Min = 0, Max = 0;
  };

  /// All callers get the same object: what one of them changes counts for the others.
  static Ref<RealtimeParams> GetParams();

  std::string PluginName = "TR5_V2";  // runs the rooms of battles at the server
  std::string GroupLobbyName = "GLB001";
  int EmptyRoomTtl = 3000;  // milliseconds that an empty room stays; those of battles never stay longer
  int MatchVersion = 1;     // only groups with the same version meet
  int Port = 5055;
  bool CrcCheckEnabled = true;  // the server's packets have checksums, and so have ours
  int QuikMatchMaxTime = 10;    // seconds, after which a quick match becomes one of the next mode
  GameMode QuikMatchFallbackMode = GameMode::REALTIME_VER_1V1;

  // ---- what units tell of themselves, and how that is shown
  int SendRate = 30;              // times a second that events are sent, at most
  int MaxSendRateSerialize = 30;  // states a second, at most
  float BaseDelay = 0.3f;         // seconds
  float ExtrapolationLerpModulus = 10;
  int FirstReconnectTime = 3, SecondReconnectTime = 1;  // attempts, before and after the player was asked
  float PlayBackModulus = 4;                            // units are shown this many states late
  Range PlayBackPingThreshold{0.1f, 2};                 // seconds
  float InterpolationDelaySmoothTime = 1;
  float InterpolationLerpValue = 0.5f;
  /// How many states a second are enough, up to a ping in milliseconds.
  std::map<int, int> SendRateSerializeOfPing{{100, 8}, {150, 10}, {200, 12}, {300, 15}, {500, 20}};
  int OnePlayerSendRate = 10;

  /// Hosts, without port.
  std::vector<std::string> AvailableAddress;

  // ---- the nearest of them
  /// The server that has answered soonest. As long as that isn't known: the same as last time, or the first. Empty,
  /// with an error in the log, when there is none.
  std::string BestServerAddress() const;
  void SetBestServerAddress(const std::string& address);
  static bool IsDone();
  /// Measures the pings of all these servers at once, and waits until that is over.
  static Routine Ping(std::vector<std::string> addresses);
  /// -1 as long as it isn't known.
  static int GetMinPingIndex();

 private:
  static constexpr int MaxMilliseconsPerPing = 800;  // also for a server that never answers
  static constexpr int Attempts = 5;                 // the first one doesn't count
  static int PingOne(const std::string& address, int port, bool checksums);

  /// Milliseconds, in the order of the addresses; empty as long as nothing is known.
  static std::vector<int> _pingList;
  static int _pingsRunning;
};
