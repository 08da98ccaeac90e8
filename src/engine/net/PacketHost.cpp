#include "engine/net/PacketHost.h"

#include <enet/enet.h>
#include <fcntl.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include "engine/net/Threads.h"
#include "engine/object/SinceBoot.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

// A server takes as many connections as the library can; a client needs only a few.
constexpr int kMostClients = ENET_PROTOCOL_MAXIMUM_PEER_ID, kMostServers = 64;
constexpr size_t kLongestPacket = 1 << 20;
constexpr int kSilence = 5000;  // milliseconds

// The channels of a connection. Unreliable packets must not wait for reliable ones that are sent again.
enum Channel : uint8_t { kReliable, kUnreliable, kChannels };

// The code with which a connection ends that its guard has refused.
constexpr uint32_t kRefused = 1;

/// Replaces the library's own function, which goes by the calendar: when that is corrected, all connections would be
/// lost.
extern "C" enet_uint32 enet_time_get() { return static_cast<enet_uint32>(static_cast<int64_t>(SinceBoot() * 1000)); }

PacketHost::PacketHost(Listener listener, std::optional<int> port, std::function<GuardRef()> guard, bool checksums)
    : _listener(std::move(listener)), _guard(std::move(guard)) {
  static const bool started = enet_initialize() == 0;
  ENetAddress address{};
  enet_address_set_host_ip(&address, "127.0.0.1");
  address.port = static_cast<enet_uint16>(port.value_or(0));
  _host = started ? enet_host_create(port ? &address : nullptr, port ? kMostClients : kMostServers, kChannels, 0, 0)
                  : nullptr;
  if (!_host) throw Error("The port " + std::to_string(port.value_or(0)) + " can't be used.");
  fcntl(_host->socket, F_SETFD, FD_CLOEXEC);
  _bell = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
  if (checksums) _host->checksum = enet_crc32;
  _host->maximumPacketSize = kLongestPacket;
  _ended = StartWorker("packets", [this](std::stop_token stop) { Run(stop); });
}

PacketHost::~PacketHost() {
  _isOver = true;
  Wake();
  _ended.wait();
  enet_host_flush(_host);
  for (const auto& [id, connection] : _peers) enet_peer_disconnect_now(connection.Line, 0);
  enet_host_destroy(_host);
  close(_bell);
}

int PacketHost::Port() const {
  ENetAddress address;
  if (enet_socket_get_address(_host->socket, &address) != 0) throw Error("The port of a connection is unknown.");
  return address.port;
}

// ---------------------------------------------------------------- connections

void PacketHost::Remember(Peer id, const Connection& connection) {
  connection.Line->data = reinterpret_cast<void*>(static_cast<uintptr_t>(id));
  constexpr int kTries = 32;
  enet_peer_timeout(connection.Line, kTries, kSilence, kSilence);
  _peers.insert_or_assign(id, connection);
}

PacketHost::Peer PacketHost::Connect(const std::string& host, int port, GuardRef guard) {
  const std::lock_guard lock(_lock);
  _wishes.push_back({++_last, host, port, std::move(guard)});
  Ring();
  return _last;
}
void PacketHost::Begin(const Wish& wish) {
  ENetAddress address{};
  address.port = static_cast<enet_uint16>(wish.Port);
  const bool isKnown = enet_address_set_host(&address, wish.Host.c_str()) == 0;
  const std::lock_guard guard(_lock);
  const bool isWanted = std::erase_if(_wishes, [&](const Wish& one) { return one.Id == wish.Id; });
  if (!isWanted) return;  // closed meanwhile
  if (ENetPeer* const peer = isKnown ? enet_host_connect(_host, &address, kChannels, 0) : nullptr) {
    Remember(wish.Id, {peer, wish.Guard, true});
  } else {
    _failed.push_back({wish.Id, News::Closed, UnknownHost});
  }
}

void PacketHost::Close(Peer peer) {
  const std::lock_guard guard(_lock);
  std::erase_if(_wishes, [=](const Wish& wish) { return wish.Id == peer; });
  const auto found = _peers.find(peer);
  if (found == _peers.end()) return;
  ENetPeer* const line = found->second.Line;
  enet_peer_disconnect_later(line, 0);
  if (line->state == ENET_PEER_STATE_DISCONNECTED) _peers.erase(found);  // the connection was still being made
  Ring();
}

void PacketHost::Send(Peer peer, std::string_view packet, bool reliable) {
  const std::lock_guard guard(_lock);
  const auto found = _peers.find(peer);
  if (found == _peers.end()) return;
  const Connection& connection = found->second;
  if (!connection.Guard) return Put(connection, packet, reliable);
  if (connection.IsOpen()) Put(connection, connection.Guard->Close(packet, reliable), reliable);
}

/// When answers take longer than before, the library holds back unreliable packets. By itself, 20 ms more can be enough
/// for nothing to go out in seconds, and units that are moved by such packets stand still. So nothing is held back
/// while answers come soon, and a part always goes out.
static void Moderate(ENetPeer& line) {
  constexpr enet_uint32 kSoon = 150, kLeast = ENET_PEER_PACKET_THROTTLE_SCALE / 3;
  line.lastRoundTripTime = std::max(line.lastRoundTripTime, kSoon);  // by which the library judges answers; ms
  line.packetThrottle = std::max(line.packetThrottle, kLeast);
}

void PacketHost::Put(const Connection& connection, std::string_view packet, bool reliable) {
  const int flags = reliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNRELIABLE_FRAGMENT;
  ENetPacket* const made = enet_packet_create(packet.data(), packet.size(), flags);
  Moderate(*connection.Line);
  if (enet_peer_send(connection.Line, reliable ? kReliable : kUnreliable, made) != 0) enet_packet_destroy(made);
  Ring();
}

int PacketHost::Ping(Peer peer) const {
  const std::lock_guard guard(_lock);
  const auto found = _peers.find(peer);
  return found == _peers.end() ? 0 : static_cast<int>(found->second.Line->roundTripTime);
}

int PacketHost::Silence(Peer peer) const {
  const std::lock_guard guard(_lock);
  const auto found = _peers.find(peer);
  return found == _peers.end() ? kSilence : static_cast<int>(enet_time_get() - found->second.Line->lastReceiveTime);
}

std::optional<int> PacketHost::Probe(const std::string& host, int port, int most, bool checksums) {
  using Time = std::chrono::steady_clock;
  std::promise<bool> answer;
  std::once_flag once;
  const auto start = Time::now();
  const auto hear = [&](Peer, News news, const std::string&) {
    std::call_once(once, [&] { answer.set_value(news == News::Opened); });
  };
  PacketHost probe(hear, {}, {}, checksums);
  probe.Connect(host, port);
  auto opened = answer.get_future();
  if (opened.wait_for(std::chrono::milliseconds(most)) != std::future_status::ready || !opened.get()) return {};
  return static_cast<int>((Time::now() - start) / std::chrono::milliseconds(1));
}

// ---------------------------------------------------------------- the thread

void PacketHost::Wake() const { eventfd_write(_bell, 1); }
void PacketHost::Ring() {
  // The library looks at all connections when it sends: so the thread lets it do that once for all that is waiting.
  if (!std::exchange(_hasRung, true)) Wake();
}

void PacketHost::Hear(Peer peer, const std::string& packet, bool reliable, std::vector<Event>& events) {
  const auto found = _peers.find(peer);
  if (found == _peers.end()) return;
  Connection& connection = found->second;
  PacketGuard* const guard = connection.Guard.get();
  if (!guard) return events.push_back({peer, News::Received, packet});
  try {
    if (guard->IsSure()) return events.push_back({peer, News::Received, guard->Open(packet, reliable)});
    if (!reliable) return;  // the packet has overtaken the greeting
    const std::string answer = guard->Greet(packet);
    if (!answer.empty()) Put(connection, answer, true);
    if (guard->IsSure()) events.push_back({peer, News::Opened, guard->Name()});
  } catch (const std::exception& error) {
    if (!reliable) return;
    connection.Reason = error.what();
    if (!connection.IsOwn) Log::Warning("A connection is refused. " + connection.Reason);
    enet_peer_disconnect(connection.Line, kRefused);  // packets after this one would make no sense
  }
}

void PacketHost::EndLateGreetings() {
  const auto latest = std::chrono::steady_clock::now() - std::chrono::milliseconds(kSilence);
  for (const auto& [peer, connection] : _peers) {
    const bool isGreeting = connection.Line->state == ENET_PEER_STATE_CONNECTED && !connection.IsOpen();
    if (isGreeting && connection.Since < latest) enet_peer_disconnect(connection.Line, 0);
  }
}

std::vector<PacketHost::Event> PacketHost::Take() {
  const std::lock_guard guard(_lock);
  std::vector<Event> events = std::exchange(_failed, {});
  EndLateGreetings();
  for (ENetEvent event; enet_host_service(_host, &event, 0) > 0;) {
    auto peer = static_cast<Peer>(reinterpret_cast<uintptr_t>(event.peer->data));
    switch (event.type) {
      case ENET_EVENT_TYPE_CONNECT: {
        const bool isOwn = peer != 0;
        if (!isOwn) Remember(peer = ++_last, {event.peer, _guard ? _guard() : nullptr, false});
        Connection& connection = _peers.at(peer);
        connection.Since = std::chrono::steady_clock::now();
        connection.Reason = "The connection has ended.";
        if (!connection.Guard) {
          events.push_back({peer, News::Opened, ""});
        } else if (isOwn) {
          Hear(peer, "", true, events);  // a client greets first
        }
        break;
      }
      case ENET_EVENT_TYPE_RECEIVE:
        Hear(peer, std::string(reinterpret_cast<char*>(event.packet->data), event.packet->dataLength),
             event.channelID == kReliable, events);
        enet_packet_destroy(event.packet);
        break;
      case ENET_EVENT_TYPE_DISCONNECT: {
        const auto ended = _peers.extract(peer);
        const bool isKnown = ended && (ended.mapped().IsOwn || ended.mapped().IsOpen());
        const auto reason = [&] { return event.data == kRefused ? LoginRefused : ended.mapped().Reason; };
        if (isKnown) events.push_back({peer, News::Closed, reason()});
        event.peer->data = nullptr;  // the library uses this peer again for the next connection
        break;
      }
      default:
        break;
    }
  }
  return events;
}

int PacketHost::Pause() const {
  constexpr int kTurn = 10, kForever = -1;
  const std::lock_guard guard(_lock);
  int pause = kForever;
  for (const ENetPeer& line : std::span(_host->peers, _host->peerCount)) {
    if (line.state == ENET_PEER_STATE_DISCONNECTED) continue;
    if (!enet_list_empty(&line.sentReliableCommands)) return kTurn;  // a packet may have to be sent again
    const int untilPing = static_cast<int>(line.lastReceiveTime + line.pingInterval - enet_time_get());
    pause = std::max(kTurn, pause == kForever ? untilPing : std::min(pause, untilPing));
  }
  return pause;
}

void PacketHost::Run(const std::stop_token& stop) {
  const std::stop_callback wake(stop, [this] { Wake(); });
  while (!stop.stop_requested() && !_isOver) {
    std::array<pollfd, 2> waiting{{{_host->socket, POLLIN, 0}, {_bell, POLLIN, 0}}};
    poll(waiting.data(), waiting.size(), Pause());
    std::vector<Wish> wishes;
    {
      const std::lock_guard guard(_lock);
      eventfd_t rings;
      if (std::exchange(_hasRung, false)) eventfd_read(_bell, &rings);
      wishes = _wishes;
    }
    for (const Wish& wish : wishes) Begin(wish);
    for (Event& event : Take()) {
      try {
        _listener(event.From, event.What, std::move(event.Packet));
      } catch (const std::exception& error) {
        Log::Exception(error);
      }
    }
  }
}
