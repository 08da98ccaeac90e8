#include "local/Teams.h"

#include "local/GameServer.h"
#include "server/calls/RPCCode.h"

static Dictionary GetTeamInfo(World& world, Player&, const List& arguments) {
  const Dictionary team = Teams::Show(world, arguments.at(0).To(0));
  if (team.Size() == 0) return {};
  return {{"RequestTeam", team}};
}

static Dictionary RequestJoinTeam(World& world, Player& player, const List& arguments) {
  const int number = arguments.at(0).To(0);
  const Value team = Teams::Find(world, number);
  if (team.IsNone()) throw Refusal{RPCCode::TeamInternalError};
  if (player.Keys.GetInt("TeamId") != 0) throw Refusal{RPCCode::AlreadyInTeam};
  constexpr int kOpen = 0, kClosed = 2;
  if (team["TT"].To(0) == kClosed) throw Refusal{RPCCode::TeamClosed};
  if (static_cast<int>(team["members"].Size()) >= team["TC"].To(0)) throw Refusal{RPCCode::TeamFull};
  if (player.Keys.GetInt("VSPoint") < team["TR"].To(0)) throw Refusal{RPCCode::DoesNotMeetJoinCondition};
  if (team["TT"].To(0) == kOpen) {
    Teams::Join(world, player, number);
    return Teams::Reply(world, player);
  }
  Teams::Change(world, number, [&](Dictionary& content) {
    Dictionary requests = Json::Parse(content["PL"].Text()).Entries();
    if (requests.Has(std::to_string(player.Number))) throw Refusal{RPCCode::AlreadyInPendingList};
    requests.Add(std::to_string(player.Number), Dictionary{{"name", player.Keys["UserAlias"]},
                                                           {"avatar", player.Keys["UserAvatar"]},
                                                           {"medal", player.Keys["VSPoint"]},
                                                           {"level", LevelOf(player)},
                                                           {"time", world.Seconds()}});
    content.Set("PL", Json::Write(requests));
  });
  return {{"RequestTeam", Teams::Show(world, number)}};
}

static Dictionary LeftTeam(World& world, Player& player, const List&) {
  if (player.Keys.GetInt("TeamId") == 0) throw Refusal{RPCCode::NotInTeam};
  Teams::Leave(world, player);
  return {};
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

static const Calls calls{
    {"GetTeamInfo", GetTeamInfo},
    {"RequestJoinTeam", RequestJoinTeam},
    {"LeftTeam", LeftTeam},
    {"SetTeamFleetPlane", SetTeamFleetPlane},
};
