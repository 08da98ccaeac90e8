#pragma once
#include <string>

#include "engine/type/Object.h"

/// A duel against one NPC.
class DuelData : public Object {
 public:
  int NpcPlane = 0;
  int AiID = 0;
  int GameTime = 0;  // in seconds

  std::string ToString() const;
};
