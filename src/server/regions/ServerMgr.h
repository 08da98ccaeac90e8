#pragma once
#include <map>
#include <string>
#include <vector>

#include "core/MonoSingleton.h"
#include "core/content/GameConfig.h"

enum class ServerState {
  Fluent = 0,
  Maintain = 1,  // closed for now
};

/// Knows which regions are open, and lets the player choose one.
class ServerMgr : public MonoSingletonAC<ServerMgr> {
 public:
  /// The update servers' word on a region.
  struct AppState {
    bool Available = true;
    std::string Reason;  // why not
  };

  /// Opens the page for the choice. The action runs when the player starts from there.
  Routine ShowSelectServer(Action<> action);
  /// Asks for all regions that are not known yet, for 5 s at most: one without an answer counts as open. News of those
  /// that are known come later.
  Routine CheckServerState();
  /// The callback hears whether the region is open, and why not; nothing when there is no answer.
  Routine CheckAppState(GameFramework::ServerRegion serverRegion, Action<bool, std::string> callback);
  ServerState GetServerState(GameFramework::ServerRegion region) const;

  std::vector<GameFramework::ServerRegion> ServerRegions{GameFramework::ServerRegion::China,
                                                         GameFramework::ServerRegion::Global};
  std::map<GameFramework::ServerRegion, ServerState> ServerStates;
  bool ShowLog = false;
};
