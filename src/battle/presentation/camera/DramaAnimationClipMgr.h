#pragma once
#include <string>
#include <vector>

/// When things happen in a film; in seconds from its start. All films are alike.
struct DramaAnimClipAttr {
  float startFadein = 0;
  float fadeinSustain = 0.5f;
  float startFadeout = 7.5f;
  float fadoutSustain = 0.5f;
  float startDisplayMsg = 1.5f;
};

class DramaAnimationClipMgr {
 public:
  /// The films before any level of a naval mission, in their order; none for an unknown mission.
  static std::vector<std::string> GetNavalBattleEntryClipNameList(int missionID);
};
