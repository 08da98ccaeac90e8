#include "local/Talk.h"

#include <openssl/evp.h>
#include <zlib.h>

#include "engine/type/Error.h"
#include "local/Crowd.h"
#include "local/Teams.h"

std::string SystemTalk(int player) { return "system-" + std::to_string(player); }
std::string FriendTalk(int one, int other) {
  return "friends-" + std::to_string(std::min(one, other)) + "-" + std::to_string(std::max(one, other));
}
std::string TeamTalk(World& world, int team) { return Teams::Find(world, team)["CID"].Text(); }

Dictionary ChatLine(World& world, Player& player, int kind, const std::string& text) {
  constexpr size_t kLongest = 1000;  // bytes; clients send 120 letters
  if (text.size() > kLongest) throw ArgumentError("The line is too long.");
  const int number = player.Keys.GetInt("TeamId");
  const Value team = Teams::Find(world, number);
  return {{"type", kind},
          {"text", text},
          {"_sent", true},
          {"_senderId", player.Number},
          {"_alias", player.Keys["UserAlias"]},
          {"_avatar", player.Keys["UserAvatar"]},
          {"_teamId", number},
          {"_teamName", team["TN"].Text()},
          {"_teamAvatar", team["TA"].Text()},
          {"_isVip", player.Keys.GetDouble("Vip") > world.Seconds()}};
}

void Post(World& world, const std::string& conversation, Dictionary message, int from) {
  world.Afterwards([=, &world] { world.Talks.Post(conversation, from, world.Now(), message); });
}

void PostInvitation(World& world, const Player& from, int to, Dictionary place) {
  world.FindNumber(to)->Keys.Set(kLastInvitation, world.Seconds());
  place.Set("type", MessageKind::BattleInvite);
  place.Set("text", "");
  place.Set("_senderAlias", from.Keys["UserAlias"]);
  Post(world, SystemTalk(to), std::move(place));
}

void Command(World& world, int player, const std::string& name, const std::string& text) {
  if (!Crowd::Has(player))
    Post(world, SystemTalk(player), {{"type", MessageKind::Command}, {"text", text}, {"_cmd", name}});
}

/// As gzip, in Base64.
static std::string Compress(const std::string& text) {
  constexpr int kWindow = 15, kGzip = 16, kMemory = 8;
  z_stream stream{};
  if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, kWindow + kGzip, kMemory, Z_DEFAULT_STRATEGY) != Z_OK) {
    throw Error("The gzip library does not start.");
  }
  std::string bytes(deflateBound(&stream, text.size()), '\0');
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
  stream.avail_in = static_cast<uInt>(text.size());
  stream.next_out = reinterpret_cast<Bytef*>(bytes.data());
  stream.avail_out = static_cast<uInt>(bytes.size());
  deflate(&stream, Z_FINISH);
  bytes.resize(stream.total_out);
  deflateEnd(&stream);
  std::string digits((bytes.size() + 2) / 3 * 4 + 1, '\0');  // and the library's 0 at the end
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(digits.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                  static_cast<int>(bytes.size()));
  digits.pop_back();
  return digits;
}

void LongCommand(World& world, int player, const std::string& name, const std::string& text, int64_t serial) {
  if (Crowd::Has(player)) return;
  constexpr size_t kLongest = 2000;
  const std::string whole = Compress(text);
  const size_t parts = whole.size() / kLongest + 2, length = (whole.size() + parts - 1) / parts;
  for (size_t part = 0; part < parts; part++) {
    Post(world, SystemTalk(player),
         {{"type", MessageKind::CommandPart},
          {"text", whole.substr(std::min(part * length, whole.size()), length)},
          {"_cmd", name},
          {"_compressed", true},
          {"_sn", serial},
          {"_cmdId", std::to_string(serial) + "-" + std::to_string(player)},
          {"_sequence", static_cast<int>(part)},
          {"_total", static_cast<int>(parts)}});
  }
}
