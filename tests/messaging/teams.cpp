#include "local/Teams.h"

#include <doctest/doctest.h>

#include "local/Crowd.h"
#include "server/calls/RPCCode.h"
#include "tests/messaging/Company.h"

/// Eve leads a team that Bob is in.
struct Team : Company {
  Team() {
    Found("Owls");
    Join(Bob);
  }

  Value Found(const char* name, int type = 1, const char* conversation = "own-1001-5") {
    return Ask(Eve, "CreateTeam", {name, "0312", type, 0, "We fly at night.", conversation});
  }
  void Join(Player& player) {
    Ask(player, "RequestJoinTeam", {Number(), ""});
    Ask(Eve, "HandleRequestJoinTeam", {1, player.Number, ""});
  }
  int Code(Player& player, const char* method, List arguments = {}) {
    return Ask(player, method, std::move(arguments))["code"].To(0);
  }
  int Number() const { return Eve.Keys.GetInt("TeamId"); }
  int TitleOf(const Player& player) {
    return static_cast<int>(Teams::TitleOf(Teams::Find(world, Number()), player.Number));
  }
  void SetTitle(const Player& player, int title) {
    world.Run(Eve, [&] {
      Teams::Change(world, Number(),
                    [&](Dictionary& team) { Teams::SetTitle(team, player.Number, static_cast<TeamTitleEnum>(title)); });
    });
  }
};

TEST_CASE_FIXTURE(Company, "who founds a team pays only when it works, and soon others come") {
  struct Case {
    const char *Name, *Emblem, *Conversation;
    int Code;
  };
  const auto found = [&](Player& player, const Case& c, int type) {
    return Ask(player, "CreateTeam", {c.Name, c.Emblem, type, 0, "", c.Conversation})["code"].To(0);
  };
  const Case good{"Owls", "0312", "own-1001-5", 0};
  const int diamonds = Eve.Keys.GetInt("Diamond");
  for (const Case& c : {Case{" ", "0312", "own-1001-5", RPCCode::TeamInternalError},
                        {"A name that never ends", "0312", "own-1001-5", RPCCode::TeamInternalError},
                        {"old crows ", "0312", "own-1001-5", RPCCode::TeamNameAlreadyExist},
                        {"<b>Old Crows", "0312", "own-1001-5", RPCCode::TeamNameAlreadyExist},
                        {"Owls", "0319", "own-1001-5", RPCCode::TeamInternalError},
                        {"Owls", "0312", "team-1", RPCCode::TeamInternalError}}) {
    CAPTURE(c.Name);
    CHECK(found(Eve, c, 1) == c.Code);
  }
  CHECK(Eve.Keys.GetInt("Diamond") == diamonds);
  CHECK(found(Eve, good, 1) == 0);
  CHECK(Eve.Keys.GetInt("Diamond") == diamonds - 100);
  CHECK(found(Eve, good, 1) == RPCCode::AlreadyInTeam);
  CHECK(found(Bob, {"Bats", "0101", "own-1002-1", 0}, 0) == 0);

  Now += 6000;
  CHECK(Json::Parse(Ask(Eve, "UpdateUserProfile")["Team"]["PL"].Text()).Size() == 2);
  CHECK(Ask(Bob, "UpdateUserProfile")["Team"]["TMS"].Size() == 3);
  CHECK(Ask(Bob, "SearchTeam", {"owl", 0, 1, 30, 0})["SeachedTeams"][0]["TN"].Text() == "Owls");
  CHECK(Ask(Bob, "SearchTeam", {"owl", 0, 1, 30, 1})["SeachedTeams"].Size() == 0);
}

TEST_CASE_FIXTURE(Team, "each title decides on those below it") {
  // By Eve's title and Bob's: up, down, out. "-" is refused.
  constexpr const char* kAllowed[4][4] = {{"---", "---", "---", "---"},
                                          {"---", "---", "---", "---"},
                                          {"u-o", "-do", "---", "---"},
                                          {"u-o", "udo", "udo", "---"}};
  for (int own = 1; own <= 4; own++) {
    for (int title = 1; title <= 4; title++) {
      CAPTURE(own);
      CAPTURE(title);
      std::string allowed;
      const auto attempt = [&](char sign, const char* method, const List& arguments) {
        SetTitle(Eve, own);
        SetTitle(Bob, title);
        allowed += Code(Eve, method, arguments) == 0 ? sign : '-';
      };
      attempt('u', "ChangeTeamMemberTitle", {Bob.Number, title, title + 1});
      attempt('d', "ChangeTeamMemberTitle", {Bob.Number, title, title - 1});
      attempt('o', "KickoutTeamPlayer", {Bob.Number});
      CHECK(allowed == kAllowed[own - 1][title - 1]);
      if (Bob.Keys.GetInt("TeamId") == Number()) continue;
      world.Run(Bob, [&] { Teams::Join(world, Bob, Number()); });
    }
  }
  CHECK(Code(Eve, "ChangeTeamMemberTitle", {Bob.Number, 1, 2}) == RPCCode::CanNotChangeTitle);  // he has another one
  CHECK(Code(Eve, "ChangeTeamMemberTitle", {Eve.Number, 4, 3}) == RPCCode::CanNotChangeSelfTitle);
}

TEST_CASE_FIXTURE(Team, "a team changes hands, and who is thrown out stays outside for some days") {
  CHECK(TitleOf(Bob) == 1);
  CHECK(Commands(Bob).back() == "ActiveUpdateProfile");
  CHECK(world.Talks.Find("own-1001-5")->Members.size() == 2);
  for (const int title : {1, 2, 3}) CHECK(Code(Eve, "ChangeTeamMemberTitle", {Bob.Number, title, title + 1}) == 0);
  CHECK(TitleOf(Eve) == 3);

  const int diamonds = Bob.Keys.GetInt("Diamond");
  CHECK(Code(Bob, "UpdateTeamScale", {30}) == RPCCode::TeamAlreadyUpgrade);
  CHECK(Ask(Bob, "UpdateTeamScale", {20})["Team"]["TC"].To(0) == 20);
  CHECK(Bob.Keys.GetInt("Diamond") == diamonds - 200);
  CHECK(Ask(Bob, "ChangeTeamName", {"Bats"})["Team"]["TN"].Text() == "Bats");
  CHECK(Code(Bob, "ChangeTeamName", {"Cats"}) == RPCCode::ResourceNotEnough);  // he had one card

  const int team = Number();
  CHECK(Code(Bob, "KickoutTeamPlayer", {Eve.Number}) == 0);
  const Value out = Ask(Eve, "UpdateUserProfile");
  CHECK(out["TeamId"].To(-1) == 0);
  CHECK(out["Team"]["TMS"].Size() == 0);
  CHECK_FALSE(world.Talks.Find("own-1001-5")->Members.contains(Eve.Number));
  constexpr int64_t kDay = 86'400'000;
  CHECK(Code(Eve, "RequestJoinTeam", {team, ""}) == RPCCode::DoesNotMeetJoinCondition);
  Now += kDay;
  CHECK(Code(Eve, "RequestJoinTeam", {team, ""}) == RPCCode::InTeamBlackList);
  Now += 2 * kDay;
  CHECK(Code(Eve, "RequestJoinTeam", {team, ""}) == 0);
  CHECK(Code(Eve, "RequestJoinTeam", {2, ""}) == 0);
  CHECK(Code(Bob, "HandleRequestJoinTeam", {1, Eve.Number, ""}) == RPCCode::AlreadyJoinOtherTeam);
  CHECK(Code(Bob, "HandleRequestJoinTeam", {1, Eve.Number, ""}) == RPCCode::AlreadyProcessed);
}

TEST_CASE_FIXTURE(Team, "the next in rank follows the commander, and the last member ends the team") {
  const int team = Number();
  Player& kim = Enter("Kim");
  Join(kim);
  SetTitle(kim, 2);
  SetTitle(Bob, 2);
  for (const int medals : {5, -9, 12}) world.Run(kim, [&] { Teams::Honour(world, kim, medals); });
  CHECK(Ask(Bob, "GetTeamInfo", {team})["RequestTeam"]["HV"].To(0) == 12);
  CHECK(Code(Eve, "LeftTeam") == 0);
  CHECK(Teams::TitleOf(Teams::Find(world, team), kim.Number) == TeamTitleEnum::TITLE_COMMANDER);
  Ask(kim, "LeftTeam");
  Ask(Bob, "LeftTeam");
  CHECK(Teams::Find(world, team).IsNone());
  CHECK(Code(Bob, "LeftTeam") == RPCCode::NotInTeam);
}

TEST_CASE_FIXTURE(Team, "everybody takes one share of a gift, as long as there are any") {
  Player& kim = Enter("Kim");
  Join(kim);
  world.Run(Eve, [&] { Teams::Give(world, Eve, 1, 12); });
  const int gift = Ask(Bob, "UpdateUserProfile")["Team"]["TG"][0]["id"].To(0);
  const int diamonds = Bob.Keys.GetInt("Diamond");
  struct Case {
    Player& Taker;
    int Gift, Code;
  };
  for (const Case& c : {Case{Eve, gift, RPCCode::TeamGiftReceived},
                        {Bob, gift + 9, RPCCode::TeamGiftNotExist},
                        {Bob, gift, 0},
                        {Bob, gift, RPCCode::TeamGiftReceived},
                        {kim, gift, RPCCode::TeamGiftOver}}) {
    CHECK(Code(c.Taker, "ReceiveTeamGift", {c.Gift}) == c.Code);
  }
  CHECK(Bob.Keys.GetInt("Diamond") == diamonds + 12);
  Now += 86'400'000;
  CHECK(Code(kim, "ReceiveTeamGift", {gift}) == RPCCode::TeamGiftExpire);
  CHECK(Ask(kim, "UpdateUserProfile")["Team"]["TG"].Size() == 0);

  Ask(kim, "LeftTeam");
  Now += 86'400'000;
  Ask(kim, "RequestJoinTeam", {1, ""});
  Now += 11'000;
  CHECK(Ask(kim, "UpdateUserProfile")["Team"]["TG"].Size() == 1);  // from a mate whom the services play
}
