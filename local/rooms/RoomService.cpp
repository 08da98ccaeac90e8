/*
 * Runs the room server on real connections and a thread of its own. News from the host comes in
 * through `Hear`, while `Live` steps the server in a loop and sleeps when it is deserted. Both
 * hold the world's lock while they touch the server, and so does the destructor when it takes back
 * the hooks that the constructor has put into the world.
 */
#include "local/rooms/RoomService.h"

#include "engine/net/Pace.h"
#include "engine/type/Log.h"

RoomService::RoomService(World& world, std::string paceFile)
    : _world(world),
      _paceFile(std::move(paceFile)),
      _server(world, std::random_device()()),
      _host(
          [this](PacketHost::Peer peer, PacketHost::News news, const std::string& packet) { Hear(peer, news, packet); },
          0,
          [&world] {
            return std::make_shared<PacketSeal>([&](const std::string& id) { return world.RoomTickets.Find(id); });
          }) {
  _server.Send = [this](PacketHost::Peer to, const std::string& packet, bool reliable) {
    _host.Send(to, packet, reliable);
  };
  _server.Close = [this](PacketHost::Peer peer) { _host.Close(peer); };
  _server.Answers = [this](PacketHost::Peer peer) { return _host.Silence(peer) < RoomServer::kGoodLine.count(); };
  _world.LoggedIn = [this](int player) { _server.EndConnection(player); };
  _world.Invited = [this](int player, const std::string& group, int seat) { _server.Invite(player, group, seat); };
  _world.MayBeInvited = [this](int player) { _server.InviteByFriend(player); };
  _life = std::jthread([this](std::stop_token stop) { Live(std::move(stop)); });
}
RoomService::~RoomService() {
  // The thread has to end before the lock is taken, since `Live` needs the same lock to finish its
  // round; joining with the lock held could wait for ever. The hooks capture `this`, so they must
  // not outlive it.
  _life.request_stop();
  _life.join();
  const std::lock_guard guard(_world.Lock);
  _world.LoggedIn = nullptr;
  _world.Invited = nullptr;
  _world.MayBeInvited = nullptr;
}

bool RoomService::KeepsSeats() const {
  const std::lock_guard guard(_world.Lock);
  return _server.KeepsSeats();
}

void RoomService::Hear(PacketHost::Peer peer, PacketHost::News news, const std::string& packet) {
  const std::lock_guard guard(_world.Lock);
  _visited.notify_all();
  if (news == PacketHost::News::Opened) {
    // The ticket is void if the player has logged in elsewhere since.
    if (const auto ticket = _world.RoomTickets.Find(packet)) return _server.Admit(peer, ticket->Player);
    _host.Close(peer);
  }
  if (news == PacketHost::News::Received) _server.Hear(peer, packet);
  if (news == PacketHost::News::Closed) _server.Forget(peer);
}

void RoomService::Live(std::stop_token stop) {
  std::unique_ptr<Pace> pace;
  while (!stop.stop_requested()) {
    // Sleeps without the lock, so that `Hear` gets its turn. 10 ms make at most 100 steps a
    // second.
    std::this_thread::sleep_for(std::chrono::milliseconds(pace && _world.IsWalk ? 1 : 10));
    std::unique_lock lock(_world.Lock);
    // Dropped before the wait below, which can last long, so the next player starts with a new
    // one.
    if (_server.CountPlayers() == 0) pace = nullptr;
    // Gives the lock back while it waits, and also wakes up for a stop request.
    _visited.wait(lock, stop, [this] { return !_server.IsDeserted(); });
    try {
      _server.Step();
    } catch (const std::exception& error) {
      Log::Exception(error);
    }
    if (_server.CountPlayers() > 0 && !_paceFile.empty()) {
      if (!pace) pace = std::make_unique<Pace>(_paceFile);
      pace->Reach(pace->Lead());
    }
  }
}
