#pragma once
#include "engine/type/Object.h"

/// The players who want to fight together, before their battle.
class Group : public Object {
 public:
  bool IsRoomFull() const;
};

/// The connection to the other players.
class RealtimePlugin {
 public:
  /// The player's own; none while he is alone.
  static inline Ref<::Group> Group;
};
