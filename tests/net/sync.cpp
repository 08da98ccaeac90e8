/*
 * Checks how another player's plane is shown from the states that arrive for it, and how cached
 * events are repeated. Mirror builds one PlaneAgent with its bridge, and Hear packs a state into a
 * stream and lets the agent read it back, with the time it was sent. Frames then move the plane,
 * and Place tells where it is shown. The last case leaves Mirror aside and connects two clients to
 * a local RoomService.
 */
#include <doctest/doctest.h>

#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/bridges/PlaneBridge.h"
#include "core/HashCodeMgr.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Random.h"
#include "local/GameServer.h"
#include "local/rooms/RoomService.h"
#include "net/realtime/CachedEventMgr.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/PlaneAgent.h"
#include "tests/Becomes.h"
#include "tests/config/GameTables.h"
#include "tests/core/Fixtures.h"

namespace {

/// Another player's plane, as this client shows it.
struct Mirror {
  Mirror() {
    OpenEmptyScene();
    RealtimeClient::Rooms()->Offline = false;
    // This client is number 1 and the agent below number 2, so the plane counts as somebody
    // else's.
    HashCodeMgr::PlayerHashCode = 1;
    GameRoomMgr::Inst()->GameStarted = true;
    GameRoomMgr::Inst()->GameClosed = false;
    const auto plane = SceneObject::Create("plane");
    const Ref<Tarn::UnitHierarchyKeeper> keeper = &plane->Add<Tarn::UnitHierarchyKeeper>();
    keeper->Root = keeper->Model = plane;
    Agent = &SceneObject::Create("agent")->Add<PlaneAgent>();
    Agent->ActorNr = Agent->HashCode = 2;
    Agent->HP = 1;
    Agent->Bridge = Agent->PlaneBridge = New<PlaneBridge>(Agent, keeper);
  }
  ~Mirror() {
    GameRoomMgr::Inst()->GameClosed = true;
    HashCodeMgr::PlayerHashCode = 0;
  }

  // The values carry no names, so they have to be sent in just the order in which ReadState takes
  // them: deaths, position, a vector left at zero, flags.
  void Hear(glm::vec3 position, uint32_t sentAt, uint8_t deaths = 0, uint8_t flags = 0) const {
    StateStream told;
    told.Send(deaths);
    told.Send(position);
    told.Send(glm::vec3(0));
    told.Send(flags);
    StateStream heard(told.Written());
    Agent->ReadState(heard, sentAt, 150);
  }
  glm::vec3 Place() const { return Agent->Bridge->Position(); }

  Ref<PlaneAgent> Agent;
};

}  // namespace

TEST_CASE_FIXTURE(Mirror, "a plane flies evenly on other screens over a bad line") {
  constexpr float kSpeed = 300, kFrame = 1 / 30.f;
  constexpr int kFrames = 600, kPerState = 3;
  struct Sent {
    int ArrivesIn;  // frames
    float X;
    uint32_t At;
  };
  std::vector<Sent> underWay;
  Random random(1);
  float x = 100, shown = 0;
  int uneven = 0;
  for (int frame = 0; frame < kFrames; frame++) {
    Frame::Step(kFrame);
    x += kSpeed * kFrame;
    const auto now = static_cast<uint32_t>(RealtimeClient::ServerTimestamp());
    // A state goes out every third frame, and a draw of 0 loses it. Delays vary, so one sent at
    // frame 0 with 6 and one sent at frame 3 with 3 both arrive at frame 6.
    if (frame % kPerState == 0 && random.Next(0, 20) != 0) underWay.push_back({random.Next(3, 7), x, now});
    std::erase_if(underWay, [&](Sent& state) {
      if (state.ArrivesIn-- > 0) return false;
      Hear({state.X, 1000, 50}, state.At);
      return true;
    });
    const float step = Place().x - std::exchange(shown, Place().x);
    // An even step is 300 / 30 = 10. Flying backwards or more than 20 in a frame counts as uneven,
    // once the first 90 frames, 3 s, have let the plane settle.
    if (frame > 90) uneven += step < 0 || step > 2 * kSpeed * kFrame;
  }
  CHECK(uneven == 0);
  // The plane may trail the true place by less than 450, which is 1.5 s of flight.
  CHECK(x - shown < kSpeed * 1.5f);  // a little in the past
}

TEST_CASE_FIXTURE(Mirror, "a plane flies evenly on a device that stutters") {
  constexpr float kSpeed = 300;
  glm::vec3 shown{0};
  int uneven = 0;
  for (int frame = 0; frame < 600; frame++) {
    // The device's clock moves by 0.25 s, 0.06 s or 0.01 s, so the frames differ in length by up
    // to 25 times.
    DeviceClock::Pass(frame % 50 == 0 ? 0.25 : frame % 5 == 0 ? 0.06 : 0.01);
    Frame::Next();
    const auto now = static_cast<uint32_t>(RealtimeClient::ServerTimestamp());
    // The remainder keeps x below about 300,000, where a float still resolves 0.03. From a
    // timestamp of 4,000,000,000, x would be 1.2 billion and jump by 128.
    Hear({1 + kSpeed * static_cast<float>(now % 1000000) / 1000, 1000, 50}, now);
    // Measured against the length of the frame, as the distance alone would differ with each
    // stutter. Between 210 and 420 passes.
    const float speed = glm::distance(Place(), std::exchange(shown, Place())) / Clock::Frame();
    if (frame > 90) uneven += speed < 0.7f * kSpeed || speed > 1.4f * kSpeed;
  }
  CHECK(uneven == 0);
}

TEST_CASE_FIXTURE(Mirror, "what can't be, or belongs to an earlier life, moves no plane") {
  const auto now = static_cast<uint32_t>(RealtimeClient::ServerTimestamp());
  // Lets 90 frames of 0.03 s pass, 2.7 s in all, so that the plane has time to reach the place it
  // was told.
  const auto shows = [&](glm::vec3 place) {
    for (int i = 0; i < 90; i++) Frame::Step(0.03);
    return glm::distance(Place(), place) < 1;
  };
  const glm::vec3 there{120, 500, 300};
  Hear(there, now + 10);
  REQUIRE(shows(there));
  // None of these four may move the plane: a y of 0, an x of 60000, a time before the last
  // accepted one, and a death count that differs from the agent's.
  Hear({120, 0, 300}, now + 20);
  Hear({60000, 500, 300}, now + 20);
  Hear({900, 500, 300}, now + 5);      // late
  Hear({900, 500, 300}, now + 20, 1);  // of the next life
  CHECK(shows(there));
  // 257 is 256 + 1, so its last byte is the 1 that the state carries. The time now + 20 is still
  // accepted, so the refused states must not have counted as the latest.
  Agent->DieCount = 257;  // only its last byte travels
  Hear({900, 500, 300}, now + 20, 1, static_cast<uint8_t>(SerializeFlyState::AutoPilot));
  CHECK(shows({900, 500, 300}));
  CHECK(Agent->IsAutoPilot);
  // After 2.7 s without a state the plane is flown on by guesswork but still counts as active. One
  // more second makes it inactive.
  CHECK(Agent->IsExtrapolation());
  CHECK_FALSE(Agent->IsInactive());
  Frame::Step(1);
  CHECK(Agent->IsInactive());
}

TEST_CASE_FIXTURE(GameTables, "an event is sent again until the server has answered it, and holds up those behind it") {
  OpenEmptyScene();
  World world;
  world.Quiet = true;
  for (const char* name : {"Eve", "Bob"}) Answer(world, world.Find(name), "Login", {});
  const RoomService service(world, "");
  const Ref<RoomClient> rooms = RealtimeClient::Rooms(), bob = New<RoomClient>();
  rooms->Offline = false;
  for (const auto& [client, name] : {std::pair(rooms, "Eve"), {bob, "Bob"}}) {
    // The ticket has to be set before connecting, and each step is awaited, since the clients talk
    // to the service over a real port.
    client->Ticket = Ticket::Read(world.RoomTickets.Issue(world.Find(name).Number, ""));
    REQUIRE(client->Connect("127.0.0.1", service.Port()));
    REQUIRE(Becomes([&] { return client->Connected(); }));
    REQUIRE(client->JoinOrCreateRoom("room", {}));
    REQUIRE(Becomes([&] { return client->State() == RoomState::InRoom; }));
  }
  std::string heard;
  bob->Received += [&](uint8_t code, const Value&, int) { heard += std::to_string(code) + " "; };
  const auto hears = [&](std::string_view events) { return Becomes([&] { return heard.ends_with(events); }); };

  CachedEventMgr::Cache(47, 1, std::make_shared<Dictionary>());
  CachedEventMgr::Cache(48, 2, std::make_shared<Dictionary>());
  // Two 47 in a row show the repetition, while 48, cached behind it, is held back.
  CHECK(hears("47 47 "));
  // Removing an event that isn't at the head does nothing, which is why 48 is still heard once 47
  // has been answered.
  CachedEventMgr::Remove(48, 2);  // it waits
  heard.clear();
  CHECK(hears("47 "));
  CachedEventMgr::Remove(47, 1);
  CHECK(hears("48 48 "));
  CachedEventMgr::Clear();
  rooms->Disconnect();
}
