#pragma once
#include <functional>
#include <memory>

#include "engine/net/PacketHost.h"

/// A client's way to its server: one connection at a time, which the main thread hears in the frame's step for replies.
class PacketLink {
 public:
  using Peer = PacketHost::Peer;
  using Listener = std::function<void(PacketHost::News, const std::string& packet)>;

  /// `step` runs once a frame, after the listener has heard all news. Both may end the link.
  PacketLink(Listener listener, std::function<void()> step);
  ~PacketLink();
  PacketLink(const PacketLink&) = delete;

  /// The news tells whether that succeeds. The first connection's `checksums` count for all: see `PacketHost`.
  void Connect(const std::string& host, int port, GuardRef guard, bool checksums = true);
  /// Nothing more is heard of the connection.
  void Close();
  /// The connection, also one that is under way or has just ended; 0 without one.
  Peer Current() const { return _peer; }
  void Send(std::string_view packet, bool reliable = true);
  /// How long an answer takes, in milliseconds.
  int Ping() const;

 private:
  static void StepAll();

  const Listener _listener;
  const std::function<void()> _step;
  const std::shared_ptr<PacketLink*> _self;  // holds none once this link is gone
  Peer _peer = 0;
  std::unique_ptr<PacketHost> _host;  // from the first connection on
};
