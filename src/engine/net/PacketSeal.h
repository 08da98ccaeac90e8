#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

#include "engine/asset/SealKey.h"
#include "engine/net/PacketGuard.h"
#include "engine/type/Value.h"

/// Lets a player into a service, which so never hears what the player logs in with. The game server makes a new ticket
/// at each login, and tells the player and the service.
struct Ticket {
  std::string Id;   // sent openly at the beginning: others may know it
  std::string Key;  // as long as that of a `SealKey`, and never sent to the service
  /// Each connection has a higher number than the one before, so that a recorded one can't be played again.
  uint32_t Connections = 0;

  /// From the game server's record {id, key}; none when one of them is missing or wrong.
  static std::shared_ptr<Ticket> Read(const Value& record);
};

/// Seals all packets with the key of a ticket, also those that may get lost.
class PacketSeal : public PacketGuard {
 public:
  /// Finds a ticket by its id; none when there is no such ticket, or not any more.
  using Find = std::function<std::shared_ptr<Ticket>(const std::string& id)>;

  /// For a client.
  explicit PacketSeal(std::shared_ptr<Ticket> ticket);
  /// For a server. The client's name is the id of its ticket.
  explicit PacketSeal(Find find) : _isServer(true), _find(std::move(find)) {}

  std::string Greet(std::string_view heard) override;
  std::string Close(std::string_view packet, bool reliable) override;
  std::string Open(std::string_view packet, bool reliable) override;

 private:
  std::string Nonce(bool fromServer, bool reliable, uint64_t number) const;

  const bool _isServer;
  const Find _find;
  std::shared_ptr<Ticket> _ticket;
  uint32_t _connection = 0;
  std::optional<SealKey> _key;
  uint64_t _sent[2] = {}, _heard[2] = {};  // the last numbers, of those that may get lost and of reliable ones
};
