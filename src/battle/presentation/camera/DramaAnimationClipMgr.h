#pragma once
#include <string>
#include <vector>

#include "core/Singleton.h"

/// Which films are shown.
class DramaAnimationClipMgr : public Singleton<DramaAnimationClipMgr> {
 public:
  /// Before a level of a naval mission, in their order: the same ones for all of its levels.
  static std::vector<std::string> GetNavalBattleEntryClipNameList(int missionID, int levelID);
};
