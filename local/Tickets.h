#pragma once
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "engine/net/PacketSeal.h"
#include "engine/type/Value.h"

/// Lets those who are logged in to the game server into another service.
class Tickets {
 public:
  struct Holders : Ticket {
    int Player;
    std::string Device;
  };

  /// A new ticket, as the player's client hears of it. His last one is void.
  Dictionary Issue(int player, const std::string& device);
  /// Whether the player has one. From any thread.
  bool Has(int player) const;
  /// None when it isn't valid. From any thread.
  std::shared_ptr<Holders> Find(const std::string& id) const;

 private:
  mutable std::mutex _lock;
  std::map<std::string, std::shared_ptr<Holders>> _valid;  // by their ids
};
