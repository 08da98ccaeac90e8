#pragma once
#include <string>

#include "engine/type/Value.h"

/// A player in a list.
class PlayerBriefInfo : public Object {
 public:
  int id = 0;
  std::string UserAlias, Avatar;
  int Exp = 0;
  int Medal = 0;   // in lists of friends those of this season
  int TeamId = 0;  // 0: none
  std::string TeamName, TeamAvatar;
};

/// The same with what matters among friends.
class PlayerFriendInfo : public PlayerBriefInfo {
 public:
  double timestamp = 0;  // when he came into the list; seconds since 1970
  int commonFriendCount = 0;
  std::string convId;  // of the chat with him
  double lastLoginTime = 0;

  void Load(const Dictionary& from);
};
