#include "local/Crowd.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "engine/asset/Json.h"
#include "local/Talk.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/GameEtcKey.h"

static constexpr const char* kFirst[] = {"Night", "Iron", "Silver", "Storm", "Red",  "Desert", "Polar", "Lucky",
                                         "Wild",  "Old",  "Blue",   "Swift", "Grey", "Quiet",  "Golden"};
static constexpr const char* kLast[] = {"Owl",   "Kestrel", "Baron",  "Comet",  "Lynx",
                                        "Otter", "Raven",   "Magpie", "Badger", "Swan"};
/// Players come from everywhere.
static constexpr const char* kOthers[] = {"Марта",    "雷鸟",   "Jürgen_K", "Tomek",
                                          "蓝天猎手", "つばめ", "하늘매",   "Françoise",
                                          "Ильич77",  "Çınar",  "飛燕",     "MaximilianVonHohenfels"};

int Crowd::Trait(int number, std::string_view quality, int below) {
  uint32_t mixed = number * 2654435761u;
  for (const char c : quality) mixed = (mixed ^ static_cast<uint8_t>(c)) * 16777619u;
  mixed = (mixed ^ mixed >> 15) * 0x85EBCA6Bu;
  return static_cast<int>((mixed ^ mixed >> 13) % below);
}

static std::string NameOf(int index) {
  constexpr int kEvery = 12;
  if (index % kEvery == kEvery - 1) return kOthers[index / kEvery];
  return std::string(kFirst[index % std::size(kFirst)]) + kLast[index / std::size(kFirst)];
}

/// The counters of somebody who has flown so many battles.
static std::string Record(int level, int battles) {
  constexpr int kSeconds = 200;  // a battle
  const int events = battles / 5, stars = std::min(level * 3, 90);
  return Json::Write(Dictionary{{GameEtcKey::RankedBattles, battles},
                                {GameEtcKey::RankedWins, battles / 2},
                                {GameEtcKey::RankedSeconds, battles * kSeconds},
                                {GameEtcKey::EventBattles, events},
                                {GameEtcKey::EventWins, events / 2},
                                {GameEtcKey::EventSeconds, events * kSeconds},
                                {GameEtcKey::CareerStars, stars},
                                {"CareerFlyTime", stars * kSeconds},
                                {GameEtcKey::SmokeSeconds, level * 60},
                                {"TotleFlyTime", (battles + events + stars) * kSeconds}});
}

void Crowd::Make(World& world) {
  if (world.FindNumber(First)) return;
  const auto& levels = CfgDataCollection::Get<ExpCfgData>();
  const auto planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneList();
  for (int index = 0; index < Size; index++) {
    const int number = First + index;
    const auto trait = [=](std::string_view quality, int below) { return Trait(number, quality, below); };
    const int level = 2 + trait("level", 38), medals = level * (10 + trait("medals", 60));
    List owned{PlaneProfile::BASE_PLANE};
    for (const int plane : planes) {
      if (plane != PlaneProfile::BASE_PLANE && trait("plane " + std::to_string(plane), 60) < level)
        owned.push_back(plane);
    }
    const int battles = level * (20 + trait("battles", 40));
    constexpr int kRude = 6, kTooLow = 45;  // one player's reputation is too low to fight others
    const int reputation = index == kRude ? kTooLow : 100 - trait("reputation", 30);
    world.Begin(world.Find("#" + std::to_string(number)), number,
                {{"id", number},
                 {"UserAlias", NameOf(index)},
                 {"UserAvatar", std::to_string(1001 + trait("frame", 2)) + std::to_string(1001 + trait("picture", 6))},
                 {"Exp", levels->GetMinExp(level)},
                 {"VSPoint", medals},
                 {"SeasonVSPoint", medals / 4},
                 {"TeamId", 0},
                 {"Vip", 0},
                 {"OwnerPlanes", Json::Write(owned)},
                 {"Reputation", Json::Write(Dictionary{{"time", world.Seconds()}, {"value", reputation}})},
                 {"GameEtc", Record(level, battles)},
                 {"TeamEtc", Json::Write(Dictionary{{"fp", owned.back()}})}});
  }
}

// ---------------------------------------------------------------- what they win and lose

/// What a player wins or loses on a day. Who is in good form changes every fortnight.
static int MedalsWon(int number, int day, int present) {
  constexpr int kBest = 700, kSlowness = 8, kLuck = 30;
  const int form = Crowd::Trait(number, "form " + std::to_string(day / 14), kBest);
  const int luck = Crowd::Trait(number, "luck " + std::to_string(day), 2 * kLuck + 1) - kLuck;
  return std::max((form - present) / kSlowness + luck, -present);
}

void Crowd::Fly(World& world) {
  constexpr const char* kLastDay = ".crowdFlew";
  const int today = static_cast<int>((world.Seconds() + kServersZone) / kDay);
  const int last = world.Common().Keys.GetInt(kLastDay, today - 1);
  if (last == today || !world.FindNumber(First)) return;
  world.Common().Keys.Set(kLastDay, today);
  for (int number = First; number < First + Size; number++) {
    Dictionary& keys = world.FindNumber(number)->Keys;
    const int before = keys.GetInt("SeasonVSPoint");
    int medals = before;
    for (int day = std::max(last + 1, today - 60); day <= today; day++) medals += MedalsWon(number, day, medals);
    keys.Set("SeasonVSPoint", medals);
    keys.Set("VSPoint", std::max(keys.GetInt("VSPoint") + medals - before, 0));
  }
}

// ---------------------------------------------------------------- what they say

static constexpr const char* kWorldLines[] = {
    "Anyone for a round of 4v4?",
    "That last landing was close!",
    "Is the desert map open today?",
    "Wer kennt einen guten Trick gegen Raketen?",
    "Flares first, then turn. Works every time.",
    "新手求带",
    "Just unlocked my third plane",
    "Good fight everybody",
    "Кто летает вечером?",
    "Which engine do you refit first?",
    "gg",
    "Our team has two free places",
    "Never fly straight for more than three seconds.",
    "おはよう!",
    "Finally level 20!",
    "Slow down and you turn inside them",
    "On vole ensemble ce soir ?",
    "Save some energy for the roll",
    "Two on my tail and I still got away",
    "¿Alguien para 2 contra 2?",
    "The snow map looks great today",
    "Heavy missiles are worth it",
    "Back in an hour, keep the sky warm",
};
static constexpr const char* kAnswers[] = {"Sounds good!", "Sure, give me five minutes.", "Haha, nice one",
                                           "See you up there!"};

void Crowd::Write(World& world, Player& player, const std::string& conversation, int kind, const std::string& text) {
  Post(world, conversation, ChatLine(world, player, kind, text), player.Number);
}

void Crowd::Hear(World& world, const std::string& conversation, int from) {
  const auto* const talk = world.Talks.Find(conversation);
  if (!talk || !conversation.starts_with("friends-")) return;
  constexpr double kThinking = 2;
  for (const auto& [member, read] : talk->Members) {
    if (member == from || !Has(member)) continue;
    world.Later(kThinking, [=, &world, answering = member] {
      const auto* const answer = kAnswers[Trait(static_cast<int>(world.Seconds()), "answer", std::size(kAnswers))];
      Write(world, *world.FindNumber(answering), conversation, MessageKind::FriendChat, answer);
    });
  }
}

void Crowd::Greet(World& world) {
  constexpr int kLines = 10, kEvery = 95;  // seconds
  if (world.Talks.Find(kWorldTalk)) return;
  Make(world);
  for (int i = 0; i < kLines; i++) {
    Player& player = *world.FindNumber(First + i * 13 % Size);
    const Dictionary line = ChatLine(world, player, MessageKind::WorldChat, kWorldLines[i]);
    const int64_t time = world.Now() - (kLines - i) * kEvery * 1000;
    world.Afterwards([=, &world, from = player.Number] { world.Talks.Post(kWorldTalk, from, time, line); });
  }
}

/// A line that nobody has said lately.
static std::string NextLine(const World& world, int now) {
  std::vector<std::string> lines(std::begin(kWorldLines), std::end(kWorldLines));
  const size_t kept = lines.size() / 3;
  if (const auto* const talk = world.Talks.Find(kWorldTalk)) {
    for (auto said = talk->Lines.rbegin(); said != talk->Lines.rend() && lines.size() > kept; ++said) {
      std::erase(lines, (*said)["text"].Text());
    }
  }
  return lines[Crowd::Trait(now, "line", static_cast<int>(lines.size()))];
}

void Crowd::Chatter(World& world) {
  const auto now = static_cast<int>(world.Seconds());
  Player& player = *world.FindNumber(First + Trait(now, "speaker", Size));
  constexpr int kWinsEvery = 6;
  if (Trait(now, "luck", kWinsEvery) > 0) {
    return Write(world, player, kWorldTalk, MessageKind::WorldChat, NextLine(world, now));
  }
  const auto planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneList(PlaneCategory::S);
  if (planes.empty()) return;
  Post(world, kWorldTalk,
       {{"type", MessageKind::LuckyChest},
        {"text", ""},
        {"_alias", player.Keys["UserAlias"]},
        {"_luckyPlane", planes[Trait(now, "plane", static_cast<int>(planes.size()))]},
        {"_fromExchange", false}},
       player.Number);
}
