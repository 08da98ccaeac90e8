#include <arpa/inet.h>
#include <doctest/doctest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <condition_variable>
#include <fstream>

#include "engine/net/PacketHost.h"
#include "engine/net/PacketSeal.h"
#include "engine/type/Error.h"

/// Notes what a host hears: "1 opened", "1 closed", "1: hello".
struct Ear {
  void operator()(PacketHost::Peer peer, PacketHost::News news, const std::string& packet) {
    const std::lock_guard guard(_lock);
    const char* const name = news == PacketHost::News::Opened ? " opened" : " closed";
    _heard.push_back(std::to_string(peer) + (news == PacketHost::News::Received ? ": " + packet : name));
    _news.notify_all();
  }
  /// The next one; empty when there is none for a while.
  std::string Next() {
    std::unique_lock guard(_lock);
    if (!_news.wait_for(guard, std::chrono::seconds(20), [&] { return !_heard.empty(); })) return "";
    const std::string next = _heard.front();
    _heard.pop_front();
    return next;
  }

 private:
  std::mutex _lock;
  std::condition_variable _news;
  std::deque<std::string> _heard;
};

TEST_CASE("packets of any size arrive in order, from several clients") {
  Ear atServer, atFirst, atSecond;
  PacketHost server(std::ref(atServer), 0);
  CHECK_THROWS_AS(PacketHost(std::ref(atFirst), server.Port()), Error);
  PacketHost first(std::ref(atFirst));
  auto second = std::make_unique<PacketHost>(std::ref(atSecond));
  const auto toServer = first.Connect("127.0.0.1", server.Port());
  REQUIRE(atServer.Next() == "1 opened");
  REQUIRE(atFirst.Next() == "1 opened");

  const std::string large(200'000, 'x');
  for (const std::string& packet : {std::string("hello"), large, std::string()}) first.Send(toServer, packet);
  CHECK(atServer.Next() == "1: hello");
  CHECK(atServer.Next() == "1: " + large);
  CHECK(atServer.Next() == "1: ");
  server.Send(1, "answer", false);
  CHECK(atFirst.Next() == "1: answer");

  // Somebody else sends what is no packet at all.
  const int stranger = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<uint16_t>(server.Port()));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  for (const char* noise : {"", "GET / HTTP/1.1", "\xff\xff\xff\xff\xff\xff\xff\xff\xff\xff"}) {
    sendto(stranger, noise, strlen(noise), 0, reinterpret_cast<sockaddr*>(&address), sizeof address);
  }
  close(stranger);

  second->Connect("127.0.0.1", server.Port());
  CHECK(atServer.Next() == "2 opened");
  second = nullptr;  // its program ends
  CHECK(atServer.Next() == "2 closed");
  first.Send(toServer, "last");
  first.Close(toServer);
  CHECK(atServer.Next() == "1: last");
  CHECK(atServer.Next() == "1 closed");
  CHECK(atFirst.Next() == "1 closed");
  first.Send(toServer, "nobody hears it");
}

TEST_CASE("hundreds of players are connected to one server, and all hear it") {
  constexpr int kClients = 5, kEach = 60;
  Ear atServer;
  std::array<Ear, kClients> ears;
  PacketHost server(std::ref(atServer), 0);
  std::vector<std::unique_ptr<PacketHost>> clients;
  for (Ear& ear : ears) {
    clients.push_back(std::make_unique<PacketHost>(std::ref(ear)));
    for (int i = 0; i < kEach; i++) clients.back()->Connect("127.0.0.1", server.Port());
  }
  for (int i = 0; i < kClients * kEach; i++) REQUIRE(atServer.Next().ends_with(" opened"));
  for (int i = 1; i <= kClients * kEach; i++) server.Send(static_cast<PacketHost::Peer>(i), "begin");
  for (Ear& ear : ears) {
    int heard = 0;
    while (heard < kEach) {
      const std::string next = ear.Next();
      REQUIRE(!next.empty());
      heard += next.ends_with(": begin");
    }
  }
}

/// How often the threads of all hosts have waited for something.
static int CountRests() {
  int count = 0;
  for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
    std::ifstream file(thread.path() / "status");
    const std::string status(std::istreambuf_iterator<char>(file), {}), rests = "\nvoluntary_ctxt_switches:";
    if (status.starts_with("Name:\tpackets\n")) count += std::stoi(status.substr(status.find(rests) + rests.size()));
  }
  return count;
}

TEST_CASE("a connection on which nobody speaks lets both sides sleep") {
  Ear atServer, atClient;
  PacketHost server(std::ref(atServer), 0), client(std::ref(atClient));
  client.Connect("127.0.0.1", server.Port());
  REQUIRE(atServer.Next() == "1 opened");
  REQUIRE(atClient.Next() == "1 opened");
  const int before = CountRests();
  std::this_thread::sleep_for(std::chrono::seconds(1));
  CHECK(CountRests() - before < 50);
}

TEST_CASE("whom nobody answers hears so") {
  Ear ear;
  PacketHost client(std::ref(ear));
  const auto unknown = client.Connect("no.such.host.invalid", 5055), silent = client.Connect("127.0.0.1", 9);
  CHECK(unknown != silent);
  CHECK(ear.Next() == "1 closed");
  CHECK(ear.Next() == "2 closed");
}

TEST_CASE("packets with checksums and without are heard by their own kind") {
  Ear ignored, atPlain;
  PacketHost checked(std::ref(ignored), 0), alike(std::ref(ignored), 0, {}, false);
  PacketHost plain(std::ref(atPlain), {}, {}, false);
  plain.Connect("127.0.0.1", alike.Port());
  CHECK(atPlain.Next() == "1 opened");
  plain.Connect("127.0.0.1", checked.Port());
  CHECK(atPlain.Next() == "2 closed");
}

/// A client and a server who know the same ticket. The tests play an attacker between them.
struct Guarded {
  static std::shared_ptr<PacketGuard> Server(const std::shared_ptr<Ticket>& ticket) {
    return std::make_shared<PacketSeal>([=](const std::string& id) { return id == ticket->Id ? ticket : nullptr; });
  }

  const std::shared_ptr<Ticket> Known = std::make_shared<Ticket>(Ticket{"eve", std::string(SealKey::Size, 'e')});
  PacketSeal Client{std::make_shared<Ticket>(*Known)};
  const std::string Greeting = Client.Greet("");
};

TEST_CASE_FIXTURE(Guarded, "nobody on the way can read, change, repeat or leave out what is sealed") {
  const auto server = Server(Known);
  CHECK(server->Greet(Greeting).empty());
  CHECK(server->Name() == "eve");
  CHECK_THROWS_AS(Server(Known)->Greet(Greeting), Error);  // somebody else repeats her greeting

  const std::string first = Client.Close("fire", true), second = Client.Close("fire", true);
  const std::string place = Client.Close("here", false), later = Client.Close("there", false);
  CHECK(first != second);
  CHECK(first.find("fire") == std::string::npos);
  CHECK_THROWS_AS(server->Open(second, true), Error);
  for (size_t i = 0; i < first.size(); i++) {
    std::string changed = first;
    changed[i] ^= 1;
    CHECK_THROWS_AS(server->Open(changed, true), Error);
  }
  CHECK_THROWS_AS(server->Open(first, false), Error);
  CHECK_THROWS_AS(Client.Open(first, true), Error);  // sent back to the client itself
  CHECK(server->Open(first, true) == "fire");
  CHECK_THROWS_AS(server->Open(first, true), Error);
  CHECK(server->Open(second, true) == "fire");
  CHECK(server->Open(later, false) == "there");
  CHECK_THROWS_AS(server->Open(place, false), Error);
  CHECK(Client.Open(server->Close("hit", true), true) == "hit");
}

TEST_CASE_FIXTURE(Guarded, "a ticket that is void, or whose key somebody doesn't know, opens nothing") {
  for (const Ticket& ticket : {Ticket{"bob", Known->Key}, Ticket{"eve", std::string(SealKey::Size, 'b')}}) {
    Ear atServer, atClient;
    PacketHost server(std::ref(atServer), 0, [&] { return Server(Known); });
    PacketHost client(std::ref(atClient));
    client.Connect("127.0.0.1", server.Port(), std::make_shared<PacketSeal>(std::make_shared<Ticket>(ticket)));
    CHECK(atClient.Next() == "1 opened");
    client.Send(1, "let me in");
    CHECK(atClient.Next() == "1 closed");
    client.Connect("127.0.0.1", server.Port(), std::make_shared<PacketSeal>(std::make_shared<Ticket>(*Known)));
    CHECK(atServer.Next() == "2 opened");
  }
}
