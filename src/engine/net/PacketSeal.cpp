#include "engine/net/PacketSeal.h"

#include "engine/net/BigEndian.h"

std::shared_ptr<Ticket> Ticket::Read(const Value& record) {
  const std::string id = record["id"].Text(), key = record["key"].Text();
  return id.empty() || key.size() != SealKey::Size ? nullptr : std::make_shared<Ticket>(Ticket{id, key});
}

PacketSeal::PacketSeal(std::shared_ptr<Ticket> ticket) : _isServer(false), _ticket(std::move(ticket)) {}

/// A nonce is never used twice with one key: it is made of the connection, the direction and the packet's number.
std::string PacketSeal::Nonce(bool fromServer, bool reliable, uint64_t number) const {
  std::string nonce;
  BigEndian::Put(nonce, _connection << 2 | uint32_t{fromServer} << 1 | uint32_t{reliable});
  BigEndian::Put(nonce, number);
  return nonce;
}

/// A client sends its ticket's id, the connection's number, and an empty packet for proof.
std::string PacketSeal::Greet(std::string_view heard) {
  if (!_isServer) {
    _connection = ++_ticket->Connections;
    _key.emplace(_ticket->Key);
    _isSure = true;
    std::string greeting;
    BigEndian::Put(greeting, _connection);
    return greeting + Close("", true) + _ticket->Id;
  }
  _connection = BigEndian::Take<uint32_t>(heard);
  const std::string_view proof = BigEndian::Cut(heard, sizeof(uint64_t) + SealKey::Tag);
  _name = heard;
  _ticket = _find(_name);
  if (!_ticket) throw Error("Its ticket is not valid, or not any more.");
  if (_connection <= _ticket->Connections) throw Error("Its connection was there before.");
  _key.emplace(_ticket->Key);
  Open(proof, true);
  _ticket->Connections = _connection;
  _isSure = true;
  return "";
}

std::string PacketSeal::Close(std::string_view packet, bool reliable) {
  const uint64_t number = ++_sent[reliable];
  std::string closed;
  BigEndian::Put(closed, number);
  return closed + _key->Seal(Nonce(_isServer, reliable, number), packet);
}

std::string PacketSeal::Open(std::string_view packet, bool reliable) {
  const auto number = BigEndian::Take<uint64_t>(packet);
  const uint64_t last = _heard[reliable];
  if (reliable ? number != last + 1 : number <= last) throw Error("It is not the next one.");
  std::string opened = _key->Open(Nonce(!_isServer, reliable, number), packet);
  _heard[reliable] = number;
  return opened;
}
