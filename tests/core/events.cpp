#include "tests/core/events.h"

#include <doctest/doctest.h>

#include "core/events/Messenger.h"
#include "engine/script/LuaState.h"
#include "engine/text/Text.h"

using Lines = std::vector<std::string>;
using Tarn::TestListener;
using BroadcastException = MessengerInternal::BroadcastException;
using ListenerException = MessengerInternal::ListenerException;

void TestListener::OnMoney(int money) { Heard.push_back(Format("money {0}", money)); }
void TestListener::OnName(const std::string& name) { Heard.push_back("name " + name); }

namespace {

int pings;
void Ping() { pings++; }

struct Bus {
  Lines heard;
  ~Bus() {
    for (const auto& name : MessengerHelper::GetAllEventKeys()) Messenger::ClearListener(name);
  }
  auto Note(std::string text) {
    return [=, this] { heard.push_back(text); };
  }
};

TEST_CASE_FIXTURE(Bus, "listeners get the arguments in the order in which they came") {
  const auto object = SceneObject::Create("page");
  auto& page = object->Add<TestListener>();
  Messenger::AddListener("Money", &page, &TestListener::OnMoney);
  Messenger::AddListener("Money", &page, &TestListener::OnMoney);
  Messenger::AddListener("Name", &page, &TestListener::OnName);
  Messenger::Broadcast("Money", 5);
  Messenger::Broadcast("Name", "Han", MessengerMode::RequireListener);
  Messenger::RemoveListener("Money", &page, &TestListener::OnMoney);
  Messenger::Broadcast<int>("Money", 6L);
  CHECK(page.Heard == Lines{"money 5", "money 5", "name Han", "money 6"});

  Messenger::AddListener("Seven",
                         [this](int a, float b, bool c, std::string d, double e, uint8_t f, Ref<SceneObject> g) {
                           heard.push_back(Format("{0} {1} {2} {3} {4} {5} {6}", a, b, c, d, e, f, g->Name));
                         });
  Messenger::Broadcast("Seven", 1, 2.5f, true, std::string("d"), 5.5, uint8_t{6}, object);
  CHECK(heard == Lines{"1 2.5 True d 5.5 6 page"});
  DestroyNow(object);
}

TEST_CASE_FIXTURE(Bus, "a component's listeners go with it") {
  const auto object = SceneObject::Create("page");
  Messenger::AddListener("Money", &object->Add<TestListener>(), &TestListener::OnMoney);
  DestroyNow(object);
  Messenger::Broadcast("Money", 1);
  CHECK_THROWS_AS(Messenger::Broadcast("Money", 1, MessengerMode::RequireListener), BroadcastException);
  Messenger::AddListener("Money", [](float) {});  // no longer bound to an int
}

TEST_CASE_FIXTURE(Bus, "what a component hears while it is enabled ends by itself") {
  const auto object = SceneObject::Create("page");
  auto& page = object->Add<TestListener>();
  Event<int> paid;
  const auto tell = [&] {
    Messenger::Broadcast("Name", "Han");
    paid(5);
    return std::exchange(page.Heard, {});
  };
  for (int i = 0; i < 2; i++) {
    page.SetEnabled(true);
    Messenger::AddListener("Name", page.WhileEnabled(&TestListener::OnName));
    paid += page.WhileEnabled(&TestListener::OnMoney);
    CHECK(tell() == Lines{"name Han", "money 5"});
    page.SetEnabled(false);
    CHECK(tell() == Lines{});
  }
  CHECK(paid.Empty());
  Messenger::AddListener("Name", [](float) {});
  DestroyNow(object);
}

TEST_CASE_FIXTURE(Bus, "functions and callbacks are found again") {
  const Messegers::Callback<> callback = Note("callback");
  pings = 0;
  Messenger::AddListener("Ping", &Ping);
  Messenger::AddListener("Ping", callback);
  Messenger::RemoveListener("Ping", &Ping);
  Messenger::RemoveListener("Ping", Messegers::Callback<>(Note("unknown")));
  Messenger::Broadcast("Ping");
  CHECK(pings == 0);
  CHECK(heard == Lines{"callback"});
}

TEST_CASE_FIXTURE(Bus, "an event has one signature while somebody listens") {
  const auto Text = [](const auto& call) -> std::string {
    try {
      call();
    } catch (const BroadcastException& error) {
      return std::string("broadcast: ") + error.what();
    } catch (const ListenerException& error) {
      return std::string("listener: ") + error.what();
    }
    return "";
  };
  const Messegers::Callback<int> onInt = [](int) {};
  const Messegers::Callback<bool, std::string> onTwo = [](bool, const std::string&) {};
  Messenger::AddListener("Event", onInt);

  const std::pair<std::string, std::function<void()>> cases[] = {
      {"", [] { Messenger::Broadcast("Nobody"); }},
      {"broadcast: Broadcasting message Nobody but no listener found.",
       [] { Messenger::Broadcast("Nobody", MessengerMode::RequireListener); }},
      {"broadcast: Broadcasting message Event but listeners have a different signature than the broadcaster.",
       [] { Messenger::Broadcast("Event", 1, 2); }},
      {"broadcast: Broadcasting message Event but listeners have a different signature than the broadcaster.",
       [] { Messenger::Broadcast("Event", 1.0f); }},
      {"listener: Attempting to add listener with inconsistent signature for event type Event. Current listeners have "
       "type Callback<int> and listener being added has type Callback<bool,string>",
       [&] { Messenger::AddListener("Event", onTwo); }},
      {"listener: Attempting to remove listener with inconsistent signature for event type Event. Current listeners "
       "have type Callback<int> and listener being removed has type Callback<bool,string>",
       [&] { Messenger::RemoveListener("Event", onTwo); }},
      {"listener: Attempting to remove listener for type Nobody but Messenger doesn't know about this event type.",
       [&] { Messenger::RemoveListener("Nobody", onInt); }},
      {"", [&] { Messenger::RemoveListener("Event", onInt); }},
      {"", [&] { Messenger::AddListener("Event", onTwo); }},
      {"", [&] { Messenger::ClearListener("Event"); }},
      {"", [&] { Messenger::AddListener("Event", onInt); }},
  };
  for (const auto& [text, call] : cases) CHECK(Text(call) == text);
}

TEST_CASE_FIXTURE(Bus, "changes during a broadcast count from the next one on") {
  const Messegers::Callback<> second = Note("second"), late = Note("late");
  const Messegers::Callback<> first = [&] {
    heard.push_back("first");
    Messenger::RemoveListener("Event", second);
    Messenger::AddListener("Event", late);
  };
  Messenger::AddListener("Event", first);
  Messenger::AddListener("Event", second);
  Messenger::Broadcast("Event");
  Messenger::RemoveListener("Event", first);
  Messenger::Broadcast("Event");
  CHECK(heard == Lines{"first", "second", "late"});

  Messenger::AddListener("Failing", [] { throw Error("no plane"); });
  Messenger::AddListener("Failing", Note("after a failure"));
  CHECK_THROWS_WITH(Messenger::Broadcast("Failing"), "no plane");
  CHECK(heard.size() == 3);
}

TEST_CASE_FIXTURE(Bus, "scripts and C++ hear each other") {
  const auto state = LuaState::Create();
  Messenger::AddListener("FromScript",
                         [this](int money, std::string name) { heard.push_back(Format("{0} {1}", money, name)); });
  const List sum = state->Run(R"(
    sum = 0
    function add(money) sum = sum + money end
    Messenger.AddListener("Money", "int", add)      -- before C++ knows of the event
    Messenger.AddListener("Object", "SceneObject, float", function(object, x) name = object.Name .. x end)
    Messenger.AddListener("Hit", "byte, Vector, int[]", function(kind, place, ids) hit = kind + place.y + #ids end)
    Messenger.Broadcast("Money", 1)
    Messenger.Broadcast("FromScript", 7, "Han", MessengerMode.DontRequireListener)
    Messenger.Broadcast("Nobody", nil)
    refused = not pcall(Messenger.Broadcast, "Money") and not pcall(Messenger.AddListener, "Money", "float", add)
  )");
  Messenger::AddListener("Money", [](int) {});
  Messenger::Broadcast("Money", 10);
  Messenger::Broadcast("Object", SceneObject::Create("plane"), 0.5f);
  Messenger::Broadcast("Hit", uint8_t{100}, glm::vec3(0, 20, 0), std::vector<int>{7, 8, 9});
  state->Run(
      R"(Messenger.Broadcast("Money", 100) Messenger.RemoveListener("Money", add) Messenger.Broadcast("Money", 1000))");
  CHECK(state->Run("return sum .. name .. tostring(refused) .. hit") == List{"111plane0.5true123.0"});
  CHECK(heard == Lines{"7 Han"});
}

}  // namespace
