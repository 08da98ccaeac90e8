#pragma once
#include "engine/type/Value.h"

/// What the player's friends page shows of another player.
class PlayerFriendInfo : public Object {
 public:
  int id = 0;
};

/// The player's friends.
class FriendSysProfile : public Object {
 public:
  void LoadProfile(const Dictionary& reply);
  bool IsFriend(int playerId) const;
  /// Who would like to be one.
  std::vector<Ref<PlayerFriendInfo>> GetOthersApplyList() const;
};
