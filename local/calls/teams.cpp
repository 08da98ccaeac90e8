#include "local/Teams.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "engine/text/Letters.h"
#include "engine/text/Text.h"
#include "local/Crowd.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/People.h"
#include "server/calls/RPCCode.h"

using enum TeamTitleEnum;
using enum TeamTypeEnum;

static auto& Limits() { return *CfgDataCollection::Get<MiscCfgData>(); }
static TeamTypeEnum TypeOf(const Value& team) { return static_cast<TeamTypeEnum>(team["TT"].To(0)); }
static std::string NameOf(const Player& player) { return player.Keys["UserAlias"].Text(); }

/// The player's own team, if his title is high enough there.
static Value OwnTeam(World& world, const Player& player, TeamTitleEnum least, int refusal) {
  Value team = Teams::Find(world, player.Keys.GetInt("TeamId"));
  if (team.IsNone()) throw Refusal{RPCCode::NotInTeam};
  if (Teams::TitleOf(team, player.Number) < least) throw Refusal{refusal};
  return team;
}

// ---------------------------------------------------------------- looking for one

static Dictionary GetTeamInfo(World& world, Player&, const List& arguments) {
  const Dictionary team = Teams::Show(world, arguments.at(0).To(0));
  if (team.Size() == 0) return {};
  return {{"RequestTeam", team}};
}

/// What lists say of a team.
static Dictionary CardOf(World& world, int team) {
  Dictionary card = Teams::Show(world, team);
  for (const char* key : {"TMS", "TG", "PL"}) card.Remove(key);
  return card;
}

constexpr int kBatch = 10;

/// The newest first, so that they find members. After the last batch comes the first.
static Dictionary GetCanJoinedTeams(World& world, Player& player, const List& arguments) {
  std::vector<int> numbers = Teams::All(world);
  std::erase_if(numbers, [&](int number) {
    const Value team = Teams::Find(world, number);
    return TypeOf(team) == TeamType_Closed || Teams::IsFull(team) || team["TR"].To(0) > player.Keys.GetInt("VSPoint");
  });
  std::ranges::sort(numbers, std::greater());
  const int count = static_cast<int>(numbers.size()), batches = std::max((count + kBatch - 1) / kBatch, 1);
  const int first = std::max(arguments.at(0).To(0) - 1, 0) % batches * kBatch;
  List teams;
  for (int i = first; i < std::min(first + kBatch, count); i++) teams.push_back(CardOf(world, numbers[i]));
  return {{"CanJoinedTeams", teams}};
}

static Dictionary SearchTeam(World& world, Player&, const List& arguments) {
  const std::string wanted = InSmallLetters(std::string(Trim(arguments.at(0).Text())));
  const auto number = [&](int place) { return arguments.at(place).To(0); };
  const auto has = [&](const Value& text) { return InSmallLetters(text.Text()).find(wanted) != std::string::npos; };
  List teams;
  for (const int id : Teams::All(world)) {
    const Value team = Teams::Find(world, id);
    const int members = static_cast<int>(team["members"].Size());
    const bool fits = !wanted.empty() && (has(team["TN"]) || has(team["TAG"])) && members >= number(2) &&
                      members <= number(3) && (number(4) == 0 || TypeOf(team) == TeamType_Allow);
    if (!fits || static_cast<int>(teams.size()) == kBatch) continue;
    const Dictionary card = CardOf(world, id);
    if (card.GetInt("HV") >= number(1)) teams.push_back(card);
  }
  return {{"SeachedTeams", teams}};
}

// ---------------------------------------------------------------- joining

/// Refuses a player who can't join a team now. After leaving one he has to wait.
static void CheckFree(const World& world, const Player& player) {
  if (player.Keys.GetInt("TeamId") != 0) throw Refusal{RPCCode::AlreadyInTeam};
  if (LevelOf(player) < Limits().Get("TeamLimitLev", 0)) throw Refusal{RPCCode::TeamUnlock};
  constexpr int kNewFor = 3 * kDay;
  const Value extras = Read(player, "TeamEtc");
  const bool isNew = world.Seconds() - extras["ct"].To(0.0) < kNewFor;
  const double wait = isNew ? Limits().Get("NewbieLeaveTeam", 8) * 60 : Limits().Get("LeaveTeam", 8) * kHour;
  if (extras["lt"].To(0.0) + wait > world.Seconds()) throw Refusal{RPCCode::DoesNotMeetJoinCondition};
}

static void Admit(World& world, Player& player, int team) {
  Teams::Join(world, player, team);
  Command(world, player.Number, "ActiveUpdateProfile");
}

/// A commander whom the services play takes some time, and lets everybody in.
static void ExpectAnswer(World& world, int team, int player) {
  constexpr double kPatience = 5;
  world.Later(kPatience, [=, &world] {
    const Value asked = Teams::Find(world, team);
    if (!asked["PL"].Entries().Has(std::to_string(player))) return;
    for (const auto& [number, member] : asked["members"].Entries()) {
      const int id = NumberOf(number);
      if (Teams::TitleOf(asked, id) == TITLE_COMMANDER && !Crowd::Has(id)) return;
    }
    Player& applicant = *world.FindNumber(player);
    if (applicant.Keys.GetInt("TeamId") == 0 && !Teams::IsFull(asked)) return Admit(world, applicant, team);
    Teams::Change(world, team, [&](Dictionary& content) { Teams::SetEntry(content, "PL", player, {}); });
  });
}

void Teams::ExpectAnswers(World& world, const Player& player) {
  const Value teams = Read(world.Common(), kTeams);
  for (const auto& [team, content] : teams.Entries()) {
    if (content["PL"].Entries().Has(std::to_string(player.Number))) ExpectAnswer(world, NumberOf(team), player.Number);
  }
}

static void Apply(World& world, const Player& player, int team) {
  const Dictionary request{{"name", NameOf(player)},
                           {"avatar", player.Keys["UserAvatar"]},
                           {"medal", player.Keys["VSPoint"]},
                           {"level", LevelOf(player)},
                           {"time", world.Seconds()}};
  Teams::Change(world, team, [&](Dictionary& content) { Teams::SetEntry(content, "PL", player.Number, request); });
  ExpectAnswer(world, team, player.Number);
}

static Dictionary RequestJoinTeam(World& world, Player& player, const List& arguments) {
  const int number = arguments.at(0).To(0);
  const Value team = Teams::Find(world, number);
  if (team.IsNone()) throw Refusal{RPCCode::TeamInternalError};
  CheckFree(world, player);
  if (TypeOf(team) == TeamType_Closed) throw Refusal{RPCCode::TeamClosed};
  if (Teams::IsFull(team)) throw Refusal{RPCCode::TeamFull};
  if (player.Keys.GetInt("VSPoint") < team["TR"].To(0)) throw Refusal{RPCCode::DoesNotMeetJoinCondition};
  const std::string id = std::to_string(player.Number);
  if (Teams::Barred(world, team).Has(id)) throw Refusal{RPCCode::InTeamBlackList};
  if (team["PL"].Entries().Has(id)) throw Refusal{RPCCode::AlreadyInPendingList};
  if (TypeOf(team) == TeamType_Allow) {
    Teams::Join(world, player, number);
    return Teams::Reply(world, player);
  }
  Apply(world, player, number);
  return {{"RequestTeam", Teams::Show(world, number)}};
}

static Dictionary HandleRequestJoinTeam(World& world, Player& player, const List& arguments) {
  const Value team = OwnTeam(world, player, TITLE_DEPUTYCOMMANDER, RPCCode::NoHandleJoinRequestPermission);
  const int number = team["id"].To(0);
  Player* const applicant = world.FindNumber(arguments.at(1).To(0));
  if (!applicant || !team["PL"].Entries().Has(std::to_string(applicant->Number))) {
    throw Refusal{RPCCode::AlreadyProcessed};
  }
  const bool isWelcome = arguments.at(0).To(0) == 1;
  const auto forget = [&world, number, id = applicant->Number](const char* event, const List& parameters) {
    Teams::Change(
        world, number, [=](Dictionary& content) { Teams::SetEntry(content, "PL", id, {}); }, event, parameters);
  };
  if (isWelcome && applicant->Keys.GetInt("TeamId") != 0) {
    world.Later(0, [=] { forget("", {}); });  // a refusal changes nothing itself
    throw Refusal{RPCCode::AlreadyJoinOtherTeam};
  }
  if (isWelcome && Teams::IsFull(team)) throw Refusal{RPCCode::TeamFull};
  if (isWelcome) {
    Admit(world, *applicant, number);
  } else {
    forget("REFUSE", {NameOf(player), NameOf(*applicant)});
  }
  return Teams::Reply(world, player);
}

// ---------------------------------------------------------------- leaving

static Dictionary LeftTeam(World& world, Player& player, const List&) {
  if (player.Keys.GetInt("TeamId") == 0) throw Refusal{RPCCode::NotInTeam};
  Teams::Leave(world, player, "LEFT", {NameOf(player)});
  return Teams::Reply(world, player);
}

static Dictionary KickoutTeamPlayer(World& world, Player& player, const List& arguments) {
  const Value team = OwnTeam(world, player, TITLE_DEPUTYCOMMANDER, RPCCode::NoKickPermission);
  const int number = team["id"].To(0), kicked = arguments.at(0).To(0);
  if (kicked == player.Number) throw Refusal{RPCCode::CanNotKickMySelf};
  const TeamTitleEnum title = Teams::TitleOf(team, kicked);
  if (title == TITLE_NULL) throw Refusal{RPCCode::AlreadyProcessed};
  if (title >= Teams::TitleOf(team, player.Number)) throw Refusal{RPCCode::NoKickPermission};
  Player& other = *world.FindNumber(kicked);
  Teams::Leave(world, other, "KICK", {NameOf(player), NameOf(other)});
  const double end = world.Seconds() + Teams::BarredFor;
  Teams::Change(world, number, [&](Dictionary& content) { Teams::SetEntry(content, "BL", kicked, end); });
  Command(world, kicked, "ActiveUpdateProfile");
  return Teams::Reply(world, player);
}

// ---------------------------------------------------------------- founding and leading

/// Reads the name of a team. Refuses what is no name, and what another team is called.
static std::string CheckName(World& world, const Value& text, int own = 0) {
  constexpr size_t kLongest = 14;
  std::string name = ReadName(text);
  if (name.empty() || ToUtf16(name).size() > kLongest) throw Refusal{RPCCode::TeamInternalError};
  for (const int other : Teams::All(world)) {
    const bool isTaken = InSmallLetters(Teams::Find(world, other)["TN"].Text()) == InSmallLetters(name);
    if (isTaken && other != own) throw Refusal{RPCCode::TeamNameAlreadyExist};
  }
  return name;
}

static Dictionary CheckTeamName(World& world, Player&, const List& arguments) {
  const std::string name = InSmallLetters(ReadName(arguments.at(0)));
  const auto isIt = [&](int team) { return InSmallLetters(Teams::Find(world, team)["TN"].Text()) == name; };
  return {{"NameCount", static_cast<int>(std::ranges::count_if(Teams::All(world), isIt))}};
}

/// Emblem, type, medals and description of a team, as both calls below have them.
static Dictionary ReadSettings(const Value& emblem, const Value& type, const Value& medals, const Value& text) {
  constexpr size_t kLongest = 120;
  constexpr int kMostMedals = 100'000, kPictures = 18;
  const std::string code = emblem.Text(), description(Trim(text.Text()));
  const auto isPicture = [&](size_t from) {
    const int picture = ParseNumber<int>(std::string_view(code).substr(from, 2)).value_or(0);
    return picture >= 1 && picture <= kPictures;
  };
  const bool makesSense = code.size() == 4 && isPicture(0) && isPicture(2) && type.To(-1) >= 0 && type.To(-1) <= 2 &&
                          medals.To(-1) >= 0 && medals.To(-1) <= kMostMedals && ToUtf16(description).size() <= kLongest;
  if (!makesSense) throw Refusal{RPCCode::TeamInternalError};
  return {{"TA", code}, {"TT", type.To(0)}, {"TR", medals.To(0)}, {"TD", description}};
}

/// Two players whom the services play become members, or ask to.
static void ExpectGuests(World& world, int number) {
  constexpr double kPatience = 5;
  world.Later(kPatience, [=, &world] {
    int guests = 2;
    for (int id = Crowd::First + Crowd::Size - 1; id >= Crowd::First && guests > 0; id--) {
      Player& player = *world.FindNumber(id);
      const Value team = Teams::Find(world, number);
      const bool mayCome = !team.IsNone() && TypeOf(team) != TeamType_Closed && !Teams::IsFull(team) &&
                           player.Keys.GetInt("VSPoint") >= team["TR"].To(0);
      if (player.Keys.GetInt("TeamId") != 0 || !mayCome) continue;
      TypeOf(team) == TeamType_Allow ? Teams::Join(world, player, number) : Apply(world, player, number);
      guests--;
    }
  });
}

static Dictionary CreateTeam(World& world, Player& player, const List& arguments) {
  constexpr int kPlaces = 10;
  CheckFree(world, player);
  const std::string name = CheckName(world, arguments.at(0)), talk = arguments.at(5).Text();
  Dictionary team = ReadSettings(arguments.at(1), arguments.at(2), arguments.at(3), arguments.at(4));
  if (!talk.starts_with("own-" + std::to_string(player.Number) + "-")) throw Refusal{RPCCode::TeamInternalError};
  Pay(player, ResCost(Limits().Get("CreateTeamCost", std::string())));
  team.Set("TN", name);
  team.Set("TC", kPlaces);
  team.Set("CID", talk);
  ExpectGuests(world, Teams::Found(world, player, team));
  return Teams::Reply(world, player);
}

static Dictionary EditTeam(World& world, Player& player, const List& arguments) {
  const Value team = OwnTeam(world, player, TITLE_DEPUTYCOMMANDER, RPCCode::NoEditTeamPermission);
  const Dictionary settings = ReadSettings(arguments.at(0), arguments.at(1), arguments.at(2), arguments.at(3));
  Teams::Change(world, team["id"].To(0), [&](Dictionary& content) {
    for (const auto& [key, value] : settings) content.Set(key, value);
  });
  return Teams::Reply(world, player);
}

static Dictionary ChangeTeamName(World& world, Player& player, const List& arguments) {
  const Value team = OwnTeam(world, player, TITLE_DEPUTYCOMMANDER, RPCCode::NoEditTeamPermission);
  const int number = team["id"].To(0);
  const std::string name = CheckName(world, arguments.at(0), number);
  if (name == team["TN"].Text()) throw Refusal{RPCCode::TeamNameAlreadyExist};
  Give(player, "GMK_2", -1);
  CountDeed(player, DeedType::UseItem);
  Teams::Change(world, number, [&](Dictionary& content) { content.Set("TN", name); });
  return Teams::Reply(world, player);
}

static Dictionary UpdateTeamScale(World& world, Player& player, const List& arguments) {
  constexpr int kStep = 10;
  const Value team = OwnTeam(world, player, TITLE_DEPUTYCOMMANDER, RPCCode::NoUpgradeTeamPermission);
  const int size = arguments.at(0).To(0);
  if (size > Limits().Get("MaxTeamMembers", 0)) throw Refusal{RPCCode::TeamScaleReachMax};
  if (size != team["TC"].To(0) + kStep) throw Refusal{RPCCode::TeamAlreadyUpgrade};
  Pay(player, ResCost(Limits().Get("UpgradeTeamTo" + std::to_string(size) + "Cost", std::string())));
  Teams::Change(world, team["id"].To(0), [&](Dictionary& content) { content.Set("TC", size); });
  return Teams::Reply(world, player);
}

/// Deputies decide who is an officer, the commander on all titles. He becomes a deputy when he hands over his own.
static Dictionary ChangeTeamMemberTitle(World& world, Player& player, const List& arguments) {
  const Value team = OwnTeam(world, player, TITLE_DEPUTYCOMMANDER, RPCCode::CanNotChangeTitle);
  const int member = arguments.at(0).To(0), before = arguments.at(1).To(0), after = arguments.at(2).To(0);
  if (member == player.Number) throw Refusal{RPCCode::CanNotChangeSelfTitle};
  const auto old = static_cast<TeamTitleEnum>(before), next = static_cast<TeamTitleEnum>(after);
  const TeamTitleEnum own = Teams::TitleOf(team, player.Number);
  const bool mayDecide = old < own && (next < own || own == TITLE_COMMANDER);
  const bool isStep = std::abs(after - before) == 1 && next >= TITLE_TEAMMATE && next <= TITLE_COMMANDER;
  if (old == TITLE_NULL || old != Teams::TitleOf(team, member) || !mayDecide || !isStep) {
    throw Refusal{RPCCode::CanNotChangeTitle};
  }
  const bool isTransfer = next == TITLE_COMMANDER;
  Teams::Change(world, team["id"].To(0),
                [&](Dictionary& content) {
                  Teams::SetTitle(content, member, next);
                  if (isTransfer) Teams::SetTitle(content, player.Number, TITLE_DEPUTYCOMMANDER);
                },
                isTransfer       ? "TRANSFER"
                : after > before ? "PROMOTION"
                                 : "DEMOTION",
                {NameOf(player), NameOf(*world.FindNumber(member)), after});
  return Teams::Reply(world, player);
}

// ---------------------------------------------------------------- what mates share

static Dictionary ReceiveTeamGift(World& world, Player& player, const List& arguments) {
  const Value team = OwnTeam(world, player, TITLE_TEAMMATE, RPCCode::NotInTeam);
  const int id = arguments.at(0).To(0);
  List gifts = team["TG"].Items();
  const auto gift = std::ranges::find_if(gifts, [=](const Value& other) { return other["id"].To(0) == id; });
  if (gift == gifts.end()) throw Refusal{RPCCode::TeamGiftNotExist};
  if (!Teams::IsFresh(world, *gift, Teams::GiftLasts)) throw Refusal{RPCCode::TeamGiftExpire};
  List takers = Json::Parse((*gift)["RI"].Text()).Items();
  const auto isHe = [&](const Value& taker) { return taker.To(0) == player.Number; };
  if ((*gift)["TId"].To(0) == player.Number || std::ranges::any_of(takers, isHe)) {
    throw Refusal{RPCCode::TeamGiftReceived};
  }
  const int left = (*gift)["LC"].To(0);
  if (left < 1) throw Refusal{RPCCode::TeamGiftOver};
  takers.push_back(player.Number);
  Dictionary taken = gift->Entries();
  taken.Set("LC", left - 1);
  taken.Set("RI", Json::Write(takers));
  *gift = taken;
  Give(player, "diamond", taken.GetInt("Q"));
  Teams::Change(world, team["id"].To(0), [&](Dictionary& content) { content.Set("TG", gifts); });
  return Teams::Reply(world, player);
}

static Dictionary SetTeamFleetPlane(World& world, Player& player, const List& arguments) {
  Edit<Dictionary>(player, "TeamEtc", [&](Dictionary& extras) {
    extras.Set("fp", arguments.at(0).To(0));
    extras.Set("fc", arguments.at(1).To(0));
  });
  const int team = player.Keys.GetInt("TeamId");
  if (team != 0) Teams::Change(world, team, [](Dictionary&) {});
  return Teams::Reply(world, player);
}

static const Calls teamsCalls{
    {"GetTeamInfo", GetTeamInfo},
    {"GetCanJoinedTeams", GetCanJoinedTeams},
    {"SearchTeam", SearchTeam},
    {"RequestJoinTeam", RequestJoinTeam},
    {"HandleRequestJoinTeam", HandleRequestJoinTeam},
    {"LeftTeam", LeftTeam},
    {"KickoutTeamPlayer", KickoutTeamPlayer},
    {"CheckTeamName", CheckTeamName},
    {"CreateTeam", CreateTeam},
    {"EditTeam", EditTeam},
    {"ChangeTeamName", ChangeTeamName},
    {"UpdateTeamScale", UpdateTeamScale},
    {"ChangeTeamMemberTitle", ChangeTeamMemberTitle},
    {"ReceiveTeamGift", ReceiveTeamGift},
    {"SetTeamFleetPlane", SetTeamFleetPlane},
};
