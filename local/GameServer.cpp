/*
 * Answers the calls that game clients post. Reply deciphers a form, takes the user id and the
 * device off the end of its arguments, and hands the rest to Answer, which looks the call up among
 * the functions that Calls tables have registered and runs it inside the world's Run. The answer
 * is made of what the function said and of the difference between the player's keys before and
 * after, so a call only has to change the player for the client to learn of it. Reply holds the
 * world's lock meanwhile; Answer takes none itself.
 */
#include "local/GameServer.h"

#include <httplib.h>

#include "core/crypto/DESEncryption.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "local/Periods.h"
#include "local/Seasons.h"
#include "server/calls/KeyConstants.h"
#include "server/calls/RPCCode.h"

// ---------------------------------------------------------------- calls

static std::map<std::string_view, Call>& AllCalls() {
  // Built on first use, so that tables which are globals in other sources can register before
  // main, in whatever order they come. It stays on the heap for good, and so outlives them.
  static auto& calls = *new std::map<std::string_view, Call>;
  return calls;
}
Calls::Calls(std::initializer_list<std::pair<std::string_view, Call>> calls) {
  // The map keeps views of the names, not copies, so a table must take them from text that lasts,
  // such as literals.
  for (const auto& [name, call] : calls) {
    if (!AllCalls().emplace(name, call).second) {
      throw ArgumentError("The call " + std::string(name) + " stands twice in the tables of local/calls/.");
    }
  }
}

/// Adds the player's money to a refusal, since the client has already taken the price from its own copy.
static void AddBalances(Dictionary& reply, const Player& player) {
  for (const char* balance : {"Gold", "Diamond", "CreditDiamond", "CoinF", "CoinL", "KeyC", "PowerFragment",
                              "PowerShard", "PowerCrystal", "DarkCrystal"}) {
    // A balance that the player has no key for is left out, rather than sent as 0.
    if (const Value* amount = player.Keys.Find(balance)) reply.Set(balance, *amount);
  }
}

/// Notes a report. False when the same one has come before.
static bool Hears(Player& player, const std::string& reportId) {
  // The leading dot keeps this key from the client: Answer passes over such names.
  constexpr const char* kHeard = ".reports";
  constexpr size_t kMany = 20;  // clients send one after the other
  List heard = player.Keys[kHeard].Items();
  if (std::ranges::count(heard, Value(reportId)) > 0) return false;
  heard.push_back(reportId);
  // The 21st id pushes out the oldest, so a repeat is recognised only among the last 20.
  if (heard.size() > kMany) heard.erase(heard.begin());
  player.Keys.Set(kHeard, heard);
  return true;
}

/// A client may send anything, so what a call can't make sense of is refused as well.
static int Try(World& world, Player& player, std::string_view method, const List& arguments,
               const std::string& reportId, Dictionary& reply) {
  const auto call = AllCalls().find(method);
  if (call == AllCalls().end()) {
    Log::Error("Nobody answers the call " + std::string(method) + " yet.");
    return RPCCode::MethodNotFoundCode;
  }
  try {
    world.Run(player, [&] {
      // These three come before the call, so that it works on a renewed state. They run for a
      // repeated report too, which then succeeds with nothing said.
      Seasons::Renew(world);
      FollowDevice(player);
      Renew(world, player);
      if (reportId.empty() || Hears(player, reportId)) reply = call->second(world, player, arguments);
    });
    return RPCCode::SuccessCode;
  } catch (const Refusal& refusal) {
    // A Refusal is a std::exception as well, so this handler has to stand first, or the code would
    // be lost to the general one below.
    return refusal.Code;
  } catch (const std::exception& error) {
    Log::Error("The call " + std::string(method) + " makes no sense: " + error.what());
    return RPCCode::ArgumentDismatchCode;
  }
}

void CheckDue(bool isDue) {
  if (!isDue) throw Refusal{RPCCode::AlreadyProcessed};
}

Value ReadJson(const Value& argument, ValueKind kind) {
  Value content = Json::Parse(argument.Text());
  // Valid JSON can still be of the wrong kind: a bare 5 is neither an object nor a list.
  if (content.Kind() != kind) throw Refusal{RPCCode::ArgumentDismatchCode};
  return content;
}

int ReadCount(const Value& argument, int most) {
  const int count = argument.To(0);
  // With the usual limit, 1 and 10000 pass, while 0 and 10001 are refused. Times 10000, a price of
  // up to 214748 still fits an int.
  if (count < 1 || count > most) throw Refusal{RPCCode::ArgumentDismatchCode};
  return count;
}

Value Answer(World& world, Player& player, std::string_view method, const Value& arguments,
             const std::string& reportId) {
  world.GoOn();
  // A full copy, since a call may change any key, and only the comparison below shows which ones.
  const Dictionary before = player.Keys;
  Dictionary said;
  // Taken before the call: a day that has begun by this time has also begun in the player's record.
  const int64_t time = world.Now();
  const int code = Try(world, player, method, arguments.Items(), reportId, said);
  Dictionary reply{{"code", code}, {"ServerTime", time}};
  if (code != RPCCode::SuccessCode) {
    AddBalances(reply, player);
    return reply;
  }
  const auto tell = [&](const Dictionary::Key& key, const Value& value) {
    if (!key.Text.starts_with('.')) reply.Set(key, value);
  };
  for (const auto& [key, value] : said) tell(key, value);
  // The record comes second, so a changed key wins over what the call said under the same name. A
  // key that the call has removed isn't told, as this goes through those that are left.
  for (const auto& [key, value] : player.Keys) {
    if (!before.Has(key) || !(before[key] == value)) tell(key, value);
  }
  // Give adds up the gold paid for items that found no room. Setting it back to 0 keeps the next
  // reply from telling it again.
  if (player.ForSurplus > 0) reply.Set("RepositoryTip", "gold:" + std::to_string(std::exchange(player.ForSurplus, 0)));
  return reply;
}

// ---------------------------------------------------------------- over the network

double GameServer::Distinct(double time) { return _time = std::floor(_time) == time ? _time + 0.001 : time; }

/// A field as the form has it; empty when there is none of this name.
static std::string FieldOf(const std::string& form, const std::string& name) {
  // The "&" keeps a name from being found at the end of a longer one. The first field has none
  // before it, and is tried without.
  const std::string start = "&" + name + "=";
  const size_t before = form.starts_with(start.substr(1)) ? 0 : form.find(start);
  if (before == std::string::npos) return "";
  // In "zone=8&reportId=a1" the field reportId is found at 6 and its "=" at 15, so the value
  // starts at 16. No "&" follows, so the length is huge and substr stops at the end.
  const size_t from = form.find('=', before) + 1;
  return form.substr(from, form.find('&', from) - from);
}

std::string GameServer::Reply(const std::string& form) {
  const std::string& key = KeyConstants::Http();
  const auto encipher = [&](const Value& reply) { return DESEncryption::Encrypt(Json::Write(reply), key); };
  const auto refuse = [&](int code) { return encipher(Dictionary{{"code", code}, {"ServerTime", _world.Now()}}); };
  Value call;
  try {
    call = Json::Parse(DESEncryption::Decrypt(FieldOf(form, "RPCData"), key));
  } catch (const std::exception& error) {
    Log::Error(std::string("A call can't be read: ") + error.what());
  }
  List arguments = call["params"].Items();
  if (arguments.size() < 2) return refuse(RPCCode::InvalidRequestCode);
  // The client puts these two after the call's own arguments: 5, "u1", "d1" means the argument 5
  // from the user "u1" on the device "d1".
  const std::string userId = arguments[arguments.size() - 2].Text(), method = call["method"].Text();
  const std::string device = arguments.back().Text();
  constexpr size_t kLongestId = 100;
  const bool isPlayer = !userId.empty() && userId[0] != '.' && userId[0] != '#';  // other ids belong to the services
  // The world keeps both ids, so they must not be long.
  if (!isPlayer || std::max(userId.size(), device.size()) > kLongestId) return refuse(RPCCode::UserIdZeroCode);
  arguments.resize(arguments.size() - 2);

  // The library serves requests on several threads, and what follows shares the world, the player
  // and the time of the last reply.
  const std::lock_guard guard(_world.Lock);
  Player& player = _world.Find(userId);
  player.Device = device;
  player.Zone = ParseNumber<int>(FieldOf(form, "zone"));
  // Hears stores the id with the player, so it is cut: 20 of them take at most 800 characters. Ids
  // that agree in their first 40 count as one report.
  Dictionary reply = Answer(_world, player, method, arguments, FieldOf(form, "reportId").substr(0, 40)).Entries();
  // Three replies in the millisecond 5000 get 5000, 5000.001 and 5000.002. This needs the lock, as
  // Distinct remembers the last one.
  reply.Set("ServerTime", Distinct(reply.GetDouble("ServerTime")));
  if (method == "Login" && player.Number != 0) {
    reply.Set("Tickets", Dictionary{{"Rooms", _world.RoomTickets.Issue(player.Number, device)},
                                    {"Messages", _world.MessageTickets.Issue(player.Number, device)}});
    // Optional, and called while the lock is still held.
    if (_world.LoggedIn) _world.LoggedIn(player.Number);
  }
  Log::Info(method + " " + std::to_string(player.Number) + " " + reply["code"].Text());
  return encipher(reply);
}

// The handler for calls keeps this object's address, so the object must outlive the serving.
void GameServer::Serve(httplib::Server& server) {
  using httplib::Request, httplib::Response, httplib::ContentReader;
  // The form is read by hand, since the library takes only short ones.
  server.Post("/game/index", [this](const Request&, Response& response, const ContentReader& read) {
    std::string form;
    // The body comes in pieces, and returning true asks for the next.
    read([&](const char* bytes, size_t size) {
      form.append(bytes, size);
      return true;
    });
    response.set_content(Reply(form), "application/octet-stream");  // as a text it would be packed, in vain
  });
  server.Get(R"(/(?:game|legal)/(\w+))", [](const Request& request, Response& response) {
    // Group 0 would be the whole path; group 1 is its last part, so "/legal/terms" shows "terms".
    response.set_content("Here the live game shows: " + request.matches[1].str() + "\n", "text/plain");
  });
}
