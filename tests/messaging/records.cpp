#include <doctest/doctest.h>

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "messaging/ChatEtcProfile.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/GiftMsgProfile.h"
#include "messaging/Messages.h"
#include "messaging/PlayerProfile.h"
#include "messaging/TeamEtcProfile.h"
#include "messaging/TeamProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/Heard.h"
#include "tests/profiles/Account.h"

static Value Data(const char* text) { return Json::ParseFile(text, "test"); }

TEST_CASE_FIXTURE(Account, "a team is what the newest data says") {
  const auto team = New<TeamProfile>();

  UserProfile::Inst()->id = 7;
  team->LoadTeam(Data(R"({"id": 3, "TN": "<b>Night\nowls</b>", "TC": 2, "TRK": 5, "CID": "c3", "TMC": 9,
      "BL": "{\"8\": 1700000000, \"9\": 1700000060, \"x\": 1}",
      "PL": "{\"5\": {\"name\": \"Eve\", \"level\": 4}, \"6\": 1, \"x\": {}}",
      "TMS": [{"id": 7, "UserAlias": "A", "T": 3, "TeamEtc": "{\"jt\": 50}"}, {"UserAlias": "nobody"}, 5, {"id": 2, "T": 2}],
      "TG": [{"id": 1, "TId": 2, "TA": "B", "V": 1, "Q": 5, "LC": 1, "T": 100, "RI": "[]"},
             {"id": 2, "TId": 2, "TA": "B", "V": 0, "Q": 5, "LC": 1, "T": 300, "RI": "[7]"},
             {"id": 3, "TId": 7, "TA": "A", "V": 0, "Q": 5, "LC": 1, "T": 200, "RI": "[]"},
             {"id": 4, "TId": 2, "TA": "B", "V": 0, "Q": 5, "LC": 0, "T": 50, "RI": "[]"},
             {"id": 5, "TId": 2}, {"id": 6, "TId": 2, "V": 0, "Q": 5, "LC": 1, "T": 60, "RI": "[]"}]})"),
                 5);
  CHECK(team->TeamName == "Night owls");
  CHECK(team->TeamMemberCount == 2);
  CHECK(team->IsFull());
  CHECK(team->CanEditTeam(7));
  CHECK_FALSE(team->CanEditTeam(2));
  CHECK_FALSE(team->CanEditTeam(1));
  CHECK(team->GetJoinTime(7) == 50);
  CHECK(team->PendingList.size() == 1);
  CHECK(team->PendingList[5]->exp == 4);
  int64_t left;
  CHECK_FALSE(team->InBlackList(8, left));  // it ends just now
  CHECK(team->InBlackList(9, left));
  CHECK(left == 60);
  std::vector<int> gifts;
  for (const auto& gift : team->TeamGifts) gifts.push_back(gift->id);
  CHECK(gifts == std::vector{2, 3, 1, 4});
  CHECK(team->GetCanReceiveTeamGiftCount() == 1);

  struct Case {
    int64_t Serial, Then;
    int Rank;
  };
  for (const Case& c : {Case{5, 5, 5}, {3, 5, 5}, {6, 6, -1}, {0, 0, -1}, {1, 1, -1}}) {
    CAPTURE(c.Serial);
    team->LoadTeam(Data(R"({"TMS": "damaged"})"), c.Serial);
    CHECK(team->SN == c.Then);
    CHECK(team->TeamRank == c.Rank);
    CHECK(team->TeamMembers.size() == 2);
  }
}

TEST_CASE_FIXTURE(Account, "who has left a team waits for the next one, new players not for long") {
  const auto extras = New<TeamEtcProfile>();
  struct Case {
    int Left, Created, Wait;  // days and seconds ago
  };
  constexpr int kNow = 1'700'000'000, kDay = 86400;
  for (const Case& c : {Case{300, kDay, 300}, {300, 4 * kDay, 86100}, {600, 3 * kDay, 0}, {kDay, 9 * kDay, 0}}) {
    CAPTURE(c.Created);
    extras->LoadProfile(Format(R"({{"lt": {0}, "ct": {1}}})", kNow - c.Left, kNow - c.Created));
    int64_t left;
    CHECK(extras->CanJoinOrCreatTeam(left) == (c.Wait == 0));
    CHECK(left == c.Wait);
  }
}

TEST_CASE_FIXTURE(Account, "the lists of players follow the server") {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  auto& list = friends->GetFriendList();
  int told = 0;
  Messenger::AddListener("FriendMyListUpdate", [&] { told++; });
  friends->LoadProfile(Data(R"({"#friendList": [{"id": 5, "UserAlias": "E{0}ve", "#cid": "c", "#tm": 4000000000}, 3],
                                "#blackList": [{"id": 6}]})")
                           .Entries());
  CHECK(list.size() == 1);
  CHECK(list[0]->UserAlias == "E{0}ve");
  CHECK(list[0]->timestamp == 0);
  CHECK(friends->IsInBlackList(6));
  friends->LoadProfile(Data(R"({"#friendList": "damaged"})").Entries());
  CHECK(list.empty());
  CHECK(friends->IsInBlackList(6));
  CHECK(told == 2);
  Messenger::ClearListener("FriendMyListUpdate");
}

TEST_CASE_FIXTURE(Account, "gifts wait for the player, and his lines to the world are counted by the day") {
  const auto gifts = ProfileMgr::Get<GiftMsgProfile>();
  const auto load = [&](const char* text) { gifts->LoadProfile(Dictionary{{"#giftMsg", text}}); };
  load(R"([{"pId": 5, "rId": "FJ_101", "amt": "5"}, 1])");
  const Heard heard;
  load("{");
  CHECK(heard.Texts.size() == 1);
  REQUIRE(gifts->GetMsgQueue().size() == 1);
  CHECK(gifts->GetMsgQueue().front()->amount == 5);

  const auto chat = New<ChatEtcProfile>();
  chat->LoadProfile(R"({"t": 1700000000, "fn": 25})");
  CHECK(chat->FreeChatCountToday() == 25);
  CHECK(chat->TodayLeftFreeChatCount() == 0);
  Wait(86400);
  CHECK(chat->FreeChatCountToday() == 0);
}

TEST_CASE_FIXTURE(Account, "of another player all is shown that can be read") {
  const Heard heard;
  const auto player =
      New<PlayerProfile>(Data(R"({"id": 5, "UserAlias": "Eve", "VSPoint": [], "OwnerPlanes": "[101,102]",
                                                  "Reputation": 7, "LuaDebug": "boom"})")
                             .Entries());
  CHECK(player->id == 5);
  CHECK(player->UserAlias == "Eve");
  CHECK(player->VSPoint == 0);
  CHECK_FALSE(heard.Texts.empty());
}

TEST_CASE("a line of a chat is as long as the tables allow") {
  RegisterMessages();
  const std::pair<const char*, size_t> limits[] = {{"{}", 120}, {R"({"ChatTextLimit": 200})", 200}};
  for (const auto& [table, longest] : limits) {
    const ConfigFolder tables{{"configfile/miscCfg.json", table}};
    CfgDataCollection::Get<MiscCfgData>()->LoadConfig();
    const auto line = New<TeamChatMessage>();
    line->TextContent = std::string(300, 'a');
    CHECK(TypedMessage::Read(line->Write())->TextContent.size() == longest);
  }
}
