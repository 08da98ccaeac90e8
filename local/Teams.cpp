#include "local/Teams.h"

#include "engine/text/Text.h"
#include "local/Crowd.h"

constexpr const char* kSerial = ".sn";  // counts the changes of all teams

// ---------------------------------------------------------------- what there is

Value Teams::Find(World& world, int team) {
  if (team <= 0) return {};
  Make(world);
  return Json::Parse(world.Common().Keys[kTeams].Text())[std::to_string(team)];
}

std::vector<int> Teams::All(World& world) {
  Make(world);
  std::vector<int> numbers;
  const Value teams = Json::Parse(world.Common().Keys[kTeams].Text());
  for (const auto& [number, team] : teams.Entries()) numbers.push_back(ParseNumber<int>(number.Text).value_or(0));
  return numbers;
}

static int HonorOf(const Value& team) {
  int sum = 0;
  for (const auto& [number, member] : team["members"].Entries()) sum += member["HV"].To(0);
  return sum;
}

Dictionary Teams::Show(World& world, int team) {
  const Value kept = Find(world, team);
  if (kept.IsNone()) return {};
  Dictionary shown;
  for (const auto& [key, value] : kept.Entries()) {
    if (key.Text != "members") shown.Set(key, value);
  }
  List members;
  for (const auto& [number, member] : kept["members"].Entries()) {
    Player* const player = world.FindNumber(ParseNumber<int>(number.Text).value_or(0));
    if (!player) continue;
    const Value extras = Json::Parse(player->Keys["TeamEtc"].Text());
    members.push_back(Dictionary{
        {"id", player->Number},
        {"UserAlias", player->Keys["UserAlias"]},
        {"UserAvatar", player->Keys["UserAvatar"]},
        {"Exp", player->Keys["Exp"]},
        {"T", member["T"]},
        {"HV", member["HV"]},
        {"Vip", player->Keys["Vip"]},
        {"TeamEtc",
         Json::Write(Dictionary{{"jt", member["jt"]}, {"fp", extras["fp"].To(0)}, {"fc", extras["fc"].To(0)}})}});
  }
  const int honor = HonorOf(kept);
  int rank = 1;
  for (const int other : All(world)) rank += HonorOf(Find(world, other)) > honor;
  shown.Set("HV", honor);
  shown.Set("TRK", rank);
  shown.Set("TMC", static_cast<int>(members.size()));
  shown.Set("TMS", std::move(members));
  return shown;
}

Dictionary Teams::Reply(World& world, const Player& player) {
  const int team = player.Keys.GetInt("TeamId");
  if (team == 0) return {};
  return {{"Team", Show(world, team)}, {"_sn", world.Common().Keys.GetLong(kSerial)}};
}

// ---------------------------------------------------------------- what happens to them

void Teams::Tell(World& world, int team) {
  const int64_t serial = world.Common().Keys.GetLong(kSerial) + 1;
  world.Common().Keys.Set(kSerial, serial);
  const Dictionary shown = Show(world, team);
  for (const Value& member : shown["TMS"].Items()) {
    LongCommand(world, member["id"].To(0), "UPDATE_TEAM", Json::Write(shown), serial);
  }
}

void Teams::Join(World& world, Player& player, int team, int title) {
  player.Keys.Set("TeamId", team);
  const int number = player.Number;
  Change(world, team,
         [&](Dictionary& content) {
           Dictionary members = content["members"].Entries();
           members.Set(std::to_string(number), Dictionary{{"T", title}, {"HV", 0}, {"jt", world.Seconds()}});
           content.Set("members", members);
         },
         "JOIN", {player.Keys["UserAlias"]});
  // His client has yet to learn which team it is, and reads that line afterwards.
  world.Afterwards([=, &world] { world.Talks.Join(TeamTalk(team), number); });
}

void Teams::Leave(World& world, Player& player) {
  const int team = player.Keys.GetInt("TeamId"), number = player.Number;
  player.Keys.Set("TeamId", 0);
  Edit<Dictionary>(player, "TeamEtc", [&](Dictionary& extras) { extras.Set("lt", world.Seconds()); });
  world.Afterwards([=, &world] { world.Talks.Leave(TeamTalk(team), number); });
  Change(world, team,
         [&](Dictionary& content) {
           Dictionary members = content["members"].Entries();
           members.Remove(std::to_string(number));
           content.Set("members", members);
         },
         "LEFT", {player.Keys["UserAlias"]});
}

// ---------------------------------------------------------------- the first ones

void Teams::Make(World& world) {
  if (world.Common().Keys.Has(kTeams)) return;
  Crowd::Make(world);
  struct Team {
    const char *Name, *Tag, *Avatar, *Description;
    int Type, Medals, Size, Members;
  };
  constexpr Team kFirst[] = {
      {"Northern Lights", "NL", "0307", "We fly every evening.", 0, 0, 30, 14},
      {"Eisvögel", "EIS", "0712", "Alle sind willkommen.", 0, 0, 20, 9},
      {"蓝天骑士", "BSK", "1103", "一起飞行，一起进步。", 0, 100, 20, 11},
      {"Night Shift", "NS", "1405", "", 1, 0, 20, 8},
      {"Old Crows", "CROW", "0516", "Friends of slow planes.", 1, 200, 20, 12},
      {"Aces High", "ACE", "0901", "Only the best.", 2, 1000, 10, 10},
      {"Les Cigognes", "CIG", "0210", "Pour le plaisir de voler.", 0, 0, 10, 10},
  };
  Dictionary teams;
  int number = 0, next = Crowd::First;
  for (const Team& team : kFirst) {
    number++;
    Dictionary members;
    for (int i = 0; i < team.Members; i++, next++) {
      const int title = i == 0 ? 4 : i == 1 ? 3 : i < 4 ? 2 : 1;
      const double joined = world.Seconds() - 86400.0 * (1 + Crowd::Trait(next, "joined", 200));
      members.Add(std::to_string(next),
                  Dictionary{{"T", title}, {"HV", Crowd::Trait(next, "honour", 900)}, {"jt", joined}});
      world.FindNumber(next)->Keys.Set("TeamId", number);
    }
    teams.Add(std::to_string(number), Dictionary{{"id", number},
                                                 {"TN", team.Name},
                                                 {"TAG", team.Tag},
                                                 {"TA", team.Avatar},
                                                 {"TT", team.Type},
                                                 {"TR", team.Medals},
                                                 {"TC", team.Size},
                                                 {"TD", team.Description},
                                                 {"CID", TeamTalk(number)},
                                                 {"TG", List()},
                                                 {"PL", "{}"},
                                                 {"BL", "{}"},
                                                 {"members", members}});
  }
  world.Common().Keys.Set(kTeams, Json::Write(teams));

  for (const auto& [id, team] : teams) {
    const Dictionary& members = team["members"].Entries();
    const auto playerAt = [&](size_t place) -> Player& {
      return *world.FindNumber(*ParseNumber<int>((members.begin() + place)->Key.Text));
    };
    const std::string talk = team["CID"].Text();
    Post(world, talk,
         {{"type", MessageKind::TeamAction},
          {"text", ""},
          {"_action", "JOIN"},
          {"_params", List{playerAt(members.Size() - 1).Keys["UserAlias"]}}});
    Crowd::Write(world, playerAt(0), talk, MessageKind::TeamChat, "Welcome aboard!");
  }
}
