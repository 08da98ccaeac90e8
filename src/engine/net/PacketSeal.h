#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

#include "engine/asset/SealKey.h"
#include "engine/net/PacketGuard.h"
#include "engine/type/Value.h"

/// Lets a player into a service, which so never hears what logs him in. The game server makes a new one at each login,
/// and tells him and the service.
struct Ticket {
  std::string Id;   // goes before him: whoever listens may know it
  std::string Key;  // as long as that of a `SealKey`, and never sent to the service
  /// Each connection has a higher number, so none can be played again.
  uint32_t Connections = 0;

  /// As the game server tells of it: {id, key}; none when it doesn't.
  static std::shared_ptr<Ticket> Read(const Value& record);
};

/// Seals all packets with the key of a ticket, also those that may get lost.
class PacketSeal : public PacketGuard {
 public:
  /// By its id; none when there is no such ticket, or not any more.
  using Find = std::function<std::shared_ptr<Ticket>(const std::string& id)>;

  /// A client's.
  explicit PacketSeal(std::shared_ptr<Ticket> ticket);
  /// A server's. The client's name is the id of his ticket.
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
