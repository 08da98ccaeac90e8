#include "tests/net/PoorLine.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <map>
#include <string>

#include "engine/type/Error.h"

static sockaddr_in Local(int port) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  address.sin_port = htons(static_cast<uint16_t>(port));
  return address;
}

PoorLine::PoorLine(int serverPort)
    : _client(socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0)), _server(socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0)) {
  sockaddr_in own = Local(0);
  const sockaddr_in server = Local(serverPort);
  socklen_t size = sizeof own;
  const bool isOpen = bind(_client, reinterpret_cast<const sockaddr*>(&own), size) == 0 &&
                      getsockname(_client, reinterpret_cast<sockaddr*>(&own), &size) == 0 &&
                      connect(_server, reinterpret_cast<const sockaddr*>(&server), sizeof server) == 0;
  if (!isOpen) throw Error("The system gives no sockets.");
  Port = ntohs(own.sin_port);
  _thread = std::jthread([this](std::stop_token stop) { Run(std::move(stop)); });
}
PoorLine::~PoorLine() {
  _thread.request_stop();
  _thread.join();
  close(_client);
  close(_server);
}

void PoorLine::Run(std::stop_token stop) const {
  using Time = std::chrono::steady_clock;
  std::mt19937 random(1);
  std::multimap<Time::time_point, std::pair<int, std::string>> under_way;  // by their arrival, with the socket
  sockaddr_in client{};
  char bytes[0x10000];
  while (!stop.stop_requested()) {
    pollfd waiting[] = {{_client, POLLIN, 0}, {_server, POLLIN, 0}};
    poll(waiting, 2, 1);
    for (int i = 0; i < 2; i++) {
      if (!(waiting[i].revents & POLLIN)) continue;
      socklen_t size = sizeof client;
      const ssize_t length =
          i == 0 ? recvfrom(_client, bytes, sizeof bytes, 0, reinterpret_cast<sockaddr*>(&client), &size)
                 : recv(_server, bytes, sizeof bytes, 0);
      if (length <= 0 || IsCut || static_cast<int>(random() % 100) < Loss) continue;
      const int delay = Delay + static_cast<int>(random() % static_cast<uint32_t>(Jitter + 1));
      under_way.emplace(Time::now() + std::chrono::milliseconds(delay),
                        std::pair(i == 0 ? _server : _client, std::string(bytes, static_cast<size_t>(length))));
    }
    while (!under_way.empty() && under_way.begin()->first <= Time::now()) {
      const auto [to, packet] = std::move(under_way.extract(under_way.begin()).mapped());
      const bool isBack = to == _client;
      sendto(to, packet.data(), packet.size(), 0, isBack ? reinterpret_cast<const sockaddr*>(&client) : nullptr,
             isBack ? sizeof client : 0);
    }
  }
}
