#pragma once
#include <atomic>
#include <chrono>
#include <cstdint>
#include <functional>
#include <future>
#include <map>
#include <mutex>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/PacketGuard.h"

/// Sends packets to other programs and hears theirs. A reliable one arrives whole, once and in order; others come
/// sooner, or never. Chat and battle rooms use it on both sides:
///   PacketHost server([&](PacketHost::Peer peer, PacketHost::News news, std::string packet) { ... }, 0, guard);
///   PacketHost client(...);  client.Connect("127.0.0.1", server.Port(), std::make_shared<PacketSeal>(ticket));
/// A thread of its own keeps connections alive while the program is busy. Five seconds of silence end one.
class PacketHost {
 public:
  using Peer = uint32_t;  // a connection: never 0, and never the same again
  enum class News { Opened, Received, Closed };
  /// Called on the host's thread, for one piece of news after the other; it may use the host. With `Opened` the packet
  /// is the other side's name, with `Closed` the reason.
  using Listener = std::function<void(Peer, News, std::string packet)>;
  /// The reason if a server doesn't know the client's login.
  static constexpr const char* LoginRefused = "The login is refused.";
  /// The reasons if no server was reached.
  static constexpr const char *UnknownHost = "Nobody knows the host.", *NoAnswer = "Nobody answers.";

  /// With a port others can connect, from this machine only; 0 takes any free one. Throws an Error when it is taken.
  /// `guard` makes the guard of each connection that others begin; without it these have none. With `checksums` damaged
  /// packets are sent again. Both sides have them, or neither.
  explicit PacketHost(Listener listener, std::optional<int> port = {}, std::function<GuardRef()> guard = {},
                      bool checksums = true);
  /// Closes all connections. Nothing is heard any more when it returns.
  ~PacketHost();
  PacketHost(const PacketHost&) = delete;

  int Port() const;
  /// The news tells whether that succeeds: `Opened` or `Closed`.
  Peer Connect(const std::string& host, int port, GuardRef guard = {});
  /// Closes the connection once all that was sent has arrived.
  void Close(Peer peer);
  /// Does nothing when the connection has ended.
  void Send(Peer peer, std::string_view packet, bool reliable = true);
  /// How long an answer takes, in milliseconds.
  int Ping(Peer peer) const;
  /// How long ago the other side has last answered, in milliseconds. It is asked twice a second.
  int Silence(Peer peer) const;
  /// Like `Ping`, for a server without a connection; none when it takes longer than `most`. It waits: for workers only.
  static std::optional<int> Probe(const std::string& host, int port, int most, bool checksums = true);

 private:
  struct Event {
    Peer From;
    News What;
    std::string Packet;
  };
  struct Wish {
    Peer Id;
    std::string Host;
    int Port;
    GuardRef Guard;
  };
  struct Connection {
    struct _ENetPeer* Line;
    GuardRef Guard;  // none when anybody may come
    bool IsOwn;      // begun by this side
    std::chrono::steady_clock::time_point Since{};
    std::string Reason = NoAnswer;  // if it ends now
    bool IsOpen() const { return !Guard || Guard->IsSure(); }
  };
  void Run(const std::stop_token& stop);
  /// How many milliseconds the library has nothing to do by itself; -1: until `Ring` is called or something arrives.
  int Pause() const;
  void Wake() const;
  /// Tells the thread that it has something to do.
  void Ring();
  /// Makes the connection. Looks up the host's address for it, which may take some time.
  void Begin(const Wish& wish);
  /// What has come since the last call.
  std::vector<Event> Take();
  /// Passes on what the connection's guard lets through.
  void Hear(Peer peer, const std::string& packet, bool reliable, std::vector<Event>& events);
  void EndLateGreetings();
  void Put(const Connection& connection, std::string_view packet, bool reliable);
  void Remember(Peer id, const Connection& connection);

  const Listener _listener;
  const std::function<GuardRef()> _guard;
  mutable std::mutex _lock;  // held for each use of the library
  struct _ENetHost* _host;
  int _bell = -1;         // wakes the thread
  bool _hasRung = false;  // the thread was woken, and has not looked yet
  std::map<Peer, Connection> _peers;
  Peer _last = 0;
  std::vector<Wish> _wishes;
  std::vector<Event> _failed;  // connections that could not even begin
  std::atomic<bool> _isOver = false;
  std::shared_future<void> _ended;  // a worker: its ciphers work only until the program tidies up
};
