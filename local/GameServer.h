#pragma once
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>

#include "local/World.h"
#include "server/calls/RPCCode.h"

namespace httplib {
class Server;
}

/// The function of a call: it changes the player, and gives what the reply says besides. Throws a `Refusal`.
using Call = Dictionary (*)(World& world, Player& player, const List& arguments);

/// The calls of one part of the game: a table in `local/calls/`.
struct Calls {
  Calls(std::initializer_list<std::pair<std::string_view, Call>> calls);
};

/// Refuses a call, with one of the codes in `RPCCode`.
struct Refusal : std::runtime_error {
  explicit Refusal(int code) : std::runtime_error("Refused with " + std::to_string(code)), Code(code) {}
  int Code;
};
/// A call for developers, which exists only while a script plays the client: in a walk.
template <Call F>
Dictionary InWalk(World& world, Player& player, const List& arguments) {
  if (!world.IsWalk) throw Refusal{RPCCode::MethodNotFoundCode};
  return F(world, player, arguments);
}
/// Refuses what is not due, or has been taken already.
void CheckDue(bool isDue);

/// The JSON object or list that a client sends as a text. Refuses anything else.
Value ReadJson(const Value& argument, ValueKind kind);
/// How many, or how much, the client wants: at least one. What passes can be multiplied by any price of the tables.
int ReadCount(const Value& argument, int most = 10'000);

/// The reply to a call, with all that has changed for the player. A call that nobody has written is refused. A report
/// that comes again, since its answer was lost, changes nothing.
Value Answer(World& world, Player& player, std::string_view method, const Value& arguments,
             const std::string& reportId = "");

/// Stands in for the live game server.
class GameServer {
 public:
  explicit GameServer(World& world) : _world(world) {}

  void Serve(httplib::Server& server);
  /// Takes the form that a client posts.
  std::string Reply(const std::string& form);

 private:
  /// Milliseconds, never the same twice: clients tell by it which of two replies is the newer one.
  double Distinct(double time);

  World& _world;
  double _time = 0;  // of the last reply
};
