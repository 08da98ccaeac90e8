#pragma once
#include "local/Goods.h"
#include "local/Talk.h"
#include "local/World.h"
#include "messaging/TeamProfile.h"

/// The teams of the world. Each is kept as `Find` gives it: the keys of a team in replies, but of its members
/// ("members", by number) only "T", "HV" and "jt". Whatever changes one goes through `Change`, which tells all its
/// members.
struct Teams {
  /// Makes the first teams, whose members are played by the services.
  static void Make(World& world);
  /// None when there is no such team.
  static Value Find(World& world, int team);
  /// The numbers of all teams.
  static std::vector<int> All(World& world);
  /// A team in the form of replies, with all keys.
  static Dictionary Show(World& world, int team);
  /// What a reply says of the player's own team: "Team" and its serial "_sn". When he is in none it is an empty one, so
  /// that his client forgets the requests and gifts of the last.
  static Dictionary Reply(World& world, const Player& player);

  static TeamTitleEnum TitleOf(const Value& team, int player);
  static bool IsFull(const Value& team);

  /// `change` gets the dictionary. `event` and its parameters (who, whom, title) then stand in the team's chat.
  template <class F>
  static void Change(World& world, int team, F change, const char* event = "", List parameters = {}) {
    Make(world);
    EditPart(world.Common(), kTeams, std::to_string(team), change);
    Tell(world, team);
    if (*event) {
      Post(world, TeamTalk(world, team),
           {{"type", MessageKind::TeamAction}, {"text", ""}, {"_action", event}, {"_params", parameters}});
    }
  }
  /// Within a change: sets a player's entry in "members", in the requests "PL" or in the bans "BL". None removes it.
  static void SetEntry(Dictionary& team, const char* list, int player, const Value& entry);
  static void SetTitle(Dictionary& team, int player, TeamTitleEnum title);

  /// `content` has what the founder decides. Gives the new team's number.
  static int Found(World& world, Player& founder, Dictionary content);
  static void Join(World& world, Player& player, int team);
  /// Takes a player out of his team. If he commands it, the next in rank takes over; if he is the last member, the team
  /// ends. `event` tells why he leaves.
  static void Leave(World& world, Player& player, const char* event, const List& parameters);

  /// Called at a login: commanders whom the services play still answer his requests, if the services have ended before.
  static void ExpectAnswers(World& world, const Player& player);

  /// The player has another name or portrait: the lists of his friends and his team show it at once.
  static void ShowAnew(World& world, const Player& player);

  /// Adds the medals that a player wins or loses to his honour in his team.
  static void Honour(World& world, const Player& player, int medals);

  /// A member gives the others so many shares, each of so many diamonds.
  static void Give(World& world, const Player& giver, int shares, int diamonds);
  /// When no gift of the last day is there, a mate whom the services play gives one.
  static void Treat(World& world, const Player& player);
  static constexpr int GiftLasts = kDay;
  /// Whether a gift was given within so many seconds.
  static bool IsFresh(const World& world, const Value& gift, int seconds);

  /// Members who were sent away can't come back for so many seconds. `Barred` has those who still can't, with the times
  /// when they can.
  static constexpr int BarredFor = 3 * kDay;
  static Dictionary Barred(const World& world, const Value& team);

 private:
  static constexpr const char* kTeams = ".teams";
  static void Tell(World& world, int team);
};
