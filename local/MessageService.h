#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>

#include "engine/net/PacketHost.h"
#include "engine/net/PacketTls.h"
#include "local/World.h"

/// Stands in for the live messaging service: passes what players write to those who are connected, and lets the world
/// go on. It doesn't believe clients: who has written a message, and in which conversations he may write, it knows from
/// the world.
class MessageService {
 public:
  explicit MessageService(World& world);
  ~MessageService();

  int Port() const { return _host.Port(); }
  /// The certificate by which clients know the service.
  const std::string& Certificate() const { return _identity.Certificate; }

 private:
  using Peer = PacketHost::Peer;
  struct Session {
    int Player = 0;                   // 0: he has not logged in yet
    std::string Prefix, Device;       // his client id is the prefix with his number
    std::set<std::string> Listening;  // to conversations of everybody
    int64_t Second = 0;
    int Requests = 0;  // in this second
  };

  void Hear(Peer peer, PacketHost::News news, const std::string& packet);
  /// Gives what the reply says, or throws a text for the player's client.
  Dictionary Answer(Peer peer, Session& session, const Value& request);
  Dictionary Login(Peer peer, Session& session, const Value& request);
  void Send(Session& session, const std::string& id, const Value& message);
  Dictionary History(const Session& session, const std::string& id, const Value& request) const;
  Dictionary Dress(const Session& session, const Dictionary& message) const;
  void TellMissed(Peer peer, const Session& session);
  void Pass(const Dictionary& message);
  void Pass(Peer peer, const Session& session, const Dictionary& message);
  void End(Peer peer, int code);
  bool MayRead(const Session& session, const std::string& id) const;
  void Live(std::stop_token stop);
  void Chatter();

  World& _world;
  const TlsIdentity _identity;
  std::map<Peer, Session> _sessions;
  int _chatter = 0;  // how often it was called
  int _writing = 0;  // the player whose own line is going out
  PacketHost _host;  // last, since its thread uses all members above
  std::jthread _life;
};
