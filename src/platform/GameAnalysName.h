#pragma once
#include <map>
#include <string>

#include "engine/asset/Asset.h"

/// What reports call things. They are read by the game's makers, in their language, whatever the player reads.
class GameAnalysName : public Asset {
 public:
  using Names = std::map<std::string, std::string>;

  Names ChannelIdNameDic;  // stores
  Names OATaskNameDic;     // tasks of activities; {0} is the amount
  Names OAEventName;       // activities
  Names MissionNameDic;
  Names CommonTxtDic;  // everything else
};
