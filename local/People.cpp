#include "local/People.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "engine/text/Text.h"
#include "local/Crowd.h"
#include "local/Goods.h"
#include "local/Talk.h"
#include "local/Teams.h"
#include "text/InputFilter.h"

constexpr const char* kGifts = ".gifts";

std::string ReadName(const Value& text) { return InputFilter::Name(text.Text()); }

bool IsOfAnother(const World& world, const Player& player, const std::string& name) {
  const auto number =
      name.starts_with(kFirstName) ? ParseNumber<int>(std::string_view(name).substr(kFirstName.size())) : std::nullopt;
  if (number && number != player.Number) return true;
  return std::ranges::any_of(world.Players(), [&](const auto& other) {
    return &other.second != &player && other.second.Keys["UserAlias"].Text() == name;
  });
}

// ---------------------------------------------------------------- lists of players

bool Knows(const Player& player, const char* list, int other) {
  return Read(player, list).Entries().Has(std::to_string(other));
}
std::vector<int> Known(const Player& player, const char* list) {
  std::vector<int> numbers;
  const Value entries = Read(player, list);
  for (const auto& [number, since] : entries.Entries()) {
    numbers.push_back(NumberOf(number));
  }
  return numbers;
}
void Know(const World& world, Player& player, const char* list, int other, bool known) {
  Edit<Dictionary>(player, list, [&](Dictionary& entries) {
    entries.Remove(std::to_string(other));
    if (known) entries.Add(std::to_string(other), static_cast<int>(world.Seconds()));
  });
}

/// When the player was here last. For players of the services that is always the same time ago.
static double LastLogin(const World& world, const Player& player) {
  constexpr int kLongest = 12 * 24;
  if (!Crowd::Has(player.Number)) return player.Keys.GetDouble(kLastLogin);
  return world.Seconds() - Crowd::Trait(player.Number, "login", kLongest) * kHour - 60;
}

Dictionary CardOf(World& world, Player& player) {
  Dictionary card{{"UserAlias", player.Keys["UserAlias"]}, {"UserAvatar", player.Keys["UserAvatar"]}};
  for (const char* key : {"id", "Exp", "VSPoint", "SeasonVSPoint", "TeamId"}) card.Add(key, player.Keys.GetInt(key));
  const Value team = Teams::Find(world, player.Keys.GetInt("TeamId"));
  card.Add("TeamName", team["TN"].Text());
  card.Add("TeamAvatar", team["TA"].Text());
  card.Add("#lt", LastLogin(world, player));
  return card;
}

Dictionary CardFor(World& world, const Player& player, Player& other) {
  Dictionary card = CardOf(world, other);
  const auto isCommon = [&](int known) { return Knows(other, kFriends, known); };
  card.Set("#c", static_cast<int>(std::ranges::count_if(Known(player, kFriends), isCommon)));
  return card;
}

List ListOf(World& world, Player& player, const char* list) {
  List cards;
  const Value entries = Read(player, list);
  for (const auto& [number, since] : entries.Entries()) {
    Player* const other = world.FindNumber(NumberOf(number));
    if (!other) continue;
    Dictionary card = CardFor(world, player, *other);
    card.Set("#tm", since);
    if (list == std::string_view(kFriends)) card.Set("#cid", FriendTalk(player.Number, other->Number));
    cards.push_back(card);
  }
  std::ranges::stable_partition(cards, [](const Value& card) { return !Crowd::Has(card["id"].To(0)); });
  return cards;
}

Dictionary FriendLists(World& world, Player& player) {
  return {{"#friendList", ListOf(world, player, kFriends)},
          {"#myApplyList", ListOf(world, player, kApplied)},
          {"#othersApplyList", ListOf(world, player, kApplicants)},
          {"#blackList", ListOf(world, player, kBlocked)}};
}

// ---------------------------------------------------------------- friends

void MakeFriends(World& world, Player& one, Player& other) {
  for (const auto& [player, friendOf] : {std::pair(&one, &other), std::pair(&other, &one)}) {
    Know(world, *player, kFriends, friendOf->Number);
    Know(world, *player, kApplied, friendOf->Number, false);
    Know(world, *player, kApplicants, friendOf->Number, false);
  }
  const int first = one.Number, second = other.Number;
  world.Afterwards([=, &world] {
    for (const int member : {first, second}) world.Talks.Join(FriendTalk(first, second), member);
  });
}

void MeetCrowd(World& world, Player& player) {
  constexpr int kFriendCount = 12, kApplicantCount = 2;
  const bool isNew = player.Keys.GetInt("Exp") == 0;
  if (isNew || player.Keys.Has(kFriends)) return;
  if (LevelOf(player) < CfgDataCollection::Get<MiscCfgData>()->Get("FriendLimitLev", 0)) return;
  Crowd::Make(world);
  Player* latest = nullptr;
  for (int i = 0; i < kFriendCount + kApplicantCount; i++) {
    // Every tenth of them, so that neighbours in the list of players have different friends.
    Player& other = *world.FindNumber(Crowd::First + (player.Number + i * 10) % Crowd::Size);
    if (i < kFriendCount) {
      MakeFriends(world, player, other);
      if (!latest || LastLogin(world, other) > LastLogin(world, *latest)) latest = &other;
    } else {
      Know(world, player, kApplicants, other.Number);
      Know(world, other, kApplied, player.Number);
    }
  }
  // The friend who was here last stands first in the list, where the chat opens: its red dot leads to his lines.
  for (const char* text : {"Hi! Saw you over the islands yesterday.", "Up for a few rounds tonight?"}) {
    Crowd::Write(world, *latest, FriendTalk(player.Number, latest->Number), MessageKind::FriendChat, text);
  }
}

// ---------------------------------------------------------------- gifts

std::string TakeGifts(Player& player) {
  const std::string gifts = player.Keys[kGifts].Text();
  player.Keys.Remove(kGifts);
  return gifts;
}

static void KeepNotice(const World& world, const Player& from, Player& to, const std::string& resId, int amount) {
  Edit<List>(to, kGifts, [&](List& gifts) {
    gifts.push_back(Dictionary{{"pId", from.Number},
                               {"pNm", from.Keys["UserAlias"]},
                               {"rId", resId},
                               {"amt", amount},
                               {"tm", world.Seconds()}});
  });
}
void NoticeGift(World& world, const Player& from, Player& to, const std::string& resId, int amount) {
  KeepNotice(world, from, to, resId, amount);
  Command(world, to.Number, "UpdateGiftMsg");
}

void ReceiveFirstGifts(World& world, Player& player) {
  constexpr const char* kReceived = ".firstGifts";
  constexpr int kFromLevel = 8;
  const std::vector<int> friends = Known(player, kFriends);
  if (world.Quiet || friends.empty() || LevelOf(player) < kFromLevel || player.Keys.Has(kReceived)) return;
  player.Keys.Set(kReceived, 1);

  size_t giver = 0;
  const auto notice = [&](const std::string& resId) {
    KeepNotice(world, *world.FindNumber(friends[giver++ % friends.size()]), player, resId, 1);
  };
  for (const auto& plane : CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetAllPlaneEtcInfo()) {
    if (plane->AvailableLimit != PlaneAvailableLimit::push || !HasUnlocked(player, *plane)) continue;
    if (!GivePlane(player, plane->Id)) continue;
    notice("FJ_" + std::to_string(plane->Id));
    break;
  }
  // One coat for a plane that the player has, and one for a plane that he hasn't.
  for (const bool hasPlane : {true, false}) {
    for (const auto& coat : CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfoByType(CoatType::ForSale)) {
      if (OwnsPlane(player, coat->plane) != hasPlane || !GiveCoat(player, coat->id)) continue;
      notice("TZ_" + std::to_string(coat->id));
      break;
    }
  }
}
