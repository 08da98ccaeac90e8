#include "engine/net/PacketLink.h"

#include "engine/net/Threads.h"
#include "engine/object/Frame.h"

static auto& links = *new std::vector<PacketLink*>;  // never destroyed: links may end after `main`

PacketLink::PacketLink(Listener listener, std::function<void()> step)
    : _listener(std::move(listener)), _step(std::move(step)), _self(std::make_shared<PacketLink*>(this)) {
  static const bool joined = (Frame::Join(Frame::Place::Replies, &PacketLink::StepAll), true);
  static_cast<void>(joined);
  links.push_back(this);
}
PacketLink::~PacketLink() {
  *_self = nullptr;
  std::erase(links, this);
}

void PacketLink::StepAll() {
  const auto all = links;
  for (PacketLink* const link : all) {
    if (!std::ranges::count(links, link)) continue;
    const auto step = link->_step;  // outlasts the link
    step();
  }
}

void PacketLink::Connect(const std::string& host, int port, GuardRef guard, bool checksums) {
  if (!_host) {
    // This is called on the connection's thread, which must not touch the link itself.
    const auto hear = [self = _self](Peer peer, PacketHost::News news, std::string packet) {
      PostToMain([=, packet = std::move(packet)] {
        if (!*self || (*self)->_peer != peer) return;
        const auto listener = (*self)->_listener;
        listener(news, packet);
      });
    };
    _host = std::make_unique<PacketHost>(hear, std::nullopt, nullptr, checksums);
  }
  _peer = _host->Connect(host, port, std::move(guard));
}

void PacketLink::Close() {
  if (_peer != 0) _host->Close(std::exchange(_peer, 0));
}

void PacketLink::Send(std::string_view packet, bool reliable) {
  if (_peer != 0) _host->Send(_peer, packet, reliable);
}
int PacketLink::Ping() const { return _host ? _host->Ping(_peer) : 0; }
