/*
 * Checks the room server's rules by talking to it as several guests. RoomTable seats guests by
 * name, and Enter gives the guest's number in the room, or a refusal as a negative number. Guests
 * send packets, read what the server sent them, and let time pass with Wait, which is how the
 * lifetimes of rooms and places are tested.
 */
#include <doctest/doctest.h>

#include "tests/net/RoomTable.h"

TEST_CASE_FIXTURE(RoomTable, "a plain room passes on what its players raise, and keeps the place of who drops out") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  const Dictionary options{{"most", 2},
                           {"emptyTime", 3000},
                           {"playerTime", -1},
                           {"visible", true},
                           {"properties", Dictionary{{"C0", 1}, {"C1", 9}}}};
  CHECK(eve.Enter(EnterRoom::Join, "duel") == -RoomRefusal::Unknown);
  CHECK(eve.Enter(EnterRoom::JoinOrCreate, "duel", options) == 1);
  CHECK(bob.Enter(EnterRoom::Create, "duel", options) == -RoomRefusal::Exists);
  // The room has C1 = 9, so this filter finds nothing, while the next matches through its second
  // alternative.
  CHECK(bob.Enter(EnterRoom::JoinRandom, "C0 = 1 AND (C1 = 8 OR C1 = 7)") == -RoomRefusal::Unknown);
  CHECK(bob.Enter(EnterRoom::JoinRandom, "C0 = 1 AND (C1 = 100 OR C1 = 9)") == 2);
  CHECK(eve.Next(RoomPacket::PlayerJoined)[1][0].As<int>() == 2);
  CHECK(Sit("Kim").Enter(EnterRoom::Join, "duel") == -RoomRefusal::Full);

  bob.Raise(48, "shot");
  const List heard = eve.Next(RoomPacket::Event);
  CHECK(heard[2][RoomClient::kContentKey].Text() == "shot");
  CHECK(heard[3].As<int>() == 2);
  CHECK(bob.Next(RoomPacket::Event).empty());

  // Views from 10000 on are a player's, all others the master's.
  bob.Send(RoomPacket::States, {5, 10, 20001, "own", 10001, "another's", 501, "the master's"});
  const List states = eve.Next(RoomPacket::States);
  REQUIRE(states.size() == 5);
  CHECK(states[3].As<int>() == 20001);

  // She is back before anybody has noticed the end of her line. When it ends, that takes nothing from her.
  Guest& again = Sit("Eve");
  CHECK(eve.Closed);
  CHECK(bob.Next(RoomPacket::MasterChanged)[1].As<int>() == 2);
  // A playerTime of -1 keeps the place without limit, so she gets her old number 1 back, though no
  // longer the role of master.
  CHECK(again.Enter(EnterRoom::Return, "duel") == 1);
  Server.Forget(eve.Peer);
  again.Raise(48, "shot");
  CHECK_FALSE(bob.Event(48).IsNone());

  for (const auto& guest : Guests) Server.Forget(guest->Peer);
  // The room is empty from here on and has an emptyTime of 3000 ms: it is still there after 2.9 s
  // and gone after 3.1 s.
  Wait(2.9);
  CHECK(Server.FindRoom("duel"));
  Wait(0.2);
  CHECK_FALSE(Server.FindRoom("duel"));
}

TEST_CASE_FIXTURE(RoomTable, "nobody gets in without a name, and who sends nonsense is sent away alone") {
  Guest& eve = Sit("Eve");
  eve.Enter(EnterRoom::JoinOrCreate, "duel", {{"playerTime", -1}});
  Guest stranger{*this, 77, 0, {}};
  stranger.Send(RoomPacket::Login, {Dictionary()});
  stranger.Enter(EnterRoom::Join, "duel");
  CHECK(Server.FindRoom("duel")->Seats.size() == 1);

  Guest& bob = Sit("Bob");
  // Messages of 0 to 101 equal bytes, none of them a proper packet. Only their sender may lose his
  // line.
  for (int i = 0; i < 102; i++) Server.Hear(bob.Peer, std::string(static_cast<size_t>(i), '\x0F'));
  CHECK(bob.Closed);
  // Eve sends 401 events, pauses for a second and sends 101 more. That is a lot, but well-formed,
  // and must not cost her the line.
  for (int i = 0; i < 502; i++) {
    eve.Raise(48, i);
    if (i == 400) Wait(1);
  }
  CHECK_FALSE(eve.Closed);
}

TEST_CASE_FIXTURE(RoomTable, "nobody fills the server with rooms that never end, or takes one that is there") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  eve.Enter(EnterRoom::Create, "endless", {{"emptyTime", -1}});
  eve.Enter(EnterRoom::Create, "long", {{"emptyTime", 2'000'000'000}});
  eve.Enter(EnterRoom::Create, "duel");
  // Each Enter takes Eve out of the room before, so the first two stand empty. Neither -1 nor
  // 2,000,000,000 ms, some 23 days, may keep them longer than these 11 s.
  Wait(11);
  CHECK_FALSE(Server.FindRoom("endless"));
  CHECK_FALSE(Server.FindRoom("long"));
  CHECK_THROWS(Server.Open(std::make_unique<ServedRoom>(Server, "duel", ServedRoom::Options())));
  // Number 2 shows that Eve still sits in the old room, so the failed Open replaced nothing.
  CHECK(bob.Enter(EnterRoom::Join, "duel") == 2);
}

TEST_CASE_FIXTURE(RoomTable, "nobody keeps others out by what he tells of himself") {
  Value deep = 1;
  for (int i = 0; i < 10; i++) deep = List{deep};
  Dictionary names;
  for (int i = 0; i < 500; i++) names.Set("name " + std::to_string(i), i);
  const std::pair<std::string, Dictionary> told[] = {
      {"deep", {{"deep", deep}}}, {"long", {{"long", std::string(15'000, 'x')}}}, {"many names", names}};
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  for (const auto& [what, own] : told) {
    CAPTURE(what);
    eve.Enter(EnterRoom::JoinOrCreate, what.c_str(), {}, own);
    // She enters again with one small property, then tries the oversized ones once more as an
    // update. The size of 1 below means that neither attempt left anything behind.
    eve.Enter(EnterRoom::JoinOrCreate, what.c_str(), {}, {{"CurrentScene", "Level4"}});
    eve.Send(RoomPacket::Property, {own});
    CHECK(bob.Enter(EnterRoom::Join, what.c_str()) == 2);
    CHECK(Server.FindRoom(what)->Seats.at(1).Properties.Size() == 1);
  }
}
