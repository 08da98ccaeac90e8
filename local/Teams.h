#pragma once
#include "local/Goods.h"
#include "local/Talk.h"
#include "local/World.h"

/// The teams of the world. Each is kept as `Find` gives it: the keys of a team in replies, but of its members
/// ("members", by number) only "T", "HV" and "jt". Whatever changes one goes through `Change`, which tells all its
/// members.
struct Teams {
  /// None when there is no such team.
  static Value Find(World& world, int team);
  /// All of them, by their numbers.
  static std::vector<int> All(World& world);
  /// In the form of replies, with all keys.
  static Dictionary Show(World& world, int team);
  /// What the player's reply says of his own: "Team" and its serial "_sn". Nothing when he is in none.
  static Dictionary Reply(World& world, const Player& player);

  /// `change` gets the dictionary. `event` and its parameters (who, whom, title) then stand in the team's chat.
  template <class F>
  static void Change(World& world, int team, F change, const char* event = "", List parameters = {}) {
    Make(world);
    EditPart(world.Common(), kTeams, std::to_string(team), change);
    Tell(world, team);
    if (*event) {
      Post(world, TeamTalk(team),
           {{"type", MessageKind::TeamAction}, {"text", ""}, {"_action", event}, {"_params", parameters}});
    }
  }
  static void Join(World& world, Player& player, int team, int title = 1);
  static void Leave(World& world, Player& player);

 private:
  static constexpr const char* kTeams = ".teams";
  /// The first ones, whose members are played by the services.
  static void Make(World& world);
  static void Tell(World& world, int team);
};
