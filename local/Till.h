#pragma once
#include <string>

#include "local/World.h"

namespace httplib {
class Server;
}

/// Stands in for the stores' tills, which tell the game server what was paid. An order is taken from its own table, and
/// booked once.
class Till {
 public:
  explicit Till(World& world) : _world(world) {}

  void Serve(httplib::Server& server);
  /// The receipt for an order as JSON; one without "ReceiptId" is a refusal.
  std::string Book(const std::string& order);

 private:
  World& _world;
};

/// Gives a player what he has paid for, by the name that stores know. Refuses an offer that is used up, or not open.
void SellPack(World& world, Player& player, const std::string& productId);
/// Each weekend has two packs of its own: puts them on offer.
void RenewOffers(const World& world, Player& player);
