#include <doctest/doctest.h>

#include "battle/units/ships/WarshipLeader.h"
#include "core/events/Messenger.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "tests/engine/object.h"

TEST_CASE_FIXTURE(TestWorld, "warships cruise together, and their leader goes with the last one") {
  const auto leader = WarshipLeader::Create();
  const auto ship = [&](glm::vec3 place, float heading) {
    const auto made = SceneObject::Create("ship");
    made->SetPosition(place);
    made->SetRotation(Euler(0, heading, 0));
    leader->AddWarship(made);
    return made;
  };
  const auto first = ship({0, 0, 0}, 0), second = ship({100, 0, 50}, 90);
  CHECK(leader->Owner().Position() == glm::vec3(50, 0, 25));
  CHECK(Same(second->Forward(), {0, 0, 1}));
  Frame::Step(1);
  CHECK(Same(first->Position(), {0, 0, 30}));
  CHECK(Same(second->Position(), {100, 0, 80}));

  Messenger::Broadcast("RemoveWarshipFromGroup", first);
  CHECK(!first->Parent());
  CHECK(leader->Owner().Position() == glm::vec3(100, 0, 80));
  Messenger::Broadcast("RemoveWarshipFromGroup", second);
  Frame::Step(0.1);
  CHECK(!leader);
  CHECK(second);
}
