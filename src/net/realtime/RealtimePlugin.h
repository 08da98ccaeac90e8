#pragma once
#include <string>

#include "engine/object/SceneObject.h"

/// The players who want to fight together, before their battle.
class Group : public Object {
 public:
  bool IsRoomFull() const;
};

/// Keeps online battles going: who plays, and the room to come back to after an interruption.
class RealtimePlugin : public Component {
 public:
  /// The player's own; none while he is alone.
  static inline Ref<::Group> Group;

  /// Tells the servers who logs in.
  static void SetAuth();
  /// A battle that was left less than 7 minutes ago, and where it is.
  static bool HasUnfinishedBattle(std::string& serverAddress, int& port, std::string& roomName);
  static void ClearLastRealtimeRoom();
};
