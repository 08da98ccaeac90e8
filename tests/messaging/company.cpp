#include "tests/messaging/Company.h"

#include <doctest/doctest.h>

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/crypto/StringCompress.h"
#include "engine/asset/Json.h"
#include "local/Crowd.h"
#include "local/People.h"
#include "server/calls/RPCCode.h"

TEST_CASE_FIXTURE(Company, "players become friends, and whom they block can't ask again") {
  const Value start = Ask(Eve, "UpdateUserProfile");
  CHECK(start["#friendList"].Size() == 12);
  CHECK(start["#othersApplyList"].Size() == 2);
  for (const auto& [key, value] : start.Entries()) CHECK_FALSE(key.Text.starts_with('.'));

  for (int i = 0; i < 3; i++) CHECK(Ask(Eve, "ApplyForFriend", {Bob.Number})["#myApplyList"].Size() == 1);
  CHECK(Commands(Bob) == std::vector<std::string>{"UpdateFriendSys"});
  const Value accepted = Ask(Bob, "HandleFriendApply", {Eve.Number, 1});
  CHECK(accepted["#friendList"].Size() == 13);
  const std::string talk = accepted["#friendList"][size_t{0}]["#cid"].Text();
  CHECK(talk == Ask(Eve, "RequestUpdateFriendSys")["#friendList"][size_t{0}]["#cid"].Text());
  CHECK(world.Talks.Find(talk)->Members.size() == 2);

  const size_t known = Commands(Bob).size();
  CHECK(Ask(Eve, "ChangeAlias", {"Eva"})["code"].To(0) == 0);
  CHECK(Commands(Bob).size() == known + 1);  // his list shows the new name

  Ask(Bob, "DissolveFriend", {Eve.Number});
  Ask(Bob, "AddToBlackList", {Eve.Number});
  CHECK(Ask(Eve, "RequestUpdateFriendSys")["#friendList"].Size() == 12);
  Ask(Eve, "ApplyForFriend", {Bob.Number});
  CHECK_FALSE(Knows(Bob, kApplicants, Eve.Number));
  CHECK(Ask(Bob, "RemoveFromBlackList", {Eve.Number})["#othersApplyList"][size_t{0}]["id"].To(0) == Eve.Number);
  CHECK(Ask(Eve, "ApplyForFriend", {Eve.Number})["code"].To(0) == RPCCode::UserNotExist);

  // Players of the services take some time, and nobody gets more than twenty.
  const Value found = Ask(Eve, "GetRecommendFriends")["#recommendFriends"];
  REQUIRE(found.Size() == 10);
  for (const Value& other : found.Items()) Ask(Eve, "ApplyForFriend", {other["id"]});
  CHECK(Ask(Eve, "RequestUpdateFriendSys")["#friendList"].Size() == 12);
  Now += 6000;
  CHECK(Ask(Eve, "RequestUpdateFriendSys")["#friendList"].Size() == 20);
  const std::string name = found[0]["UserAlias"].Text();
  CHECK(Ask(Eve, "SearchFriends", {name.substr(0, 4)})["#searchFriends"].Size() > 0);
  CHECK(Ask(Eve, "SearchFriends", {"JÜRGEN"})["#searchFriends"].Size() == 1);
  CHECK(Ask(Eve, "SearchFriends", {"ильич"})["#searchFriends"].Size() == 1);
}

TEST_CASE_FIXTURE(Company, "two who ask each other are friends at once") {
  Ask(Eve, "ApplyForFriend", {Bob.Number});
  const Value reply = Ask(Bob, "ApplyForFriend", {Eve.Number});
  CHECK(reply["#myApplyList"].Size() == 0);
  for (Player* const player : {&Eve, &Bob}) {
    const Value lists = Ask(*player, "RequestUpdateFriendSys");
    CHECK(lists["#friendList"].Size() == 13);
    CHECK(lists["#myApplyList"].Size() == 0);
    CHECK(lists["#othersApplyList"].Size() == 2);  // of others
    CHECK(Commands(*player).back() == "UpdateFriendSys");
  }
}

TEST_CASE_FIXTURE(GameTables, "players of the services also answer what they were asked before the services ended") {
  const std::string folder = std::filesystem::temp_directory_path() / ("asked" + std::to_string(getpid()));
  std::filesystem::create_directories(folder);
  constexpr int kAsked = Crowd::First + 40, kTeam = 4;
  int64_t now = 1'700'000'000'000;
  for (const bool isBefore : {true, false}) {
    World world(folder + "/players.json");
    world.Steady = world.Now = [&] { return now; };
    world.Experienced = true;
    Player& eve = world.Find("Eve");
    Answer(world, eve, "Login", {});
    if (isBefore) {
      Answer(world, eve, "ApplyForFriend", List{kAsked});
      Answer(world, eve, "RequestJoinTeam", List{kTeam, ""});
      continue;
    }
    now += 6000;
    Answer(world, eve, "UpdateUserProfile", {});
    CHECK(Knows(eve, kFriends, kAsked));
    CHECK(eve.Keys.GetInt("TeamId") == kTeam);
  }
  std::filesystem::remove_all(folder);
}

TEST_CASE_FIXTURE(Company, "who joins a team is told to all members") {
  struct Case {
    int Team, Code;
  };
  for (const Case& c : {Case{7, RPCCode::TeamFull},
                        {6, RPCCode::TeamClosed},
                        {99, RPCCode::TeamInternalError},
                        {4, 0},
                        {4, RPCCode::AlreadyInPendingList}}) {
    CAPTURE(c.Team);
    CHECK(Ask(Eve, "RequestJoinTeam", {c.Team, ""})["code"].To(0) == c.Code);
  }
  CHECK(Eve.Keys.GetInt("TeamId") == 0);
  const Value first = Ask(Eve, "RequestJoinTeam", {1, ""}), second = Ask(Bob, "RequestJoinTeam", {1, ""});
  CHECK(second["Team"]["TMC"].To(0) == first["Team"]["TMC"].To(0) + 1);
  CHECK(second["_sn"].To(0) > first["_sn"].To(0));
  CHECK(Ask(Eve, "RequestJoinTeam", {2, ""})["code"].To(0) == RPCCode::AlreadyInTeam);

  std::string text;
  for (const Dictionary& line : world.Talks.Find(SystemTalk(Eve.Number))->Lines) {
    if (line.GetLong("_sn") == second["_sn"].To<int64_t>()) text += line["text"].Text();
  }
  const Value told = Json::Parse(StringCompress::DecompressString(text));
  CHECK(Json::Write(told) == Json::Write(second["Team"]));
  const Dictionary& event = world.Talks.Find(TeamTalk(world, 1))->Lines.back();
  CHECK(event["_action"].Text() == "JOIN");
  CHECK(event["_params"][0].Text() == Bob.Keys["UserAlias"].Text());
  Ask(Bob, "LeftTeam");
  CHECK_FALSE(world.Talks.Find(TeamTalk(world, 1))->Members.contains(Bob.Number));
}

TEST_CASE_FIXTURE(Company, "a gift is announced once, and reports silence a player") {
  world.Run(Eve, [&] { NoticeGift(world, Eve, world.Find("Bob"), "FJ_201"); });
  CHECK(Json::Parse(Ask(Bob, "RequestUpdateGiftMsg")["#giftMsg"].Text())[0]["rId"].Text() == "FJ_201");
  CHECK(Ask(Bob, "RequestUpdateGiftMsg")["#giftMsg"].IsNone());
  CHECK(Ask(Bob, "UpdateUserProfile")["#giftMsg"].IsNone());

  const auto write = [&] {
    Now += 10'000;
    return Ask(Bob, "SendWordlMsg", {R"({"type": 31, "text": "hello", "_senderId": 5})"});
  };
  CHECK(write()["code"].To(0) == 0);
  CHECK(world.Talks.Find(kWorldTalk)->Lines.back().GetInt("_senderId") == Bob.Number);
  CHECK(Ask(Bob, "SendWordlMsg", {"{}"})["code"].To(0) == RPCCode::ForbiddenCode);  // too soon
  for (int i = 1; i < 20; i++) CHECK(write()["Diamond"].IsNone());
  CHECK(write()["Diamond"].To(0) == 995);
  world.Run(Bob, [&] { Bob.Keys.Set("Diamond", 4); });
  CHECK(write()["code"].To(0) == RPCCode::DiamondNotEnough);

  CHECK(Ask(Eve, "ReportUser", {Bob.Number, Eve.Number})["code"].To(0) == 0);
  CHECK(Ask(Eve, "ReportUser", {Bob.Number, Eve.Number})["code"].To(0) == RPCCode::AlreadyReportUser);
  Ask(Enter("Kim"), "ReportUser", {Bob.Number, 0});
  CHECK(Commands(Bob).back() == "ForbiddenChat");
  CHECK(write()["code"].To(0) == RPCCode::ForbiddenCode);
}

TEST_CASE("what was written lasts, and so does how far each has read") {
  const std::string file = std::filesystem::temp_directory_path() / ("talks" + std::to_string(getpid()));
  const auto post = [](Conversations& talks, int line) { talks.Post("a", 1, line, {{"text", std::to_string(line)}}); };
  int64_t last;
  {
    Conversations talks(file);
    for (const int player : {1, 2, 3}) talks.Join("a", player);
    for (int line = 0; line < 250; line++) post(talks, line);
    CHECK(talks.Unread("a", 2) == 200);
    talks.MarkRead("a", 2);
    talks.Leave("a", 3);
    for (int line = 250; line < 253; line++) post(talks, line);
    last = talks.Find("a")->Lines.back().GetLong("id");
  }
  std::filesystem::resize_file(file, std::filesystem::file_size(file) - 5);  // killed while it wrote
  Conversations talks(file);
  CHECK(talks.Unread("a", 1) == 0);
  CHECK(talks.Unread("a", 2) == 2);
  CHECK(talks.Of(3).empty());
  CHECK(talks.Find("a")->Lines.size() == 200);
  CHECK(talks.Find("a")->Lines.back()["text"].Text() == "251");
  post(talks, 253);
  CHECK(talks.Find("a")->Lines.back().GetLong("id") > last);
  std::filesystem::remove(file);
}

TEST_CASE_FIXTURE(Company, "nobody says to the world what has just been said there") {
  Crowd::Greet(world);
  for (int i = 0; i < 50; i++) {
    Now += 40'000;
    world.Later(0, [&] { Crowd::Chatter(world); });
    world.GoOn();
  }
  std::deque<std::string> last;
  for (const Dictionary& line : world.Talks.Find(kWorldTalk)->Lines) {
    const std::string text = line["text"].Text();
    if (text.empty()) continue;  // somebody has won a plane
    CHECK(std::ranges::count(last, text) == 0);
    last.push_back(text);
    if (last.size() > 10) last.pop_front();
  }
}
