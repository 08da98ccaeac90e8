#pragma once
#include <string>
#include <vector>

#include "engine/type/Object.h"

/// A scuffle of all against all.
class ScuffleData : public Object {
 public:
  int AiID = 0;                   // of every opponent
  int GameTime = 0;               // in seconds
  std::vector<int> NpcPlaneList;  // the plane of each opponent

  int NpcCnt() const { return static_cast<int>(NpcPlaneList.size()); }
  std::string ToString() const;
};
