#include "local/Teams.h"

#include "local/Crowd.h"
#include "local/People.h"

using enum TeamTitleEnum;

// Counters for all teams: the number of changes, and the numbers of the last team and of the last gift.
constexpr const char *kSerial = ".sn", *kLastTeam = ".lastTeam", *kLastGift = ".lastTeamGift";

static int Next(World& world, const char* counter) {
  const int next = world.Common().Keys.GetInt(counter) + 1;
  world.Common().Keys.Set(counter, next);
  return next;
}

// ---------------------------------------------------------------- what there is

Value Teams::Find(World& world, int team) {
  if (team <= 0) return {};
  Make(world);
  return Read(world.Common(), kTeams)[std::to_string(team)];
}

std::vector<int> Teams::All(World& world) {
  Make(world);
  std::vector<int> numbers;
  const Value teams = Read(world.Common(), kTeams);
  for (const auto& [number, team] : teams.Entries()) numbers.push_back(NumberOf(number));
  return numbers;
}

TeamTitleEnum Teams::TitleOf(const Value& team, int player) {
  return static_cast<TeamTitleEnum>(team["members"][std::to_string(player)]["T"].To(0));
}
bool Teams::IsFull(const Value& team) { return static_cast<int>(team["members"].Size()) >= team["TC"].To(0); }

static int HonorOf(const Value& team) {
  int sum = 0;
  for (const auto& [number, member] : team["members"].Entries()) sum += member["HV"].To(0);
  return sum;
}

static Dictionary ShowMember(const Player& player, const Value& member) {
  const Value extras = Read(player, "TeamEtc");
  const Dictionary shown{{"jt", member["jt"]}, {"fp", extras["fp"].To(0)}, {"fc", extras["fc"].To(0)}};
  return {{"id", player.Number},
          {"UserAlias", player.Keys["UserAlias"]},
          {"UserAvatar", player.Keys["UserAvatar"]},
          {"Exp", player.Keys["Exp"]},
          {"T", member["T"]},
          {"HV", member["HV"]},
          {"Vip", player.Keys["Vip"]},
          {"TeamEtc", Json::Write(shown)}};
}

// When a clock that was ahead has been put right, gifts and bans may have times in the future. They don't count any
// more.
bool Teams::IsFresh(const World& world, const Value& gift, int seconds) {
  return std::abs(world.Seconds() - gift["T"].To(0.0)) < seconds;
}
Dictionary Teams::Barred(const World& world, const Value& team) {
  Dictionary barred;
  for (const auto& [player, end] : team["BL"].Entries()) {
    const double left = end.To(0.0) - world.Seconds();
    if (left > 0 && left <= BarredFor) barred.Add(player, end);
  }
  return barred;
}

Dictionary Teams::Show(World& world, int team) {
  Make(world);
  const Value all = Read(world.Common(), kTeams);
  const Value kept = all[std::to_string(team)];
  if (kept.IsNone()) return {};
  Dictionary shown;
  for (const char* key : {"id", "TN", "TAG", "TA", "TT", "TR", "TC", "TD", "CID"}) shown.Set(key, kept[key]);
  shown.Set("PL", Json::Write(kept["PL"].Entries()));
  shown.Set("BL", Json::Write(Barred(world, kept)));
  List members, gifts;
  for (const auto& [number, member] : kept["members"].Entries()) {
    const Player* const player = world.FindNumber(NumberOf(number));
    if (player) members.push_back(ShowMember(*player, member));
  }
  for (const Value& gift : kept["TG"].Items()) {
    if (IsFresh(world, gift, GiftLasts)) gifts.push_back(gift);
  }
  const int honor = HonorOf(kept);
  int rank = 1;
  for (const auto& [number, other] : all.Entries()) rank += HonorOf(other) > honor;
  shown.Set("HV", honor);
  shown.Set("TRK", rank);
  shown.Set("TMC", static_cast<int>(members.size()));
  shown.Set("TMS", std::move(members));
  shown.Set("TG", std::move(gifts));
  return shown;
}

Dictionary Teams::Reply(World& world, const Player& player) {
  const int team = player.Keys.GetInt("TeamId");
  const Dictionary none{{"TMS", List()}, {"TG", List()}, {"PL", "{}"}};
  return {{"Team", team == 0 ? none : Show(world, team)}, {"_sn", world.Common().Keys.GetLong(kSerial)}};
}

// ---------------------------------------------------------------- what happens to teams

void Teams::Tell(World& world, int team) {
  const int64_t serial = Next(world, kSerial);
  const Dictionary shown = Show(world, team);
  for (const Value& member : shown["TMS"].Items()) {
    LongCommand(world, member["id"].To(0), "UPDATE_TEAM", Json::Write(shown), serial);
  }
}

void Teams::SetEntry(Dictionary& team, const char* list, int player, const Value& entry) {
  Dictionary entries = team[list].Entries();
  entries.Remove(std::to_string(player));
  if (!entry.IsNone()) entries.Add(std::to_string(player), entry);
  team.Set(list, entries);
}
void Teams::SetTitle(Dictionary& team, int player, TeamTitleEnum title) {
  Dictionary member = team["members"][std::to_string(player)].Entries();
  member.Set("T", static_cast<int>(title));
  SetEntry(team, "members", player, member);
}

static Dictionary NewMember(const World& world, TeamTitleEnum title) {
  return {{"T", static_cast<int>(title)}, {"HV", 0}, {"jt", world.Seconds()}};
}

int Teams::Found(World& world, Player& founder, Dictionary content) {
  Make(world);
  int number = Next(world, kLastTeam);
  while (!Find(world, number).IsNone()) number = Next(world, kLastTeam);  // older worlds have not counted them
  content.Set("id", number);
  content.Set("TAG", "T" + std::to_string(number));
  Edit<Dictionary>(world.Common(), kTeams, [&](Dictionary& teams) { teams.Set(std::to_string(number), content); });
  // The founder has made the conversation. He leaves it here, and joins it again like every new member.
  world.Afterwards([&world, talk = content["CID"].Text(), id = founder.Number] { world.Talks.Leave(talk, id); });
  Join(world, founder, number);
  Change(world, number, [&](Dictionary& team) { SetTitle(team, founder.Number, TITLE_COMMANDER); });
  return number;
}

static void TellFriends(World& world, const Player& player) {
  for (const int other : Known(player, kFriends)) Command(world, other, "UpdateFriendSys");
}

void Teams::ShowAnew(World& world, const Player& player) {
  TellFriends(world, player);
  if (const int team = player.Keys.GetInt("TeamId"); team != 0) Change(world, team, [](Dictionary&) {});
}

void Teams::Join(World& world, Player& player, int team) {
  player.Keys.Set("TeamId", team);
  TellFriends(world, player);
  const int number = player.Number;
  Change(world, team,
         [&](Dictionary& content) {
           SetEntry(content, "members", number, NewMember(world, TITLE_TEAMMATE));
           SetEntry(content, "PL", number, {});
         },
         "JOIN", {player.Keys["UserAlias"]});
  // The player's client has yet to learn which team it is. So he joins the conversation only now, and reads the line
  // about it later.
  world.Afterwards([=, &world, talk = TeamTalk(world, team)] { world.Talks.Join(talk, number); });
  constexpr double kWelcome = 10;
  world.Later(kWelcome, [=, &world] { Treat(world, *world.FindNumber(number)); });
}

/// The next commander: the member with the highest title, and of several the one with the most honour.
static int NextInRank(const Value& team, int commander) {
  std::tuple<int, int, int> best{0, 0, 0};
  for (const auto& [number, member] : team["members"].Entries()) {
    const int player = NumberOf(number);
    if (player != commander) best = std::max(best, {member["T"].To(0), member["HV"].To(0), player});
  }
  return std::get<2>(best);
}

void Teams::Leave(World& world, Player& player, const char* event, const List& parameters) {
  const int number = player.Number, team = player.Keys.GetInt("TeamId");
  const Value left = Find(world, team);
  player.Keys.Set("TeamId", 0);
  TellFriends(world, player);
  Edit<Dictionary>(player, "TeamEtc", [&](Dictionary& extras) { extras.Set("lt", world.Seconds()); });
  world.Afterwards([=, &world, talk = left["CID"].Text()] { world.Talks.Leave(talk, number); });

  const Player* const next = world.FindNumber(NextInRank(left, number));
  if (!next) {
    Edit<Dictionary>(world.Common(), kTeams, [&](Dictionary& teams) { teams.Remove(std::to_string(team)); });
    Next(world, kSerial);
    return;
  }
  if (TitleOf(left, number) == TITLE_COMMANDER) {
    Change(world, team, [&](Dictionary& content) { SetTitle(content, next->Number, TITLE_COMMANDER); }, "TRANSFER",
           {player.Keys["UserAlias"], next->Keys["UserAlias"]});
  }
  Change(
      world, team, [&](Dictionary& content) { SetEntry(content, "members", number, {}); }, event, parameters);
}

void Teams::Honour(World& world, const Player& player, int medals) {
  const int team = player.Keys.GetInt("TeamId");
  if (team == 0 || medals == 0) return;
  Change(world, team, [&](Dictionary& content) {
    Dictionary member = content["members"][std::to_string(player.Number)].Entries();
    member.Set("HV", std::max(member.GetInt("HV") + medals, 0));
    SetEntry(content, "members", player.Number, member);
  });
}

// ---------------------------------------------------------------- gifts

void Teams::Give(World& world, const Player& giver, int shares, int diamonds) {
  const Dictionary gift{{"id", Next(world, kLastGift)},
                        {"TId", giver.Number},
                        {"TA", giver.Keys["UserAlias"]},
                        {"V", giver.Keys.GetDouble("Vip") > world.Seconds() ? 1 : 0},
                        {"Q", diamonds},
                        {"LC", shares},
                        {"T", static_cast<int64_t>(world.Seconds())},
                        {"RI", "[]"}};
  Change(world, giver.Keys.GetInt("TeamId"), [&](Dictionary& team) {
    // A late claim hears that the gift has ended, so it stays for another day.
    List gifts{gift};
    for (const Value& other : team["TG"].Items()) {
      if (IsFresh(world, other, 2 * GiftLasts)) gifts.push_back(other);
    }
    team.Set("TG", gifts);
  });
}

void Teams::Treat(World& world, const Player& player) {
  constexpr int kShares = 5, kDiamonds = 10;
  const int team = player.Keys.GetInt("TeamId");
  if (team == 0) return;
  const Dictionary shown = Show(world, team);
  if (shown["TG"].Size() > 0) return;
  for (const Value& member : shown["TMS"].Items()) {
    const int mate = member["id"].To(0);
    if (Crowd::Has(mate)) return Give(world, *world.FindNumber(mate), kShares, kDiamonds);
  }
}

// ---------------------------------------------------------------- the first ones

/// A team that a new world begins with.
struct FirstTeam {
  const char *Name, *Tag, *Avatar, *Description;
  int Type, Medals, Size, Members;
};
static constexpr FirstTeam kFirst[] = {
    {"Northern Lights", "NL", "0307", "We fly every evening.", 0, 0, 30, 12},
    {"Eisvögel", "EIS", "0712", "Alle sind willkommen.", 0, 0, 20, 9},
    {"蓝天骑士", "BSK", "1103", "一起飞行，一起进步。", 0, 100, 20, 9},
    {"Night Shift", "NS", "1405", "", 1, 0, 20, 8},
    {"Old Crows", "CROW", "0516", "Friends of slow planes.", 1, 200, 20, 10},
    {"Aces High", "ACE", "0901", "Only the best.", 2, 1000, 10, 8},
    {"Les Cigognes", "CIG", "0210", "Pour le plaisir de voler.", 0, 0, 10, 10},
    {"Top of the Sky", "TOP", "1818", "Come back with more medals.", 0, 9000, 30, 7},
    {"Sunday Pilots", "SUN", "0608", "No stress.", 0, 0, 10, 4},
    {"つばめ隊", "TBM", "0411", "初心者歓迎です。", 0, 0, 20, 4},
    {"Красные стрижи", "KC", "1209", "Летаем по выходным.", 1, 50, 20, 4},
    {"Los Halcones", "HAL", "1514", "Todos son bienvenidos.", 0, 0, 10, 3},
    {"하늘매", "HNM", "0817", "함께 날아요.", 1, 0, 10, 3},
    {"Gli Storni", "STO", "1004", "", 0, 0, 10, 3},
    {"Tucanos", "TUC", "0113", "Voamos juntos toda noite.", 0, 20, 20, 4},
    {"飛燕小隊", "FY", "1306", "每週末一起出擊。", 1, 0, 20, 3},
    {"Low and Slow", "LAS", "1702", "We never hurry.", 0, 0, 30, 4},
    {"Dogfight Club", "DFC", "1615", "You know the first rule.", 2, 0, 20, 4},
    {"Moonlighters", "MOON", "0318", "After work only.", 1, 100, 10, 3},
    {"Silberpfeile", "SP", "0509", "Jeden Dienstag Training.", 1, 0, 10, 3},
    {"Paper Planes", "PP", "1101", "Small, but we fold well.", 0, 0, 10, 2},
    {"Turbulence", "TRB", "0714", "", 0, 150, 30, 3},
    {"Steel Geese", "GOO", "1410", "V formation, always.", 0, 0, 20, 3},
    {"Last Call", "LC", "0203", "Closing time is never.", 2, 500, 10, 2},
};

/// Players of the services, from the number `first` on.
static Dictionary MembersOf(World& world, const FirstTeam& team, int number, int first) {
  Dictionary members;
  for (int i = 0; i < team.Members; i++) {
    const TeamTitleEnum title = i == 0   ? TITLE_COMMANDER
                                : i == 1 ? TITLE_DEPUTYCOMMANDER
                                : i < 4  ? TITLE_OFFICER
                                         : TITLE_TEAMMATE;
    const int player = first + i;
    Dictionary member = NewMember(world, title);
    member.Set("HV", Crowd::Trait(player, "honour", 900));
    member.Set("jt", world.Seconds() - kDay * (1.0 + Crowd::Trait(player, "joined", 200)));
    members.Add(std::to_string(player), member);
    world.FindNumber(player)->Keys.Set("TeamId", number);
  }
  return members;
}

/// What stands in the team's chat when somebody joins it.
static void Greet(World& world, const Value& team) {
  const Dictionary& members = team["members"].Entries();
  const auto playerAt = [&](size_t place) -> Player& {
    return *world.FindNumber(NumberOf((members.begin() + place)->Key));
  };
  const std::string talk = team["CID"].Text();
  Post(world, talk,
       {{"type", MessageKind::TeamAction},
        {"text", ""},
        {"_action", "JOIN"},
        {"_params", List{playerAt(members.Size() - 1).Keys["UserAlias"]}}});
  Crowd::Write(world, playerAt(0), talk, MessageKind::TeamChat, "Welcome aboard!");
}

void Teams::Make(World& world) {
  if (world.Common().Keys.Has(kTeams)) return;
  Crowd::Make(world);
  Dictionary teams;
  int number = 0, next = Crowd::First;
  for (const FirstTeam& team : kFirst) {
    number++;
    teams.Add(std::to_string(number), Dictionary{{"id", number},
                                                 {"TN", team.Name},
                                                 {"TAG", team.Tag},
                                                 {"TA", team.Avatar},
                                                 {"TT", team.Type},
                                                 {"TR", team.Medals},
                                                 {"TC", team.Size},
                                                 {"TD", team.Description},
                                                 {"CID", "team-" + std::to_string(number)},
                                                 {"members", MembersOf(world, team, number, next)}});
    next += team.Members;
  }
  world.Common().Keys.Set(kTeams, Json::Write(teams));
  world.Common().Keys.Set(kLastTeam, number);
  for (const auto& [id, team] : teams) Greet(world, team);
}
