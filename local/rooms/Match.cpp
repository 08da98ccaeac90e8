#include "local/rooms/Match.h"

#include "engine/type/Log.h"

std::unique_ptr<ServedRoom> BeginBattle(RoomServer& server, Match match) {
  NotBuilt("BeginBattle");
  return std::make_unique<ServedRoom>(server, match.Room, ServedRoom::Options{.EmptyTime = 3000, .PlayerTime = -1},
                                      match.Settings);
}
