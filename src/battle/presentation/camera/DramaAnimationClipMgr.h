#pragma once
#include <map>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/type/Object.h"

/// When a film fades in and out, and when its line comes, in seconds from its start.
class DramaAnimClipAttr : public Object {
 public:
  float startFadein = 0, fadeinSustain = 0.5f;
  float startFadeout = 7.5f, fadoutSustain = 0.5f;
  float startDisplayMsg = 1.5f;
};

/// Which films are shown, and how.
class DramaAnimationClipMgr : public Singleton<DramaAnimationClipMgr> {
 public:
  /// The times of a film, for whoever wants to change them.
  Ref<DramaAnimClipAttr> GetDramaAnimClipAttr(const std::string& clipName);
  /// Before a level of a naval mission, in their order: the same ones for all of its levels.
  static std::vector<std::string> GetNavalBattleEntryClipNameList(int missionID, int levelID);

 private:
  std::map<std::string, Ref<DramaAnimClipAttr>> clipAttrDic;
};
